/*
 * Gathers a rig's file line by line into sketches and clips, which Build then turns into the
 * figure. A `from` line reads its base file at once and into the same collections, so the lines
 * after it can change, move or drop what the base brought. Lines work on the state left by earlier
 * ones: the current folder, layer and clip. Motion lines are only stored, because the parts they
 * name may still change. One reader serves one Read.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// Reads a rig's file, and the one it builds on. The words are told in rigs/README.md.
sealed partial class FigureReader
{
    /// <summary>
    /// Keeps the file's own numbers, y down and in hundredths of a unit, until ToPart converts
    /// them.
    /// </summary>
    sealed class Sketch
    {
        public string Layer = "", Picture = "", Bearer = "";
        /// Where picture and bearer are named; the bearer may come later.
        public required Line Pictured;
        /// <summary>
        /// Null until an `on` is read; kept so that a bearer found missing in Build can be reported
        /// at its line.
        /// </summary>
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
        /// <summary>
        /// False past the end of the line, so optional numbers can be tried without a fault.
        /// </summary>
        public bool IsNumber(int place) => place < Words.Length && Numbers.TryRead(Words[place], out _);

        public float Number(int place) => Numbers.TryRead(Word(place), out var number) ? number : throw Fault($"`{Words[place]}` is no number");
    }

    /// <summary>
    /// The list grows while lines are read, which is why a clip made with `like` needs a list of
    /// its own.
    /// </summary>
    sealed record Clip(float Length, List<Line> Motions);

    static readonly string[] _statements = ["from", "folder", "layer", "part", "picture", "maybe", "gone", "clip", "call"];

    /// <summary>
    /// The order is the drawing order, back to front, and becomes the order of Figure.Parts.
    /// </summary>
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
        // The first file meets an empty set, so a repeat can only come through a `from` line, and
        // `wanted` is not null here.
        if (!_files.Add(address)) throw wanted!.Fault("builds on itself");
        (_layer, _clip) = ("", null);
        var number = 0;
        foreach (var text in File.ReadLines(Assets.PathOf(file)!))
        {
            number++;
            // Everything after `#` is dropped, then the rest is split at white space. Empty lines
            // are skipped but counted, so faults name the right line.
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
            // Only the picture changes. Pictured moves to this line too, so a missing picture is
            // reported here and not at the `part` line.
            case "picture": (Known(line, 1).Picture, Known(line, 1).Pictured) = (line.Word(2), line); break;
            case "maybe": _gone.UnionWith(line.Words.Skip(1)); break;
            // The part stays in the list until Build, so later lines can still place others
            // `behind` or `over` it.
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
        // Parts are placed in the figure and not relative to their bearers, so one equal shift for
        // each moves the whole. A joint that is null stays null.
        foreach (var part in _parts.Values) (part.X, part.Y, part.Joint) = (part.X + by.X, part.Y + by.Y, part.Joint + by);
    }

    Sketch Known(Line line, int place) => _parts.TryGetValue(line.Word(place), out var part) ? part
        : throw line.Fault($"no part `{line.Words[place]}`{Near.Hint(line.Words[place], _parts.Keys)}");

    /// A part that is there already is placed anew and keeps what the line does not say.
    void ReadPart(Line line)
    {
        var name = line.Word(1);
        // Naming a part again brings it back after `gone` or `maybe`.
        _gone.Remove(name);
        // A new part goes to the end, in front of the others, and takes the current layer. A known
        // one keeps its place and layer unless it is moved.
        if (!_parts.TryGetValue(name, out var part)) _parts[name] = part = new() { Layer = _layer, Pictured = line };
        (part.Pictured, part.Picture, part.X, part.Y) = (line, line.Word(2), line.Number(3), line.Number(4));
        var at = 5;
        // Scale and turn go by position and fall back to 1 and 0 even for a known part, while
        // bearer, joint, half and hiding stay.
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
                // Known gives a readable fault for a wrong name before Move looks it up without a
                // check.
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
        // The index is looked up after the removal, which may have shifted it: in a, b, c, moving
        // a over c finds c at 1 and inserts at 2.
        _parts.Insert(_parts.IndexOf(other) + past, name, part);
    }

    /// With a length it begins anew, or like another; without one it adds to the clip that is there.
    void ReadClip(Line line)
    {
        _clip = line.Word(1);
        // Copies the list of lines, so motions added to the new clip do not reach the one it is
        // like.
        if (line.Words is [_, _, "like", var other])
            _clips[_clip] = _clips.TryGetValue(other, out var clip) ? new(clip.Length, [.. clip.Motions]) : throw line.Fault($"no clip `{other}`{Near.Hint(other, _clips.Keys)}");
        else if (line.Words.Length > 2) _clips[_clip] = new(line.Number(2), []);
        else if (!_clips.ContainsKey(_clip)) throw line.Fault($"the new clip `{_clip}` needs a length");
    }
}
