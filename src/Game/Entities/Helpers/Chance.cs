namespace Mossmere.Game;

/// What is left to chance.
public static class Chance
{
    /// There has to be at least one.
    public static T AnyOf<T>(IReadOnlyList<T> choice) => choice[Random.Shared.Next(choice.Count)];

    public static float Between(float least, float most) => float.Lerp(least, most, Random.Shared.NextSingle());
}
