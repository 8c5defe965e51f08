using Mossmere.Stage;

namespace Mossmere.Game;

/// The platform's leave to follow a family from app to app. Nobody is followed here, so nobody is asked.
public static class ATT
{
    public static void OnReady(Action? completeAction) => completeAction.Raise();
}
