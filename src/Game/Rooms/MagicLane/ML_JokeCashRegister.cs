using Mossmere.Stage;

namespace Mossmere.Game;

/// A toy that opens like a cupboard.
[NeedsComponent(typeof(OpenCloseShelf))]
public sealed class ML_JokeCashRegister : Toys
{
    public override void InitAll()
    {
        base.InitAll();
        Node.Get<OpenCloseShelf>()!.onOpenCloseShelf += _ => LogUse();
    }

    public override void TouchDown()
    {
        base.TouchDown();
        LogUse();
    }

    static void LogUse() => MyAnalytics.LogEvent("点击小丑收银机的次数");
}
