/*
 * Opens a cage once laser light has melted it and seals it again when the light has been gone for
 * a while. OnEnterLaser and OnExitLaser start their routines through Begin, which stops the one
 * before, so melting and sealing do not run at the same time. _changing is the running routine and
 * _change its entry in FinishNow, which brings the change to its end if the child leaves. Both
 * directions end in UnlockCage or LockCage, where SetOpen passes the state on to the sprite, the
 * voice, the vessels and the goods in them.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A crystal in which somebody sleeps beside a treasure. Light that the mirrors lead to it melts it; without light it closes again.
[NeedsChild("cage"), NeedsChild("cageVessel"), NeedsChild("shelfVessel"), NeedsChild("unlockPs")]
public sealed class CM_LaserLightPuzzle : BasicEntity, ITarMirror
{
    const float Melted = 0.3f, MeltSpeed = 0.7f, SealsAfter = 3, PopTime = 0.2f;

    public List<CM_OreMirror> mirrors = [];
    /// Of who sleeps in it.
    public ClickPlayVoice? voiceBtn;

    Sprite cageSR = null!;
    Vessel cageVessel = null!, shelfVessel = null!;
    Routine? _changing;
    Unfinished? _change;

    public Collider? hitTarColl { get; private set; }
    public bool isLimitLaserLenth => !isUnlockCage;
    public bool isUnlockCage { get; private set; }
    /// The child has been in it at least once.
    public bool wasUnlockCage { get; private set; }

    /// <summary>
    /// One angle for each mirror, in list order. Zip ends with the shorter list: with 4 mirrors and
    /// 3 angles the fourth mirror keeps its own, and an empty list changes nothing. Reordering
    /// mirrors would hand saved angles to the wrong ones.
    /// </summary>
    List<float> mirrorAngleList
    {
        get => mirrors.ConvertAll(mirror => mirror.Angle);
        set { foreach (var (mirror, angle) in mirrors.Zip(value)) mirror.Angle = angle; }
    }

    public override void InitAll()
    {
        base.InitAll();
        (hitTarColl, cageSR) = (Node.Get<Collider>(), Node.Part<Sprite>("cage"));
        (cageVessel, shelfVessel) = (Node.Part<Vessel>("cageVessel"), Node.Part<Vessel>("shelfVessel"));
        mirrors.ForEach(mirror => mirror.Init());
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (isUnlockCage) UnlockCage(isNeedPs: false);
        else LockCage(withAnim: false);
    }

    /// Light that comes back in time keeps it open.
    public void OnEnterLaser()
    {
        // isUnlockCage turns false only in LockCage, so while the sealing routine still waits the
        // cage is open, and stopping that routine is enough.
        if (isUnlockCage) StopChanging();
        else Begin(UnlockCageIE(), () => UnlockCage(isNeedPs: false));
    }

    public void OnExitLaser() => Begin(LockCageIE(), () => LockCage(withAnim: false));

    /// Whoever leaves in the middle finds it done.
    void Begin(IEnumerator change, Action finish)
    {
        // The old change has to go before the new one is registered, or leaving could finish both,
        // the outdated one included.
        StopChanging();
        _change = FinishNow.Register(finish);
        _changing = Run(change);
    }

    void StopChanging()
    {
        _change?.Dispose();
        _changing?.Stop();
    }

    IEnumerator UnlockCageIE()
    {
        MyAnalytics.LogEvent("折射成功的次数");
        // From full alpha this takes (1 - 0.3) / 0.7 = 1 second. A cage that is already half
        // melted goes on from its present alpha and needs less.
        for (; cageSR.Alpha > Melted; cageSR.Alpha -= MeltSpeed * Clock.Step) yield return null;
        UnlockCage(isNeedPs: true);
    }

    IEnumerator LockCageIE()
    {
        // Only matters when the light leaves a half melted cage: from 0.65 it takes 0.35 seconds
        // to close. After a full opening SetOpen has already put Alpha back to 1, so the loop ends
        // at once and only the wait remains.
        for (; cageSR.Alpha < 1; cageSR.Alpha = MathF.Min(1, cageSR.Alpha + Clock.Step)) yield return null;
        yield return Wait.Seconds(SealsAfter);
        LockCage(withAnim: true);
    }

    /// <summary>
    /// isNeedPs is true when the child sees it happen, and brings the sound, the particles and the
    /// handbook panel. Loading and finishing early pass false and change the state alone.
    /// </summary>
    public void UnlockCage(bool isNeedPs)
    {
        // May stop the very routine that called it; this is that routine's last step, so nothing
        // is lost. It also covers an opening by the button while a change is running.
        StopChanging();
        if (isNeedPs)
        {
            AudioManager.Instance.PlaySound(SoundType.laserBreakUpCrystal);
            Particles.PlayAll(Node.Child("unlockPs")!);
        }
        // LockCage takes back only isUnlockCage. wasUnlockCage stays true, which keeps the film
        // button hidden after the cage has sealed again.
        isUnlockCage = wasUnlockCage = true;
        SetOpen(true);
        // UnlockTar stands first in the condition, so it is called for each sleeper even without
        // effects; isNeedPs only decides about the panel.
        foreach (var sleeper in cageVessel.childGoodss)
            if (UI_HandBook.UnlockTar(sleeper.saveEntity.id.baseId) && isNeedPs)
                GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, sleeper.saveEntity.id.baseId);
    }

    void LockCage(bool withAnim)
    {
        StopChanging();
        isUnlockCage = false;
        SetOpen(false);
        if (!withAnim) return;
        // Set after SetOpen has switched the sprite on; the cage then springs from 0.6 by 0.5 to
        // full size in 0.2 seconds.
        cageSR.Node.LocalScale = new(0.6f, 0.5f, 1);
        cageSR.Node.ScaleTo(1, PopTime);
    }

    void SetOpen(bool isOpen)
    {
        (cageSR.Node.IsOn, cageSR.Alpha) = (!isOpen, 1);
        voiceBtn?.canPlayVoice = !isOpen;
        foreach (var place in new[] { cageVessel, shelfVessel })
        {
            place.SetVesselCanUse(isOpen);
            foreach (var goods in place.childGoodss) SetFree(goods, isOpen);
            MudSlab.ShowStarHints(place, isOpen, 0.5f);
        }
    }

    /// Whoever is locked in stays here when the child travels on.
    static void SetFree(Goods goods, bool isFree)
    {
        goods.SetCanTouch(isFree);
        (goods as FacedFigure)?.ChangeFace(isFree ? CharaFaceAnimType.moren : CharaFaceAnimType.shuijiao_upright, true);
        (goods as BagBanGoods_Back)?.SetTravels(isFree);
    }
}

public class CM_LaserLightPuzzleSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class CM_LaserLightPuzzleSaveData : BasicSaveData
{
    /// <summary>
    /// Bears the same name as the puzzle's property, whose getter and setter translate between
    /// angles and mirrors.
    /// </summary>
    [OfThing] public List<float> mirrorAngleList = [];
    [OfThing] public bool isUnlockCage;
    [OfThing] public bool wasUnlockCage;
}

/// Opens the cage for a short film, as long as it was never open.
public sealed class CM_AdsUnlockLightPuzzleBtn : MyCollButton
{
    public CM_LaserLightPuzzle laserLightPuzzle = null!;

    public override void InitAll()
    {
        base.InitAll();
        // The cage is checked when the film calls back, not at the click: by then the light may
        // have opened it, or the puzzle may be gone.
        OnMouseClick += () => RewardedAds.Instance.ShowAds(() =>
        {
            if (laserLightPuzzle is { IsGone: false, isUnlockCage: false }) laserLightPuzzle.UnlockCage(isNeedPs: true);
        });
    }

    protected override void OnFrame() => Node.IsOn = !laserLightPuzzle.wasUnlockCage;
}
