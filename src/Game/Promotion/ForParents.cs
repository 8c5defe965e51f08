using Mossmere.Stage;

namespace Mossmere.Game;

/// What the game is and what becomes of a family's data. Also the page that tells who made it.
[NeedsChild("btnHome")]
public sealed class ForParents : Component
{
    protected override void OnCreated() => Node.FindButton("btnHome", () => Node.IsOn = false);

    public void Show() => Node.IsOn = true;
}
