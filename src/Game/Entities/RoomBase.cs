using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The controller of a room, on the room's root. It is a thing of the room, saved with it and made first.
public class RoomBase : MulEntity
{
    static RoomBase? _instance;

    /// Of the room that is there, if there is one.
    public static RoomBase? Instance => _instance is { IsGone: false } ? _instance : _instance = Scene.Find<RoomBase>();

    /// Where a miniature piece hangs while dragged, and its draw order.
    public Node? dragInMiniPar;
    public int dragInMiniSorting = 5;
    public Node? _groundPar;
    /// One object per play area of the miniature pieces, standing inside it; its children are the corners.
    public Node[] miniPlayRangePar = [];
    /// The main camera's x in this room.
    public float camPosX;

    /// Asked for anew each time: while a room is made it is not yet in its place.
    public List<List<Vector2>> miniPlayRange => [.. miniPlayRangePar.Select(area => area.Children.Select(corner => corner.Position.Flat()).ToList())];

    /// What lands on the floor hangs here.
    public Node GroundPar { get => _groundPar ?? Node; set => _groundPar = value; }

    /// What is free at that height hangs here, also where the child is not at the moment.
    public virtual Node GroundAt(float height) => GroundPar;

    /// A night lies over that place.
    public virtual bool IsDarkAt(Vector2 place) => false;

    /// Such a night itself, through which everything is seen and taken.
    public virtual bool IsNight(Node node) => false;

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        SetCamPos();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        _instance = null;
    }

    public void SaveRoomData_Before() => camPosX = Camera.Main.Node.Position.X;

    /// Puts the main camera at camPosX, moved into the room.
    public void SetCamPos()
    {
        camPosX = MoveCam.Fit(camPosX);
        MoveCam.Instance.GoTo(camPosX);
    }

    /// Whether the child has ever had a thing of this kind. One that waits for its respawn counts as not had: the caller makes it anew.
    public bool HaveGetted(int tarBaseId) =>
        !SpawnManager.Instance.reDataDic.Remove(tarBaseId) && SaveManager.Instance.idDic.ContainsKey(tarBaseId);

    internal static float DefaultCamPosX(Node room) =>
        Enum.TryParse<RoomNameType>(room.Name, out var type) ? RoomPropertyConfigModel.Of(type)?.defCamPosX ?? 0 : 0;
}

public class RoomBaseSaveEntity(EEntityType type, IEntityBase owner) : MulSaveEntity(type, owner)
{
    public override void Init_FirstRun()
    {
        base.Init_FirstRun();
        ((RoomBase)entityBase).camPosX = RoomBase.DefaultCamPosX(entityBase.Node);
    }
}

public class RoomBaseSaveData : MulSaveData
{
    public float camPosX;
    /// The next apply takes the room's default in place of camPosX.
    public bool isUseDefCamPos = true;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        camPosX = ((RoomBase)saveEntity.entityBase).camPosX;
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        var room = (RoomBase)saveEntity.entityBase;
        (room.localPos, room.localAngle, room.localScale) = (default, default, Vector3.One);
        // Where the view cannot pan, it cannot pan back either.
        room.camPosX = isUseDefCamPos || MyGlobal.Instance.leftRange is null ? RoomBase.DefaultCamPosX(room.Node) : camPosX;
        isUseDefCamPos = false;
    }
}
