using Mossmere.Stage;

namespace Mossmere.Game;

/// A swing. It swings as long as somebody sits on it, and for a moment when it is tapped.
[NeedsComponent(typeof(Chair)), NeedsComponent(typeof(Rig)), NeedsAnimation("animation")]
public sealed class FI_QiuQian : MulEntity
{
    const string Swinging = "animation";
    /// When it hangs straight.
    const float Straight = 0.5f;

    Chair chair = null!;
    Rig skAnim = null!;
    int audioId = -1;

    public override void InitAll()
    {
        base.InitAll();
        (chair, skAnim) = (Node.GetBelow<Chair>(inactiveToo: true)!, Node.GetBelow<Rig>(inactiveToo: true)!);
        chair.onChildAddedFin += InQiuQian;
        chair.onChildRemoved_B += _ => OutQiuQian();
        Node.GetBelow<MyCollButton>()?.OnMouseClick += Nudge;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (chair.childGoodss.Count > 0) Swing();
        else HangStraight();
    }

    void InQiuQian(Goods sitter)
    {
        if (sitter is Character or Chara_Animal or BigFairy) MyAnalytics.LogEvent("坐秋千的次数");
        Swing();
    }

    void Swing()
    {
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound_3D(SoundType.near_swing, pos.Flat(), loop: true);
        skAnim.Play(Swinging, loop: true);
    }

    void OutQiuQian()
    {
        AudioManager.Instance.StopSound(audioId);
        HangStraight();
    }

    void HangStraight()
    {
        if (skAnim.Play(Swinging) is { } held) (held.Speed, held.Time) = (0, Straight);
    }

    void Nudge()
    {
        if (chair.childGoodss.Count > 0) return;
        AudioManager.Instance.PlaySound(SoundType.swingQiuQian);
        skAnim.Play(Swinging)?.Completed += _ => HangStraight();
    }

    public override void OnDele()
    {
        base.OnDele();
        AudioManager.Instance.StopSound(audioId);
    }
}
