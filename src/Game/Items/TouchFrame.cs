using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The only road from the fingers into the room: each new finger takes a thing, presses a button or pans the camera.
/// Handlers run at once and may hand fingers over, so the lists are read anew after each.
public sealed class TouchFrame : SceneSingleton<TouchFrame>
{
    /// In units. Less than this is hard to hit for a small finger.
    const float Small = 0.8f;

    /// Those held by a finger, in the order in which they were taken.
    public List<TouchItem> pressedTouchItems { get; } = [];
    public List<MyCollButton> pressedCollBtn { get; } = [];

    /// Every finger that comes down or goes up, with its screen point, before anything else hears of it.
    public Action<Vector2>? onTouchDown, onTouchUp;

    /// Fingers that hold a thing.
    public int fingerCount => allTouchCanUse ? pressedTouchItems.Count : 0;
    /// All fingers of this frame.
    public int touchCount { get; private set; }
    /// Off = the room does not feel any finger.
    public bool allTouchCanUse = true;
    /// Fingers only pan the camera.
    public bool justMoveCam;

    public void SetAllTouchCanUse(bool canUse) => allTouchCanUse = canUse;
    public void SetJustMoveCam(bool isMoveCam) => justMoveCam = isMoveCam;

    protected override void OnFrame()
    {
        touchCount = allTouchCanUse ? Fingers.All.Count : 0;
        if (!allTouchCanUse) return;
        if (touchCount == 0 && (pressedTouchItems.Count > 0 || pressedCollBtn.Count > 0)) ForceUpAllFinger();
        for (var i = 0; i < Fingers.All.Count; i++) Take(Fingers.All[i]);
    }

    void Take(Finger finger)
    {
        if (finger.Phase == FingerPhase.Began) Begin(finger);
        else Follow(finger);
        if (finger.Phase == FingerPhase.Ended) End(finger);
    }

    static Vector2 World(Vector2 screen) => SceneProperty.Instance.MainCam.ScreenToWorld(screen);

    void Begin(Finger finger)
    {
        onTouchDown.Raise(finger.Point);
        var world = World(finger.Point);
        if (justMoveCam || !IsTaken(finger, world)) MoveCam.Instance.TouchDown(finger);
    }

    /// What lies at a point in the order in which a finger asks it: front first, but where nothing of a thing is painted, that thing comes last.
    /// Beside a thin thing what is seen behind it comes first, unless that carries the thin one or the thin one is small.
    public static List<Hit> Under(Vector2 world)
    {
        List<Hit> hits = [.. Hits.At(world).OrderBy(hit => hit.Node.Get<Goods>() is { } goods && Sight.IsBlankAt(goods, world))];
        var seen = hits.FindIndex(hit => hit.Node.Get<Goods>() is { } goods && Sight.IsPaintedAt(goods, world));
        if (seen <= 0 || !hits.Take(seen).All(hit => GivesWay(hit.Node, hits[seen].Node))) return hits;
        return [hits[seen], .. hits.Where((_, place) => place != seen)];
    }

    static bool GivesWay(Node thin, Node seen) => thin.Get<TouchItem>() switch
    {
        Goods goods => goods.size is not { X: < Small, Y: < Small } && !thin.IsInside(seen) && goods.parentVessel is not IBagBanContentVessel,
        null => thin.Get<MyCollButton>() is null,
        _ => false,
    };

    /// Walks what lies under the finger until a thing takes it. A button in front of the thing is pressed on the way;
    /// then the thing waits with its press until the finger moves, so that a tap works the button and leaves the thing where it is.
    /// True = the thing will follow the finger, or follows another one already; otherwise the camera may have it too.
    bool IsTaken(Finger finger, Vector2 world)
    {
        var (isButtonFound, isHeld) = (false, false);
        foreach (var hit in Under(world))
        {
            if (!isButtonFound && hit.Node.Get<MyCollButton>() is { } button && button.CanClick())
            {
                isButtonFound = true;
                if (!button.IsHitUI(finger.Point)) Press(button, finger, world);
            }
            if (hit.Node.Get<TouchItem>() is not { } item) continue;
            if (item.FingerID >= 0)
            {
                isHeld |= item.canMove;
                continue;
            }
            item.hitUI = item.IsHitUI(finger.Point);
            if (item.hitUI || !item.CanTouch()) continue;
            var follows = item.canMove;
            Hold(item, finger);
            if (!isButtonFound) TellPress(item);
            return follows;
        }
        return isHeld;
    }

    /// A second finger on it takes over from the first.
    void Press(MyCollButton button, Finger finger, Vector2 world)
    {
        (button.mouseDownPos, button.mouseDownPos_W, button.FingerID) = (finger.Point, world, finger.Id);
        if (!pressedCollBtn.Contains(button)) pressedCollBtn.Add(button);
        button.OnMouseDown_.Raise();
    }

    void Hold(TouchItem item, Finger finger)
    {
        // What covered it at an earlier touch does not count.
        (item.FingerID, item.hitUI) = (finger.Id, false);
        pressedTouchItems.Add(item);
        (item.startTouchPos, item.touchPos) = (finger.Point, finger.Point);
        item.startTouchPos_W = item.touchPos_W = World(finger.Point).At(item.Node.Position.Z);
    }

    static void TellPress(TouchItem item)
    {
        item.touchOn = true;
        item.PlayTouchSound();
        item.MyOnTouchDown.Raise();
    }

    void Follow(Finger finger)
    {
        if (HeldBy(finger) is not { IsGone: false } item) return;
        item.touchPos = finger.Point;
        item.touchPos_W = World(finger.Point).At(item.Node.Position.Z);
        if (item.hitUI) return;
        if (item.touchOn)
        {
            if (item.canMove) item.OnTouchDragMoving((item.touchPos_W.Flat() + item.offset).At(item.Node.Position.Z));
            item.OnTouchDrag();
            item.MyOnTouchDrag.Raise();
        }
        else if (!item.HasStayed)
        {
            // It may have been locked while the finger rested on it.
            if (item.CanTouch()) TellPress(item);
            else RemoveTouchItem_Up(item, false);
        }
    }

    TouchItem? HeldBy(Finger finger)
    {
        for (var i = 0; i < pressedTouchItems.Count; i++)
            if (pressedTouchItems[i].FingerID == finger.Id) return pressedTouchItems[i];
        return null;
    }

    void End(Finger finger)
    {
        onTouchUp.Raise(finger.Point);
        for (var i = 0; i < pressedCollBtn.Count; i++)
        {
            var button = pressedCollBtn[i];
            if (button.FingerID != finger.Id) continue;
            pressedCollBtn.RemoveAt(i--);
            if (button.IsGone) continue;
            (button.mouseUpPos, button.mouseUpPos_W, button.FingerID) = (finger.Point, World(finger.Point), -1);
            button.OnMouseUp_.Raise();
        }
        for (var i = 0; i < pressedTouchItems.Count; i++)
        {
            if (pressedTouchItems[i].FingerID != finger.Id) continue;
            var item = pressedTouchItems[i];
            pressedTouchItems.RemoveAt(i--);
            LetGo(item);
        }
        MoveCam.Instance.TouchUp(finger);
    }

    static void LetGo(TouchItem item)
    {
        item.FingerID = -1;
        if (item.IsGone) return;
        var wasPressed = item.touchOn;
        item.touchOn = false;
        if (wasPressed) item.MyOnTouchUp.Raise();
        if (wasPressed && item.hitUI && !item.ignoreUI) return;
        if (item.HasStayed) item.MyOnTouchClick.Raise();
    }

    /// Gives a finger to another thing, as if that had been touched. Without such a finger nothing happens.
    public void AddTouchItem_Down(TouchItem hitTouchItem, int fingerID)
    {
        if (pressedTouchItems.Contains(hitTouchItem) || Fingers.Find(fingerID) is not { } finger) return;
        Hold(hitTouchItem, finger);
        hitTouchItem.touchOn = true;
        hitTouchItem.MyOnTouchDown.Raise();
    }

    public void AddCollBtn_Down(MyCollButton button, int fingerID)
    {
        if (!pressedCollBtn.Contains(button) && Fingers.Find(fingerID) is { } finger) Press(button, finger, World(finger.Point));
    }

    /// Takes a thing out of its finger, with or without its release. It is no click.
    public void RemoveTouchItem_Up(TouchItem hitTouchItem, bool isExecuteUp)
    {
        if (!pressedTouchItems.Remove(hitTouchItem)) return;
        (hitTouchItem.touchOn, hitTouchItem.FingerID) = (false, -1);
        if (isExecuteUp) hitTouchItem.MyOnTouchUp.Raise();
    }

    /// Every finger lets go. What was only about to be pressed stays where it is.
    public void ForceUpAllFinger()
    {
        foreach (var button in pressedCollBtn) button.FingerID = -1;
        pressedCollBtn.Clear();
        while (pressedTouchItems is [var item, ..])
        {
            pressedTouchItems.RemoveAt(0);
            var wasPressed = item.touchOn;
            (item.touchOn, item.FingerID) = (false, -1);
            if (wasPressed && !item.IsGone) item.MyOnTouchUp.Raise();
        }
        MoveCam.Instance.ForceTouchUp(true);
    }
}
