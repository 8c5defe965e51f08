using System.Numerics;
using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// One of many. Place and velocity are in the units of the space it lives in.
public struct Particle
{
    public Vector2 Place, Velocity;
    public float Age, Life, Size, Turn;
    public Color Color;
}

/// Many small pictures that are born, move and fade.
public sealed class Particles : Drawable, IAdvances
{
    readonly List<Particle> _live = [];
    float _time, _owed;
    int _burstsDone;

    [Names(AssetKind.Picture)] public string Picture { get; set; } = "";
    public bool PlaysWhenShown { get; set; } = true;
    public bool Loops { get; set; } = true;
    /// Seconds one round lasts.
    public float Duration { get; set; } = 1;
    public float Rate { get; set; } = 10;
    /// Born at once at the beginning of each round, and again after each gap until so many bursts have come.
    public int Burst { get; set; }
    public int Bursts { get; set; } = 1;
    public float BurstGap { get; set; } = 0.05f;
    public float Life { get; set; } = 1;
    public float LifeSpread { get; set; }
    public float Speed { get; set; } = 1;
    public float SpeedSpread { get; set; }
    /// Direction in degrees, 90 = up, and how far it may vary to both sides.
    public float Direction { get; set; } = 90;
    public float DirectionSpread { get; set; } = 180;
    public float Gravity { get; set; }
    public float Size { get; set; } = 1;
    public float SizeSpread { get; set; }
    /// How many times as big at the end of its life.
    public float EndSize { get; set; } = 1;
    /// Degrees a second.
    public float Spin { get; set; }
    /// Where they are born, in units around the object.
    public Vector2 Area { get; set; }
    /// They are born all over what this shows, instead of in the area.
    public Sprite? Shape { get; set; }
    public Color StartColor { get; set; } = Color.White;
    public List<Color> ColorOverLife { get; set; } = [];
    /// How fast its time runs.
    public float Pace { get; set; } = 1;
    /// Live ones move along with the object instead of staying where they are.
    public bool Follows { get; set; }
    /// Live ones move along with this object instead.
    public Node? Space { get; set; }

    public int Alive => _live.Count;
    public bool IsEmitting { get; private set; }
    /// The live ones, to be read and changed; good until the next step.
    public Span<Particle> All => CollectionsMarshal.AsSpan(_live);

    /// From the beginning, unless it is emitting already.
    public void Play()
    {
        if (IsEmitting) return;
        (IsEmitting, _time, _owed, _burstsDone) = (true, 0, 0, 0);
    }

    /// Live ones finish.
    public void StopEmitting() => IsEmitting = false;

    public void StopAndClear()
    {
        IsEmitting = false;
        _live.Clear();
    }

    /// The same for all particles below an object, inactive ones too.
    public static void PlayAll(Node node)
    {
        foreach (var particles in node.GetAllBelow<Particles>(inactiveToo: true)) particles.Play();
    }

    public static void StopAll(Node node, bool clear = false)
    {
        foreach (var particles in node.GetAllBelow<Particles>(inactiveToo: true))
            if (clear) particles.StopAndClear();
            else particles.StopEmitting();
    }

    /// Lets all of them be born from the shape of a picture; none = from their own areas.
    public static void StartAllFrom(Sprite? shape, Node node)
    {
        foreach (var particles in node.GetAllBelow<Particles>(inactiveToo: true)) particles.Shape = shape;
    }

    protected internal override void OnEnabled()
    {
        Rigs.Running.Add(this);
        if (PlaysWhenShown) Play();
    }

    protected internal override void OnDisabled()
    {
        Rigs.Running.Remove(this);
        StopAndClear();
    }

    void IAdvances.Advance()
    {
        var seconds = Clock.Step * Pace;
        Age(seconds);
        if (IsEmitting) Emit(seconds);
    }

    void Age(float seconds)
    {
        for (var i = _live.Count - 1; i >= 0; i--)
        {
            ref var one = ref All[i];
            one.Age += seconds;
            one.Velocity.Y -= Gravity * seconds;
            one.Place += one.Velocity * seconds;
            one.Turn += Spin * seconds;
            if (one.Age >= one.Life) _live.RemoveAt(i);
        }
    }

    void Emit(float seconds)
    {
        for (; _burstsDone < Bursts && Burst > 0 && _time >= _burstsDone * BurstGap; _burstsDone++)
            for (var i = 0; i < Burst; i++) Bear();
        for (_owed += Rate * seconds; _owed >= 1; _owed--) Bear();
        _time += seconds;
        if (_time < Duration) return;
        if (Loops) (_time, _burstsDone) = (_time - Duration, 0);
        else IsEmitting = false;
    }

    void Bear()
    {
        var toHome = Matrix3x2.Invert(Home, out var back) ? back : Matrix3x2.Identity;
        var plane = Node.WorldPose.Plane * toHome;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Around(Direction, DirectionSpread)));
        var start = Shape is { IsGone: false } shape ? Vector2.Transform(shape.AnyPoint(), toHome)
            : Vector2.Transform(new Vector2(Around(0, Area.X / 2), Around(0, Area.Y / 2)), plane);
        _live.Add(new()
        {
            Place = start,
            Velocity = Vector2.TransformNormal(new Vector2(cos, sin) * Around(Speed, SpeedSpread), plane),
            Life = Math.Max(0.01f, Around(Life, LifeSpread)),
            Size = Around(Size, SizeSpread) * new Vector2(plane.M11, plane.M12).Length(),
            Turn = Spin == 0 ? 0 : Around(0, 180),
            Color = StartColor,
        });
    }

    static float Around(float middle, float spread) => Chance.Between(middle - spread, middle + spread);

    /// The plane live ones are in.
    Matrix3x2 Home => Follows ? Node.WorldPose.Plane : Space is { IsGone: false } space ? space.WorldPose.Plane : Matrix3x2.Identity;

    protected internal override IEnumerable<string> PicturesUsed => [Picture];

    public override Bounds Bounds
    {
        get
        {
            if (_live.Count == 0) return Bounds.Around(Node.Position.Flat(), Vector2.Zero);
            var (min, max, biggest) = (_live[0].Place, _live[0].Place, 0f);
            foreach (ref readonly var one in All)
                (min, max, biggest) = (Vector2.Min(min, one.Place), Vector2.Max(max, one.Place), Math.Max(biggest, one.Size * Math.Max(1, EndSize)));
            var reach = new Vector2(Pictures.Box(Picture).Size.Length() * biggest);
            return new Bounds(min - reach, max + reach).Through(Home);
        }
    }

    protected internal override void Draw(Brush brush)
    {
        if (_live.Count == 0 || Pictures.Find(Picture) is not { } picture) return;
        var home = Home;
        foreach (ref readonly var one in All)
        {
            var share = one.Age / one.Life;
            var place = Matrix3x2.CreateScale(one.Size * float.Lerp(1, EndSize, share));
            if (one.Turn != 0) place *= Matrix3x2.CreateRotation(float.DegreesToRadians(one.Turn));
            place.Translation = one.Place;
            brush.Picture(picture, picture.Box, place * home, Tint * one.Color * Color.Along(ColorOverLife, share));
        }
    }
}
