using Mossmere.Stage;

namespace Mossmere.Game;

/// What the makers' service says about their other games.
public sealed class Config
{
    public sealed class GameItem
    {
        /// A path below the document's base, and after reading the whole address.
        public string icon = "";
        public string link = "";
    }

    /// The document; the fields' names are the format.
    public sealed class ConfigData
    {
        /// "off" = nothing is shown in this launch.
        public string status = "";
        public string parentBtn = "";
        public string baseUrl = "";
        /// The picture of the button to all games; none = its own.
        public string hoticon = "";
        public GameItem? rec, newGame, feature;
        /// Places in `games`.
        public List<int> reclist = [], list = [];
        public List<GameItem> games = [];

        public List<GameItem> startPageList => Pick(reclist);
        public List<GameItem> detailList => Pick(list);

        public void Parse()
        {
            if (hoticon != "") hoticon = baseUrl + hoticon;
            foreach (var game in games.Concat([rec, newGame, feature]).OfType<GameItem>()) game.icon = baseUrl + game.icon;
        }

        List<GameItem> Pick(List<int> places) => [.. places.Select(place => games.ElementAtOrDefault(place)).OfType<GameItem>()];
    }

    public bool isReady { get; private set; }
    public ConfigData config { get; private set; } = new();
    public Action? OnReady;

    /// What cannot be read, or is switched off, changes nothing.
    public void Parse(string content)
    {
        if (Read<ConfigData>(content) is not { } read) return;
        config = read;
        if (read.status == "off") return;
        read.Parse();
        isReady = true;
        OnReady.Raise();
    }

    /// A document of the makers' services; none when it is none, which is logged.
    public static T? Read<T>(string content) where T : class
    {
        try { return content == "" ? null : Records.FromText<T>(content, typeof(T).Name); }
        catch (ContentFault fault)
        {
            Log.Error(fault.Message);
            return null;
        }
    }
}
