using Mossmere.Stage;

namespace Mossmere.Game;

/// Leads grown-ups through the gate to their page.
[NeedsComponent(typeof(Button))]
public sealed class ParentBtn : Component
{
    protected override void OnFirstFrame() => Node.Get<Button>()!.Does(() => CPManager.Instance.ShowParentVerify(isGrownUp =>
    {
        if (isGrownUp) CPManager.Instance.ShowParent();
    }));
}
