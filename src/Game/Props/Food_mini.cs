using System.Numerics;

namespace Mossmere.Game;

/// Miniature food.
public class Food_mini : Food
{
    MiniPiece _piece = null!;

    public Food_mini() => (hitTitles, hitCharaTitles) = ([], [_MyTitleEnum.character_Mouth]);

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

    public override void OnTouchDragMoving(Vector3 posW) => base.OnTouchDragMoving(_piece.OnBoard(posW));
    public override void DropInGroundLine(Vector2 rayOrigin) => _piece.GoBack();
}
