/*
 * Dresses one day's tile by switching its named children on and off. Garment names must be set
 * before InitAll, which paints the garment and leaves the state blank. The diamond count must be
 * set before InitSignState, which picks the state and can be called again because it clears the
 * tile first.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// One day of the daily login.
[NeedsChild("red_bg"), NeedsChild("yellow_bg"), NeedsChild("wasGet"), NeedsChild("nowGet"), NeedsChild("toGet"), NeedsChild("garment")]
public sealed class DL_DayItem : BasicEntity
{
    /// 0 = the first.
    public int dailyDataIndex;
    public int getDiamondCount;
    /// The first is everybody's, the others are for those who watch a film.
    public List<string> rewardClothesNames = [];

    public Button rewardBtn => Node.Get<Button>()!;

    public override void InitAll()
    {
        base.InitAll();
        // An empty list would throw here; only the first name gives the picture.
        Node.Part<Sprite>("garment").Picture = ClothesDataConfig.Instance.GetClothesSpr(rewardClothesNames[0] + "_hold");
        ResetPanel();
    }

    public void InitSignState(UI_DailyLogin.SignEnum signType)
    {
        ResetPanel();
        var isToday = signType == UI_DailyLogin.SignEnum.signing;
        Show(isToday ? "red_bg" : "yellow_bg");
        // Its hand lies over the other days.
        Node.Get<SortGroup>()!.Order = isToday ? 1 : 0;
        // Any other state falls to toGet, which shares yellow_bg with wasGet.
        var present = Show(signType switch { UI_DailyLogin.SignEnum.wasSign => "wasGet", UI_DailyLogin.SignEnum.signing => "nowGet", _ => "toGet" });
        if (present.GetBelow<Text>() is { } text) text.Words = $"{getDiamondCount}";
    }

    Node Show(string name)
    {
        var child = Node.Child(name)!;
        child.IsOn = true;
        return child;
    }

    public void ResetPanel()
    {
        foreach (var name in new[] { "red_bg", "yellow_bg", "wasGet", "nowGet", "toGet" }) Node.Child(name)!.IsOn = false;
    }
}
