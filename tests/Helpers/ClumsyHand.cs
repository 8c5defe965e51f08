using System.Numerics;
using System.Xml.Linq;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Draws as a five-year-old does; the same seed draws the same.
sealed class ClumsyHand(int seed)
{
    readonly Random _chance = new(seed);

    /// Of a shape that the game knows, stroke by stroke.
    static Vector2[][] Lines(string shape) => [.. XDocument.Parse(Assets.Load<string>($"general/gestures/{shape}.xml")!).Root!.Elements("Stroke")
        .Select(stroke => stroke.Elements("Point").Select(point => new Vector2((float)point.Attribute("X")!, (float)point.Attribute("Y")!)).ToArray())];

    float Between(float from, float to) => from + (to - from) * _chance.NextSingle();

    /// A shape that the game knows: wobbly, turned, squeezed, of any size, with gaps and ends that reach too far, its strokes in any order and direction.
    /// In one stroke, the pen stays down on its way from one line to the next.
    public List<DrawnPoint> Copy(string shape, bool inOneStroke)
    {
        var (size, turn) = (Between(0.4f, 3), Between(-20, 20) * MathF.PI / 180);
        var squeeze = Between(0.78f, 1.28f);
        var strokes = Lines(shape).Select(Wobbly).ToList();
        if (!inOneStroke) strokes = [.. strokes.OrderBy(_ => _chance.Next()).Select(stroke => _chance.Next(2) == 0 ? stroke : [.. stroke.Reverse()])];
        return [.. strokes.SelectMany((stroke, number) => stroke.Select(point => new Vector2(point.X * squeeze, point.Y))
            .Select(point => Vector2.Transform(point, Matrix3x2.CreateRotation(turn) * Matrix3x2.CreateScale(size)))
            .Select(point => new DrawnPoint(point.X + 300, point.Y + 200, inOneStroke ? 0 : number)))];
    }

    Vector2[] Wobbly(Vector2[] stroke)
    {
        var (shift, bend, pace) = (new Vector2(Between(-14, 14), Between(-14, 14)), Between(0, 6.3f), Between(0.04f, 0.09f));
        var (points, walked) = (new List<Vector2>(), 0f);
        var (first, last) = (stroke[0], stroke[^1]);
        // Too far or not far enough.
        stroke[0] = Vector2.Lerp(first, stroke[1], Between(-0.12f, 0.1f) * Math.Min(1, 60 / Vector2.Distance(first, stroke[1]) + 0.5f));
        for (var i = 1; i < stroke.Length; i++)
            for (var way = 0f; way < 1; way += 5 / Math.Max(5, Vector2.Distance(stroke[i - 1], stroke[i])))
            {
                walked += 5;
                var wobble = new Vector2(MathF.Sin(walked * pace + bend), MathF.Cos(walked * pace * 1.3f + bend)) * 5 + new Vector2(Between(-1.5f, 1.5f), Between(-1.5f, 1.5f));
                points.Add(Vector2.Lerp(stroke[i - 1], stroke[i], way) + shift + wobble);
            }
        stroke[0] = first;
        return [.. points];
    }

    /// Lines, zigzags, spirals, loops, crossing and wandering lines, one after the other.
    public List<DrawnPoint> Scribble(int kind)
    {
        var (a, b, c) = (Between(0.7f, 1.3f), Between(0, 6.3f), Between(3, 7));
        Vector2 At(float t) => (kind % 8) switch
        {
            0 => new(10 * MathF.Sin(9 * t), 200 * t),
            1 => new(200 * t, 60 * a * MathF.Asin(MathF.Sin(c * 4 * t))),
            2 => new Vector2(MathF.Cos(c * 3 * t + b), MathF.Sin(c * 3 * t + b)) * 100 * t,
            3 => new(200 * t + 40 * MathF.Sin(c * 6 * t), 50 * MathF.Cos(c * 6 * t)),
            4 => new(100 * MathF.Sin(7 * a * t + b) * MathF.Cos(5 * t), 100 * MathF.Sin(c * 2 * t + b)),
            5 => new(100 * MathF.Sin(13 * t * a + b), 100 * MathF.Cos(17 * t + a)),
            6 => new(150 * t, -80 * a * MathF.Abs(MathF.Sin(c * t))),
            _ => new(90 * MathF.Sin(31 * t + b), 200 * t + 20 * MathF.Cos(40 * t)),
        };
        return [.. Enumerable.Range(0, 120).Select(i => At(i / 120f)).Select(point => new DrawnPoint(point.X, point.Y, 0))];
    }
}
