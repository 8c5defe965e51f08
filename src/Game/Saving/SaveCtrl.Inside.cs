using Mossmere.Stage;

namespace Mossmere.Game;

public static partial class SaveCtrl
{
    /// A thing taken down with all that is inside it, by their kinds.
    public sealed class InsideGoodsData
    {
        public int baseId;
        /// The container it goes into is called like the thing.
        public string parVesselName = "";
        public BaseSaveData saveData = new GoodsSaveData();
        public Dictionary<int, BaseSaveData> childSaveDataDic = [];
    }

    public static InsideGoodsData GetChildGoodsData(Goods tarGoods)
    {
        var data = new InsideGoodsData { baseId = tarGoods.saveEntity.id.baseId, parVesselName = tarGoods.Node.Name, saveData = tarGoods.saveEntity.GenSaveData() };
        foreach (var inner in tarGoods.Node.GetAllBelow<IEntityBase>(inactiveToo: true))
            if (inner != tarGoods && inner.saveEntity.id.baseId > 0) data.childSaveDataDic[inner.saveEntity.id.baseId] = inner.saveEntity.GenSaveData();
        return data;
    }

    /// Makes the thing again with what was inside, in its container below par or else in the room.
    public static GoData? SetChildGoodsData(InsideGoodsData goodsData, Node? par)
    {
        var vessel = par?.GetAllBelow<Vessel>(inactiveToo: true).Find(vessel => vessel.Node != par && vessel.Node.Name == goodsData.parVesselName);
        if (SpawnManager.Instance.CreateObject(goodsData.baseId, vessel?.Node ?? MyGlobal.Instance.activeRoom_Tf) is not { entityBase: Goods goods } copy) return null;
        SaveManager.Instance.RemoveId(goods.saveEntity.id);
        goodsData.saveData.ApplySaveDataToEntity(goods.saveEntity);
        SaveManager.Instance.AddId(goods.saveEntity.id);
        vessel?.InVessel(goods);
        var inside = goodsData.childSaveDataDic.Select(inner => new CrEntity(inner.Key, inner.Value)).ToList();
        SpawnManager.Instance.CreatEntitys(inside, lost => Log.Warn($"{lost.baseId} cannot be put back", lost.saveData.parPath));
        return copy;
    }

    /// What of it comes back to its first place is put into the respawn queue.
    public static void RebuildChildGoodsData(InsideGoodsData goodsData)
    {
        foreach (var record in goodsData.childSaveDataDic.Values.Prepend(goodsData.saveData))
            if (record is GoodsSaveData { canRebuild: true } && !SpawnManager.IsMadeInPlay(record.id)) SpawnManager.Instance.AddReData(record.id);
    }
}
