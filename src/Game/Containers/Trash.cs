using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The bin. Its lid lifts while something is carried over it, and what falls in is gone.
public class Trash : Vessel
{
    const float LidLift = 0.3f;

    /// The lid; the child "Gaizi" if none is named.
    public Node? gaizi;
    float gaiziStartLPosY;
    bool _isOpen;

    public Trash() => (Mytitle, pointCount, putInEase, onlyInclude) = (_MyTitleEnum.trash, 1, Ease.OutCubic, true);

    protected override void OnFirstFrame()
    {
        gaizi ??= Node.Child("Gaizi");
        gaiziStartLPosY = gaizi?.LocalPosition.Y ?? 0;
    }

    protected override void InHitSth_Drag() => MoveLid(true);
    protected override void RemoveHitSth_Drag() => MoveLid(false);

    void MoveLid(bool open, float delay = 0)
    {
        if (gaizi is null || _isOpen == open) return;
        _isOpen = open;
        gaizi.LocalMoveYTo(gaiziStartLPosY + (open ? LidLift : 0), 0.2f).After(delay);
    }

    /// What is only tapped where it lies behind the bin stays there.
    public override bool CanInVessel(Goods goods) => !goods.IsTapped && goods.CanInTrash() && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        AudioManager.Instance.PlaySound(SoundType.putInTrash);
        var mouth = Node.Children[0].Position;
        var fall = Tweens.Sequence(goods.Node);
        fall.Append(goods.Node.MoveYTo(mouth.Y + 0.3f, 0.3f)).Append(goods.Node.MoveYTo(mouth.Y, 0.2f).With(Ease.InQuad));
        goods.moveY_Tween = fall;
        goods.moveX_Tween = goods.Node.MoveXTo(mouth.X, 0.5f);
        goods.SetCanTouch(false);
        var pending = FinishNow.Register(() => Swallow(goods));
        goods.scaleTween = goods.Node.ScaleTo(0, 0.5f).After(0.3f).OnEnded(pending.Dispose).OnComplete(() =>
        {
            MoveLid(false, 0.5f);
            Swallow(goods);
        });
    }

    static void Swallow(Goods goods)
    {
        if (goods.IsGone) return;
        goods.KillTweens();
        goods.onInTrash.Raise();
    }
}
