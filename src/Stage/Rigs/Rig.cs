using System.Numerics;

namespace Mossmere.Stage;

/// A figure of bones with pictures on them, moved by animations. Halted while inactive, it goes on where it was.
public sealed partial class Rig : Drawable, IAdvances
{
    readonly List<RigPlay> _queue = [];
    readonly Dictionary<int, string> _worn = [];
    readonly Dictionary<int, Node> _drivers = [];

    string _file = "";
    Figure? _figure;
    PartPose[] _poses = [], _before = [];
    Matrix3x2[] _places = [];
    bool _isPosed;
    float _blendLength, _blendTime;

    /// Address of the rig's file, without its ending.
    [Names(AssetKind.Rig)]
    public string File
    {
        get => _file;
        set
        {
            if (_file == value) return;
            _file = value;
            _figure = null;
            SetUpPose();
        }
    }

    /// Shows only the parts of one layer, and a RigLayer shows another, so that things can be worn between. Empty = all.
    public string Only { get; set; } = "";
    /// Played whenever it is shown anew and nothing else is, each figure from a moment of its own.
    public string First { get; set; } = "";
    /// Seconds in which one animation goes over into the next; 0 = at once.
    public float Blend { get; set; } = 0.1f;
    public bool Halted { get; set; }

    public IReadOnlyList<string> Names => Array.ConvertAll(Figure.Animations, animation => animation.Name);
    public RigPlay? Now { get; private set; }
    public Action<RigPlay>? Completed;
    /// A `call` in the animation's file was reached.
    public Action<string>? Called;

    /// All that its animations call.
    public IEnumerable<string> Calls => Figure.Animations.SelectMany(animation => animation.Calls).Select(call => call.Name);

    Figure Figure => _figure ??= Figure.Load(_file);

    /// Logs and gives none when there is no such animation. Without a blend time the rig's own is used.
    public RigPlay? Play(string name, bool loop = false, float? blend = null, bool backwards = false)
    {
        if (Make(name, loop, blend, backwards) is not { } play) return null;
        _queue.Clear();
        Begin(play);
        return play;
    }

    /// After the present animation, or at its next turn when it loops.
    public RigPlay? Queue(string name, bool loop = false)
    {
        if (Make(name, loop, blend: null, backwards: false) is not { } play) return null;
        if (Now is null or { IsOver: true }) Begin(play);
        else _queue.Add(play);
        return play;
    }

    /// Once, and then another one for good.
    public RigPlay? PlayOnce(string name, string then, bool backwards = false)
    {
        var play = Play(name, backwards: backwards);
        Queue(then, loop: true);
        return play;
    }

    /// Does this every time a film reaches a mark: the `call` of that name.
    public void WhenCalled(string call, Action then) => Called += name =>
    {
        if (name == call) then.Raise();
    };

    /// The figure at rest; nothing plays.
    public void SetUpPose()
    {
        Now = null;
        _queue.Clear();
        (_blendLength, _isPosed) = (0, false);
    }

    /// While the object is active the bone turns as it does, is moved from its joint by where the object lies, and grows with it; null lets the bone go.
    public void Drive(string bone, Node? by)
    {
        if (IndexOf(bone) is not { } part) return;
        if (by is null) _drivers.Remove(part);
        else _drivers[part] = by;
        _isPosed = false;
    }

    /// Its parts that show something, with their own pictures.
    public IEnumerable<(string Slot, string Picture)> Slots => Figure.Parts.Where(part => part.Picture != "").Select(part => (part.Name, part.Picture));

    /// Another picture in a slot, whatever plays; null empties it, "" gives it its own again.
    public void SetPicture(string slot, string? picture)
    {
        if (IndexOf(slot) is not { } part) return;
        if (picture == "") _worn.Remove(part);
        else _worn[part] = picture ?? "";
    }

    /// What a slot shows now.
    public string PictureIn(string slot) => IndexOf(slot) is { } part ? PictureOf(part) : "";

    public override Bounds Bounds => BoundsOf(Only);
    public override float AlphaAt(Vector2 world) => AlphaAt(world, Only);

    protected internal override IEnumerable<string> PicturesUsed => Figure.Parts.Select(part => part.Picture)
        .Concat(Figure.Animations.SelectMany(animation => animation.Motions).Select(motion => motion.Picture ?? "")).Concat(_worn.Values);

    protected internal override bool FadesAsOne => true;

    protected internal override void Draw(Brush brush) => Draw(brush, Only, Tint);
}
