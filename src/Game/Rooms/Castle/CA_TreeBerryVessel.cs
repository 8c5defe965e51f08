using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A bush with one ripe bunch. Whoever reaches in has the berries in hand; a while later another bunch is there.
public sealed class CA_TreeBerryVessel : DragToCreat_Random
{
    /// Seconds until it is ripe, a random number between the two.
    public Vector2 delayCreat = new(5, 8);

    CA_BerryAnim? berryAnim;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done()
    {
        berryAnim = Node.GetBelow<CA_BerryAnim>();
        SetCanTouch(berryAnim is not null);
        if (berryAnim is null) RegrowLater();
    }

    void RegrowLater() => RoutineUtils.ThisDelayCall(this, Chance.Within(delayCreat), () =>
    {
        berryAnim = SpawnManager.Instance.CreateObject(Chance.AnyOf(MyConst.CA_BerryAnims), Node, Node.Position)?.entityBase as CA_BerryAnim;
        berryAnim?.Ripen();
        SetCanTouch(true);
    });

    public override void ToCreateSth()
    {
        if (berryAnim is not { } bunch) return;
        berryAnim = null;
        HandOut(bunch.tarBerryBaseId);
        SpawnManager.Instance.MyDestory(bunch, true);
        SetCanTouch(false);
        RegrowLater();
    }
}

/// The bunch on the bush.
[NeedsAnimation("kai"), NeedsAnimation("moren")]
public sealed class CA_BerryAnim : BasicEntity
{
    const string anim_kai = "kai", anim_moren = "moren";

    /// The berries that are picked.
    public int tarBerryBaseId;

    public void Ripen() => Node.GetBelow<Rig>()!.PlayOnce(anim_kai, anim_moren);
}
