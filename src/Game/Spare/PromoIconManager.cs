using Mossmere.Stage;

namespace Mossmere.Game;

public sealed record PromoItemData(string iconUri, string link, string name, string packageName = "");

/// Other games for any page that asks: all of them, or a few for a loading screen, chosen anew each time.
public sealed class PromoIconManager : SceneSingleton<PromoIconManager>
{
    PromoJsonData? jsonData;

    /// Hears what was tapped.
    public Action<string>? AnalyticsListener;
    public Action? OnReady;
    public bool ready => jsonData is not null;

    public void DoInit() =>
        WebRequest.Get("/zcp/mossmere", ("ver", "2"), ("app_id", MyConst.applicationId), ("platform", "android"), ("cache", CPManager.NoCache)).Done += asked =>
        {
            if (asked.IsSuccess) ParseData(asked.Text);
        };

    public void ParseData(string source)
    {
        if (Config.Read<PromoJsonData>(source) is not { } read) return;
        jsonData = read;
        OnReady.Raise();
        Log.Info("成功获取到数据");
    }

    public List<PromoItemData> GetMoreApps() =>
        jsonData is null ? [] : [.. jsonData.apps.OfType<PromoJsonGameItem>().Select(app => new PromoItemData(jsonData.baseUrl + app.icon, app.link, app.name))];

    /// By place; a place that nobody fills is empty.
    public PromoItemData?[] GetLoadingPromo() => jsonData?.loading.Choose() ?? [];

    public void LogEvent(string eventName)
    {
        if (AnalyticsListener is null) Log.Error("Error! 需要监听 PromoIconManager.Instance.AnalyticsListener");
        AnalyticsListener.Raise(eventName);
    }
}

/// The document; the fields' names are the format, here and below.
sealed class PromoJsonData
{
    public string baseUrl = "";
    public List<PromoJsonGameItem?> apps = [];
    public PromoLoadingData loading = new();
}

sealed class PromoJsonGameItem
{
    public string icon = "", link = "", name = "";
}

/// Which games a loading screen shows where.
sealed class PromoLoadingData
{
    public string base_url = "";
    /// Each "key#…#package#name".
    public List<string> info = [];
    /// The makers' two brands.
    public PromoBrandInfo zn = new(), vo = new();

    /// This game is never among them. Of two for one place, the first stands.
    public PromoItemData?[] Choose()
    {
        var games = new Dictionary<string, PromoItemData>();
        foreach (var fields in info.Select(line => line.Split('#')).Where(fields => fields.Length >= 4 && fields[2] != MyConst.applicationId))
            games.TryAdd(fields[0], new(base_url + fields[0] + ".png", "market://details?id=" + fields[2], fields[3], fields[2]));
        var chosen = new PromoItemData?[zn.slot.Count + vo.slot.Count];
        foreach (var brand in new[] { zn, vo })
            foreach (var (key, place) in brand.Get(games.ContainsKey).Zip(brand.slot))
                if (place >= 0 && place < chosen.Length) chosen[place] ??= games[key];
        return chosen;
    }
}

sealed class PromoBrandInfo
{
    /// The places it fills.
    public List<int> slot = [];
    /// Of these one comes first.
    public List<string> high = [];
    public List<string> random = [];

    /// A key for each place, as far as there are any.
    public IEnumerable<string> Get(Predicate<string> isKnown)
    {
        var first = Chance.Shuffled(high.Where(key => isKnown(key))).Take(1).ToList();
        var others = Chance.Shuffled(random.Concat(high).Where(key => isKnown(key)).Except(first));
        return first.Concat(others).Take(slot.Count);
    }
}
