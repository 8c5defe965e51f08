namespace Mossmere.Game;

/// Hands out every item once, in random order, before any comes again.
public sealed class Random_Round<T>(IEnumerable<T> items)
{
    readonly T[] list = [.. items];
    readonly Queue<T> list_Ran = [];

    public T GetRandomItem()
    {
        if (list_Ran.Count == 0)
        {
            Random.Shared.Shuffle(list);
            foreach (var item in list) list_Ran.Enqueue(item);
        }
        return list_Ran.Dequeue();
    }
}
