using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A pair of wings: they flap on somebody's back, and hang still everywhere else.
[NeedsChild("Point"), NeedsComponent(typeof(Rig))]
public sealed class CharaWing : Toys
{
    Rig skAnim = null!;

    public CharaWing() => hitCharaTitles = [characters_Wing];

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>(inactiveToo: true)!;
        onInVessel += Flap;
        onOutVessel += Rest;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (parentVessel is { } place) Flap(place);
    }

    void Flap(Vessel place)
    {
        if (place is CharaWingVessel) skAnim.Play(skAnim.Names[0], loop: true);
    }

    void Rest(Vessel place)
    {
        if (place is CharaWingVessel) skAnim.SetUpPose();
    }
}
