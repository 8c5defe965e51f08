using Mossmere.Stage;

namespace Mossmere.Game;

public delegate void OnPrivacyOptionRequireStateChanged(bool isRequired);
public delegate void OnConsentComplete();

/// Finds out what advertisements may know of the family, before there are any. It runs and calls on whatever thread the platform answers from.
public sealed class ConsentController
{
    static ConsentController? instance;
    bool privacyOptionRequired;

    static ConsentController() => Theatre.Closing += () => instance = null;

    public static ConsentController Instance => instance ??= new();

    /// The players are children, unless whoever ships the game knows better.
    public static bool IsUnderAge { get; set; } = true;

    public event OnPrivacyOptionRequireStateChanged? OnPrivacyOptionRequiredStateChangeEvent;
    /// Never after an error.
    public event OnConsentComplete? OnConsentCompleteEvent;

    /// The settings must offer a way to the privacy options.
    public bool PrivacyOptionRequired
    {
        get => privacyOptionRequired;
        set
        {
            if (privacyOptionRequired == value) return;
            privacyOptionRequired = value;
            OnPrivacyOptionRequiredStateChangeEvent?.Invoke(value);
        }
    }

    /// A device id is for makers: it is treated as one that must be asked.
    public void Start(string deviceId)
    {
        if (deviceId != "") Log.Info("set debug consent");
        IConsentPlatform.Current.Update(new(IsUnderAge, deviceId), OnConsentInfoUpdated);
    }

    void OnConsentInfoUpdated(string? error)
    {
        if (HasFailed(error)) return;
        Log.Info("ConsentInfoUpdated!");
        IConsentPlatform.Current.ShowFormIfRequired(OnFormDismissed);
    }

    void OnFormDismissed(string? error)
    {
        if (HasFailed(error)) return;
        PrivacyOptionRequired = IConsentPlatform.Current.OptionsStatus == PrivacyOptionsStatus.required;
        OnConsentCompleteEvent?.Invoke();
    }

    public void ShowPrivacyOptionsForm() => IConsentPlatform.Current.ShowOptionsForm(error => HasFailed(error));

    /// For makers: everybody is asked again.
    public void Reset() => IConsentPlatform.Current.Reset();

    static bool HasFailed(string? error)
    {
        if (error is not null) Log.Error(error, "consent");
        return error is not null;
    }
}
