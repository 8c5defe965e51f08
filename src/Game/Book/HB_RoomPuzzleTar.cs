using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Stands where a thing of the room is invisible until the magnifying glass finds it. Only the glass shows what is there.
[NeedsChild("fitTf"), NeedsComponent(typeof(Collider))]
public sealed class HB_RoomPuzzleTar : BasicEntity, IDragHitTar
{
    /// Only magnifying glasses see this layer.
    public const int GlassLayer = 6;
    const float Growth = 1, Beside = 1.6f;

    static List<RoomPuzzlePointConfigModel>? _rows;

    Node fitPar = null!;
    Node? tarDefPar, _ghost;
    int tarDefSiblingIndex;
    Vector3 _defLPos, _defLScale;
    float tarDefLAngleZ;
    Tween? tarParScaleTweem;
    /// Nothing goes in there meanwhile.
    Vessel? _closed;

    static HB_RoomPuzzleTar() => Theatre.Closing += () => _rows = null;

    public static List<RoomPuzzlePointConfigModel> roomPuzzlePointConfigModelsList => _rows ??=
        [.. ConfigManager.Rows<RoomPuzzlePointConfigModel>()];

    public HBRoomPuzzleType puzzleType { get; private set; }
    /// What is invisible.
    public Node? seekTarTf { get; private set; }
    public Collider? this_Coll2D => field ??= Node.Get<Collider>();

    /// Hides what a new thing of the room brings along and the child has not found yet.
    public static void HideAllOf(GoData copy)
    {
        if (SaveManager.Instance.isSaveInitData) return;
        var rows = roomPuzzlePointConfigModelsList.FindAll(row => row.parId.baseId != 0 && row.parId.baseId == copy.entityBase.saveEntity.id.baseId
            && !SaveManager.Instance.DataInfo.collectRoomHBInfo.Exists(found => found.puzzleType == row.puzzleType));
        if (rows.Count > 0) RoutineUtils.StartRoutine_z(HideWhenThere(copy, rows));
    }

    /// In a room that is being built the thing still has to come to its place.
    static IEnumerator HideWhenThere(GoData copy, List<RoomPuzzlePointConfigModel> rows)
    {
        yield return Wait.EndOfFrame;
        if (SaveManager.Instance.statesType == SaveManager.StatesType.reading) yield return Wait.While(() => SaveManager.Instance.statesType == SaveManager.StatesType.reading);
        foreach (var row in rows)
            if (SpawnManager.Instance.IsLive(copy) && row.parId == copy.entityBase.saveEntity.id) CreatRoomPuzzleTar(row);
    }

    public static void CreatRoomPuzzleTar(RoomPuzzlePointConfigModel row)
    {
        if (SaveCtrl.FindTran(row.tarParPath) is null) Log.Error($"{row.puzzleType}: nothing is at {row.tarParPath}");
        else if (SpawnManager.Instance.CreateObject_Temp(MyConst.roomPuzzleTar)?.entityBase is HB_RoomPuzzleTar piece) piece.SetData(row);
    }

    public override void InitAll()
    {
        base.InitAll();
        fitPar = Node.Child("fitTf")!;
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    public void SetData(RoomPuzzlePointConfigModel row)
    {
        puzzleType = row.puzzleType;
        Node.SetParent(SaveCtrl.FindPar(row.parPath), keepWorldPose: false);
        localPos = row.localPos - new Vector3(0, 0, 0.01f);
        fitPar.LocalPosition = row.fitTfLPos;
        Node.Get<SortGroup>()?.Order = row.order;
        Hide(SaveCtrl.FindTran(row.tarParPath)!);
        RoutineUtils.DelayFrameCall(this, 10, ClosePlace);
    }

    void Hide(Node target)
    {
        SetDown(target);
        (seekTarTf, tarDefPar, tarDefSiblingIndex) = (target, target.Parent, target.Place);
        (_defLPos, _defLScale, tarDefLAngleZ) = (target.LocalPosition, target.LocalScale, target.LocalTurn);
        _ghost = target.Likeness(target.Parent);
        _ghost.SetParent(Node);
        _ghost.SetLayerOfAll(GlassLayer);
        target.IsOn = false;
    }

    /// Whoever sits on it gets off, and what fell onto it while the room was built, too: both stay in sight. What is shut in belongs to it.
    static void SetDown(Node target)
    {
        foreach (var goods in target.GetAllBelow<Vessel>().SelectMany(place => place.childGoodss).ToList())
        {
            goods.OutVessel(true);
            MyGroundLine.Instance.DropDown(goods, target.Position + new Vector3(Beside, 0, 0));
        }
    }

    /// Where only one thing fits, nothing can take the hidden one's place.
    void ClosePlace()
    {
        if (seekTarTf?.Get<Goods>()?.parentVessel is { maxCount: >= 0 and <= 1 } place) (_closed = place).SetVesselCanUse(false);
    }

    void OpenPlace()
    {
        _closed?.SetVesselCanUse(true);
        _closed = null;
    }

    /// What was hidden grows into its place, and stays.
    public void SeekOut()
    {
        if (seekTarTf is not { IsGone: false } target) return;
        MyAnalytics.LogEvent($"收集到{puzzleType}的人数");
        _ghost?.Remove();
        target.SetParent(fitPar);
        fitPar.LocalScale = default;
        target.IsOn = true;
        tarParScaleTweem = fitPar.ScaleTo(1, Growth).OnEnded(() =>
        {
            PutBack();
            SpawnManager.Instance.MyDestory(this, false);
        });
    }

    void PutBack()
    {
        fitPar.LocalScale = Vector3.One;
        OpenPlace();
        if (seekTarTf is not { IsGone: false } target || target.Parent != fitPar) return;
        target.SetParent(tarDefPar, keepWorldPose: false);
        target.Place = tarDefSiblingIndex;
        (target.LocalPosition, target.LocalScale, target.LocalTurn) = (_defLPos, _defLScale, tarDefLAngleZ);
    }

    /// A room is always saved with everything in it to be seen.
    void SaveRoomData_Before()
    {
        tarParScaleTweem?.Kill();
        OpenPlace();
        if (seekTarTf is { IsGone: false } target) target.IsOn = true;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        _ghost?.Remove();
        (puzzleType, seekTarTf, tarDefPar, _ghost, tarParScaleTweem) = (HBRoomPuzzleType.none, null, null, null, null);
    }
}
