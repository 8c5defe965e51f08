/*
 * Turns the gathered sketches and clip lines into a finished Figure. Build first drops the parts
 * that are gone, then makes the parts, and sets bearers last of these, because they are indices
 * into the final order. Clip lines are read only now, against the finished parts, and become
 * motions. Join comes after that, since it must know which parts the motions touch. BearersFirst
 * then gives the order in which the rig places the parts.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// Makes the figure of what was read.
sealed partial class FigureReader
{
    Figure Build()
    {
        // A `maybe` name need not be among the parts. The set is still needed afterwards: BearerOf
        // and ToMotions let its names pass without a fault.
        foreach (var name in _gone) _parts.Remove(name);
        var names = _parts.Keys.ToList();
        var parts = _parts.Select(pair => ToPart(pair.Key, pair.Value)).ToArray();
        foreach (var (i, sketch) in _parts.Values.Index()) parts[i].Bearer = BearerOf(sketch, names);
        Animation[] animations = [.. _clips.Select(pair => ToAnimation(pair.Key, pair.Value, parts))];
        Join(parts, [.. animations.SelectMany(animation => animation.Motions).Select(motion => motion.Part)]);
        return new(parts, BearersFirst(parts), animations);
    }

    /// Neighbours that no clip ever moves apart become one picture: large ones over each other cost most of the drawing.
    static void Join(Part[] parts, HashSet<int> moving)
    {
        // A part carried along by its bearer counts as still, which is enough, because Join also
        // asks that both have the same bearer.
        bool IsStill(int part) => !moving.Contains(part) && parts[part] is { Picture: not "", IsHidden: false, Half: Half.Whole };
        // Going from the front backwards lets a run collect: a, b, c becomes a, b+c, nothing, and
        // then a+b+c, nothing, nothing. Emptied parts stay in the array, so bearers and motions
        // keep their indices.
        for (var i = parts.Length - 1; i > 0; i--)
        {
            var (below, above) = (parts[i - 1], parts[i]);
            if (!IsStill(i - 1) || !IsStill(i) || (below.Layer, below.Bearer, below.Place) != (above.Layer, above.Bearer, above.Place)) continue;
            (below.Picture, above.Picture) = ($"{below.Picture}+{above.Picture}", "");
        }
    }

    /// <summary>
    /// Gives -1, the figure itself, for a part without `on` and for one whose bearer is gone. Other
    /// unknown bearers are a fault at the line with the `on`.
    /// </summary>
    int BearerOf(Sketch sketch, List<string> names)
    {
        var bearer = names.IndexOf(sketch.Bearer);
        return bearer >= 0 || sketch.Borne is null || _gone.Contains(sketch.Bearer) ? bearer
            : throw sketch.Borne.Fault($"no part `{sketch.Bearer}`{Near.Hint(sketch.Bearer, names)}");
    }

    Part ToPart(string name, Sketch sketch)
    {
        // Hundredths with y down become units with y up: 50 120 gives (0.5, -1.2). Turns change
        // their sign for the same reason.
        var at = new Vector2(sketch.X, -sketch.Y) / 100;
        // Place scales first, then turns, then moves, so the position is not itself scaled or
        // turned. Without a joint the part turns around that position.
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

    /// <summary>
    /// With folder `face`, `nose` becomes `face/nose`. Reading is over by now, so the folder named
    /// last holds for all parts, those of a base file too.
    /// </summary>
    string Address(string picture) => picture == "-" ? "" : picture.Contains('/') || _folder == "" ? picture : $"{_folder}/{picture}";

    static string Checked(string picture, Line line) => !Assets.IsThorough || picture == "" || Pictures.Exists(picture) ? picture
        : throw line.Fault(AssetNames.Fault(AssetKind.Picture, picture));

    /// <summary>
    /// Hand on arm on body have depths 2, 1 and 0, so the body comes first. Equal depths keep their
    /// drawing order, as OrderBy is stable.
    /// </summary>
    static int[] BearersFirst(Part[] parts)
    {
        int Depth(int part) => parts[part].Bearer < 0 ? 0 : 1 + Depth(parts[part].Bearer);
        return [.. Enumerable.Range(0, parts.Length).OrderBy(Depth)];
    }

    Animation ToAnimation(string name, Clip clip, Part[] parts)
    {
        // `call step at 0.5` gives (0.5, "step"); the third word is not looked at.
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
        // A clip may go on naming parts that were taken away; only a name that fits neither a part
        // nor a gone one is a fault.
        if (!found && !_gone.Any(gone => gone == name || name[^1] == '*' && gone.StartsWith(name[..^1], StringComparison.Ordinal)))
            throw line.Fault($"no part `{name}`{Near.Hint(name, parts.Select(part => part.Name))}");
    }

    Motion ToMotion(Line line, int index, Part part, float length)
    {
        var kind = MotionKind.All[line.Words[0]];
        var at = 2;
        // A short kind such as `blink` takes the state "closed" and uses up no word; `show` reads
        // its state from the line, so its options start one word later.
        var picture = kind.NeedsPicture ? Checked(State(part.Picture, kind.Lasts > 0 ? "closed" : line.Word(at++)), line) : null;
        var amounts = new List<float>();
        while (amounts.Count < kind.Amounts || kind.Keyed > 0 && line.IsNumber(at)) amounts.Add(line.Number(at++));
        // `turn head 0 0 1 15` holds two poses of time and angle. A fifth number would leave half
        // a pose, and Between would read past the end.
        if (kind.Keyed > 0 && (amounts.Count == 0 || amounts.Count % kind.Keyed != 0)) throw line.Fault($"`{kind.Name}` needs {kind.Keyed} numbers for each pose, the first one its time");
        // Lasts the whole clip unless `from` or `to` follows; either one clears IsAlways, so that
        // Held eases the motion in and out.
        var motion = new Motion(kind, index) { Side = part.Name.EndsWith("_r", StringComparison.Ordinal) ? -1 : 1, Amounts = [.. amounts], Picture = picture, To = length, IsAlways = true };
        while (at < line.Words.Length)
            switch (line.Words[at++])
            {
                case ['x', .. var times] when Numbers.TryRead(times, out var number): motion = motion with { Times = number }; break;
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
        // Without moments, Motion.Add would stretch the short motion over the whole span.
        if (kind.Lasts > 0 && motion.Moments.Length == 0) throw line.Fault($"`{kind.Name}` needs its moments: at 1.5 3");
        return motion;
    }

    /// "happy" of the picture "face/eyes_open" is "face/eyes_happy".
    static string State(string picture, string state) => state.Contains('/') ? state : picture[..(picture.LastIndexOf('_') + 1)] + state;
}
