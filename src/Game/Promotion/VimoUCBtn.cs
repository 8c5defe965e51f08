using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes the button beside it open the family's account.
[NeedsComponent(typeof(Button))]
public sealed class VimoUCBtn : Component
{
    protected override void OnFirstFrame() => Node.Get<Button>()!.Does(VimoUser.ShowUC);
}
