using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A keyhole. It draws its key in, and half a second later its lock knows.
public class KeyVessel : Vessel, IAwaits
{
    const float DrawTime = 0.6f, UnlockTime = 0.5f;

    /// The word of the keys it takes.
    public string keyKeyword = "";
    /// Its key does not stay in these: behind the lock nobody could reach it.
    public List<Vessel> lockedVessels = [];
    /// True = the key is given back.
    public Func<Goods, bool>? onUnlockLock;

    Routine? delayCoro;
    IDisposable? _pending;

    public KeyVessel() => (Mytitle, maxCount, pointCount, onlyInclude, canOverride) = (_MyTitleEnum.propKey, 1, 1, true, false);

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += Arrive;
        foreach (var locked in lockedVessels) locked.onChildAdded += goods => ReturnStrayKey(locked, goods);
    }

    bool IsMyKey(Goods goods) => goods is PropKey && ConfigManager.RowOf<MagicPropConfigModel>(goods.saveEntity.id.baseId)?.keyKeyword == keyKeyword;

    public Vessel? PlaceFor(Goods goods) => IsMyKey(goods) ? this : null;

    public override bool CanInVessel(Goods goods) => IsMyKey(goods) && base.CanInVessel(goods);

    /// Whoever leaves before the lock knows finds the key before it.
    public override void HowDoInVessel(Goods key, Vector3 dropPos)
    {
        key.SetCanTouch(false);
        _pending = FinishNow.Register(() =>
        {
            delayCoro?.Stop();
            key.SetCanTouch(true);
            GiveBack(key);
        });
        var hole = pointCount == 1 && Node.Children is [var point, ..] ? point.LocalPosition : default;
        key.move_Tween = key.Node.LocalMoveTo(hole, DrawTime).OnComplete(() => onChildAddedFin.Raise(key));
    }

    void Arrive(Goods key)
    {
        AudioManager.Instance.PlaySound(SoundType.keyUnlock);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, Node, pos);
        delayCoro = RoutineUtils.ThisDelayCall(this, UnlockTime, () =>
        {
            _pending?.Dispose();
            key.SetCanTouch(true);
            if (onUnlockLock?.Invoke(key) == true) GiveBack(key);
            MyAnalytics.LogEvent(key.hbConfigModel?.name_zh + "的使用次数");
        });
    }

    /// From the child "outEndPoint" if there is one, so that it does not fall behind the lock.
    void GiveBack(Goods key)
    {
        key.OutVessel(false);
        key.HitVessel((Node.Child("outEndPoint")?.Position ?? key.pos).Flat());
    }

    void ReturnStrayKey(Vessel locked, Goods goods)
    {
        if (IsMyKey(goods)) RoutineUtils.DelayEndFrameCall(this, () =>
        {
            if (goods.parentVessel == locked) GiveBack(goods);
        });
    }
}
