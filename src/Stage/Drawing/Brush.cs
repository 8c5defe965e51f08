using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// One thing to be painted: a picture, a plain box, or something that paints itself.
record struct Dab
{
    public Picture? Picture;
    public Raster? Raster;
    /// Of a live picture's pixels.
    public int Version;
    public Drawable? Own;
    /// Colours what is already there.
    public bool IsWash;
    /// The plain box, or the part of the picture that shows; in pixels around the pivot, y down.
    public SKRect Part;
    /// From those pixels to the canvas.
    public Matrix3x2 Place;
    public Color Tint;
    public bool IsSilhouette;
    public MaskUse MaskUse;
    /// What it is part of, when that fades as one.
    public Drawable? Faded;
    /// What it stands in.
    public Waterline? Water;
    public int View, Cut;

    /// Nothing but its own values decides how it looks, and it is in the first camera's view.
    public readonly bool IsStill => Own is null && !IsWash && Faded is null && Water is null && MaskUse == MaskUse.None && View == 0 && Cut < 0;

    public readonly float Scale => MathF.Sqrt(MathF.Max(
        Place.M11 * Place.M11 + Place.M12 * Place.M12,
        Place.M21 * Place.M21 + Place.M22 * Place.M22));
}

/// How a camera's world comes onto the canvas, and where it stays within: a rectangle or a round glass in the view around it.
readonly record struct View(Matrix3x2 ToCanvas, SKRect Frame, bool IsRound, int Outer, int OuterCut);

/// What drawables draw with. Places lead from units around the pivot, y up, into the world.
/// It only notes what is wanted; the painter paints it all at once.
public sealed class Brush
{
    static readonly Matrix3x2 _pixels = Matrix3x2.CreateScale(0.01f, -0.01f);

    readonly HashSet<Drawable> _faulty = [];
    Drawable? _owner;
    List<Dab> _into;
    Waterline? _water;
    int _view, _cut;

    internal Brush() => _into = Dabs;

    internal DrawList List { get; } = new();
    internal List<Dab> Dabs { get; } = [];
    internal List<Dab> Masks { get; } = [];
    /// What may come into view soon.
    internal List<Dab> Beyond { get; } = [];
    internal List<View> Views { get; } = [];
    internal List<Gleam> Gleams { get; } = [];

    /// A picture by its address, with its pivot at the place's origin. Nothing when there is no such picture.
    public void Picture(string address, in Matrix3x2 place, Color tint)
    {
        if (Pictures.Find(address) is { } picture) Picture(picture, picture.Box, place, tint);
    }

    /// The part of a picture that lies in a box, which is in pixels around the pivot, y down.
    internal void Picture(Picture picture, SKRect part, in Matrix3x2 place, Color tint) =>
        Add(new() { Picture = picture, Part = part, Place = _pixels * place, Tint = tint });

    internal void Picture(LivePicture live, SKRect part, in Matrix3x2 place, Color tint) =>
        Add(new() { Picture = live.Picture, Version = live.Version, Part = part, Place = _pixels * place, Tint = tint }, live);

    /// A plain box in units.
    public void Box(Bounds box, in Matrix3x2 place, Color color) =>
        Add(new() { Part = new(box.Min.X * 100, -box.Max.Y * 100, box.Max.X * 100, -box.Min.Y * 100), Place = _pixels * place, Tint = color });

    internal void Wash(Color color) => Add(new() { IsWash = true, Place = Matrix3x2.Identity, Tint = color });

    internal void Light(in Matrix3x2 place, float radius, Color tint)
    {
        var seen = place * Views[_view].ToCanvas;
        Gleams.Add(new(_view, seen.Translation, Vector2.TransformNormal(new(radius, 0), seen).Length(), tint));
    }

    /// Lets the drawable paint itself at a place when its turn comes.
    internal void Own(Drawable drawable, in Matrix3x2 place) => Add(new() { Own = drawable, Place = place, Tint = drawable.Tint });

    void Add(Dab dab, LivePicture? live = null)
    {
        if (dab.Tint.A <= 0) return;
        (dab.View, dab.Cut, dab.Water, dab.MaskUse, dab.IsSilhouette) = (_view, _cut, _water, _owner?.MaskUse ?? MaskUse.None, _owner?.IsSilhouette ?? false);
        dab.Place *= Views[_view].ToCanvas;
        dab.Raster = live?.At(dab.Scale);
        _into.Add(dab);
    }

    /// Begins anew, with what these cameras see.
    internal void Begin(IReadOnlyList<Camera> cameras)
    {
        Dabs.Clear();
        Masks.Clear();
        Views.Clear();
        Gleams.Clear();
        List.Gather(cameras);
    }

    /// Everything a camera sees, drawn through a matrix that leads from the world to the canvas.
    internal void Look(Camera camera, View view)
    {
        var before = (_view, _cut, _owner, _water);
        Views.Add(view);
        (_view, _cut, _owner, _water) = (Views.Count - 1, -1, null, null);
        _into = Masks;
        for (var i = 0; i < List.Masks.Count; i++)
            if (camera.Shows(List.Masks[i].Node.Layer)) List.Masks[i].Draw(this);
        _into = Dabs;
        // What carries a lens does not stand in its own way.
        var carrier = camera.Lens is null ? null : camera.Node.Parent;
        for (var i = 0; i < List.Count; i++)
        {
            var entry = List[i];
            var node = entry.Drawable.Node;
            if (!camera.Shows(node.Layer) || !camera.View.Overlaps(entry.Bounds)) continue;
            if (camera.Lens is not null && (entry.Drawable is Lens || carrier is not null && node.IsInside(carrier))) continue;
            (_owner, _cut, _water) = (entry.Drawable, entry.Cut, entry.Water);
            var first = Dabs.Count;
            Draw(entry.Drawable);
            if (entry.Drawable is { FadesAsOne: true, Alpha: < 1 }) FadeAsOne(entry.Drawable, first);
        }
        (_view, _cut, _owner, _water) = before;
    }

    void FadeAsOne(Drawable drawable, int first)
    {
        foreach (ref var dab in CollectionsMarshal.AsSpan(Dabs)[first..])
            (dab.Faded, dab.Tint) = (drawable, dab.Tint.Fade(dab.Tint.A / drawable.Alpha));
    }

    /// Notes what is up to half a screen beyond the main camera's view, as if it were seen there; of a covered camera, what it will show.
    internal void LookBeyond()
    {
        Beyond.Clear();
        (_into, _view) = (Beyond, 0);
        var near = Bounds.Around(Camera.Main.View.Centre, (Camera.Main.IsCovered ? 1 : 2) * Camera.Main.View.Size);
        foreach (var drawable in List.Beyond)
            if (drawable is not Lens && near.Overlaps(drawable.Bounds)) Draw(drawable);
        if (Camera.Main.IsCovered)
            foreach (var mask in List.Masks) mask.Draw(this);
        _into = Dabs;
    }

    void Draw(Drawable drawable)
    {
        try { drawable.Draw(this); }
        catch (Exception fault)
        {
            if (_faulty.Add(drawable)) Log.Fault(fault, drawable.Node.Path);
        }
    }

    /// What another camera sees, in a round glass.
    internal void Through(Camera camera, Bounds glass)
    {
        var outer = Views[_view].ToCanvas;
        var centre = Vector2.Transform(glass.Centre, outer);
        var radius = Vector2.TransformNormal(glass.Extents, outer).Length() / MathF.Sqrt(2);
        var scale = radius / camera.HalfHeight;
        var view = Matrix3x2.CreateTranslation(-camera.Node.Position.Flat()) * Matrix3x2.CreateScale(scale, -scale) * Matrix3x2.CreateTranslation(centre);
        Look(camera, new(view, new(centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius), true, _view, _cut));
    }
}
