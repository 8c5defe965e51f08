using Mossmere.Stage;

namespace Mossmere.Game;

/// One lies hidden in every room. Whoever touches it first sees it shown off, and it goes into the drawer.
public sealed class MudSlab : BagBanGoods
{
    const int ShowOrder = 10;

    /// The room it belongs to.
    public RoomNameType slabType;
    /// Stars circle around it as soon as it can be reached.
    public bool unCollected;

    CircleStar? circleStarEffect;
    bool _isNewInBook;

    public override void InitAll()
    {
        base.InitAll();
        MyOnTouchDown += () => { if (unCollected) Collect(); };
        EventManager.Instance.Register(EventID.Init_Done, OnRoomBuilt);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        unCollected &= !IsInTab;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        HideStarHint();
    }

    void OnRoomBuilt()
    {
        if (Node.IsActive && canTouch && !IsInTab) ShowStarHint(0.1f);
    }

    /// Of those that lie in a place which has been opened or closed.
    public static void ShowStarHints(Vessel? place, bool isOpen, float delayShow)
    {
        foreach (var slab in place?.childGoodss.OfType<MudSlab>() ?? [])
            if (isOpen) slab.ShowStarHint(delayShow);
            else slab.HideStarHint();
    }

    public void ShowStarHint(float delayShow)
    {
        if (!unCollected) return;
        HideStarHint();
        var star = SpawnManager.Instance.CreatEffect(EffectBaseIdType.circleStar, Node, this_Coll2D!.Bounds.Centre.At(pos.Z))?.entityBase as CircleStar;
        circleStarEffect = star;
        star?.Node.IsOn = false;
        RoutineUtils.ThisDelayCall(this, delayShow, () => { if (star is not null && circleStarEffect == star) star.Node.IsOn = true; });
    }

    public void HideStarHint()
    {
        if (circleStarEffect is { IsGone: false } star) SpawnManager.Instance.MyDestory(star, false);
        circleStarEffect = null;
    }

    /// The book opens when the slab lies in the drawer.
    protected override void OnFirstTouch()
    {
        if (unCollected) _isNewInBook = true;
        else base.OnFirstTouch();
    }

    void Collect()
    {
        if (ConfigManager.Instance.GetConfigModelItem(saveEntity.id.baseId) is MagicPropConfigModel row) MyAnalytics.LogEvent($"收集到{row.name}的人数");
        unCollected = false;
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_collectMudSlab);
        HideStarHint();
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        OutVessel(true);
        KillTweens();
        (localScale, localAngle) = (defScale, default);
        var place = this_Coll2D!.Bounds.Centre.At(MyGlobal.Instance.ondragZPos);
        ShowSpecial.Present(this, place, () =>
        {
            BanShi.Instance.OpenBanshi();
            BanShi.Instance.bagBanVessel.InVessel(this);
            if (_isNewInBook) base.OnFirstTouch();
            _isNewInBook = false;
        })?.Node.SetSortingOrder(ShowOrder);
    }
}

public class MudSlabSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class MudSlabSaveData : BagBanGoodsSaveData
{
    [OfThing] public bool unCollected;
}
