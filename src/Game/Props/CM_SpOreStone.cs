/*
 * Gives a stone the picture for its shape and colour, and a touch box of the same size.
 * SwitchOreShape stores the pair, looks it up in the mine's config and passes the name to Show;
 * restoring a save ends in the same call. InitAll must come first, as it fetches the sprite.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A cut crystal: a toy in one of six shapes and six colours.
[NeedsComponent(typeof(Sprite)), NeedsComponent(typeof(BoxCollider))]
public sealed class CM_SpOreStone : Toys, IOreStone
{
    Sprite SR = null!;

    public SpOreShapeType oreShapeType { get; set; }
    public SpOreColorType oreColorType { get; set; }

    public override void InitAll()
    {
        base.InitAll();
        SR = Node.Get<Sprite>()!;
    }

    public void SwitchOreShape(SpOreShapeType tarOreShapeType, SpOreColorType tarOreColorType)
    {
        // A none keeps the present value, so shape or colour can be changed alone.
        if (tarOreShapeType != SpOreShapeType.none) oreShapeType = tarOreShapeType;
        if (tarOreColorType != SpOreColorType.none) oreColorType = tarOreColorType;
        var looks = CrystalMineCtrl.configModel?.spOreData;
        // Without a matching entry the old picture and box stay, though the new pair is already
        // stored.
        if (looks?.Find(look => look.shapeType == oreShapeType && look.colorType == oreColorType) is { } look) Show(look.sprName);
        else Log.Error($"there is no picture of a stone that is {oreColorType} and cut as a {oreShapeType}");
    }

    void Show(string picture)
    {
        SR.Picture = $"{ConfigManager.Instance.GetConfigModelItem(MyConst.crystalMine_dynamic_spriteAtlas)?.loadPath}/{picture}";
        var box = (BoxCollider)this_Coll2D!;
        box.Size = SR.NativeSize / 100;
        // Half the height up puts the box's lower edge at the node's origin: a size of 1.2 by 0.8
        // gives an offset of 0.4.
        box.Offset = new(0, box.Size.Y / 2);
    }
}

public class CM_SpOreStoneSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class CM_SpOreStoneSaveData : GoodsSaveData
{
    [OfThing] public SpOreShapeType oreShapeType;
    [OfThing] public SpOreColorType oreColorType;

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        ((CM_SpOreStone)saveEntity.entityBase).SwitchOreShape(oreShapeType, oreColorType);
    }
}
