using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A finger drawn out of it into the room leaves a new thing there in every frame. Its number stands in the template.
[NeedsComponent(typeof(TouchArea)), NeedsChild("thing")]
public sealed class TestCreate : Component
{
    public int baseId = 1;

    Pointer? _finger;

    protected override void OnFirstFrame()
    {
        Portrait.Draw(Node.Child("thing")!, baseId, new(0.7f));
        var area = Node.Get<TouchArea>()!;
        area.Down += finger => _finger = finger;
        area.Up += _ => _finger = null;
    }

    protected override void OnFrame()
    {
        if (_finger is { IsDrag: true }) Create(SceneProperty.Instance.MainCam.ScreenToWorld(_finger.Point));
    }

    void Create(Vector2 place)
    {
        if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, place.At(0))?.entityBase is not Goods thing) return;
        thing.HitVessel(place);
    }
}
