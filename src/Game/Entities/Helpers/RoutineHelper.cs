using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Runs the routines that outlive whoever started them.
public sealed class RoutineHelper : SceneSingleton<RoutineHelper>
{
    public static Routine StartRoutineStatic(IEnumerator routine) => Instance.Run(routine);
    public static void StopRoutineStatic(Routine? handle) => handle?.Stop();
}
