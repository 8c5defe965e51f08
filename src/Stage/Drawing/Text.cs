namespace Mossmere.Stage;

public enum TextStyle { Plain, OnDark, Button, Headline }
public enum TextAlign { Left, Centre, Right }

/// Words in the game's own letters.
public sealed class Text : Drawable
{
    public string Words { get; set; } = "";
    /// Height in pixels from the top of h to the foot of g.
    public float Size { get; set; } = 32;
    public TextStyle Style { get; set; }
    public TextAlign Align { get; set; } = TextAlign.Centre;
    /// Added between letters, in pixels.
    public float Spacing { get; set; }
    /// Breaks lines at this width in pixels; 0 = never.
    public float Width { get; set; }

    public override Bounds Bounds => throw new NotImplementedException();
    protected internal override void Draw(Brush brush) => throw new NotImplementedException();
}
