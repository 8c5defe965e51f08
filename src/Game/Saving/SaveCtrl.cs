using System.Globalization;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Remembers, as a path of names, under which object a thing hangs. The path begins at the nearest thing above with an identity,
/// "7003-4001?Seat/Cup", or at the scene's root, "Home/Shelf/Cup". So names of objects are saved data: unique among siblings, without / and ?.
public static partial class SaveCtrl
{
    static string NextRoomName => DontDestory.Instance.nextSceneName.ToString();

    public static string GetHierarchyPath(BaseSaveEntity saveEntity)
    {
        var owner = saveEntity.entityBase;
        return GetHierarchyPath(owner.Node.Name, (owner as IInVessel)?.VesselNode ?? owner.Node.Parent);
    }

    public static string GetHierarchyPath(Node tran) => GetHierarchyPath(tran.Name, tran.Parent);

    static string GetHierarchyPath(string path, Node? parent)
    {
        for (; parent is not null; parent = parent.Parent)
        {
            if (parent.Get<IEntityBase>()?.saveEntity.id is { baseId: >= 0, insId: >= 0 } anchor) return $"{anchor}?{path}";
            path = $"{parent.Name}/{path}";
        }
        return path;
    }

    /// The thing that a path begins at, none when it begins at the scene's root.
    public static Id? AnchorOf(string parPath)
    {
        if (parPath.Split('?') is not [var anchor, _, ..] || anchor.Split('-') is not [var baseId, var insId]) return null;
        return int.TryParse(baseId, CultureInfo.InvariantCulture, out var kind) && int.TryParse(insId, CultureInfo.InvariantCulture, out var number) ? new Id(kind, number) : null;
    }

    /// Gives a made object its stored name and hangs it up where its record says. A room's root becomes the active room.
    /// A thing of the room whose place is gone is put into the room; false = there is no room, or it is a common thing whose place is gone.
    public static bool SetHierarchyPath(CrEntity crEntity)
    {
        var (path, copy) = (crEntity.saveData.parPath, crEntity.goData!);
        if (crEntity.saveData is GoodsSaveData goods && (path == "" || !crEntity.isCommon && IsPlaceGone(path)))
        {
            Log.Warn($"{goods.id} {path}: its place is gone");
            SpawnManager.GiveFirstPlace(goods);
            copy.entityBase.saveEntity.Adopt(goods);
            path = goods.parPath;
        }
        if (path == "") return true;
        FintTran(path, out var parent, out var name);
        copy.obj.Name = name;
        if (path == NextRoomName) EventManager.Instance.Send(EventID.SetActiveRoom, copy);
        else if (parent is null && crEntity.isCommon && path != name) return false;
        else if (parent is null && !crEntity.isCommon)
        {
            if ((parent = MyGlobal.Instance.activeRoom_Tf) is null) return false;
            Log.Warn($"{path}: its place is gone, it is put into the room");
        }
        copy.obj.SetParent(parent);
        return true;
    }

    /// The parent that a path names, if it is there, and the object's own name.
    public static void FintTran(string parPath, out Node? par, out string objName) =>
        par = PlaceOf(parPath, out var start, out objName) ?? (AnchorOf(parPath) is null ? null : start);

    /// A room that was built anew since then may have other furniture.
    static bool IsPlaceGone(string parPath) => PlaceOf(parPath, out _, out _) is null;

    static Node? PlaceOf(string parPath, out Node? start, out string objName)
    {
        var names = parPath[(parPath.IndexOf('?') + 1)..].Split('/').ToList();
        objName = names[^1];
        names.RemoveAt(names.Count - 1);
        start = FindStart(parPath, names);
        return names.Count == 0 ? start : start?.Child(string.Join('/', names));
    }

    public static Node? FindPar(string parPath)
    {
        FintTran(parPath, out var par, out _);
        return par;
    }

    /// A path that ends with the anchor means the anchor itself.
    public static Node? FindTran(string parPath)
    {
        FintTran(parPath, out var par, out var objName);
        return objName == "" ? par : par?.Child(objName);
    }

    /// The anchor's object, or the scene's root that the first name means, which is taken off the names.
    static Node? FindStart(string parPath, List<string> names)
    {
        if (AnchorOf(parPath) is { } anchor) return SpawnManager.Instance.GetUsingGoData(anchor)?.obj;
        if (names.Count == 0) return null;
        var root = names[0];
        names.RemoveAt(0);
        if (root == NextRoomName) return MyGlobal.Instance.activeRoom_Tf;
        return Scene.Roots.Where(node => node.Name == root).ToArray() is [var only] ? only : null;
    }
}
