/*
 * Plays both the consent form and the advertising platform, to check that no advertisement is
 * asked for before consent. The title room calls Update, which answers at once, and then
 * ShowFormIfRequired, which only keeps the callback until the test calls Answer. What the game
 * does with the advertising platform is collected in _told, in order. Dispose puts back both
 * platforms, which are shared by all tests.
 */
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The title before a family that is asked, and answers as the test says.
public sealed class ConsentTests : IConsentPlatform, IAdPlatform, IDisposable
{
    readonly Visit _visit = new();
    readonly (IConsentPlatform, IAdPlatform) _usual = (IConsentPlatform.Current, IAdPlatform.Current);
    readonly List<string> _told = [];
    string? _updateError, _formError;
    Action<string?>? _form;

    public ConsentTests() => (IConsentPlatform.Current, IAdPlatform.Current) = (this, this);

    public void Dispose()
    {
        _visit.Dispose();
        (IConsentPlatform.Current, IAdPlatform.Current) = _usual;
    }

    public bool CanRequestAds { get; private set; }
    public PrivacyOptionsStatus OptionsStatus { get; private set; }
    void IConsentPlatform.Update(ConsentRequest request, Action<string?> onUpdated)
    {
        // Runs whenever the game asks, so each test here also holds that the request says under
        // age.
        Assert.Equal(new(IsUnderAge: true, ""), request);
        onUpdated(_updateError);
    }
    void IConsentPlatform.ShowFormIfRequired(Action<string?> onDismissed) => _form = onDismissed;
    void IConsentPlatform.ShowOptionsForm(Action<string?> onDismissed) => onDismissed("no form");
    void IConsentPlatform.Reset() { }
    void IAdPlatform.Start() => _told.Add("started");
    void IAdPlatform.Load(AdKind kind, Action<Ad?, string> onLoaded) => _told.Add("load");

    /// <summary>
    /// Sets the state first, as the game may read it in the callback. Without an error the family
    /// has agreed; with one, advertisements stay forbidden. Fails if no form was asked for.
    /// </summary>
    void Answer()
    {
        (CanRequestAds, OptionsStatus) = (_formError is null, PrivacyOptionsStatus.required);
        _form!(_formError);
    }

    [Fact]
    public void Nothing_is_asked_for_before_the_family_has_agreed()
    {
        _visit.Start("StartRoom");
        Assert.Empty(_told);
        ConsentController.Instance.OnPrivacyOptionRequiredStateChangeEvent += isRequired => _told.Add($"options {isRequired}");
        Answer();
        Assert.Equal(["options True", "started"], _told);
        // Neither a second start nor a second answer may add anything: the state has not changed,
        // and the platform starts once.
        InterstitialAds.InitMobileAds();
        Answer();
        Assert.Equal(2, _told.Count);
        InterstitialAds.Instance.InitInterstitialAds(1);
        Assert.Equal("load", _told[^1]);
    }

    [Fact]
    public void Who_agreed_before_need_not_wait()
    {
        CanRequestAds = true;
        _visit.Start("StartRoom");
        // Started without Answer being called, and not a second time.
        Assert.Equal(1, _told.Count(what => what == "started"));
    }

    [Theory]
    [InlineData("offline", null)]
    [InlineData(null, "no form")]
    public void After_an_error_nothing_starts(string? updateError, string? formError)
    {
        (_updateError, _formError) = (updateError, formError);
        _visit.Start("StartRoom");
        if (updateError is null) Answer();
        // Only says something when the update failed: then no form may have been asked for. In the
        // other case it compares null with null.
        Assert.Null(updateError is null ? null : _form);
        Assert.Empty(_told);
        // After a form error the platform does say "required", yet the game must not take that
        // over.
        Assert.False(ConsentController.Instance.PrivacyOptionRequired);
    }
}
