/*
 * Passes a figure's dragging and dropping to a MiniPiece, which InitAll must have made before
 * either happens.
 */
using System.Numerics;

namespace Mossmere.Game;

/// A miniature figure.
public class Chara_mini : Goods, ICharaInsideVesselPar, IHaveMultVessel
{
    MiniPiece _piece = null!;

    public Chara_mini() => hitCharaTitles = [];

    /// <summary>
    /// An empty result is not relied on: the vessels are collected again at the next read, until
    /// some are found.
    /// </summary>
    public virtual Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic => field is { Count: > 0 } ? field : field = CharaInsideVessel.AllOf(Node);

    public override void InitAll()
    {
        base.InitAll();
        _piece = new(this);
    }

    public override void OnTouchDragMoving(Vector3 posW) => base.OnTouchDragMoving(_piece.OnBoard(posW));
    public override void DropInGroundLine(Vector2 rayOrigin) => _piece.GoBack();
}
