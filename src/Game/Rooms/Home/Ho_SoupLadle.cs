using Mossmere.Stage;

namespace Mossmere.Game;

/// Takes soup from the pot it is held over, and gives it to a mouth or an empty bowl.
[NeedsChild("soupColl")]
public sealed class Ho_SoupLadle : Cup
{
    Collider soupColl2D = null!;

    public Ho_SoupLadle() => hitTitles.Add(_MyTitleEnum.hangCooker);

    public override void InitAll()
    {
        base.InitAll();
        soupColl2D = Node.Part<Collider>("soupColl");
    }

    protected override void ToHitVesselOnDrag()
    {
        base.ToHitVesselOnDrag();
        if (isEmpty && HitSth.Instance.HitSthOnDrag<Ho_PotVessel>(soupColl2D) is [var pot, ..]) Fill(pot.Soup);
    }

    /// The mouth comes first.
    public override void DragToDrink()
    {
        var soup = waterName!;
        if (HitSth.Instance._HitMouth_OnDrag(this, out var mouth, soupColl2D))
        {
            ChangeCupState(null);
            mouth!.EatFood(this);
        }
        else if (HitSth.Instance.HitSthOnDrag<Bowl>(this_Coll2D!).Find(bowl => bowl.isEmpty && bowl.CanAddWater(soup)) is { } bowl)
        {
            ChangeCupState(null);
            bowl.Fill(soup);
        }
    }
}
