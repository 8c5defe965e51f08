using Mossmere.Stage;

namespace Mossmere.Game;

/// Hands out every item once, in random order, before any comes again.
public sealed class Random_Round<T>(IEnumerable<T> items)
{
    readonly List<T> list = [.. items];
    Queue<T> list_Ran = [];

    public T GetRandomItem()
    {
        if (list_Ran.Count == 0) list_Ran = new(Chance.Shuffled(list));
        return list_Ran.Dequeue();
    }
}
