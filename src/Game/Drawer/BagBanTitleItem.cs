/*
 * Joins a tab button to the content node that bears its titleType's name. Init must come before
 * SwitchSele, as it finds that content and keeps the closed picture. A click only reports to
 * BanShi, which then calls SwitchSele on each tab, so that one alone is open.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A tab of the drawer.
public sealed class BagBanTitleItem : MyCollButton
{
    /// <summary>
    /// Shared by the tabs, so that a click on one silences the voice another started.
    /// </summary>
    static int audioId = -1;

    public BagBanTitleType titleType;
    public string seleSpr = "";

    Sprite img = null!;
    string unSeleSpr = "";

    public IBagBanContentVessel tarContent { get; private set; } = null!;
    public bool isSelect { get; private set; }
    Node Content => ((Component)tarContent).Node;

    public void Init(Node scrollView)
    {
        InitAll();
        tarContent = scrollView.FindChild("content_" + titleType)!.Get<IBagBanContentVessel>()!;
        tarContent.Init();
        img = Node.Get<Sprite>()!;
        // Read before the first SwitchSele, which may overwrite it.
        unSeleSpr = img.Picture;
        OnMouseClick += OnClick;
    }

    void OnClick()
    {
        if (TabName is { } name) MyAnalytics.LogEvent($"板式{name}标签的点击次数");
        AudioManager.Instance.StopSound(audioId);
        // A tab without a SoundType of that name stays silent: chara needs c_bagBanTitle_chara.
        if (Enum.TryParse<SoundType>("c_bagBanTitle_" + titleType, out var voice)) audioId = AudioManager.Instance.PlayVoice(voice);
        BanShi.Instance.SwitchTitleItem(this);
    }

    string? TabName => titleType switch
    {
        BagBanTitleType.chara => "人物",
        BagBanTitleType.fairy => "精灵",
        BagBanTitleType.magicProp => "道具",
        BagBanTitleType.food => "食物",
        BagBanTitleType.clothes => "服装",
        _ => null,
    };

    /// The open tab lies before the board, the others behind it.
    public void SwitchSele(bool isSele)
    {
        isSelect = isSele;
        img.Picture = isSele ? seleSpr : unSeleSpr;
        img.Order = isSele ? BanShi.OpenTabOrder : BanShi.ClosedTabOrder;
        Content.IsOn = isSele;
    }

    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && BanShi.IsHitOutside(screenPos);
}
