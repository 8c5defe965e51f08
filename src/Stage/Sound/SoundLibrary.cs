namespace Mossmere.Stage;

/// All sounds by address: "effects/click1", "music/home_bg", "voice/c_Home", "time/en_sd_now". What was made once is kept, up to a certain room.
sealed class SoundLibrary
{
    /// Enough for the effects of some rooms, and the music of one while that of the next is made.
    const long Room = 16 << 20;

    /// In steps. Music takes longer to make, and lasts longer.
    const int Patience = 3, MusicPatience = 120;

    readonly Dictionary<string, SoundSource> _sources = [];

    public IReadOnlyDictionary<string, SoundSource> Sources => _sources;

    /// Recipes that cannot be read.
    public List<ContentFault> Faults { get; } = [];

    /// What cannot be read is logged and missing.
    public static SoundLibrary Read(string assetFolder)
    {
        var library = new SoundLibrary();
        try { library.AddAll(Path.Combine(assetFolder, "sound")); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { library.Faults.Add(new("sound", 1, fault.Message)); }
        foreach (var fault in library.Faults) Theatre.HandOver(() => Log.Error(fault.Message));
        return library;
    }

    void AddAll(string folder)
    {
        var effects = Path.Combine(folder, "effects.txt");
        if (File.Exists(effects)) AddRecipes(File.ReadAllText(effects));
        AddFiles(folder, "music", ".txt", MusicPatience, static (path, name) => new Score(name, File.ReadAllText(path)).Render());
        foreach (var spoken in new[] { "voice", "time" }) AddFiles(folder, spoken, ".ogg", Patience, static (path, _) => SpokenClip.Read(path));
    }

    void AddRecipes(string text)
    {
        const string file = "sound/effects.txt";
        var book = new RecipeBook(file, text);
        Faults.AddRange(book.Faults);
        foreach (var recipe in book.Recipes)
            _sources.Add($"effects/{recipe.Name}", new(file, recipe.Line, Patience, () => book.Render(recipe)));
    }

    void AddFiles(string folder, string kind, string ending, int patience, Func<string, string, Recording> make)
    {
        folder = Path.Combine(folder, kind);
        if (!Directory.Exists(folder)) return;
        foreach (var path in Directory.GetFiles(folder, "*" + ending))
        {
            var name = $"sound/{kind}/{Path.GetFileName(path)}";
            _sources.Add($"{kind}/{Path.GetFileNameWithoutExtension(path)}", new(name, 1, patience, () => make(path, name)));
        }
    }

    public SoundSource? Want(string address)
    {
        if (!_sources.TryGetValue(address, out var source)) return null;
        source.InUse = Clock.Steps;
        MakeRoom();
        return source;
    }

    /// Lets go of what has not been in use for longest.
    void MakeRoom()
    {
        long taken = 0;
        foreach (var source in _sources.Values) taken += source.Ready?.Bytes ?? 0;
        while (taken > Room)
        {
            var oldest = _sources.Values.Where(static source => source.Ready is not null).MinBy(static source => source.InUse)!;
            taken -= oldest.Ready!.Bytes;
            oldest.Forget();
        }
    }
}
