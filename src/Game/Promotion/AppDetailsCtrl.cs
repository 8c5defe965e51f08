using Mossmere.Stage;

namespace Mossmere.Game;

public sealed record AppDetail(string appName, string link_ios, string link_android);

/// The makers' other games and where they are to be had, from a list that comes with the game.
public sealed class AppDetailsCtrl : SceneSingleton<AppDetailsCtrl>
{
    const string File = "general/promotion/appDetails.csv";

    public List<AppDetail> AllAppDetails => field ??= Read(Assets.Load<string>(File) ?? "");

    public AppDetail? GetAppDetail(string appName) => AllAppDetails.Find(app => app.appName == appName);
    public string? GetNowPlatformLink(string appName) => GetAppDetail(appName)?.link_android;

    /// A game that is not in the list leads nowhere.
    public void Open(string appName)
    {
        if (GetNowPlatformLink(appName) is { } link) DontDestory.OpenMarket_Link(link);
        else Log.Warn("is in no list of games", appName);
    }

    /// The first line names the columns, in any order.
    public static List<AppDetail> Read(string text)
    {
        var lines = text.Split('\n').Select(line => line.TrimEnd('\r')).Where(line => line != "")
            .Select(line => line.Split(',').Select(field => field.Trim('"')).ToList()).ToList();
        if (lines.Count == 0) return [];
        string Field(List<string> line, string column) => line.ElementAtOrDefault(lines[0].IndexOf(column)) ?? "";
        return [.. lines.Skip(1).Select(line => new AppDetail(Field(line, "name"), Field(line, "ios"), Field(line, "android")))];
    }
}
