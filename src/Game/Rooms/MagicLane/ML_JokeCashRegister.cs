using Mossmere.Stage;

namespace Mossmere.Game;

/// A toy that opens like a cupboard.
[NeedsComponent(typeof(OpenCloseShelf))]
public sealed class ML_JokeCashRegister : Toys
{
    OpenCloseShelf drawer => Node.Get<OpenCloseShelf>()!;
    bool isOpen { get => drawer.isOpened; set => drawer.isOpened = value; }

    public override void InitAll()
    {
        base.InitAll();
        drawer.onOpenCloseShelf += _ => LogUse();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        drawer.Init_DoneData();
    }

    public override void TouchDown()
    {
        base.TouchDown();
        LogUse();
    }

    static void LogUse() => MyAnalytics.LogEvent("点击小丑收银机的次数");
}

public class ML_JokeCashRegisterSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class ML_JokeCashRegisterSaveData : GoodsSaveData
{
    [OfThing] public bool isOpen;
}
