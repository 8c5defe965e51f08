/*
 * Food sets soupColor as soon as it is added; the visible tint follows once it has settled, when
 * the goods begin to dissolve. Ladles hanging in soupLadleVessel get the present soup after
 * loading, after each ingredient and when a ladle has settled there. Both soupSR and
 * soupLadleVessel may be null, and the steps that need them are then left out.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The soup pot: what is thrown in is gone, and food lends the soup its colour.
[NeedsChild("soupLadleColl")]
public sealed class Ho_PotVessel : DissolvingVessel, IDragHitTar
{
    public Sprite? soupSR;
    public Ho_PotSoupLadleVessel? soupLadleVessel;
    public Color soupColor = Color.White;

    Tween? colorTween;

    /// Where a ladle dips in.
    public override Collider? this_Coll2D => field ??= Node.FindChild("soupLadleColl")!.Get<Collider>();

    /// The soup as a drink.
    public string Soup => soupColor.ToHtml();

    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += OnAdded;
        onChildAddedFin += OnAddFin;
        soupLadleVessel?.onChildAddedFin += _ => FillLadles();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // Set at once, as a loaded soup has no change of colour to show.
        soupSR?.Tint = soupColor;
        FillLadles();
    }

    void OnAdded(Goods goods)
    {
        // From here on it can't be taken hold of again while it sinks.
        goods.Node.SetAllCanTouch(false);
        if (goods is not Food food) return;
        // Food without a colour leaves the soup as it was; other goods don't get this far but
        // still dissolve.
        soupColor = food.SoupColor ?? soupColor;
        MyAnalytics.LogEvent("把食物放到汤锅里的次数");
    }

    void OnAddFin(Goods goods)
    {
        AudioManager.Instance.PlaySound(SoundType.foodInPot);
        // Two ingredients within a second would otherwise have two tweens pulling at one tint.
        colorTween?.Kill();
        colorTween = soupSR?.TintTo(soupColor, 1);
        Dissolve.Begin(goods);
        FillLadles();
    }

    void FillLadles() => soupLadleVessel?.childGoodss.OfType<Ho_SoupLadle>().ToList().ForEach(ladle => ladle.ChangeCupState(Soup));

    /// Plunges in without a bounce.
    public override void HowDoInVessel(Goods goods, Vector3 dropPos) =>
        HitSth.Instance.DropAnim_Nomal(goods, GetEndPosInVessel(goods, dropPos), this, Ease.OutQuad);
}

public class Ho_PotVesselSaveEntity(EEntityType type, IEntityBase owner) : VesselSaveEntity(type, owner);

public class Ho_PotVesselSaveData : VesselSaveData
{
    [OfThing] public Color soupColor = Color.White;
}

/// Where the ladle stands in the pot.
public sealed class Ho_PotSoupLadleVessel : Vessel
{
    public Ho_PotSoupLadleVessel() => (Mytitle, pointCount, maxCount) = (_MyTitleEnum.hangCooker, 1, 1);

    /// <summary>
    /// Asks for a ladle first, then leaves place and count to the usual rules.
    /// </summary>
    public override bool CanInVessel(Goods goods) => goods is Ho_SoupLadle && base.CanInVessel(goods);
}
