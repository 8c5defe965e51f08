/*
 * Hangs a LimbFigure beside a rope given by the vessel's first two child points, the upper one
 * first. A drop and a restored room both end in Hang, which chooses the hand and the place;
 * BackBan makes a leaving figure let go.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A rope, from its first point down to its second. A person holds on to it with the hand that is nearer.
public class Vessel_Rope : Vessel, IVessel_LoadScene
{
    protected const float Beside = 0.15f;

    public float duration = 0.3f;

    public Vessel_Rope() => (Mytitle, onlyInclude, pointCount, putInEase) = (_MyTitleEnum.justCharacter, true, 2, Ease.Unset);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        onChildRemoved_B += BackBan;
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (goods is LimbFigure figure) Hang(figure, duration);
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        if (goods is LimbFigure figure) Hang(figure, 0);
        return true;
    }

    protected virtual void Hang(LimbFigure figure, float seconds)
    {
        var (top, foot) = (Node.Children[0].LocalPosition, Node.Children[1].LocalPosition);
        // A figure left of the top point gets the right hand and x = -0.15, otherwise the left and
        // 0.15. Its height is kept between the points: with top 3 and foot 0, 5 becomes 3 and -1
        // becomes 0.
        var isRight = top.X > figure.localPos.X;
        figure.HangBy(isRight, seconds);
        MoveTo(figure, new(isRight ? -Beside : Beside, MathF.Max(foot.Y, MathF.Min(top.Y, figure.localPos.Y)), top.Z), seconds);
    }

    protected void MoveTo(LimbFigure figure, Vector3 place, float seconds) =>
        figure.move_Tween = figure.Node.LocalMoveTo(place, seconds).OnComplete(() => onChildAddedFin.Raise(figure));

    public void BackBan(Goods goods) => (goods as LimbFigure)?.LetGo();
    public void BackScene(Goods goods) => HowDoInVessel(goods, goods.pos);
}
