using Mossmere.Stage;

namespace Mossmere.Game;

/// A grill: sizzles as long as food lies on it. Food smokes from then on, wherever it is carried.
public class BarbecueVessel : Vessel
{
    public SoundType soundType = SoundType.none;
    int audioId = -1;

    public BarbecueVessel() => Mytitle = _MyTitleEnum.food;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        onChildAdded += OnChildAdded;
        onChildRemoved_B += OnChildRemoved;
    }

    void OnChildAdded(Goods goods)
    {
        if (goods is not Food food) return;
        if (!food.Node.GetAllBelow<IEntityBase>(inactiveToo: true).Exists(part => part.saveEntity.id.baseId == (int)EffectBaseIdType.hotSmoke)) Smoke(food);
        if (!AudioManager.Instance.IsPlaying(audioId)) audioId = AudioManager.Instance.PlaySound(soundType, true);
    }

    static void Smoke(Food food)
    {
        if (SpawnManager.Instance.CreatEffect(EffectBaseIdType.hotSmoke, food.Node, food.this_Coll2D!.Bounds.Centre.At(food.pos.Z)) is not { entityBase: var smoke }) return;
        food.onFoodRebuild += _ => SpawnManager.Instance.MyDestory(smoke, false);
    }

    /// It is still listed.
    void OnChildRemoved(Goods goods)
    {
        if (goods is Food && childGoodss.Count <= 1) AudioManager.Instance.StopSound(audioId);
    }
}
