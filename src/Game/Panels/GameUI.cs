using Mossmere.Stage;

namespace Mossmere.Game;

/// The interface over all rooms: opens and closes panels, and carries the buttons that are always there.
public sealed class GameUI : SceneSingleton<GameUI>
{
    Dictionary<UIPanelEnum, UIConfigModel>? _panelConfigDic;
    Back_Btn? _backBtn;
    HandBookBtn? _handbookBtn;
    DiamondPanel? _diamondPanel;

    /// The open panels, earliest first.
    readonly List<UIBase> uiIns_List = [];

    /// After a panel opened, after it closed.
    public Action<UIBase>? onShowUI, onHideUI;

    public Dictionary<UIPanelEnum, UIConfigModel> panelConfigDic => _panelConfigDic ??=
        ConfigManager.Rows<UIConfigModel>().DistinctBy(row => row.panelType).ToDictionary(row => row.panelType);

    // None where only a room stands, as in tests and the workshop.
    public Back_Btn? backBtn => Control("backBtn", ref _backBtn);
    public HandBookBtn? handbookBtn => Control("handbookBtn", ref _handbookBtn);
    public DiamondPanel? diamondPanel => Control("diamondPanel", ref _diamondPanel);

    /// What they cover of the screen.
    public IEnumerable<Bounds> Corners
    {
        get
        {
            var camera = Camera.Of(Node)!;
            foreach (var control in new Component?[] { diamondPanel, handbookBtn, backBtn })
                if (control is { Node.IsActive: true } && control.Node.Get<Frame>()?.Bounds is { } box) yield return new(camera.WorldToScreen(box.Min), camera.WorldToScreen(box.Max));
        }
    }

    C? Control<C>(string name, ref C? known) where C : Component => known is { IsGone: false } ? known : known = Node.FindChild(name)?.Get<C>();

    /// Several panels of a number may be open. None when there is no such panel (logged).
    public UIBase? ShowUI(UIPanelEnum panelType, params object[] args)
    {
        if (LoadPanel(panelType) is not { } panel) return null;
        uiIns_List.Add(panel);
        panel.Safely(_ => panel.Show(args));
        // Most panels offer a film.
        RewardedAds.Instance.GetReady();
        onShowUI.Raise(panel);
        return panel;
    }

    /// Closes those of the number first.
    public UIBase? ShowUI_DisallowMultiple(UIPanelEnum panelType, params object[] args)
    {
        HideAllUI(panelType);
        return ShowUI(panelType, args);
    }

    /// The one opened first.
    public void HideUI(UIPanelEnum panelType)
    {
        if (uiIns_List.Find(panel => panel.panelType == panelType) is { } open) HideUI(open);
    }

    public void HideUI(UIBase toHideUI)
    {
        if (!uiIns_List.Remove(toHideUI)) return;
        toHideUI.Safely(_ => toHideUI.Hide());
        onHideUI.Raise(toHideUI);
    }

    public void HideAllUI(UIPanelEnum panelType) => uiIns_List.FindAll(panel => panel.panelType == panelType).ForEach(HideUI);
    public void HideAllUI() => uiIns_List.ToList().ForEach(HideUI);

    /// The open panel that lies over the others. Those that still wait do not count.
    public UIBase? Front => uiIns_List.FindLast(panel => panel.Node.IsOn);
    public bool IsAnyUIShowed => Front is not null;
    public bool IsUIShowed(UIPanelEnum panelType) => uiIns_List.Exists(panel => panel.panelType == panelType);

    /// Made, but not opened.
    public UIBase? LoadPanel(UIPanelEnum panelID)
    {
        if (!panelConfigDic.TryGetValue(panelID, out var row)) Log.Error($"there is no panel {panelID}");
        else if (SpawnManager.Instance.CreateObject_Temp(row.baseId, Node, Node.Position) is { } made)
        {
            if (made.entityBase is UIBase panel)
            {
                made.obj.SetLayerOfAll(Node.Layer);
                panel.panelType = panelID;
                return panel;
            }
            Log.Error($"{panelID} is no panel", made.obj.Path);
            SpawnManager.Instance.MyDestory(made.entityBase, true);
        }
        return null;
    }
}
