/*
 * Keeps a person's name, id, place and drawing order, and puts that person back when
 * InitReturnScene is raised. SetData fills the point, and the save data carries name, id and order
 * along. The person is looked up in the chara tab and moved by ReturnGoodsPoint.PutBack unless the
 * case is locked; then the point is destroyed.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Marks where a person stood. One that is locked by now stays in the drawer.
[SavedAs(EEntityType.CharaPoint)]
public sealed class CharacterPoint : BasicEntity
{
    /// <summary>
    /// The second piece of the node's name, so human_tuzi_2 also gives tuzi. Empty when the name
    /// has no underscore, and then InitReturnScene leaves the point alone.
    /// </summary>
    public string charaName = "";
    /// Two may have the same name: where it is known who it was, nobody else comes.
    public Id charaId = Id.None;
    public int sortingOrder;

    public override void InitCycle() => EventManager.Instance.Register(EventID.InitReturnScene, InitReturnScene);
    public override void OnCollect() => EventManager.Instance.UnRegister(EventID.InitReturnScene, InitReturnScene);

    /// "human_tuzi" is called tuzi.
    public static string NameOf(Goods chara) => chara.Node.Name.Split('_') is [_, var name, ..] ? name : "";

    public void SetData(Goods chara)
    {
        (charaName, charaId) = (NameOf(chara), chara.saveEntity.id);
        (localPos, localAngle, localScale) = (chara.endlocalPos, chara.endlocalAngle, chara.endlocalScale);
        sortingOrder = chara.ThisSortingOrder;
    }

    public void InitReturnScene()
    {
        if (charaName == "" || !BanShi.IsThere) return;
        var tab = BanShi.Instance.GetTitleItem(BagBanTitleType.chara).tarContent as BagBanContentVessel_Case_Chara;
        var chara = tab?.GetTarChara(charaName, charaId);
        if (chara is null || tab!.GetConntentCase(chara) is not { } frame)
        {
            // The point is kept here, so the next InitReturnScene looks again.
            Log.Error(charaName + " 在板式找不到");
            return;
        }
        if (!frame.IsLocked()) ReturnGoodsPoint.PutBack(chara, this, sortingOrder);
        // Reached for a locked person too, so unlocking later does not bring them back to this
        // place.
        SpawnManager.Instance.MyDestory(this, true);
    }
}

public class CharaPointSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class CharaPointSaveData : BasicSaveData
{
    [OfThing] public string charaName = "";
    [OfThing] public Id charaId = Id.None;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        // No OfThing field stands for sortingOrder, so order carries it both ways.
        order = ((CharacterPoint)saveEntity.entityBase).sortingOrder;
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        ((CharacterPoint)saveEntity.entityBase).sortingOrder = order;
    }
}
