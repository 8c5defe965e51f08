using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Draws a shape that a child may draw, as its file has it.
public sealed class DrawGuestPoints : Component
{
    const float Width = 0.02f;

    [Names(AssetKind.Text)] public string guestXml = "";

    public void Draw()
    {
        var lineRender = Node.Get<Line>() ?? Node.Add<Line>();
        // The file counts in pixels, downwards.
        lineRender.Points = Gesture.Read(Assets.Load<string>(guestXml)!).Points.Select(point => new Vector2(point.X, -point.Y) / 100).ToList();
        lineRender.Width = Width;
    }
}
