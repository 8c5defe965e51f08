using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A place in a panel that shows how something looks. It cannot be touched.
public static class Portrait
{
    public static void Show(Node place, Goods thing, float scale)
    {
        Clear(place);
        var likeness = thing.Node.Likeness(place);
        (likeness.LocalPosition, likeness.LocalAngles, likeness.LocalScale) = (default, default, new(scale));
        likeness.SetLayerOfAll(place.Layer);
    }

    /// A kind of thing that need not be there: it stands in a box around the place, as large as it can be there. None when it has no template.
    /// A garment is drawn on what shows garments.
    public static Node? Draw(Node place, int baseId, Vector2 box, string garment = "")
    {
        Clear(place);
        if (SpawnManager.Instance.LoadAbSync(baseId) is not { } template) return null;
        var likeness = template.Likeness();
        DressUp(likeness, baseId);
        if (garment != "") ClothesDataConfig.Wear(likeness, garment);
        (likeness.LocalPosition, likeness.LocalScale) = (default, Vector3.One);
        var seen = likeness.GetAllBelow<Drawable>().ConvertAll(part => part.Bounds).Where(part => part.Size != default).Aggregate((one, other) => one.Join(other));
        likeness.SetParent(place, keepWorldPose: false);
        likeness.SetLayerOfAll(place.Layer);
        var scale = MathF.Min(box.X / seen.Size.X, box.Y / seen.Size.Y);
        likeness.LocalScale = new(scale * 100);
        likeness.LocalPosition = new(-seen.Centre.X * scale * 100, (-box.Y / 2 - seen.Min.Y * scale) * 100, 0);
        return likeness;
    }

    /// In what it wears from the first day on.
    public static void DressUp(Node figure, int baseId)
    {
        var garment = ConfigManager.Instance.GetConfigModelItem(baseId) switch { CharaConfigModel person => person.clothesName, FairyConfigModel fairy => fairy.clothesName, _ => "" };
        if (garment != "") ClothesDataConfig.Wear(figure, garment);
    }

    /// Puts a picture's middle on a place of the interface, no larger than a box of pixels, nor than it was painted.
    public static void Fit(Sprite picture, Vector2 middle, Vector2 box)
    {
        var native = picture.NativeSize;
        if (native == default) return;
        var scale = MathF.Min(1, MathF.Min(box.X / native.X, box.Y / native.Y));
        picture.Size = native * scale;
        picture.Node.LocalPosition = (middle - Pictures.Box(picture.Picture).Centre * 100 * scale).At(picture.Node.LocalPosition.Z);
    }

    public static void Clear(Node place)
    {
        foreach (var old in place.Children.ToArray()) old.Remove();
    }
}
