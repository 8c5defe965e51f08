using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// What is seen can be touched, and hides nobody who stands before it.
static class CheckSight
{
    /// From this order on pictures are meant to be before everybody, like leaves and snow.
    const int Foreground = 9;

    /// A thing that can be taken, or those who are spotted through the telescope.
    public static void CanBeTouched(Node thing)
    {
        foreach (var touched in thing.GetAll<TouchItem>().Concat<Component>(thing.GetAllBelow<Ho_Te_Stuff>()))
        {
            var pictures = touched.Node.GetAllBelow<Drawable>().FindAll(picture => picture is not Particles && picture.Bounds.Size != default);
            if (pictures.Count == 0) continue;
            var seen = PointsIn(pictures.Select(picture => picture.Bounds).Aggregate((one, other) => one.Join(other)))
                .Where(point => pictures.Exists(picture => picture.IsPaintedAt(point))).ToList();
            if (2 * seen.Count(touched.Node.Get<Collider>()!.Contains) < seen.Count) Log.Error("less than half of what is seen of it can be touched", touched.Node.Path);
        }
    }

    static IEnumerable<Vector2> PointsIn(Bounds box)
    {
        const int side = 15;
        return from x in Enumerable.Range(0, side) from y in Enumerable.Range(0, side) select box.Min + box.Size * new Vector2(x + 0.5f, y + 0.5f) / side;
    }

    /// On the title nobody stands.
    public static void HidesNobody(Node room)
    {
        if (room.Get<StartRoom>() is not null) return;
        foreach (var picture in room.GetAllBelow<Drawable>(true))
            if (picture.Order is > 0 and < Foreground && picture.Node.GetAbove<SortGroup>() is null)
                Log.Error($"order {picture.Order} without a <SortGroup/> above it lies before whoever stands there", picture.Node.Path);
    }

    /// What lies in a place when the child comes can be put back there.
    public static void FitsItsPlace(Node room)
    {
        foreach (var thing in room.GetAllBelow<Goods>())
            if (thing.parentVessel is { this_Coll2D.Bounds.Size: var space } place && (place.limitWidth && space.X < thing.size.X || place.limitHeight && space.Y < thing.size.Y))
                Log.Error($"is larger ({thing.size}) than the place it lies in ({space}): nobody can put it back", thing.Node.Path);
    }
}
