using Mossmere.Stage;

namespace Mossmere.Game;

/// Advertisements of one kind, asked for ahead of time so that showing one costs no wait.
/// The game is silent while one covers it; whoever waits goes on a frame after it has gone, however it went.
public abstract class AdService<T>(AdKind kind, string name) : SceneSingleton<T> where T : AdService<T>, new()
{
    /// A request. It has no advertisement while that is loading; only the first answer counts.
    sealed class Slot
    {
        public Ad? Ad;
        public bool IsAnswered;
    }

    /// A platform that has said nothing for so many seconds has no advertisement, and one that has not opened does not come. None lasts longer than the longest.
    const float Patience = 15, Longest = 180;

    readonly List<Slot> _slots = [];
    readonly List<Action<bool>> _waiting = [];
    bool _hasGone, _counts;

    /// How many are asked for at a time.
    protected int adsCount = 2;

    /// From showing one until all who waited for it have gone on.
    public virtual bool IsBusy => _waiting.Count > 0;

    /// Says when this kind of advertisement has done what it was shown for.
    protected abstract void Watch(Ad ad, Action counts);

    /// 0 silences the game, 1 lets it sound again, the music as loud as the room wants it.
    public void ChangeAudioVolume(int volume)
    {
        AudioManager.Instance.ChangeSoundVolume(volume);
        AudioManager.Instance.ChangeMusicVolume(volume * AudioManager.musicVolume, false);
    }

    protected void Request(int count)
    {
        for (var i = 0; i < count; i++) Request();
    }

    protected void Request()
    {
        var slot = new Slot();
        _slots.Add(slot);
        Tweens.Delay(this, Patience, () =>
        {
            if (slot.Ad is null) _slots.Remove(slot);
        });
        if (IConsentPlatform.Current.CanRequestAds) IAdPlatform.Current.Load(kind, (ad, fault) => Theatre.HandOver(() => Fill(slot, ad, fault)));
        else Fill(slot, null, "no consent yet");
    }

    void Fill(Slot slot, Ad? ad, string fault)
    {
        if (slot.IsAnswered) return;
        slot.IsAnswered = true;
        if (ad is null)
        {
            _slots.Remove(slot);
            Tell("加载失败 with error : " + fault);
            return;
        }
        // What comes after its end is no longer heard, or it would count for the next one.
        Watch(ad, () => Theatre.HandOver(() => _counts |= _hasGone || _slots.Contains(slot)));
        ad.Closed += () => Theatre.HandOver(() =>
        {
            if (Leave(slot, "关闭")) Request();
        });
        ad.Failed += reason => Theatre.HandOver(() => Leave(slot, "没显示出来 with error : " + reason));
        slot.Ad = ad;
        Tell("加载成功");
    }

    /// False when it had gone before.
    bool Leave(Slot slot, string how)
    {
        if (!_slots.Remove(slot)) return false;
        _hasGone = true;
        Tell(how);
        return true;
    }

    void Tell(string what) => Log.Info(name + what, "ads");

    public void GetReady() => ReadySlot?.Ad?.GetReady();

    protected bool IsReady => ReadySlot is not null;
    Slot? ReadySlot => _slots.Find(slot => slot.Ad?.CanShow == true);

    /// Shows the first that is ready, and calls later with whether it counts. False = none is ready, and nobody will be called.
    protected bool Show(Action<bool> onGone)
    {
        if (_slots.Count == 0) Request(adsCount);
        if (ReadySlot is not { Ad: { } ad } slot) return false;
        ChangeAudioVolume(0);
        _waiting.Add(_ => ChangeAudioVolume(1));
        _waiting.Add(onGone);
        EndAnyway(slot, ad);
        try { ad.Show(); }
        catch (Exception fault) { Leave(slot, fault.Message); }
        return true;
    }

    /// Nobody waits for ever.
    void EndAnyway(Slot slot, Ad ad)
    {
        var hasOpened = false;
        ad.Opened += () => hasOpened = true;
        Tweens.Delay(this, Patience, () =>
        {
            if (!hasOpened) Leave(slot, "never opens");
        });
        Tweens.Delay(this, Longest, () => Leave(slot, "never closes"));
    }

    /// Who is called may show the next one, which then has its own end to wait for.
    protected override void OnFrame()
    {
        if (!_hasGone) return;
        var (waiting, counts) = (_waiting.ToArray(), _counts);
        _waiting.Clear();
        (_hasGone, _counts) = (false, false);
        foreach (var call in waiting) ((Action<bool>?)call).Raise(counts);
    }

    protected static void TellNoConnection() =>
        MyAlert.ShowAlertDialog(["Connect Error", "Ah-oh! The network is not connected. Please try again!", "OK"], null);
}
