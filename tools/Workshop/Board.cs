using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// What every sheet for makers has: a pale ground behind everything, and a name beneath a thing.
static class Board
{
    public static void Lay()
    {
        var ground = new Node("ground").Add<Patch>();
        (ground.Size, ground.Tint, ground.Order) = (new(100000), new(0.87f, 0.9f, 0.82f), int.MinValue);
    }

    public static void Label(string words, Vector2 place, float size)
    {
        var label = new Node("label") { Position = place.At(0) }.Add<Text>();
        (label.Words, label.Size) = (words, size);
    }
}
