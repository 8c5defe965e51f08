/*
 * Keeps what was won from Show until Hide, which pays it out. Show puts the three arguments into
 * fields, lines up the stands and starts the countdown. The button, a tap on the dark, the
 * countdown and FinishNow all call CloseThis, so the handing over is written once, in Hide. There
 * the diamonds go first, then the garments, and the caller's action runs last.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows garments and diamonds that the child has won, and hands them over when it closes, however that comes about.
[NeedsChild("diamondPanel"), NeedsChild("confirmBtn")]
public sealed class UI_RewardClothesDiamond : UIBase
{
    const int ShownSeconds = 5;
    const float StandWidth = 1.9f;

    readonly CountDown cd = new();
    List<string> clothesNames = [];
    int? diamondCount;
    Action? onCLosePanel;
    IDisposable? _pending;

    /// Each shows one garment.
    public List<WardrobeClothes_CharaLike> wClothesList = [];
    public Text? diamondText;

    public override void InitAll()
    {
        base.InitAll();
        FindButton("confirmBtn", CloseThis);
        OnDarkClick(CloseThis);
        // Added here and not in Show, where each showing would add one more call.
        cd.onCDFin += CloseThis;
    }

    /// Names of garments, diamonds, and what is done when they have been handed over; each may be missing.
    public override void Show(object[] args)
    {
        base.Show(args);
        clothesNames = args.ElementAtOrDefault(0) as List<string> ?? [];
        diamondCount = args.ElementAtOrDefault(1) as int?;
        onCLosePanel = args.ElementAtOrDefault(2) as Action;
        foreach (var (i, stand) in wClothesList.Index())
        {
            stand.Node.IsOn = i < clothesNames.Count;
            if (!stand.Node.IsOn) continue;
            // The row is centred on zero: three garments stand at -1.9, 0 and 1.9, two at -0.95
            // and 0.95.
            stand.Node.SetLocalPosX(StandWidth * (i - (clothesNames.Count - 1) / 2f));
            stand.bodyVessel.ChangeClothes(clothesNames[i], null, true);
        }
        Node.FindChild("diamondPanel")!.IsOn = diamondCount is not null;
        diamondText!.Words = $"+{diamondCount}";
        _pending = FinishNow.Register(CloseThis);
        cd.StartCD(TimeSpan.FromSeconds(ShownSeconds));
    }

    public override void Hide()
    {
        // Neither the countdown nor FinishNow may close the panel again once it is closed.
        cd.StopCD();
        _pending?.Dispose();
        if (diamondCount is { } won) GameUI.Instance.diamondPanel?.CollectDiamond_Eff(Node.Position, won);
        if (clothesNames.Count > 0 && BanShi.IsThere) HandOverClothes();
        (diamondCount, clothesNames) = (null, []);
        // Taken out of the field first, so that it runs once, and raised after base.Hide, when the
        // panel is done.
        var then = onCLosePanel;
        onCLosePanel = null;
        base.Hide();
        then.Raise();
    }

    /// They fly into the drawer.
    void HandOverClothes()
    {
        SaveManager.Instance.DataInfo_Room.freshClothes.AddRange(clothesNames);
        SaveManager.Instance.FrameSaveWinnings();
        BanShi.Instance.OpenBanshi();
        foreach (var (i, name) in clothesNames.Index())
        {
            // Garments beyond the last stand start from that one: with two stands, the third flies
            // from the second.
            var stand = wClothesList[Math.Min(i, wClothesList.Count - 1)];
            if (SpawnManager.Instance.CreateObject(MyConst.floorClothesId, MyGlobal.Instance.activeRoom_Tf, stand.Node.Position)?.entityBase is not UndressedClothes garment) continue;
            garment.SetClothes(name);
            BanShi.Instance.bagBanVessel.InVessel(garment);
        }
    }
}
