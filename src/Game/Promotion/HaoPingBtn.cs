namespace Mossmere.Game;

/// A thing in a room that leads to where the game is rated.
public sealed class HaoPingBtn : MyCollButton
{
    protected override void OnFirstFrame() => OnMouseClick += GetHighPraise.OpenHighPraise;
}
