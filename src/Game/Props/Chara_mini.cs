using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A miniature figure.
public class Chara_mini : Goods, ICharaInsideVesselPar, IHaveMultVessel
{
    Dictionary<_MyTitleEnum, List<CharaInsideVessel>> _childCharaVesselDic = [];
    MiniPiece _piece = null!;

    public virtual Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic
    {
        get => _childCharaVesselDic.Count > 0 ? _childCharaVesselDic : _childCharaVesselDic = CharaInsideVessel.AllOf(Node);
        set { }
    }

    public override void InitAll()
    {
        _piece = new(this);
        base.InitAll();
        _piece.WatchTouch();
    }

    public override void TouchDown()
    {
        base.TouchDown();
        _piece.LiftOntoBoard();
    }

    public override void OnTouchDragMoving(Vector3 posW) => Node.Position = _piece.OnBoard(posW);
    public override void DropInGroundLine(Vector2 rayOrigin) => _piece.GoBack();
}
