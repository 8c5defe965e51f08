namespace Mossmere.Game;

public enum AdKind { interstitial, rewarded }

/// Where advertisements come from. It may answer from any thread, and an advertisement may tell from any thread what became of it.
public interface IAdPlatform
{
    static IAdPlatform Current { get; set; } = new InHouseAds();

    /// Once in a run, as soon as the family's say allows it.
    void Start() { }

    /// Answers with the advertisement, or with none and the reason.
    void Load(AdKind kind, Action<Ad?, string> onLoaded);
}

/// One advertisement. Once shown, it ends in being closed or in having failed to show.
public abstract class Ad
{
    public Action? Opened, Earned, Closed;
    public Action<string>? Failed;

    public abstract bool CanShow { get; }

    /// It may be shown soon, and should then begin at once.
    public virtual void GetReady() { }

    public abstract void Show();
}
