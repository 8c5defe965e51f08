namespace Mossmere.Game;

/// Wipes the drawing board that it belongs to.
public sealed class BoardSponge : MyCollButton
{
    protected override void OnFirstFrame()
    {
        clickPlaySound = false;
        OnMouseClick += Node.GetAbove<MyPainter>()!.Paint.Clean;
    }
}
