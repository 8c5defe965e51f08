/*
 * Names each eye that another friend's picture is painted over, with the places of both. An eye is
 * taken to be 0.6 of the half width left or right of the middle of the "eyes" box. Text does not
 * count, nor does a friend whom the face is inside.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

static class Eyes
{
    /// As they are drawn: who covers whose left or right eye.
    public static IEnumerable<string> Hidden(List<Goods> friends) =>
        from one in friends
        from face in one.Node.GetAllBelow<Rig>()
        let eyes = face.BoxOf("eyes")
        where eyes is not null
        from side in new[] { -0.6f, 0.6f }
        let eye = eyes.Value.Centre + new Vector2(side * eyes.Value.Extents.X, 0)
        from other in friends
        where other != one && !face.Node.IsInside(other.Node)
            && other.Node.GetAllBelow<Drawable>().Exists(picture => picture is not Text && picture.IsPaintedAt(eye) && DrawOrder.Compare(picture.Node, one.Node) > 0)
        select $"{friends.IndexOf(other)} at {other.pos} hides {friends.IndexOf(one)} at {one.pos}";
}
