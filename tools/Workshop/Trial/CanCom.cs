using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Finds out which of some objects are food: the others are gone.
public sealed class CanCom : Component
{
    public List<Node> objs = [];

    public void FindFood()
    {
        foreach (var thing in objs)
            if (thing.Get<Food>() is null) thing.Remove();
    }
}
