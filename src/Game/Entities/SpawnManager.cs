using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The way things enter and leave the scene: made from their kind's template or taken from the pool,
/// noted while they live, returned to the pool or destroyed.
public sealed partial class SpawnManager : SceneSingleton<SpawnManager>
{
    protected override void OnFirstFrame() => CleanPool();

    /// A saved thing with an identity of its own. Place and turn are the world's; none = the origin and the template's own turn.
    /// None when there is no template (logged).
    public GoData? CreateObject(int baseId, Node? parent = null, Vector3? position = null, float? quaternion = null) =>
        CreateWithId(baseId, parent, position, quaternion, isTemporary: false);

    /// The same, but no save writes it.
    public GoData? CreateObject_Temp(int baseId, Node? parent = null, Vector3? position = null, float? quaternion = null) =>
        CreateWithId(baseId, parent, position, quaternion, isTemporary: true);

    /// The bare copy: identity, InitCycle and Init_DoneData are the caller's.
    public GoData? CreateObject_WithoutInit(int baseId, Node? parent = null, Vector3? position = null, float? quaternion = null) =>
        CreateObject(baseId, () => LoadAbSync(baseId), parent, position, quaternion);

    /// The same; getObj gives the template when no copy lies in the pool.
    public GoData? CreateObject(int baseId, Func<Node?> getObj, Node? parent, Vector3? position = null, float? quaternion = null)
    {
        var copy = Reuse(baseId, parent, position ?? Vector3.Zero, quaternion) ?? Make(baseId, getObj(), parent, position ?? Vector3.Zero, quaternion);
        if (copy is not null) EventManager.Instance.Send(EventID.OnCreatObj, copy);
        return copy;
    }

    public GoData? CreatEffect(EffectBaseIdType effType, Node? parent = null, Vector3? position = null, float? quaternion = null) =>
        CreateObject_Temp((int)effType, parent, position, quaternion);

    GoData? Make(int baseId, Node? template, Node? parent, Vector3 position, float? quaternion)
    {
        if (template is null)
        {
            Log.Error($"there is no template for {baseId}, nothing is made");
            return null;
        }
        var obj = template.Copy(parent, position, quaternion);
        obj.IsOn = true;
        var copy = new GoData(baseId, obj);
        Add_Us(copy);
        copy.entityBase.StayHere();
        foreach (var inner in obj.GetAllBelow<IEntityBase>(inactiveToo: true)) inner.Safely(e => e.InitAll());
        return copy;
    }

    GoData? Reuse(int baseId, Node? parent, Vector3 position, float? quaternion)
    {
        if (FindUsable(baseId) is not { } copy) return null;
        Unused2Using(copy);
        copy.obj.SetParent(parent);
        copy.obj.Position = position;
        if (quaternion is { } turn) copy.obj.Turn = turn;
        copy.entityBase.StayHere();
        copy.BeginNewLife();
        copy.obj.IsOn = true;
        return copy;
    }

    GoData? CreateWithId(int baseId, Node? parent, Vector3? position, float? quaternion, bool isTemporary)
    {
        DecPoolFull(baseId);
        if (CreateObject_WithoutInit(baseId, parent, position, quaternion) is not { } copy) return null;
        var entity = copy.entityBase;
        entity.saveEntity.SetId(insId: GetInsId(baseId));
        if (isTemporary) copy.MakeTemporary();
        SaveManager.Instance.AddId(entity.saveEntity.id);
        entity.Safely(e => e.InitCycle());
        entity.Safely(e => e.Init_DoneData());
        return copy;
    }
}
