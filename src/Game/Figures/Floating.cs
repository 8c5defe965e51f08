using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// How fairies hang in the air: near where they were let go, gently up and down. What is saved is the lowest point.
public sealed class Floating(Goods fairy)
{
    public const float Rise = 0.5f;
    const float LongestWay = 0.5f;
    /// So far below the upper edge of the picture.
    public const float BelowTop = 1.5f;
    /// At the ends of the room nobody can be scrolled out from behind the buttons in the corners of the screen.
    const float BelowButtons = 2.9f, LeftButton = 1.4f, RightButtons = 4.3f;

    public Vector3 floatEndLPos { get; private set; }

    /// Before everything that stands on the floor, in a cave below the room as well.
    static float Depth => (MyGlobal.Instance.rightDownRange?.Position.Y ?? -5) - 1;

    bool IsFree => fairy.parentVessel is null && RoomBase.Instance is { } room && fairy.Node.Parent == room.GroundAt(fairy.pos.Y);

    /// After a room read each begins in a moment of its own.
    public void FloatAnim(bool isInit)
    {
        var bob = fairy.Node.LocalMoveYTo(floatEndLPos.Y + Rise, Chance.Between(1, 1.5f)).Sway();
        fairy.moveY_Tween = bob;
        fairy.endlocalPos = floatEndLPos;
        if (isInit) bob.GoTo(Chance.Between(0, 2));
    }

    public void BeginHere()
    {
        if (!IsFree) return;
        floatEndLPos = fairy.localPos;
        FloatAnim(true);
    }

    /// Let go somewhere: stays there, or at the nearest place inside the room and the screen where it hides nobody like it.
    public void Settle(Vector2 point)
    {
        if (fairy.parentVessel is not null) fairy.OutVessel(true);
        fairy.HangBelow(RoomBase.Instance?.GroundPar);
        var place = Inside(point).At(Depth);
        if (!fairy.StaysPut)
        {
            // Not behind the leaves and lamps at the edge of the picture, also not when it rises.
            place.X = Sight.NearestSeen(fairy, place.Flat() + new Vector2(0, Rise), Depth);
            place = Inside(MyGroundLine.Instance.BesideOthers(fairy, place.Flat(), Depth)).At(Depth);
        }
        floatEndLPos = fairy.Node.Parent?.ToLocal(place) ?? place;
        var way = Vector2.Distance(floatEndLPos.Flat(), fairy.localPos.Flat());
        fairy.move_Tween = fairy.Node.LocalMoveTo(floatEndLPos, MathF.Min(0.5f * way, LongestWay)).OnComplete(() =>
        {
            FloatAnim(false);
            MyGroundLine.Instance.BringForward(fairy);
        });
    }

    Vector2 Inside(Vector2 point)
    {
        if (MyGlobal.Instance is not { leftRange: { } left, rightDownRange: { } rightDown }) return point;
        var half = fairy.size.X / 2;
        var x = MathF.Max(left.Position.X + half, MathF.Min(rightDown.Position.X - half, point.X));
        var isBehindButtons = x - half < left.Position.X + LeftButton || x + half > rightDown.Position.X - RightButtons;
        var top = Camera.Main.Node.Position.Y + Camera.Main.HalfHeight - (isBehindButtons ? BelowButtons : BelowTop);
        return new(x, MathF.Max(rightDown.Position.Y, MathF.Min(top, point.Y)));
    }

    public void RestForSave()
    {
        if (!IsFree) return;
        fairy.move_Tween?.Kill();
        fairy.moveY_Tween?.Kill();
        fairy.localPos = floatEndLPos;
    }
}
