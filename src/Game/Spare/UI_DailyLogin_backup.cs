/*
 * A login panel whose whole progress is the list of dates in the room's save. Show derives today's
 * place from the length of that list and sets the pictures; Take pays the diamonds, adds the date
 * and closes, and Close hides the panel and saves. InitAll has to run before Show, because it
 * fills dailyDatas.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A plainer daily login, without garments: a picture a day, and twice the diamonds for the asking.
[NeedsChild("acceptBtn"), NeedsChild("doubleBtn"), NeedsChild("closeBtn")]
public sealed class UI_DailyLogin_backup : UIBase
{
    /// On the picture of each day, which changes when its present has been taken.
    [NeedsComponent(typeof(Sprite))]
    public sealed class DailyData : Component
    {
        public int getDiamondCount;
        [Names(AssetKind.Picture)] public string wasGetSpr = "", nowGetSpr = "", toGetSpr = "";
    }

    List<DailyData> dailyDatas = [];
    /// <summary>
    /// Set in Show, so a present is booked for the day the panel was opened, even if the date
    /// changes meanwhile.
    /// </summary>
    string nowDate = "";
    /// <summary>
    /// Dates taken modulo the number of pictures: with 7 pictures and 9 dates it is 2, the third
    /// picture.
    /// </summary>
    int nowDailyDataIndex;

    static List<string> Taken => SaveManager.Instance.DataInfo_Room.loginDateList;

    public static bool isNeedSign() => !Taken.Contains(UI_DailyLogin.Today);

    public override void InitAll()
    {
        base.InitAll();
        dailyDatas = Node.GetAllBelow<DailyData>();
        FindButton("acceptBtn", () => Take(1));
        FindButton("doubleBtn", () => Take(2));
        FindButton("closeBtn", Close);
    }

    public override void Show(object[] args)
    {
        base.Show(args);
        (nowDate, nowDailyDataIndex) = (UI_DailyLogin.Today, Taken.Count % dailyDatas.Count);
        foreach (var (place, day) in dailyDatas.Index())
            day.Node.Get<Sprite>()!.Picture = place < nowDailyDataIndex ? day.wasGetSpr : place == nowDailyDataIndex ? day.nowGetSpr : day.toGetSpr;
        dailyDatas[nowDailyDataIndex].Node.PlaceLast();
    }

    void Take(int times)
    {
        AudioManager.Instance.PlaySound(SoundType.getDailyReward);
        GameUI.Instance.diamondPanel?.UpdateShowDiamond(times * dailyDatas[nowDailyDataIndex].getDiamondCount);
        // Payment and date must come before Close, whose Hide clears nowDate and the index.
        Taken.Add(nowDate);
        Close();
    }

    void Close()
    {
        Hide();
        // Take has added its date by now, so this save includes it.
        SaveManager.Instance.SaveMyDataInfo();
    }

    public override void Hide()
    {
        (nowDate, nowDailyDataIndex) = ("", 0);
        base.Hide();
    }
}
