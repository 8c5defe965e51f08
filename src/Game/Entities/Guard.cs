using Mossmere.Stage;

namespace Mossmere.Game;

/// The failure of one thing never stops the others: it is logged, and play goes on.
static class Guard
{
    public static bool Safely(this IEntityBase entity, Action<IEntityBase> step)
    {
        try { step(entity); return true; }
        catch (Exception fault) { Log.Fault(fault, entity.Node.Path); return false; }
    }
}
