using Mossmere.Stage;

namespace Mossmere.Game;

/// Marks where a travelling thing stood, and puts it back there when its room is entered again.
public sealed class ReturnGoodsPoint : BasicEntity
{
    public int sortingOrder;
    /// What the drawer knows of the thing.
    public InBagBanStuffData? stuffData;
    /// Names the thing where a maker placed the point.
    public Id id = Id.None;

    public override void InitCycle() => EventManager.Instance.Register(EventID.InitReturnScene, InitReturnScene);
    public override void OnCollect() => EventManager.Instance.UnRegister(EventID.InitReturnScene, InitReturnScene);

    public void SetData(BagBanGoods_Back goods)
    {
        Node.SetParent(goods.parentVessel?.Node ?? goods.Node.Parent);
        (localPos, localAngle, localScale) = (goods.endlocalPos, goods.endlocalAngle, goods.endlocalScale);
        (sortingOrder, stuffData) = (goods.ThisSortingOrder, goods.stuffData);
    }

    public void InitReturnScene()
    {
        if (!BanShi.IsThere || !FindByKind()) return;
        if (Find() is { } goods) PutBack(goods, this, sortingOrder);
        SpawnManager.Instance.MyDestory(this, true);
    }

    /// A point placed by a maker only knows a kind and perhaps a number. False = it has nothing to do now.
    bool FindByKind()
    {
        if (stuffData?.id.baseId > 0) return true;
        if (id.baseId <= 0) return false;
        var fitting = BanShi.Instance.titleItems.SelectMany(tab => tab.tarContent.GetChildStuff()).Where(stuff => stuff.stuffData.id.baseId == id.baseId).ToList();
        if (fitting.Count > 1) fitting.RemoveAll(stuff => stuff.stuffData.id.insId != id.insId);
        else if (fitting.Count == 0) SpawnManager.Instance.MyDestory(this, true);
        if (fitting is [var only])
        {
            stuffData = only.stuffData;
            return true;
        }
        if (!IsGone) Log.Error($"找不到符合这个id的物体{fitting.Count}", Node.Path);
        return false;
    }

    /// In any tab: it may have been marked a favourite since.
    Goods? Find() => BanShi.Instance.titleItems.SelectMany(tab => tab.tarContent.GetChildStuff()).FirstOrDefault(stuff => stuff.stuffData.id == stuffData!.id) as Goods;

    /// Out of the drawer and to where the point is, without a motion.
    internal static void PutBack(Goods goods, BasicEntity point, int order)
    {
        goods.OutVessel(true);
        goods.KillTweens();
        goods.Node.SetParent(point.Node.Parent);
        (goods.localPos, goods.localAngle, goods.localScale) = (point.localPos, point.localAngle, point.localScale);
        goods.ThisSortingOrder = Math.Max(0, order);
        goods.InitInVessel();
    }
}

public class ReturnGoodsPointSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class ReturnGoodsPointSaveData : BasicSaveData
{
    [OfThing(nameof(ReturnGoodsPoint.sortingOrder))] public int tarSortingOrder;
    [OfThing] public InBagBanStuffData? stuffData;
    [OfThing(nameof(ReturnGoodsPoint.id))] public Id tarId = Id.None;
}
