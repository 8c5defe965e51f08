using Mossmere.Stage;

namespace Mossmere.Game;

/// The lane's witch. She tastes what she is given, and her own potions change her, too.
[NeedsAnimation("moren"), NeedsAnimation("dianji")]
public sealed class ML_Witch : Toys
{
    public override void InitAll()
    {
        base.InitAll();
        var look = Node.GetBelow<Rig>()!;
        Node.GetBelow<AnimalMouth>()!.onEatFood += _ => look.PlayOnce("dianji", "moren");
    }
}
