using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Whoever pulls a finger out of it into the room leaves a new thing where he lets go. Its number stands in the template.
[NeedsComponent(typeof(TouchArea)), NeedsChild("thing")]
public sealed class TestCreate : Component
{
    public int baseId = 1;

    protected override void OnFirstFrame()
    {
        Portrait.Draw(Node.Child("thing")!, baseId, new(0.7f));
        Node.Get<TouchArea>()!.DragEnd += finger => Create(SceneProperty.Instance.MainCam.ScreenToWorld(finger.Point));
    }

    void Create(Vector2 place)
    {
        if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, place.At(0))?.entityBase is not Goods thing) return;
        thing.HitVessel(place);
        thing.canRebuild = false;
    }
}
