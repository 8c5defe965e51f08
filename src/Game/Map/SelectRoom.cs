/*
 * Joins the two rings, the first-run guide and the change of scene. InitAll finds the children and
 * loads the list of places, Init_DoneData then starts the rings at the remembered indices, and the
 * DoneLoading event starts the welcome. A tap on a corner arrives in ClickCornerEnterRoom, which
 * shuts out further touches and runs SayAndEnter; that ends in EnterRoom, which loads the scene.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The map: two rings of places around one middle. It remembers what each ring had selected.
[NeedsChild("selePoint"), NeedsChild("inRing"), NeedsChild("outRing"), NeedsChild("selePs"), NeedsChild("resetBtn")]
public sealed partial class SelectRoom : RoomBase
{
    public enum RingType { inside, outSide }

    const float WaitWithoutVoice = 1.5f, VoiceMusicVolume = 0.7f;

    Node selePs = null!;
    /// <summary>
    /// Null until DoneLoading; while it is null, a ring that comes to rest brings up no hint.
    /// </summary>
    Routine? _welcome;
    bool _isEntering;
    /// What each ring had selected, as places in the map's list. The first visit brings the home next to the top.
    int insideSeleCornerIndex, outsideSeleCornerIndex = 1;

    public Node selePoint { get; private set; } = null!;
    public Se_CornerRing insideRing { get; private set; } = null!;
    public Se_CornerRing outsideRing { get; private set; } = null!;
    public List<Se_CornerData> cornerDatas { get; private set; } = [];
    /// The map's part of the first-run guide is still to be done.
    public bool isNeedNoobHint { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        (selePoint, selePs) = (Node.FindChild("selePoint")!, Node.FindChild("selePs")!);
        (insideRing, outsideRing) = (Node.Part<Se_CornerRing>("inRing"), Node.Part<Se_CornerRing>("outRing"));
        var resetBtn = Node.Part<Button>("resetBtn");
        resetBtn.Does(() => GameUI.Instance.ShowUI(UIPanelEnum.UI_ResetRoom));
        cornerDatas = ((SelectRoomConfigModel)ConfigManager.Instance.GetConfigModelItem(MyConst.SelectRoom)!).cornerData;
        foreach (var ring in new[] { insideRing, outsideRing }) ring.onRotateFin += () => AllRingRotateFin(ring.ringType);
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveSelection);
        var guide = NoobGuideCtrl.Instance;
        // Read once, so it stays true for this visit even after EnterRoom has finished the guide.
        isNeedNoobHint = !guide.finNoobGuideList.Contains(NoobGuideCtrl.NoobGuideEnum.seleRoom);
        resetBtn.Node.IsOn = guide.isFinAllNoobGuide;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // Needs the list from InitAll: a ring wraps its index by the number of places, so with 8
        // places 9 becomes 1, and an empty list would divide by zero.
        insideRing.Init(this, insideSeleCornerIndex);
        outsideRing.Init(this, outsideSeleCornerIndex);
    }

    public override void OnDele()
    {
        base.OnDele();
        // Undoes the block set by ClickCornerEnterRoom, should the map go before EnterRoom has
        // run.
        Interface.TakesTouch = true;
        NoobGuideCtrl.Instance.EndHint();
    }

    /// <summary>
    /// Runs on the event before saving; the rings must have been started, since seleCorner is null
    /// until then.
    /// </summary>
    void SaveSelection() =>
        (insideSeleCornerIndex, outsideSeleCornerIndex) = (insideRing.seleCorner.cornerDataIndex, outsideRing.seleCorner.cornerDataIndex);

    /// Called by a corner that may be entered. What was still being said gives way.
    public void ClickCornerEnterRoom(Se_CornerItem cornerItem)
    {
        // A second tap while the voice plays would otherwise load a scene twice.
        if (_isEntering) return;
        _isEntering = true;
        // Left running, the welcome could load the home by itself in the middle of this entry.
        _welcome?.Stop();
        NoobGuideCtrl.Instance.EndHint();
        Interface.TakesTouch = TouchFrame.Instance.allTouchCanUse = false;
        selePs.Position = cornerItem.topPoint.Position;
        selePs.Turn = cornerItem.Node.Turn;
        selePs.IsOn = true;
        AudioManager.Instance.PlaySound(SoundType.cornerRight);
        insideRing.SetCanTouch(false);
        outsideRing.SetCanTouch(false);
        Run(SayAndEnter(cornerItem.tarRoomType));
    }

    IEnumerator SayAndEnter(RoomNameType tarRoomType)
    {
        AudioManager.Instance.ChangeMusicVolume(VoiceMusicVolume, false);
        // Home looks for c_Home; a place without such a sound gets -1 and a pause of 1.5 seconds
        // instead.
        var voice = Enum.TryParse<SoundType>("c_" + tarRoomType, out var line) ? AudioManager.Instance.PlayVoice(line) : -1;
        if (voice < 0) yield return Wait.Seconds(WaitWithoutVoice);
        yield return Wait.While(() => AudioManager.Instance.IsPlaying(voice));
        EnterRoom(tarRoomType);
    }

    public void EnterRoom(RoomNameType tarRoomType)
    {
        // Brings the music back from the 0.7 that SayAndEnter set.
        AudioManager.Instance.ChangeMusicVolume(1, false);
        GameUI.Instance.backBtn?.SetBtnCanUse(true);
        Interface.TakesTouch = true;
        DontDestory.Instance.LoadScene(tarRoomType, true);
        if (isNeedNoobHint) NoobGuideCtrl.Instance.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.seleRoom);
    }
}

public sealed class SelectRoomSaveEntity(EEntityType type, IEntityBase owner) : RoomBaseSaveEntity(type, owner);

public sealed class SelectRoomSaveData : RoomBaseSaveData
{
    [OfThing] public int insideSeleCornerIndex;
    [OfThing] public int outsideSeleCornerIndex = 1;
}
