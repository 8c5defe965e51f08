using Mossmere.Stage;

namespace Mossmere.Game;

/// The opening story, scene after scene. Every rig below that has an animation of the scene's name plays it.
public sealed class OpAnim : Component
{
    static readonly SoundType[] voices = [SoundType.op_digInBox, SoundType.op_findMap, SoundType.op_vimoHappy];

    /// One a scene: the animation, and the picture behind it.
    public List<string> animNames = [];
    [Names(AssetKind.Picture)] public List<string> bgSprs = [];

    Rig? skAnim;
    Sprite? bgSR;
    int nowAnimPlayIndex;
    Action? onAnimFin;

    public void Init()
    {
        if (skAnim is not null) return;
        (skAnim, bgSR) = (Node.GetBelow<Rig>(inactiveToo: true), Node.FindChild("bg")?.Get<Sprite>());
        if (skAnim is not null) skAnim.Completed += _ => AnimComplete();
    }

    /// Paints all scenes beside the game.
    public void GetReady()
    {
        Pictures.Prepare(Node);
        Pictures.Prepare(bgSprs);
    }

    /// The call comes once, after the last scene, at once when there is none.
    public void PlayOpAnim(Action onAnimFin)
    {
        this.onAnimFin = onAnimFin;
        PlayAnim();
    }

    void PlayAnim()
    {
        if (nowAnimPlayIndex < voices.Length) AudioManager.Instance.PlaySound(voices[nowAnimPlayIndex]);
        var scene = animNames[nowAnimPlayIndex];
        if (bgSR is not null) bgSR.Picture = bgSprs[nowAnimPlayIndex];
        foreach (var rig in Node.GetAllBelow<Rig>())
            if (rig != skAnim && rig.Names.Contains(scene)) rig.Play(scene, blend: 0);
        if (skAnim?.Play(scene, blend: 0) is null) AnimComplete();
    }

    void AnimComplete()
    {
        if (++nowAnimPlayIndex < animNames.Count)
        {
            PlayAnim();
            return;
        }
        var finished = onAnimFin;
        ResetThis();
        finished.Raise();
    }

    public void ResetThis() => (onAnimFin, nowAnimPlayIndex) = (null, 0);
}
