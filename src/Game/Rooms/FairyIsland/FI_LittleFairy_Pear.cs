using Mossmere.Stage;

namespace Mossmere.Game;

/// Hangs upside down to think where she floats freely. In water, a bath or a cart her face would be below.
[NeedsCall(UpsideDown)]
public sealed class FI_LittleFairy_Pear : LittleFairy
{
    const string UpsideDown = "upsideDown";

    public override void InitAll()
    {
        base.InitAll();
        onInVessel += _ => StayUpright();
        skAnim.WhenCalled(UpsideDown, StayUpright);
    }

    void StayUpright()
    {
        if (parentVessel is not null) SetAnim(animName_moren, true);
    }
}
