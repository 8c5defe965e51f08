/*
 * Sends a gull across the screen to steal chips. ToGrabChips creates it, Come picks a start and an
 * end outside the camera's view, and the routine GrabChips steers the claw to the chips, grabs
 * them if they are still there and flies off. Leave then clears away what the gull carries and the
 * gull itself, and also runs before the room is saved. On its way it may carry an egg, which it
 * drops when it takes the chips. While a gull is about, the resting gull of the beach is hidden.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Comes for chips and flies off with them, unless they are picked up first. One of them brings the egg of the beach.
[NeedsChild("claw"), NeedsChild("body")]
public sealed class MB_SeaGull : BasicEntity
{
    const float Near = 0.1f, Depth = -6;

    /// Units a second.
    public Vector2 flySpeed = new(5, 10);

    Node clawTf = null!, bodyTf = null!;
    MB_ChipsItem? tarChips;
    Goods? bringGoods;
    /// <summary>
    /// Chosen in Come before the flight begins, and read by FlyAway whether or not the chips were
    /// caught.
    /// </summary>
    Vector3 flyEndPos;
    Routine? grabChipsCoro;

    static MermaidBeachCtrl? Beach => RoomBase.Instance as MermaidBeachCtrl;
    /// Chips hang in its claw.
    bool HasChips => tarChips is { IsGone: false } chips && chips.Node.Parent == clawTf;

    public static MB_SeaGull? ToGrabChips(MB_ChipsItem tarChips)
    {
        AudioManager.Instance.PlaySound(SoundType.seaGullGrabChips);
        var gull = SpawnManager.Instance.CreateObject_Temp(MyConst.MB_seaGull, MyGlobal.Instance.activeRoom_Tf)?.entityBase as MB_SeaGull;
        gull?.Come(tarChips);
        return gull;
    }

    public override void InitAll()
    {
        base.InitAll();
        (clawTf, bodyTf) = (Node.Child("claw")!, Node.Child("body")!);
    }

    public override void InitCycle()
    {
        base.InitCycle();
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        EventManager.Instance.UnRegister(EventID.SaveRoomData_Before, SaveRoomData_Before);
        Node.KillTweens();
        // The routine must not go on steering once the gull is collected.
        grabChipsCoro?.Stop();
        (tarChips, bringGoods) = (null, null);
        // The resting gull returns with the last flying one, as several can be out at once.
        if (!Scene.FindAll<MB_SeaGull>().Exists(other => other != this)) Beach?.restingGull?.IsOn = true;
    }

    /// The child has taken them.
    public void RemoveChips() => tarChips = null;

    /// From above or from the side, and away to the other side.
    void Come(MB_ChipsItem chips)
    {
        tarChips = chips;
        Beach?.restingGull?.IsOn = false;
        var camera = Camera.Main;
        var (middle, top) = (camera.Node.Position.X, camera.Node.Position.Y + camera.HalfHeight);
        // Side 1 comes from the right and leaves to the left, -1 the other way round. With the
        // camera's middle at 0, a half width of 8 and chips at X 2, side 1 puts the edge at 8. A
        // start from the side is then at X 10, one from above between 5 and 11, and the end lies
        // between -1 and -11.
        var side = Chance.Toss() ? 1 : -1;
        var edge = middle + side * camera.HalfWidth;
        var isFromAbove = Chance.Toss();
        var start = isFromAbove
            ? new Vector3(Chance.Between(edge + 3 * side, chips.pos.X + 3 * side), top + Chance.Between(1.5f, 3), Depth)
            : new(edge + 2 * side, Chance.Between(chips.pos.Y + 2, top + 3), Depth);
        flyEndPos = new(Chance.Between(chips.pos.X - 3 * side, middle - side * (camera.HalfWidth + 3)), top + 2, chips.pos.Z);
        pos = start;
        // Started after the position is set, because the routine measures its way from the claw.
        grabChipsCoro = Run(GrabChips());
    }

    /// <summary>
    /// An X scale of 1 is for flying left, -1 for flying right.
    /// </summary>
    void Face(float toX) => bodyTf.LocalScale = bodyTf.LocalScale with { X = toX < Node.Position.X ? 1 : -1 };

    IEnumerator GrabChips()
    {
        BringEgg();
        var speed = Chance.Within(flySpeed);
        // Checked again each frame, since RemoveChips or the loss of the chips can end the chase;
        // the gull then flies off without them.
        while (tarChips is { IsGone: false } chips)
        {
            // Aims the claw, not the gull's own position, at a point one chips height above the
            // chips, so they hardly jump when they are hung below it.
            var way = (chips.pos + new Vector3(0, chips.size.Y, 0) - clawTf.Position).Flat();
            // Also keeps the division by the length below away from zero.
            if (way.Length() <= Near) break;
            Face(Node.Position.X + way.X);
            // Moves by speed times frame time, but not past the goal: with 2 units to go, speed 8
            // and a step of 0.02 it covers 0.08 of the way, which is 0.16 units.
            Node.Position += (way * MathF.Min(1, speed * Clock.Step / way.Length())).At(0);
            yield return null;
        }
        if (tarChips is { IsGone: false } caught) Grab(caught);
        FlyAway();
    }

    void BringEgg()
    {
        if (Beach is not { isCreated_petFairyEgg_16: false } beach) return;
        bringGoods = SpawnManager.Instance.CreateObject(MyConst.petFairyEgg_16, clawTf, clawTf.Position)?.entityBase as Goods;
        if (bringGoods is null) return;
        // Marked after the egg exists, so a failed creation leaves the chance to a later gull.
        beach.isCreated_petFairyEgg_16 = true;
        bringGoods.SetCanTouch(false);
        bringGoods.Node.LocalPosition = new(0, -bringGoods.size.Y, 0);
    }

    void Grab(MB_ChipsItem chips)
    {
        MyAnalytics.LogEvent("海鸥吃薯条的次数");
        chips.SetCanTouch(false);
        // Taken out of its vessel first, then hung on the claw, which is what HasChips looks for.
        chips.OutVessel(true);
        chips.HangBelow(clawTf);
        chips.Node.LocalPosition = new(0, -chips.size.Y, 0);
        if (bringGoods is not { } egg) return;
        // Forgotten before it falls, so that Leave doesn't destroy an egg that now belongs to the
        // room.
        bringGoods = null;
        egg.SetCanTouch(true);
        egg.HangBelow(MyGlobal.Instance.activeRoom_Tf);
        egg.HitVessel();
    }

    void FlyAway()
    {
        Face(flyEndPos.X);
        // Both moves share this time, so they end together, and the end of the upward one calls
        // Leave.
        var time = Vector2.Distance(Node.Position.Flat(), flyEndPos.Flat()) / Chance.Within(flySpeed);
        Node.MoveXTo(flyEndPos.X, time).With(Ease.Linear);
        Node.MoveYTo(flyEndPos.Y, time).With(Ease.OutSine).OnComplete(Leave);
    }

    /// Stolen chips come back like eaten ones. An egg that was not dropped is brought again in the next visit.
    void Leave()
    {
        if (HasChips) tarChips!.InTrash();
        if (bringGoods is { IsGone: false } egg) SpawnManager.Instance.MyDestory(egg, false);
        SpawnManager.Instance.MyDestory(this, false);
    }

    void SaveRoomData_Before() => Leave();
}
