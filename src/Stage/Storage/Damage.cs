using System.Collections;

namespace Mossmere.Stage;

/// The fields that were missing or could not be read, and kept their defaults. An earlier state of the same record can fill them.
public sealed class Damage
{
    readonly HashSet<(object Record, RecordField Field)> _lost = [];

    public bool IsAny => _lost.Count > 0;

    public bool Hit(object record, string field) => _lost.Any(lost => lost.Record == record && lost.Field.Name == field);

    internal void Note(object record, RecordField field) => _lost.Add((record, field));

    /// Items of lists are taken as the same ones where they stand in the same place.
    public void Fill(object? record, object? earlier)
    {
        if (record is null or string || earlier?.GetType() != record.GetType()) return;
        if (record is IList items) FillItems(items, (IList)earlier);
        else if (record is not IDictionary && !record.GetType().IsValueType)
            foreach (var field in RecordFields.Of(record.GetType()))
                if (_lost.Contains((record, field))) field.Set(record, field.Get(earlier));
                else Fill(field.Get(record), field.Get(earlier));
    }

    void FillItems(IList items, IList earlier)
    {
        for (var place = 0; place < items.Count && place < earlier.Count; place++)
        {
            if (items[place] is IKeptRecord kept && earlier[place] is { } and not IKeptRecord) items[place] = Records.Restore(kept, earlier[place]!.GetType(), this);
            Fill(items[place], earlier[place]);
        }
    }
}
