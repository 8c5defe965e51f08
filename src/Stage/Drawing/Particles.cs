using System.Numerics;

namespace Mossmere.Stage;

/// Many small pictures that are born, move and fade.
public sealed class Particles : Drawable
{
    public string Picture { get; set; } = "";
    public bool PlaysWhenShown { get; set; } = true;
    public bool Loops { get; set; } = true;
    /// Seconds one round lasts.
    public float Duration { get; set; } = 1;
    public float Rate { get; set; } = 10;
    /// Born at once at the beginning of each round.
    public int Burst { get; set; }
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
    public float EndSize { get; set; } = 1;
    public float Spin { get; set; }
    /// Where they are born, in units around the object.
    public Vector2 Area { get; set; }
    public Color StartColor { get; set; } = Color.White;
    public List<Color> ColorOverLife { get; set; } = [];
    /// How fast its time runs.
    public float Pace { get; set; } = 1;
    /// Live ones move along with the object instead of staying where they are.
    public bool Follows { get; set; }

    public int Alive => throw new NotImplementedException();
    public bool IsEmitting => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();
    /// Live ones finish.
    public void StopEmitting() => throw new NotImplementedException();
    public void StopAndClear() => throw new NotImplementedException();

    public override Bounds Bounds => throw new NotImplementedException();
    protected internal override void Draw(Brush brush) => throw new NotImplementedException();

    /// The same for all particles below an object, inactive ones too.
    public static void PlayAll(Node node) => throw new NotImplementedException();
    public static void StopAll(Node node, bool clear = false) => throw new NotImplementedException();
}
