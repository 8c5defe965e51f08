using Mossmere.Stage;

namespace Mossmere.Game;

/// Asks the parents what they think of the game. There is no store on this machine: nobody is asked, and the log says so.
public sealed class InAppReview : SceneSingleton<InAppReview>
{
    static InAppReview() => Theatre.Closing += () => isReviewed = false;

    /// Its turn has come in this run.
    public static bool isReviewed { get; private set; }

    public void Review()
    {
        isReviewed = true;
        Log.Info("InAppReview: there is no store");
    }
}
