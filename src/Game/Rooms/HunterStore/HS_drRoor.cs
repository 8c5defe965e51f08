namespace Mossmere.Game;

/// A door into another room. Once it is open it stays open; a tap leads through it, and so does whoever is put into it.
public sealed class HS_drRoor : OpenCloseShelf
{
    public RoomNameType tarRoomType;
    public DoorwayVessel doorVessel = null!;
    public MyCollButton doorBtn = null!;

    public override void InitAll()
    {
        base.InitAll();
        onOpenCloseShelf += OnOpenClose;
        doorVessel.onGoneIn += LoadScene;
        doorBtn.OnMouseClick += () =>
        {
            LoadScene();
            LogClick();
        };
    }

    void OnOpenClose(bool isOpen)
    {
        if (isOpen) canUse = false;
        LogClick();
    }

    public void LoadScene()
    {
        doorBtn.canClick = false;
        doorVessel.LeadTo(tarRoomType);
    }

    void LogClick()
    {
        if (tarRoomType == RoomNameType.DragonRestaurant) MyAnalytics.LogEvent("餐馆门的点击次数");
    }
}
