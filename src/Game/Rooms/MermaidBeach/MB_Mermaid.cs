/*
 * Runs a mermaid's two visits to the rock. A dirty one is cleaned by the steps of the base class
 * and throws a reward before she dives. A healthy one sings as soon as she sits: the beach music
 * is muted, and the end of her song restores it and sends her home. The muting is held in an
 * Unfinished, so the sound's callback and OnCollect lead to the same EndSong.
 */
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game;

/// A mermaid leaves a pearl to whoever cleaned her, and sings.
[NeedsChild("drownHelpPoint"), NeedsChild("Yinfu"), NeedsAnimation("zhi_moren"), NeedsAnimation("changge")]
public sealed class MB_Mermaid : MB_StuckedAnimal
{
    const float HandHeight = 1.58f;

    Particles yinfuPs = null!;
    Unfinished? _silence;
    int audioId = -1;

    /// Where she holds somebody she saves.
    public Node drownHelpPoint { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        drownHelpPoint = Node.Child("drownHelpPoint")!;
        yinfuPs = Node.Part<Particles>("Yinfu");
    }

    public override void Swim() => skAnim.Play("zhi_moren", loop: true);

    public override void SitFin()
    {
        base.SitFin();
        if (healthState != AnimalHealthState.healthy) return;
        ConcertSing();
        AudioManager.Instance.ChangeMusicVolume(0, true);
        // Registered before the song starts, because the callback below ends it.
        _silence = FinishNow.Register(EndSong);
        audioId = AudioManager.Instance.PlayThrough(SoundType.mermaidSing, () =>
        {
            _silence.End();
            // She may have been collected during the song, and then there is nobody left to dive.
            if (!IsGone) DiveInWater();
        });
    }

    /// The music of the beach goes on, also when she is left in the middle of her song.
    void EndSong()
    {
        AudioManager.Instance.StopSound(audioId);
        AudioManager.Instance.ChangeMusicVolume(AudioManager.musicVolume, true);
        StopSinging();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        // Still null if she never sang, as with a dirty mermaid or one who only swims.
        _silence?.End();
    }

    public void ConcertSing()
    {
        yinfuPs.Play();
        skAnim.Play("changge", loop: true);
    }

    public void StopSinging() => yinfuPs.StopEmitting();

    protected override void BeThankful()
    {
        // Without a rock no reward is drawn, since NextReward also notes that the slab was handed
        // out.
        if (merRock is { } rock && SpawnManager.Instance.CreateObject(rock.NextReward(), MyGlobal.Instance.activeRoom_Tf, Node.ToWorld(new(0, HandHeight, 0)))?.entityBase is Goods reward)
        {
            rock.GetPearl(reward);
            (reward as MudSlab)?.ShowStarHint(2);
        }
        // Starts the dive, so it comes after the reward has left her hand.
        base.BeThankful();
    }
}
