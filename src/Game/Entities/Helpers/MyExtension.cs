/*
 * Adds stateless extension methods to nodes, things, bounds, components and strings. Searches pass
 * to FindHelper, while pose setters read a whole vector, change one axis and write it back. The
 * same setter names exist for Node and ITransform, so the receiver's static type picks the
 * overload: called on an entity's Node, they bypass the entity's own setters.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Short words for finding, placing and comparing. On a thing (ITransform) a pose is remembered for the save, on a bare object it is not.
public static class MyExtension
{
    public static Node? FindInChild(this Node par, string goName) => FindHelper.FindChild(par, goName);
    /// <summary>
    /// Tests all direct children before going deeper, branch by branch; the starting object itself
    /// is not tested.
    /// </summary>
    public static Node? FindInChild(this Node par, Func<Node, bool> func) => FindHelper.FindChild(par, func);
    /// <summary>
    /// Can change the scene: a named child without the component gets one, with an error logged.
    /// The predicate overload below adds it without logging.
    /// </summary>
    public static T? FindInChild<T>(this Node par, string goName) where T : Component, new() => FindHelper.FindChild<T>(par, goName);
    public static T? FindInChild<T>(this Node par, Func<Node, bool> func) where T : Component, new() => FindHelper.FindChild<T>(par, func);

    /// <summary>
    /// The vector is a struct returned by a property, so one axis can't be assigned in place; the
    /// whole value is replaced.
    /// </summary>
    public static void SetPosX(this Node tran, float x) => tran.Position = tran.Position with { X = x };
    public static void SetPosY(this Node tran, float y) => tran.Position = tran.Position with { Y = y };
    public static void SetPosZ(this Node tran, float z) => tran.Position = tran.Position with { Z = z };
    public static void SetLocalPosX(this Node tran, float x) => tran.LocalPosition = tran.LocalPosition with { X = x };
    public static void SetLocalPosY(this Node tran, float y) => tran.LocalPosition = tran.LocalPosition with { Y = y };
    public static void SetLocalPosZ(this Node tran, float z) => tran.LocalPosition = tran.LocalPosition with { Z = z };
    public static void SetLocalEulerAngleZ(this Node tran, float degrees) => tran.LocalTurn = degrees;
    public static void SetLocalScaleX(this Node tran, float x) => tran.LocalScale = tran.LocalScale with { X = x };
    public static void SetLocalScaleY(this Node tran, float y) => tran.LocalScale = tran.LocalScale with { Y = y };
    public static void SetLocalScaleZ(this Node tran, float z) => tran.LocalScale = tran.LocalScale with { Z = z };

    /// <summary>
    /// Assigns only the current pose. Whether the end pose follows is up to the implementing
    /// setter; StayHere copies the current pose into the end values.
    /// </summary>
    public static void SetPosX(this ITransform tarTf, float x) => tarTf.pos = tarTf.pos with { X = x };
    public static void SetPosY(this ITransform tarTf, float y) => tarTf.pos = tarTf.pos with { Y = y };
    public static void SetPosZ(this ITransform tarTf, float z) => tarTf.pos = tarTf.pos with { Z = z };
    public static void SetLocalPosX(this ITransform tarTf, float x) => tarTf.localPos = tarTf.localPos with { X = x };
    public static void SetLocalPosY(this ITransform tarTf, float y) => tarTf.localPos = tarTf.localPos with { Y = y };
    public static void SetLocalPosZ(this ITransform tarTf, float z) => tarTf.localPos = tarTf.localPos with { Z = z };
    /// <summary>
    /// Keeps the X and Y angles, whereas the Node overload sets a single turn.
    /// </summary>
    public static void SetLocalEulerAngleZ(this ITransform tarTf, float degrees) => tarTf.localAngle = tarTf.localAngle with { Z = degrees };
    public static void SetLocalScaleX(this ITransform tarTf, float x) => tarTf.localScale = tarTf.localScale with { X = x };
    public static void SetLocalScaleY(this ITransform tarTf, float y) => tarTf.localScale = tarTf.localScale with { Y = y };
    public static void SetLocalScaleZ(this ITransform tarTf, float z) => tarTf.localScale = tarTf.localScale with { Z = z };

    /// The draw order of the whole object if it sorts as one, else of its picture; none when it has neither.
    public static int? GetSortingOrder(this Node obj) => obj.Get<SortGroup>()?.Order ?? obj.Get<Drawable>()?.Order;

    public static void SetSortingOrder(this Node obj, int order)
    {
        // The group takes precedence, as in GetSortingOrder, so both address the same component.
        // With neither present nothing happens.
        if (obj.Get<SortGroup>() is { } group) group.Order = order;
        else obj.Get<Drawable>()?.Order = order;
    }

    /// The thing, and all that hangs on it.
    public static void SetAllCanTouch(this Node obj, bool canTouch) => obj.GetAllBelow<Goods>(inactiveToo: true).ForEach(goods => goods.SetCanTouch(canTouch));

    public static void SetColorA(this Drawable picture, float alpha) => picture.Alpha = alpha;

    /// The last of it: what stands behind it can be touched at once.
    public static void FadeAway(this Node shown, float seconds)
    {
        // Touch goes off before the fade starts, because the object stays in the scene until the
        // delay ends.
        foreach (var area in shown.GetAllBelow<TouchArea>()) area.IsOn = false;
        foreach (var picture in shown.GetAllBelow<Drawable>()) picture.FadeTo(0, seconds);
        // Uses the same duration as the fades, so removal comes when the pictures have reached
        // zero alpha.
        Tweens.Delay(shown, seconds, shown.Remove);
    }

    /// <summary>
    /// Drops the point's depth, so only X and Y decide.
    /// </summary>
    public static bool Contains_IgnoreZ(this Bounds bounds, Vector3 point) => bounds.Contains(point.Flat());
    public static bool Intersects_IgnoreZ(this Bounds bounds, Bounds targetBounds) => bounds.Overlaps(targetBounds);
    /// <summary>
    /// For bounds from (2, 1) to (6, 5) the centre X is 4 and the upper Y is 5, giving (4, 5) at
    /// depth 0.
    /// </summary>
    public static Vector3 GetUpPoint(this Bounds bounds) => bounds.TopCenter().At(0);
    public static Vector3 GetDownPoint(this Bounds bounds) => bounds.BottomCenter().At(0);
    public static Vector2 TopCenter(this Bounds bounds) => new(bounds.Centre.X, bounds.Max.Y);
    public static Vector2 BottomCenter(this Bounds bounds) => new(bounds.Centre.X, bounds.Min.Y);

    /// <summary>
    /// Repeated calls return the component already there instead of stacking a second one.
    /// </summary>
    public static T AddOrGetComponent<T>(this Node source) where T : Component, new() => source.Get<T>() ?? source.Add<T>();
    /// <summary>
    /// A component of a derived class counts as a match. Only when none matches is t created, so it
    /// must then be a concrete Component with a public parameterless constructor, or this throws.
    /// </summary>
    public static Component AddOrGetComponent(this Node source, Type t) =>
        source.GetAll<Component>().Find(t.IsInstanceOfType) ?? source.Add((Component)Activator.CreateInstance(t)!);
    public static T AddOrGetComponent<T>(this Component component) where T : Component, new() => component.Node.AddOrGetComponent<T>();

    /// A random point where small creatures of the room can be.
    public static Vector3 GetNavMeshRandomPos(this Node obj) => Scene.Find<NavMesh>()?.RandomPoint() ?? obj.Position;

    /// Seen from the front.
    public static T? NearestTo<T>(this IEnumerable<T> things, Vector3 place) where T : ITransform =>
        things.MinBy(thing => Vector2.DistanceSquared(thing.pos.Flat(), place.Flat()));

    /// Also when it only says so.
    public static bool IsNull(this string? str) => string.IsNullOrWhiteSpace(str) || str is "None" or "none" or "null" or "Null";

    /// A colour written as in a web page, with or without the #; none is white.
    public static Color TryParseHtmlString(this string htmlColor)
    {
        // Strips the # so that digits can be counted; "#fa3" becomes "fa3".
        var digits = htmlColor.TrimStart('#');
        // Short forms have one digit per channel, the fourth being alpha, so each is doubled:
        // "fa3" becomes "ffaa33". Other lengths pass unchanged.
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        Color.TryParse("#" + digits, out var color);
        return color;
    }

    /// <summary>
    /// Invariant formatting keeps the decimal point whatever the system language: (1.5, 2, 0) gives
    /// "x: 1.5  y: 2  z: 0".
    /// </summary>
    public static string ToStr(this Vector3 vec) => FormattableString.Invariant($"x: {vec.X}  y: {vec.Y}  z: {vec.Z}");
    public static string ToStr(this Vector2 vec) => FormattableString.Invariant($"x: {vec.X}  y: {vec.Y}");

    /// The names of its ancestors from the root down, each with a / behind it.
    public static string GetParentPath(this Node tf)
    {
        // For a Cup under Room/Table this gives "Room/Table/", so a name can be appended directly.
        // A root object has no parent and gives an empty text after logging.
        if (tf.Parent is { } parent) return parent.Path + "/";
        Log.Info("这个父物体是空：   " + tf.Name);
        return "";
    }

    /// <summary>
    /// Includes the object's own name and adds no closing slash.
    /// </summary>
    public static string GetHierarchyPath(this Node tf) => tf.Path;
}
