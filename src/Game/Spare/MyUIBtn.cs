/*
 * Turns fingers into press, release and click callbacks for a scene object with a collider.
 * OnFrame goes through the fingers: one that begins on the object goes to Press, and the held one
 * goes to Release once it is up. _finger joins the two steps, holding the pressing finger's id, or
 * -1 while there is none.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A button for an object that is no thing of the room: whatever stands there with a collider.
public sealed class MyUIBtn : Component
{
    public bool canClick = true;
    /// Works through the interface.
    public bool ignoreUI;
    public bool clickPlaySound = true;
    /// Units between press and release that still make a click.
    public float canClickDis = 0.3f;

    public Action? OnMouseDown_, OnMouseUp_, OnMouseClick;

    public Vector3 clickPos_W { get; private set; }
    public Vector2 mouseDownPos { get; private set; }

    int _finger = -1;

    protected override void OnFirstFrame()
    {
        if (Node.Get<Collider>() is null) Node.Add<BoxCollider>();
    }

    protected override void OnFrame()
    {
        for (var i = 0; i < Fingers.All.Count; i++)
        {
            var finger = Fingers.All[i];
            // While one finger holds the button, a second one is ignored.
            if (finger.Phase == FingerPhase.Began && _finger < 0 && IsInFront(World(finger.Point))) Press(finger);
            else if (finger.Id == _finger && !finger.IsDown) Release(finger);
        }
    }

    static Vector2 World(Vector2 screen) => SceneProperty.Instance.MainCam.ScreenToWorld(screen);

    /// <summary>
    /// Containing the point is not enough: the object must also be the first hit, so whatever lies
    /// before it blocks the press.
    /// </summary>
    bool IsInFront(Vector2 world) => Node.Get<Collider>()!.Contains(world) && Hits.At(world) is [var first, ..] && first.Node == Node;

    bool IsCovered(Vector2 screen) => !ignoreUI && DontDestory.IsPointerHitUI(screen);

    void Press(Finger finger)
    {
        // Leaves _finger unset, so the release of a refused press is ignored too.
        if (!canClick) return;
        _finger = finger.Id;
        if (clickPlaySound) DontDestory.Instance.PlayClickSound();
        mouseDownPos = finger.Point;
        if (!IsCovered(finger.Point)) OnMouseDown_.Raise();
    }

    void Release(Finger finger)
    {
        // Freed before the returns below, so that even a cancelled touch lets the next press in.
        _finger = -1;
        if (finger.Phase == FingerPhase.Cancelled || IsCovered(finger.Point)) return;
        OnMouseUp_.Raise();
        var world = World(finger.Point);
        // Both points are converted with the camera as it is now. With 0.3, a distance of 0.29
        // clicks and 0.3 does not.
        if (!canClick || Vector2.Distance(World(mouseDownPos), world) >= canClickDis) return;
        clickPos_W = world.At(Node.Position.Z);
        OnMouseClick.Raise();
    }

    protected override void OnDisabled() => _finger = -1;
}
