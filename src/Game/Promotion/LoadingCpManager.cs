using Mossmere.Stage;

namespace Mossmere.Game;

/// The other games that the loading screen shows.
public sealed class LoadingCpManager : SceneSingleton<LoadingCpManager>
{
    /// The document; the fields' names are the format.
    sealed class LoadingCPData
    {
        public string status = "";
        public string baseUrl = "";
        public List<Config.GameItem?> games = [];
    }

    public List<Config.GameItem> list { get; private set; } = [];
    public bool ready { get; private set; }
    public Action? OnReady;

    /// Once a launch; nobody waits for the answer.
    public void DoInit() => CPManager.Ask("/loadingcp/config", "_cache", Parse);

    public void Parse(string data)
    {
        if (Config.Read<LoadingCPData>(data) is not { } read) return;
        list = [.. read.games.OfType<Config.GameItem>().Select(game => new Config.GameItem { icon = read.baseUrl + game.icon, link = game.link })];
        ready = true;
        OnReady.Raise();
    }
}
