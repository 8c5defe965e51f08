using System.Numerics;

namespace Mossmere.Stage;

/// What is left to chance. The theatre's seed repeats it.
public static class Chance
{
    static Random _random = Seeded();

    static Chance() => Theatre.Opening += static () => _random = Seeded();

    static Random Seeded() => new(Theatre.Settings.Seed ?? Environment.TickCount);

    /// There has to be at least one.
    public static T AnyOf<T>(IReadOnlyList<T> choice) => choice[Below(choice.Count)];

    /// A whole number from 0 on.
    public static int Below(int end) => _random.Next(end);

    /// Heads or tails.
    public static bool Toss() => Below(2) == 0;

    public static float Between(float least, float most) => float.Lerp(least, most, _random.NextSingle());
    /// Between the range's X and its Y.
    public static float Within(Vector2 range) => Between(range.X, range.Y);

    /// All of them, in any order.
    public static T[] Shuffled<T>(IEnumerable<T> items)
    {
        T[] all = [.. items];
        _random.Shuffle(all);
        return all;
    }
}
