/*
 * Food whose dragging and dropping go through a MiniPiece, made in InitAll and so needed before
 * the first drag.
 */
using System.Numerics;

namespace Mossmere.Game;

/// Miniature food.
public class Food_mini : Food
{
    MiniPiece _piece = null!;

    public Food_mini() => (hitTitles, hitCharaTitles) = ([], [_MyTitleEnum.character_Mouth]);

    public override void InitAll()
    {
        base.InitAll();
        _piece = new(this);
    }

    public override void OnTouchDragMoving(Vector3 posW) => base.OnTouchDragMoving(_piece.OnBoard(posW));
    public override void DropInGroundLine(Vector2 rayOrigin) => _piece.GoBack();
}
