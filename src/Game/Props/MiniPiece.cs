using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What keeps a miniature piece on its board: it is dragged inside the board's areas only, and goes back to its place when nothing takes it.
sealed class MiniPiece
{
    readonly Goods piece;

    /// The area it was in last.
    int p0Index = -1;
    Vessel? lastInVessel;

    /// Hears of a touch before the piece leaves its place, and again when it is in the hand.
    public MiniPiece(Goods piece)
    {
        this.piece = piece;
        piece.MyOnTouchDown = (() => lastInVessel = piece.parentVessel) + piece.MyOnTouchDown + LiftOntoBoard;
    }

    void LiftOntoBoard()
    {
        if (RoomBase.Instance is not { } room) return;
        piece.HangBelow(room.dragInMiniPar ?? piece.Node.Parent);
        piece.ThisSortingOrder = room.dragInMiniSorting;
    }

    public void GoBack()
    {
        piece.KillTweens();
        piece.scaleTween = piece.Node.ScaleTo(piece.defScale, 0.1f);
        lastInVessel?.InVessel(piece);
    }

    /// The finger's place, or where the way from the middle of the area leaves it.
    public Vector3 OnBoard(Vector3 finger)
    {
        if (RoomBase.Instance is not { miniPlayRange: { Count: > 0 } areas } room) return finger;
        var here = areas.FindIndex(area => Geometry.Contains(area, finger.Flat()));
        if (here >= 0) p0Index = here;
        if (p0Index < 0)
        {
            Log.Info("无法确定须限制在哪个范围里");
            p0Index = Enumerable.Range(0, areas.Count).MinBy(index => Vector2.Distance(MiddleOf(room, index), finger.Flat()));
        }
        if (!Geometry.IsConvex(areas[p0Index])) Log.Info("Polygon is non-convex");
        if (here >= 0) return finger with { Z = 0 };
        if (Geometry.Meet(MiddleOf(room, p0Index), finger.Flat(), areas[p0Index]) is { } edge) return edge.At(0);
        Log.Info("在这个范围内没有交集");
        return finger with { Z = 0 };
    }

    static Vector2 MiddleOf(RoomBase room, int area) => room.miniPlayRangePar[area].Position.Flat();
}
