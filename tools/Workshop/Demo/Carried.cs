/*
 * Moves its node with one finger at a time: the Down, Drag and Up handlers share _finger, which is
 * null while nobody holds the node. PickUp hangs the node under the room, Follow keeps it at the
 * pointer, and PutDown picks a spot to which Land glides. All of them build on the room, scale and
 * home stored in the first frame.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Can be picked up, and put down wherever something can stand.
public sealed class Carried : TouchArea
{
    const float InFront = -20, Lifted = 1.12f;

    Spot _home;
    Vector3 _scale;
    Node? _room;
    int? _finger;
    Vector2 _grip;

    /// Stays in the air where it is let go.
    public bool Flies { get; set; }

    public Carried()
    {
        Down += PickUp;
        Drag += Follow;
        Up += PutDown;
    }

    protected override void OnFirstFrame()
    {
        (_room, _scale) = (Node.Parent, Node.LocalScale);
        // With nothing beneath it, or when it flies, the room itself is the parent at home.
        _home = new((Flies ? null : Rest.Below(Node.Position.Flat(), Node)?.Under) ?? _room, Node.Position);
        Node.SetParent(_home.Under);
    }

    /// Back to where it was in the beginning.
    public void GoHome()
    {
        if (_finger is null) Land(_home, Ease.InOutSine);
    }

    void PickUp(Pointer pointer)
    {
        if (_finger is not null) return;
        _finger = pointer.Finger;
        Node.KillTweens();
        Node.SetParent(_room);
        Node.LocalTurn = 0;
        Node.Position = Node.Position with { Z = InFront };
        // The offset from finger to node, so that the node does not jump when Follow adds it
        // again.
        _grip = Node.Position.Flat() - pointer.Camera.ScreenToWorld(pointer.Point);
        Node.ScaleTo(_scale * new Vector3(Lifted, Lifted, 1), 0.15f);
        Sounds.Play("effects/openShelf");
    }

    void Follow(Pointer pointer)
    {
        if (pointer.Finger == _finger) Node.Position = (pointer.Camera.ScreenToWorld(pointer.Point) + _grip).At(InFront);
    }

    void PutDown(Pointer pointer)
    {
        if (pointer.Finger != _finger) return;
        _finger = null;
        var foot = Node.Position.Flat();
        Land(Flies ? new(_room, foot.At(foot.Y)) : Rest.Below(foot, Node) ?? _home, Ease.OutBounce);
    }

    void Land(Spot spot, Ease ease)
    {
        Node.KillTweens();
        Node.SetParent(_room);
        Node.ScaleTo(_scale, 0.15f);
        // Eight units a second: 4 units take 0.5 s, while less than 0.4 or more than 4.8 units
        // meet the bounds.
        var seconds = Math.Clamp(Vector2.Distance(Node.Position.Flat(), spot.Place.Flat()) / 8, 0.05f, 0.6f);
        Node.MoveTo(spot.Place with { Z = InFront }, seconds).With(ease).OnComplete(() =>
        {
            Node.Position = spot.Place;
            Node.SetParent(spot.Under);
            Sounds.Play("effects/putFurniture", new() { Volume = 0.6f });
        });
    }
}
