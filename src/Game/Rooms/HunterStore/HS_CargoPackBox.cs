/*
 * Turns a tapped parcel into the thing whose id it carries: OpenBox creates that thing at the
 * parcel's place, calls HitVessel on it and then trashes the parcel. The id is part of the saved
 * data and is set to 0 when the parcel is collected.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A parcel. A tap unpacks it.
public sealed class HS_CargoPackBox : Toys
{
    /// What is inside, 0 = nothing.
    public int tarBaseId;

    public override void InitAll()
    {
        base.InitAll();
        this.Button().OnMouseClick += OpenBox;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        tarBaseId = 0;
    }

    public void OpenBox()
    {
        AudioManager.Instance.PlaySound(SoundType.openGiftBox);
        Effect.Puff(this_Coll2D!.Bounds.Centre.At(pos.Z));
        // With an id of 0 or less nothing is created: the sound and the puff are all that happens,
        // and the parcel stays.
        if (tarBaseId <= 0 || SpawnManager.Instance.CreateObject(tarBaseId, MyGlobal.Instance.activeRoom_Tf, pos)?.entityBase is not Goods goods) return;
        if (parentVessel is not null) OutVessel(true);
        goods.HitVessel();
        InTrash();
    }
}

public class HS_CargoPackBoxSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class HS_CargoPackBoxSaveData : GoodsSaveData
{
    [OfThing] public int tarBaseId;
}
