using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The gate to the garden. When its last vine is cut, its door sinks into the ground.
[NeedsChild("lockDoor/door"), NeedsChild("leaveCirrusVessel"), NeedsChild("leaveGateVessel")]
public sealed class CA_Gate : BasicEntity
{
    const float SinkTime = 5, Sunk = -1.1f;

    /// In the order in which they are cut.
    public List<Node> gateCirrus = [];
    public Node princeStandCutPoint = null!;

    Node lockDoorTf = null!;

    public override void InitAll()
    {
        base.InitAll();
        lockDoorTf = Node.FindChild("lockDoor")!;
        Node.GetAbove<Castle>()?.onUnlockLeftDoor += OnUnlockLeftDoor;
        var way = Node.Child("leaveGateVessel")!;
        way.Get<Vessel>()!.onChildAdded += _ => MoveCam.Instance.GlideTo(way.Children[0].Position.X);
    }

    /// Whoever is put before the door stays in the court as long as it is shut, and comes out in the garden when it is open.
    void OnUnlockLeftDoor(bool isInit)
    {
        (Node.Child("leaveCirrusVessel")!.IsOn, Node.Child("leaveGateVessel")!.IsOn) = (false, true);
        if (isInit) lockDoorTf.IsOn = false;
        else Run(Open());
    }

    IEnumerator Open()
    {
        MyAnalytics.LogEvent("打开第二层解密的人数");
        lockDoorTf.Children[0].Shake(SinkTime, new Vector3(0.05f, 0.05f, 0), (int)SinkTime * 40, fade: false);
        yield return lockDoorTf.LocalMoveYTo(Sunk, SinkTime).With(Ease.Linear);
        lockDoorTf.IsOn = false;
    }
}
