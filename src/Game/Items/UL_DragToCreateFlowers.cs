using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Whoever reaches for it has one thing in hand, and more of them fall all around.
public sealed class UL_DragToCreateFlowers : DragToCreateSth
{
    /// What falls.
    public List<int> flowers = [];
    /// Told of each that falls.
    public DragToCreateSth? parDragToCreate;

    public override void ToCreateSth()
    {
        var (place, collHalfWidth) = (Node.Position.Flat(), this_Coll2D!.Bounds.Extents.X);
        base.ToCreateSth();
        foreach (var baseId in flowers)
        {
            if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, startTouchPos_W)?.entityBase is not Goods flower) continue;
            parDragToCreate?.onCreateSth.Raise();
            flower.HitVessel(place + new Vector2(Chance.Between(-collHalfWidth, collHalfWidth), 0));
        }
    }
}
