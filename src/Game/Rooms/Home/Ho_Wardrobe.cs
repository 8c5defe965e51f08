using System.Globalization;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Behind its doors dressed mannequins stand in a ring. The one in the middle can be dressed; two arrows turn the ring.
/// Mannequins are there only while the room is: what they wear is in the wardrobe's own record.
[NeedsChild("Opened"), NeedsChild("Closed"), NeedsChild("lCollBtn"), NeedsChild("rCollBtn")]
public sealed class Ho_Wardrobe : MulEntity
{
    /// What a mannequin wears.
    public sealed class modelData
    {
        public List<int> toushiBaseIds = [];
        public string clothesName = "";

        /// "pyjamas 1523": a garment, and the base ids of ornaments.
        public static modelData Parse(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var garment, .. var ornaments]
            ? new() { clothesName = garment, toushiBaseIds = [.. ornaments.Select(id => int.Parse(id, CultureInfo.InvariantCulture))] } : new();
    }

    const float TurnTime = 0.5f;
    /// Where those are that cannot be seen.
    static readonly Vector3 Aside = new(0, 10, 0);

    /// Seen from the open cabinet.
    public Vector2 centerModelLPos = new(0.035f, 2.25f);
    public float spacingX = 2.428f, sideScale = 0.85f;
    /// What the mannequins wear on the first visit: "waterlily 1520, pyjamas 1523".
    public List<string> firstModels = [];

    MyCollButton opened = null!, closed = null!;
    bool canSwitchModel = true;

    /// An empty list changes nothing.
    public List<modelData> modelDatas { get; set { if (value.Count > 0) field = value; } } = [];
    public List<Ho_Wa_Model> models { get; } = [];
    public int nowModelIndex { get; set; }
    public bool isOpened { get; set; }

    public override void InitAll()
    {
        base.InitAll();
        modelDatas = firstModels.ConvertAll(modelData.Parse);
        (opened, closed) = (Button("Opened"), Button("Closed"));
        Button("lCollBtn").OnMouseClick += MoveLeft;
        Button("rCollBtn").OnMouseClick += MoveRight;
        opened.OnMouseClick += () => OpenCloseDoor(false, false);
        closed.OnMouseClick += () => OpenCloseDoor(true, false);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    MyCollButton Button(string name) => Node.FindChild(name)!.Get<MyCollButton>()!;

    public override void InitCycle()
    {
        base.InitCycle();
        while (models.Count < modelDatas.Count && SpawnManager.Instance.CreateObject(MyConst.Ho_wardrobeModel, opened.Node)?.entityBase is Ho_Wa_Model model) models.Add(model);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (models.Count > 0) nowModelIndex = At(nowModelIndex);
        for (var i = 0; i < models.Count; i++)
        {
            models[i].SetModelData_Init(modelDatas.ElementAtOrDefault(i));
            Place(i, Aside, false);
        }
        if (models.Count > 0)
        {
            Place(At(nowModelIndex - 1), Slot(-1), false);
            Place(At(nowModelIndex + 1), Slot(1), false);
            Place(nowModelIndex, Slot(0), true);
        }
        OpenCloseDoor(isOpened, true);
    }

    int At(int index) => ((index % models.Count) + models.Count) % models.Count;
    Vector3 Slot(int place) => new(centerModelLPos.X + place * spacingX, centerModelLPos.Y, 0);

    void Place(int index, Vector3 slot, bool isMiddle)
    {
        models[index].localPos = slot;
        models[index].localScale = new(isMiddle ? 1 : sideScale);
        models[index].SetModelCanUse(isMiddle);
    }

    public void OpenCloseDoor(bool isOpen, bool isInit)
    {
        isOpened = isOpen;
        opened.Node.IsOn = isOpen;
        closed.Node.IsOn = !isOpen;
        if (!isInit) AudioManager.Instance.PlaySound(isOpen ? SoundType.openShelf : SoundType.closeShelf);
    }

    /// As long as it is locked it stays shut, and what the child has hung there lies before it.
    public void SetLocked(bool isLocked)
    {
        closed.canClick = !isLocked;
        if (!isLocked) return;
        OpenCloseDoor(false, true);
        var first = firstModels.ConvertAll(modelData.Parse);
        var (garments, ornaments) = (first.ConvertAll(model => model.clothesName), first.SelectMany(model => model.toushiBaseIds).ToList());
        foreach (var model in models) model.TakeOffAllBut(garments, ornaments);
    }

    /// The right one comes to the middle.
    public void MoveLeft() => Turn(1);
    public void MoveRight() => Turn(-1);

    /// All move on by a slot: the next comes to the middle, one leaves and another comes in behind it.
    void Turn(int way)
    {
        if (!canSwitchModel || models.Count == 0) return;
        var (next, middle, leaving, entering) = (models[At(nowModelIndex + way)], models[nowModelIndex], models[At(nowModelIndex - way)], models[At(nowModelIndex + 2 * way)]);
        canSwitchModel = false;
        nowModelIndex = At(nowModelIndex + way);
        middle.SetModelCanUse(false);
        (entering.localPos, entering.localScale) = (Slot(2 * way), new(sideScale));
        next.Node.ScaleTo(1, TurnTime);
        middle.Node.ScaleTo(sideScale, TurnTime);
        entering.Node.LocalMoveXTo(Slot(way).X, TurnTime);
        next.Node.LocalMoveXTo(Slot(0).X, TurnTime);
        middle.Node.LocalMoveXTo(Slot(-way).X, TurnTime);
        leaving.Node.LocalMoveXTo(Slot(-2 * way).X, TurnTime).OnComplete(() =>
        {
            leaving.localPos = Aside;
            next.SetModelCanUse(true);
            canSwitchModel = true;
        });
    }

    void SaveRoomData_Before()
    {
        modelDatas = models.ConvertAll(model => model.GetModelData());
        foreach (var model in models) SpawnManager.Instance.MyDestory(model, true);
        models.Clear();
    }
}

public class Ho_WardrobeSaveEntity(EEntityType type, IEntityBase owner) : MulSaveEntity(type, owner);

public class Ho_WardrobeSaveData : MulSaveData
{
    [OfThing] public List<Ho_Wardrobe.modelData> modelDatas = [];
    [OfThing] public int nowModelIndex;
    [OfThing] public bool isOpened;
}
