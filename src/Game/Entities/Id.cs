namespace Mossmere.Game;

/// Who a thing is: its kind and its number among those of the kind.
/// A negative kind is the same kind, kept apart: == takes both as one, collections do not.
public struct Id(int baseId, int insId) : IEquatable<Id>
{
    public int baseId = baseId;
    public int insId = insId;

    /// Nobody yet.
    public static readonly Id None = new(0, -1);

    public void Clear() => this = None;
    public readonly bool IsSameBaseId(int tarBaseId) => Math.Abs(baseId) == Math.Abs(tarBaseId);

    public static bool operator ==(Id one, Id other) => one.insId == other.insId && one.IsSameBaseId(other.baseId);
    public static bool operator !=(Id one, Id other) => !(one == other);

    public readonly bool Equals(Id other) => baseId == other.baseId && insId == other.insId;
    public override readonly bool Equals(object? other) => other is Id id && Equals(id);
    public override readonly int GetHashCode() => HashCode.Combine(baseId, insId);
    public override readonly string ToString() => $"{baseId}-{insId}";
}
