using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// The shapes a child may draw, as their files have them; each click shows the next.
[NeedsComponent(typeof(Button)), NeedsComponent(typeof(Line))]
public sealed class DrawGuestPoints : Component
{
    const float Height = 3;

    int _shown;

    protected override void OnFirstFrame()
    {
        var files = Assets.Addresses("general/gestures", ".xml").ToArray();
        Node.Get<Button>()!.Clicked += () => Draw(files[_shown++ % files.Length]);
    }

    void Draw(string guestXml)
    {
        var points = Gesture.Read(Assets.Load<string>(guestXml + ".xml")!).Points.Select(point => new Vector2(point.X, -point.Y)).ToList();
        var box = points.Select(point => Bounds.Around(point, default)).Aggregate((one, other) => one.Join(other));
        Node.GetBelow<Line>()!.Points = points.ConvertAll(point => (point - box.Centre) * Height / box.Size.Y);
    }
}
