using Mossmere.Stage;

namespace Mossmere.Game;

/// Asks whether diamonds shall be spent, and shows what for.
[NeedsChild("confirmBtn/costText"), NeedsChild("closeBtn"), NeedsChild("thing")]
public sealed class UI_DiamondBuySth : UIBase
{
    Node _thing = null!;

    public Button confirmBtn { get; private set; } = null!;
    public Button cancelBtn { get; private set; } = null!;
    public Action? onComfirm;

    public override void InitAll()
    {
        base.InitAll();
        (confirmBtn, cancelBtn) = (FindButton("confirmBtn", ConfirmClick), FindButton("closeBtn", CloseThis));
        _thing = Node.FindChild("thing")!;
    }

    /// What is done on confirmation, the price, and what is bought.
    public override void Show(object[] args)
    {
        base.Show(args);
        onComfirm = args.ElementAtOrDefault(0) as Action;
        confirmBtn.Node.Part<Text>("costText").Words = $"{args.ElementAtOrDefault(1) as int?}";
        if (args.ElementAtOrDefault(2) is BagBanGoods bought) Portrait.Show(_thing, bought, bought.stuffData.inBagScale);
    }

    /// Once, however many fingers there are.
    void ConfirmClick()
    {
        var confirmed = onComfirm;
        onComfirm = null;
        confirmed.Raise();
        CloseThis();
    }

    /// The first steps at home lock the way out for a while.
    public override void Hide()
    {
        onComfirm = null;
        cancelBtn.Clickable = true;
        Portrait.Clear(_thing);
        base.Hide();
    }
}
