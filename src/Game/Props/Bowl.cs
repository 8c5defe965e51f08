/*
 * Lets a cup hold either soup or one other bowl, but not both. The flag canLadleSoup follows the
 * inner vessel through its add and remove events, and CanAddWater asks it before the cup's own
 * rule. The vessel in turn admits a bowl only while its own bowl is empty.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A cup for soup. Empty ones are stacked; one with another in it takes no soup.
public class Bowl : Cup
{
    public BowlVessel? bowlVessel { get; private set; }
    public bool canLadleSoup { get; private set; } = true;

    public Bowl() => touchDownSoundType = SoundType.none;

    public void SetBowlCanLadleSoup(bool canLadle) => canLadleSoup = canLadle;

    public override void InitAll()
    {
        base.InitAll();
        bowlVessel = Node.GetBelow<BowlVessel>(inactiveToo: true);
        if (bowlVessel is null) return;
        bowlVessel.parBowl = this;
        bowlVessel.onChildAdded += _ => SetBowlCanLadleSoup(false);
        bowlVessel.onChildRemoved += _ => SetBowlCanLadleSoup(true);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // Set from what the vessel really holds after loading; without a vessel the pattern fails
        // and soup is allowed.
        SetBowlCanLadleSoup(bowlVessel is not { childGoodss.Count: > 0 });
    }

    public override void TouchDown()
    {
        base.TouchDown();
        Dish.Clink(bowlVessel);
    }

    public override bool CanAddWater(string waterName) => canLadleSoup && base.CanAddWater(waterName);
}

public class BowlVessel : StackVessel
{
    public Bowl? parBowl;

    public BowlVessel() => (Mytitle, maxCount, canOverride) = (_MyTitleEnum.cup, 1, false);

    protected override bool Stacks(Goods goods) => goods is Bowl;
    /// <summary>
    /// Until InitAll has set parBowl the pattern fails and nothing is admitted.
    /// </summary>
    public override bool CanInVessel(Goods goods) => parBowl is { isEmpty: true } && goods is Bowl && base.CanInVessel(goods);
}
