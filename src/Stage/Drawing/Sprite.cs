using System.Numerics;

namespace Mossmere.Stage;

/// A picture. Its pivot lies on the object's place; 100 pixels are one unit.
public sealed class Sprite : Drawable
{
    /// Address below the asset root without ending, "food/apple", or in another hue, "food/apple@berry". Empty = nothing.
    [Names(AssetKind.Picture)] public string Picture { get; set; } = "";
    /// Shown in place of the picture.
    public LivePicture? Live { get; set; }
    public bool FlipX { get; set; }
    /// In pixels; none = the picture's own size.
    public Vector2? Size { get; set; }
    /// Shows only the left part, 0 to 1.
    public float Fill { get; set; } = 1;

    /// As last looked for: each frame asks for it several times.
    (string Address, int Edition, Picture? Picture) _found = ("", 0, null);

    Picture? Found
    {
        get
        {
            if (!ReferenceEquals(_found.Address, Picture) || _found.Edition != Pictures.Edition) _found = (Picture, Pictures.Edition, Pictures.Find(Picture));
            return _found.Picture;
        }
    }

    /// In pixels, as painted.
    public Vector2 NativeSize => Box.Size * 100;
    public override Bounds Bounds => Box.Through(Sized);

    Bounds Box => (Live?.Picture ?? Found)?.Units ?? default;

    Matrix3x2 Sized
    {
        get
        {
            var scale = Size is { } size && NativeSize is { X: > 0, Y: > 0 } native ? size / native : Vector2.One;
            if (FlipX) scale.X = -scale.X;
            return scale == Vector2.One ? Lying : Matrix3x2.CreateScale(scale) * Lying;
        }
    }

    public override float AlphaAt(Vector2 world) => Live is null ? AlphaAt(world, Picture, Sized) : Bounds.Contains(world) ? 1 : 0;

    /// Any point of the world where it is painted; its place where it is not.
    internal Vector2 AnyPoint() => Vector2.Transform(Found?.Silhouette?.AnyPoint() ?? default, Sized);

    protected internal override IEnumerable<string> PicturesUsed => [Picture];

    protected internal override void Draw(Brush brush)
    {
        if ((Live?.Picture ?? Found) is not { } picture) return;
        var part = picture.Box;
        if (Fill < 1) part.Right = part.Left + part.Width * Math.Max(0, Fill);
        if (Live is null) brush.Picture(picture, part, Sized, Tint);
        else brush.Picture(Live, part, Sized, Tint);
    }
}
