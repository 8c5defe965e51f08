namespace Mossmere.Game;

/// A test device is treated as if it stood where consent is required.
public sealed record ConsentRequest(bool IsUnderAge, string TestDevice);

public enum PrivacyOptionsStatus { unknown, notRequired, required }

/// Asks the family what advertisements may know, and keeps the answer. Whoever is called hears what went wrong, or nothing.
public interface IConsentPlatform
{
    static IConsentPlatform Current { get; set; } = new NoConsentNeeded();

    bool CanRequestAds { get; }
    PrivacyOptionsStatus OptionsStatus { get; }

    void Update(ConsentRequest request, Action<string?> onUpdated);
    void ShowFormIfRequired(Action<string?> onDismissed);
    void ShowOptionsForm(Action<string?> onDismissed);
    void Reset();
}

/// The makers' own films know nothing of anybody, so there is nothing to ask.
public sealed class NoConsentNeeded : IConsentPlatform
{
    public bool CanRequestAds => true;
    public PrivacyOptionsStatus OptionsStatus => PrivacyOptionsStatus.notRequired;

    public void Update(ConsentRequest request, Action<string?> onUpdated) => onUpdated(null);
    public void ShowFormIfRequired(Action<string?> onDismissed) => onDismissed(null);
    public void ShowOptionsForm(Action<string?> onDismissed) => onDismissed(null);
    public void Reset() { }
}
