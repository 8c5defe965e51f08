using Mossmere.Stage;

namespace Mossmere.Game;

/// A place in a panel that shows how something in the drawer looks. It cannot be touched.
public static class Portrait
{
    public static void Show(Node place, Goods thing, float scale)
    {
        Clear(place);
        var likeness = thing.Node.Likeness(place);
        (likeness.LocalPosition, likeness.LocalAngles, likeness.LocalScale) = (default, default, new(scale));
        likeness.SetLayerOfAll(place.Layer);
    }

    public static void Clear(Node place)
    {
        foreach (var old in place.Children.ToArray()) old.Remove();
    }
}
