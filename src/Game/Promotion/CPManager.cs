using Mossmere.Stage;

namespace Mossmere.Game;

/// The pages for grown-ups: other games, about this one, and the gate before them. They outlive rooms.
public sealed class CPManager : SceneSingleton<CPManager>
{
    ForParents? forParents;
    ParentVerify? parentVerify;
    CPDetail? cPDetail;

    protected override void OnFirstFrame()
    {
        CPNSData.OnLogEvent += Note;
        EventManager.Instance.Register(EventID.StartLoading, HideAll);
    }

    static void Note(string eventName)
    {
        Log.Info("Log:" + eventName);
        if (CPNSData.OnLogEvent?.GetInvocationList().Length == 1) Log.Error("nobody passes the events on to the statistics");
    }

    /// Once a launch; nobody waits for the answer.
    public void DoInit() => Ask("/cpv2/config", "r", CPNSData.config.Parse);

    /// A document of the makers' services about this game. An error page is none.
    public static void Ask(string path, string chanceKey, Action<string> parse) =>
        WebRequest.Get(path, ("id", MyConst.applicationId), ("p", "android"), (chanceKey, NoCache)).Done += asked =>
        {
            if (asked.IsSuccess) parse(asked.Text);
            else Log.Error(asked.Error!, path);
        };

    /// Another address each time, so that nobody on the way answers from memory.
    public static string NoCache => $"{Chance.Between(0, 1)}";

    public void ShowRecDetail() => Open(ref cPDetail, "recdetail")?.Show();
    public void ShowParent() => Open(ref forParents, "forParents")?.Show();

    /// The call hears whether a grown-up was there. What cannot be undone asks several sums.
    public void ShowParentVerify(Action<bool> checkedCallback, int sums = 1)
    {
        if (Open(ref parentVerify, "parentVerify") is { } gate) gate.Show(checkedCallback, sums);
        else checkedCallback(false);
    }

    /// Made when first wanted, then always the same one, in front of the others.
    T? Open<T>(ref T? page, string template) where T : Component
    {
        if (page is null or { IsGone: true }) page = MakePage<T>(template, Node);
        page?.Node.PlaceLast();
        return page;
    }

    public static T? MakePage<T>(string template, Node above) where T : Component
    {
        var page = Assets.Load<Node>("templates/cp/" + template)?.Copy(above);
        page?.SetLayerOfAll(above.Layer);
        return page?.Get<T>();
    }

    public void HideAll()
    {
        foreach (var page in Node.Children) page.IsOn = false;
    }
}
