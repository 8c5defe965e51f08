using System.Numerics;

namespace Mossmere.Game;

/// The way of a brush from one place of a picture to the next.
static class BrushWay
{
    /// Goes pixel by pixel, never aslant, and stamps wherever it has left out so many.
    public static void Follow(Vector2 start, Vector2 end, int leftOut, Action<int, int> stamp)
    {
        var (x, y, toX, toY) = ((int)start.X, (int)start.Y, (int)end.X, (int)end.Y);
        var (wide, high) = (Math.Abs(toX - x), Math.Abs(toY - y));
        var (stepX, stepY) = (toX > x ? 1 : -1, toY > y ? 1 : -1);
        for (var (lead, sinceStamp) = (wide - high, 0); ; )
        {
            if (++sinceStamp > leftOut)
            {
                stamp(x, y);
                sinceStamp = 0;
            }
            if (x == toX && y == toY) return;
            if (2 * lead > -high) (lead, x) = (lead - high, x + stepX);
            else (lead, y) = (lead + wide, y + stepY);
        }
    }
}
