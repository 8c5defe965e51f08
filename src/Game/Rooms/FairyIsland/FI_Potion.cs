using Mossmere.Stage;

namespace Mossmere.Game;

/// A bottle that loses its lid and pours as long as it is held.
[NeedsChild("gai"), NeedsComponent(typeof(Topple))]
public class FI_Potion : Toys
{
    Node gaiTf = null!;

    public override void InitAll()
    {
        base.InitAll();
        gaiTf = Node.FindChild("gai")!;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        gaiTf.IsOn = false;
    }

    public override void TouchUp()
    {
        base.TouchUp();
        gaiTf.IsOn = true;
    }
}
