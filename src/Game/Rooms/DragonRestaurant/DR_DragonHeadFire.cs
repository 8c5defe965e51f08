using Mossmere.Stage;

namespace Mossmere.Game;

/// The dragon head above the big pot. It comes out to breathe fire under what cooks, and when it is tapped.
[NeedsChild("head")]
public sealed class DR_DragonHeadFire : MyCollButton
{
    const float GrowTime = 0.5f, FireTime = 1.5f;

    /// The child has left it out.
    public bool isShowHead;
    public Particles? firePs;

    Node headTf = null!;
    Tween? scalseTween, fireSeq;

    public override void InitAll()
    {
        base.InitAll();
        headTf = Node.Child("head")!;
        OnMouseClick += OnClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        headTf.LocalScale = new(isShowHead ? 1 : 0);
        if (isShowHead) firePs?.Play();
    }

    public void OnClick()
    {
        isShowHead = !isShowHead;
        scalseTween?.Kill();
        if (!isShowHead) firePs?.StopEmitting();
        scalseTween = isShowHead ? Grow().OnComplete(BreatheFire) : Shrink();
    }

    /// For as long as something cooks. Afterwards the head is in.
    public void FireUp(Action? onFireFin)
    {
        scalseTween?.Kill();
        fireSeq?.Kill();
        fireSeq = Tweens.Sequence(Node).Append(Grow()).Call(BreatheFire).Pause(FireTime).Call(() => firePs?.StopEmitting()).Append(Shrink()).Call(() => onFireFin.Raise());
    }

    void BreatheFire()
    {
        firePs?.Play();
        AudioManager.Instance.PlaySound(SoundType.dragonFire);
    }

    Tween Grow() => headTf.ScaleTo(1, GrowTime).With(Ease.OutBack);
    Tween Shrink() => headTf.ScaleTo(0, GrowTime);
}

public class DR_DragonHeadFireSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class DR_DragonHeadFireSaveData : BasicSaveData
{
    [OfThing] public bool isShowHead;
}
