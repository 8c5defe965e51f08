using Mossmere.Stage;

namespace Mossmere.Game;

/// A present on the paving. A tap unpacks it.
public sealed class ML_LaneGift : MyCollButton
{
    public int tarBaseId;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += OnClick;
    }

    void OnClick()
    {
        AudioManager.Instance.PlaySound(SoundType.ML_openGift);
        var middle = Node.Get<Sprite>()!.Bounds.Centre.At(pos.Z);
        Effect.Puff(middle);
        (SpawnManager.Instance.CreateObject(tarBaseId, null, middle)?.entityBase as Goods)?.HitVessel();
        SpawnManager.Instance.MyDestory(this, false);
    }
}
