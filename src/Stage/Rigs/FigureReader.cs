using System.Globalization;
using System.Numerics;

namespace Mossmere.Stage;

/// Reads a rig's file, and the one it builds on. The words are told in rigs/README.md.
sealed class FigureReader
{
    sealed class Sketch
    {
        public string Layer = "", Picture = "", Bearer = "";
        /// Where picture and bearer are named; the bearer may come later.
        public required Line Pictured;
        public Line? Borne;
        public float X, Y, Scale = 1, Turn;
        public Vector2? Joint;
        public Half Half;
        public bool IsHidden;
    }

    sealed record Line(string File, int Place, string[] Words)
    {
        public ContentFault Fault(string what) => new(File, Place, what);
        public string Word(int place) => place < Words.Length ? Words[place] : throw Fault($"something is missing after `{Words[^1]}`");
        public bool IsNumber(int place) => place < Words.Length && float.TryParse(Words[place], NumberStyles.Float, CultureInfo.InvariantCulture, out _);

        public float Number(int place) =>
            float.TryParse(Word(place), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw Fault($"`{Words[place]}` is no number");
    }

    sealed record Clip(float Length, List<Line> Motions);

    static readonly string[] _statements = ["from", "folder", "layer", "part", "picture", "maybe", "gone", "clip", "call"];

    readonly OrderedDictionary<string, Sketch> _parts = [];
    /// Parts that clips may move and that are not there.
    readonly HashSet<string> _gone = [];
    readonly HashSet<string> _files = [];
    readonly OrderedDictionary<string, Clip> _clips = [];
    string _folder = "", _layer = "";
    string? _clip;

    public static Figure Read(string address)
    {
        var reader = new FigureReader();
        reader.ReadFile(address);
        return reader.Build();
    }

    /// Files that build on each other are read from the first one on.
    void ReadFile(string address, Line? wanted = null)
    {
        var file = address + ".rig";
        if (!Assets.Exists(file)) throw new ContentFault(wanted?.File ?? file, wanted?.Place ?? 1, AssetNames.Fault(AssetKind.Rig, address));
        if (!_files.Add(address)) throw wanted!.Fault("builds on itself");
        (_layer, _clip) = ("", null);
        var number = 0;
        foreach (var text in File.ReadLines(Assets.PathOf(file)!))
        {
            number++;
            var words = text.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0) ReadLine(new(file, number, words));
        }
    }

    void ReadLine(Line line)
    {
        var word = line.Words[0];
        if (MotionKind.All.ContainsKey(word) || word == "call")
        {
            if (_clip is null) throw line.Fault($"`{word}` stands in no clip");
            _clips[_clip].Motions.Add(line);
            return;
        }
        switch (word)
        {
            case "from": ReadBase(line); break;
            case "folder": _folder = line.Word(1); break;
            case "layer": _layer = line.Word(1); break;
            case "part": ReadPart(line); break;
            case "picture": (Known(line, 1).Picture, Known(line, 1).Pictured) = (line.Word(2), line); break;
            case "maybe": _gone.UnionWith(line.Words.Skip(1)); break;
            case "gone": Known(line, 1); _gone.Add(line.Word(1)); break;
            case "clip": ReadClip(line); break;
            default: throw line.Fault($"no word `{word}`{Near.Hint(word, _statements.Concat(MotionKind.All.Keys))}");
        }
    }

    /// Its figure may stand elsewhere: a head on a body.
    void ReadBase(Line line)
    {
        ReadFile(line.Word(1), line);
        (_layer, _clip) = ("", null);
        if (line.Words.Length < 3) return;
        var by = new Vector2(line.Number(2), line.Number(3));
        foreach (var part in _parts.Values) (part.X, part.Y, part.Joint) = (part.X + by.X, part.Y + by.Y, part.Joint + by);
    }

    Sketch Known(Line line, int place) => _parts.TryGetValue(line.Word(place), out var part) ? part
        : throw line.Fault($"no part `{line.Words[place]}`{Near.Hint(line.Words[place], _parts.Keys)}");

    /// A part that is there already is placed anew and keeps what the line does not say.
    void ReadPart(Line line)
    {
        var name = line.Word(1);
        _gone.Remove(name);
        if (!_parts.TryGetValue(name, out var part)) _parts[name] = part = new() { Layer = _layer, Pictured = line };
        (part.Pictured, part.Picture, part.X, part.Y) = (line, line.Word(2), line.Number(3), line.Number(4));
        var at = 5;
        part.Scale = line.IsNumber(at) ? line.Number(at++) : 1;
        part.Turn = line.IsNumber(at) ? line.Number(at++) : 0;
        while (at < line.Words.Length)
            switch (line.Words[at++])
            {
                case "on": (part.Bearer, part.Borne) = (line.Word(at++), line); break;
                case "joint": part.Joint = new(line.Number(at), line.Number(at + 1)); at += 2; break;
                case "left": part.Half = Half.Left; break;
                case "right": part.Half = Half.Right; break;
                case "hidden": part.IsHidden = true; break;
                case "behind": Known(line, at); Move(name, line.Word(at++), 0); break;
                case "over": Known(line, at); Move(name, line.Word(at++), 1); break;
                case var other: throw line.Fault($"no word `{other}`{Near.Hint(other, ["on", "joint", "left", "right", "hidden", "behind", "over"])}");
            }
    }

    void Move(string name, string other, int past)
    {
        var part = _parts[name];
        _parts.Remove(name);
        part.Layer = _layer == "" ? _parts[other].Layer : _layer;
        _parts.Insert(_parts.IndexOf(other) + past, name, part);
    }

    /// With a length it begins anew, or like another; without one it adds to the clip that is there.
    void ReadClip(Line line)
    {
        _clip = line.Word(1);
        if (line.Words is [_, _, "like", var other])
            _clips[_clip] = _clips.TryGetValue(other, out var clip) ? new(clip.Length, [.. clip.Motions]) : throw line.Fault($"no clip `{other}`{Near.Hint(other, _clips.Keys)}");
        else if (line.Words.Length > 2) _clips[_clip] = new(line.Number(2), []);
        else if (!_clips.ContainsKey(_clip)) throw line.Fault($"the new clip `{_clip}` needs a length");
    }

    Figure Build()
    {
        foreach (var name in _gone) _parts.Remove(name);
        var names = _parts.Keys.ToList();
        var parts = _parts.Select(pair => ToPart(pair.Key, pair.Value)).ToArray();
        foreach (var (i, sketch) in _parts.Values.Index()) parts[i].Bearer = BearerOf(sketch, names);
        return new(parts, BearersFirst(parts), [.. _clips.Select(pair => ToAnimation(pair.Key, pair.Value, parts))]);
    }

    int BearerOf(Sketch sketch, List<string> names)
    {
        var bearer = names.IndexOf(sketch.Bearer);
        return bearer >= 0 || sketch.Borne is null || _gone.Contains(sketch.Bearer) ? bearer
            : throw sketch.Borne.Fault($"no part `{sketch.Bearer}`{Near.Hint(sketch.Bearer, names)}");
    }

    Part ToPart(string name, Sketch sketch)
    {
        var at = new Vector2(sketch.X, -sketch.Y) / 100;
        return new()
        {
            Name = name,
            Layer = sketch.Layer,
            Picture = Checked(Address(sketch.Picture), sketch.Pictured),
            Half = sketch.Half,
            IsHidden = sketch.IsHidden,
            Place = Matrix3x2.CreateScale(sketch.Scale) * Matrix3x2.CreateRotation(float.DegreesToRadians(-sketch.Turn)) * Matrix3x2.CreateTranslation(at),
            Joint = sketch.Joint is { } joint ? new Vector2(joint.X, -joint.Y) / 100 : at,
            Turn = -sketch.Turn,
        };
    }

    string Address(string picture) => picture == "-" ? "" : picture.Contains('/') || _folder == "" ? picture : $"{_folder}/{picture}";

    static string Checked(string picture, Line line) => !Assets.IsThorough || picture == "" || Pictures.Exists(picture) ? picture
        : throw line.Fault(AssetNames.Fault(AssetKind.Picture, picture));

    static int[] BearersFirst(Part[] parts)
    {
        int Depth(int part) => parts[part].Bearer < 0 ? 0 : 1 + Depth(parts[part].Bearer);
        return [.. Enumerable.Range(0, parts.Length).OrderBy(Depth)];
    }

    Animation ToAnimation(string name, Clip clip, Part[] parts)
    {
        var calls = clip.Motions.Where(line => line.Words[0] == "call").Select(line => (line.Number(3), line.Word(1)));
        var motions = clip.Motions.Where(line => line.Words[0] != "call").SelectMany(line => ToMotions(line, clip.Length, parts));
        return new(name, clip.Length, [.. motions], [.. calls]);
    }

    /// One for each part meant: `ear_*` means both ears.
    IEnumerable<Motion> ToMotions(Line line, float length, Part[] parts)
    {
        var name = line.Word(1);
        var found = false;
        for (var i = 0; i < parts.Length; i++)
            if (parts[i].Name == name || name[^1] == '*' && parts[i].Name.StartsWith(name[..^1], StringComparison.Ordinal))
            {
                found = true;
                yield return ToMotion(line, i, parts[i], length);
            }
        if (!found && !_gone.Any(gone => gone == name || name[^1] == '*' && gone.StartsWith(name[..^1], StringComparison.Ordinal)))
            throw line.Fault($"no part `{name}`{Near.Hint(name, parts.Select(part => part.Name))}");
    }

    Motion ToMotion(Line line, int index, Part part, float length)
    {
        var kind = MotionKind.All[line.Words[0]];
        var at = 2;
        var picture = kind.NeedsPicture ? Checked(State(part.Picture, kind.Lasts > 0 ? "closed" : line.Word(at++)), line) : null;
        var amounts = new List<float>();
        while (amounts.Count < kind.Amounts || kind.Keyed > 0 && line.IsNumber(at)) amounts.Add(line.Number(at++));
        if (kind.Keyed > 0 && (amounts.Count == 0 || amounts.Count % kind.Keyed != 0)) throw line.Fault($"`{kind.Name}` needs {kind.Keyed} numbers for each pose, the first one its time");
        var motion = new Motion(kind, index) { Side = part.Name.EndsWith("_r", StringComparison.Ordinal) ? -1 : 1, Amounts = [.. amounts], Picture = picture, To = length, IsAlways = true };
        while (at < line.Words.Length)
            switch (line.Words[at++])
            {
                case ['x', .. var times] when float.TryParse(times, NumberStyles.Float, CultureInfo.InvariantCulture, out var number): motion = motion with { Times = number }; break;
                case "late": motion = motion with { Late = line.Number(at++) }; break;
                case "from": motion = motion with { From = line.Number(at++), IsAlways = false }; break;
                case "to": motion = motion with { To = line.Number(at++), IsAlways = false }; break;
                case "at":
                    var moments = new List<float>();
                    while (line.IsNumber(at)) moments.Add(line.Number(at++));
                    motion = motion with { Moments = [.. moments] };
                    break;
                case var other: throw line.Fault($"no word `{other}`{Near.Hint(other, ["x2", "late", "from", "to", "at"])}");
            }
        if (kind.Lasts > 0 && motion.Moments.Length == 0) throw line.Fault($"`{kind.Name}` needs its moments: at 1.5 3");
        return motion;
    }

    /// "happy" of the picture "face/eyes_open" is "face/eyes_happy".
    static string State(string picture, string state) => state.Contains('/') ? state : picture[..(picture.LastIndexOf('_') + 1)] + state;
}
