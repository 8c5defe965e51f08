namespace Mossmere.Game;

/// A map that keeps the order in which its keys were first added. Keys and Values are copies, so that the map may change while they are walked.
public class SerializableDictionary<TKey, TValue> : OrderedDictionary<TKey, TValue> where TKey : notnull
{
    public SerializableDictionary() { }
    public SerializableDictionary(IEnumerable<KeyValuePair<TKey, TValue>> pairs) : base(pairs) { }

    public new TKey[] Keys => [.. base.Keys];
    public new TValue[] Values => [.. base.Values];
}
