namespace Mossmere.Stage;

/// Helps a maker who mistyped a name.
public static class Near
{
    /// "; did you mean `apple`?", or nothing when no known name is like it.
    public static string Hint(string name, IEnumerable<string> known) =>
        Find(name, known) is { } near ? $"; did you mean `{near}`?" : "";

    public static string? Find(string name, IEnumerable<string> known)
    {
        var (best, least) = ((string?)null, Math.Max(1, (name.Length + 1) / 3) + 1);
        foreach (var candidate in known)
            if (Math.Abs(candidate.Length - name.Length) < least && Distance(name, candidate) is var distance && distance < least)
                (best, least) = (candidate, distance);
        return best;
    }

    /// How many letters must be changed, added, left out or swapped, whatever their case.
    static int Distance(string one, string other)
    {
        var rows = new int[one.Length + 1, other.Length + 1];
        for (var i = 0; i <= one.Length; i++) rows[i, 0] = i;
        for (var j = 0; j <= other.Length; j++) rows[0, j] = j;
        for (var i = 1; i <= one.Length; i++)
            for (var j = 1; j <= other.Length; j++)
            {
                var (a, b) = (char.ToLowerInvariant(one[i - 1]), char.ToLowerInvariant(other[j - 1]));
                var least = Math.Min(Math.Min(rows[i - 1, j], rows[i, j - 1]) + 1, rows[i - 1, j - 1] + (a == b ? 0 : 1));
                if (i > 1 && j > 1 && a == char.ToLowerInvariant(other[j - 2]) && b == char.ToLowerInvariant(one[i - 2]))
                    least = Math.Min(least, rows[i - 2, j - 2] + 1);
                rows[i, j] = least;
            }
        return rows[one.Length, other.Length];
    }
}
