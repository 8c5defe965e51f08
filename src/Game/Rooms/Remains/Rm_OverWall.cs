using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Something great behind the wall. Wherever the view goes, it rises until its face looks out.
public sealed class Rm_OverWall : Component
{
    const float HalfFace = 1.2f, Haste = 3;

    /// The wall's upper edge from left to right: where each step begins, and its height.
    public List<Vector2> wallTops = [];

    float _atEase;

    protected override void OnFirstFrame() => _atEase = Node.Position.Y;

    protected override void OnFrame()
    {
        var y = Node.Position.Y;
        Node.Position = Node.Position with { Y = float.Lerp(y, MathF.Max(_atEase, WallAt(Node.Position.X)), Haste * Clock.Step) };
    }

    /// Before the whole of its face.
    float WallAt(float x) => wallTops.Where((step, i) => step.X < x + HalfFace && (i + 1 == wallTops.Count || wallTops[i + 1].X > x - HalfFace)).Select(step => step.Y).DefaultIfEmpty(_atEase).Max();
}
