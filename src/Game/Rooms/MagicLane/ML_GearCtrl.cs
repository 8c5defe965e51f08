/*
 * Sets a gear train and its lever going once each gap is filled, and lets the lever turn the house
 * over. Each ML_GearVessel keeps the part put into it and raises onPutOnGear; ML_GearCtrl then
 * checks all gaps anew. Init must be called with the room before the lever is used, and it makes
 * the same check for parts that are already in place.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The works of the house that turns over. When no part is missing, the wheels turn and the lever works.
public sealed class ML_GearCtrl : Component
{
    const float Swing = 20, Spin = 400, WheelTime = 6;

    public List<ML_GearVessel> gearVessels = [];
    /// From the first on, neighbours turn against each other.
    public List<Node> wheels = [];
    public MyCollButton invertCtrlStickBtn = null!;
    /// Says what is missing.
    public ClickPlayVoice voiceBtn = null!;

    ML_InvertRoom invertRoom = null!;

    Node Lever => invertCtrlStickBtn.Node;

    public void Init(ML_InvertRoom invertRoom)
    {
        this.invertRoom = invertRoom;
        foreach (var slot in gearVessels) slot.onPutOnGear += DecideUnlockGear;
        invertCtrlStickBtn.OnMouseClick += InvertStickClick;
        invertCtrlStickBtn.canClick = false;
        DecideUnlockGear(true);
    }

    void DecideUnlockGear()
    {
        AudioManager.Instance.PlaySound(SoundType.ml_gearPutRight);
        DecideUnlockGear(false);
    }

    void DecideUnlockGear(bool isInit)
    {
        // The voice can be played just as long as a gap is left; with the last one filled, the
        // rest of the method runs.
        voiceBtn.canPlayVoice = !gearVessels.TrueForAll(slot => slot.isUnlocked);
        if (voiceBtn.canPlayVoice) return;
        AudioManager.Instance.PlaySound_3D(SoundType.ml_gearRotate, Lever.Position.Flat(), false);
        TurnWheels();
        // At the start the lever is free at once. After the last part it stays busy until its show
        // turn is over.
        invertCtrlStickBtn.SetBusy(!isInit);
        // Turns 400 degrees on and the same 400 back, so the lever ends where it began.
        if (!isInit) Lever.LocalTurnBy(Spin, 2).With(Ease.InOutSine).OnComplete(() => Lever.LocalTurnBy(-Spin, 1).OnComplete(() => invertCtrlStickBtn.SetBusy(false)));
    }

    void TurnWheels()
    {
        // Turns the part lying in a gap, or the wheel itself where there is none. Places 0 and 2
        // turn one way, 1 and 3 the other. A full 360 at even speed ends where it began, so the
        // loop shows no jolt.
        foreach (var (place, wheel) in wheels.Index())
            (wheel.GetBelow<Goods>()?.Node ?? wheel).LocalTurnBy(place % 2 == 0 ? 360 : -360, WheelTime).With(Ease.Linear).Loop();
    }

    void InvertStickClick()
    {
        // Busy until the lever is upright again, so a second tap can't turn the house in the
        // middle of a swing.
        invertCtrlStickBtn.SetBusy(true);
        Lever.LocalTurnTo(invertRoom.isInvert ? Swing : -Swing, 0.5f).OnComplete(() =>
        {
            // The house turns only when the lever has reached its side: +20 degrees if it was
            // inverted, -20 if not.
            invertRoom.SwitchInvert(!invertRoom.isInvert);
            Lever.LocalTurnTo(0, 1).OnComplete(() => invertCtrlStickBtn.SetBusy(false));
        });
    }
}

/// A gap in the works. The part that was put in stays.
public sealed class ML_GearVessel : Vessel_PRS, IAwaits
{
    public Action? onPutOnGear;

    public bool isUnlocked { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += OnPutOn;
    }

    /// <summary>
    /// A part that already lies here counts as put in, but without the event, the stars or the log
    /// entry.
    /// </summary>
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (childGoodss.Count > 0) Keep();
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        base.HowDoInVessel(goods, dropPos);
        Keep();
    }

    /// <summary>
    /// isUnlocked is what ML_GearCtrl checks. Nothing here sets it back, so a filled gap stays
    /// filled.
    /// </summary>
    void Keep()
    {
        isUnlocked = true;
        SetFree(false);
    }

    void OnPutOn(Goods part)
    {
        MyAnalytics.LogEvent($"颠倒屋镶嵌{(Node.Name.StartsWith("large") ? "大" : "小")}零件的次数");
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, Node.Parent, pos);
        onPutOnGear.Raise();
    }
}
