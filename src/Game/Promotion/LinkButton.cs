using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes the button beside it lead to a page.
[NeedsComponent(typeof(Button))]
public sealed class LinkButton : Component
{
    public string link = "";

    protected override void OnFirstFrame() => Node.Get<Button>()!.Does(() => DontDestory.OpenMarket_Link(link));
}
