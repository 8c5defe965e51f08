using System.Collections.Concurrent;
using System.Numerics;

namespace Mossmere.Stage;

/// Which half of its picture a part shows, so that one picture of both ears makes two ears.
enum Half { Whole, Left, Right }

/// A bone with a picture on it, placed as in the figure at rest.
sealed class Part
{
    public required string Name { get; init; }
    public string Layer { get; init; } = "";
    /// Moves along with that part; -1 = with the figure itself.
    public int Bearer { get; set; } = -1;
    /// Empty for a bone without a picture.
    public string Picture { get; set; } = "";
    public Half Half { get; init; }
    /// Shown only while an animation shows it.
    public bool IsHidden { get; init; }
    /// From the picture to the figure, in units, y up.
    public Matrix3x2 Place { get; init; }
    /// What it turns and grows around, in the figure.
    public Vector2 Joint { get; init; }
    public float Turn { get; init; }
}

/// A named animation: many small motions side by side.
sealed record Animation(string Name, float Length, Motion[] Motions, (float Time, string Name)[] Calls);

/// What a rig's file says: parts from back to front, the order in which they bear each other, and animations.
sealed record Figure(Part[] Parts, int[] BearersFirst, Animation[] Animations)
{
    public static readonly Figure Empty = new([], [], []);

    static readonly ConcurrentDictionary<string, Figure> _known = [];

    static Figure() => Theatre.Opening += Forget;

    /// -1 = no such part.
    public int IndexOf(string part)
    {
        var index = Parts.Length - 1;
        while (index >= 0 && Parts[index].Name != part) index--;
        return index;
    }

    internal static void Forget() => _known.Clear();

    /// An empty figure, logged once, when the file is missing or wrong.
    public static Figure Load(string address)
    {
        if (address == "") return Empty;
        if (_known.TryGetValue(address, out var known)) return known;
        try { return _known[address] = FigureReader.Read(address); }
        catch (Exception fault) when (fault is ContentFault or IOException or UnauthorizedAccessException)
        {
            Log.Error(fault.Message, address);
            return _known[address] = Empty;
        }
    }
}
