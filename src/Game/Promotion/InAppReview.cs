using Mossmere.Stage;

namespace Mossmere.Game;

/// Asks the parents what they think of the game. There is no store on this machine: the question stands in the log.
public sealed class InAppReview : SceneSingleton<InAppReview>
{
    static InAppReview() => Theatre.Closing += () => isReviewed = false;

    /// Asked in this run.
    public static bool isReviewed { get; private set; }

    public void Review()
    {
        isReviewed = true;
        Log.Info("InAppReview Success");
    }
}
