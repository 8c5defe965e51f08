using Mossmere.Stage;

namespace Mossmere.Workshop;

/// What was asked for: words, and `--name value` among them.
sealed class Call
{
    readonly Dictionary<string, string> _options = [];

    public Call(string[] args)
    {
        for (var i = 0; i < args.Length; i++)
            if (!args[i].StartsWith("--", StringComparison.Ordinal)) Words.Add(args[i]);
            else _options[args[i][2..]] = i + 1 < args.Length && !args[i + 1].StartsWith("--", StringComparison.Ordinal) ? args[++i] : "";
    }

    public List<string> Words { get; } = [];

    public bool Has(string option) => _options.ContainsKey(option);
    public string? Text(string option) => _options.GetValueOrDefault(option);
    public float? Number(string option) => Text(option) is { } text ? Templates.Number(text) : null;
    public float Number(string option, float otherwise) => Number(option) ?? otherwise;

    public static int Explain()
    {
        Console.Error.WriteLine("""
            Workshop VERB ...            a ROOM is one of the game's, Demo, or Game from its film on; --data FOLDER plays on a folder that stays
              open ROOM [--tools]        play it in a window; what is edited meanwhile shows at once; --tools: the makers' buttons and toys, one of which reads the room
              check                      every fault in tables, templates, pictures, sounds, rigs and layouts
              bake [--verify]            write, or only compare, what the first visit of each room finds
              shot ROOM OUT.png [--after SECONDS] [--at CAMERA_X]
              sheet FOLDER OUT.png       all pictures, or templates, of a folder
              cast POSE OUT.png          every garment on four figures: standing, seated or raised; or all their faces; or all people
              rigs RIG OUT.png [--clip NAME]
              play SCRIPT OUT_FOLDER     a touch script, its pictures and its log
              monkey ROOM [--actions N] [--seed S]   random fingers, then every thing must be there once and in its place
              monkey ROOM --real [--actions N]       the same as at home: in a window, in real time, with threads beside the game
              hour OUT_FOLDER [--short]  a family plays for an hour: pictures and a log of all that comes by itself, and of the diamonds
              bench ROOM [--at CAMERA_X]  how fast and how large, in a real window
              bench ROOM --round         through all rooms, twice: the worst frames of each loading screen and opening, and the memory
              bench ROOM --play          how evenly it runs in full play, and what late frames were busy with
            """);
        return 2;
    }
}
