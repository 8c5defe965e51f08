/*
 * Answers a click with a picture of one room whose slab is still missing, chosen at random.
 * MouseClick compares the HintData components with the slabs already found, then either asks for
 * an ore stone through a bubble or runs ShowSlabHint, which uses up the stone in the bowl. While a
 * hint is shown the fairy is busy and the bowl is locked; the end of the fade releases both.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The old fairy shows in which room a slab is still missing: once for nothing, then for an ore stone in her bowl.
[NeedsChild("oreStoneVessel"), NeedsChild("hintBubblePoint"), NeedsChild("hintPar/ps"), NeedsChild("hintPar/hintSR"), NeedsAnimation("dianji"), NeedsAnimation("moren")]
public sealed class Rm_HintFairy : MyCollButton, IAwaits
{
    /// The picture of a room that has a slab. One for each stands beside this.
    public sealed class HintData : Component
    {
        public RoomNameType slabType;
        [Names(AssetKind.Picture)] public string hintSpr = "";
    }

    const float HintTime = 5, BubbleTime = 5, ComesUp = 0.5f, GoesAway = 1;

    Rig skAnim = null!;
    Particles hintPs = null!;
    Sprite hintSR = null!;
    Vessel oreStoneVessel = null!;
    Node hintBubblePoint = null!;

    /// <summary>
    /// Stays true until a hint is really shown: a click that finds no slab missing returns before
    /// it is cleared, so the free hint is not spent.
    /// </summary>
    public bool isFirstHint { get; set; } = true;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        (hintPs, hintSR) = (Node.Part<Particles>("hintPar/ps"), Node.Part<Sprite>("hintPar/hintSR"));
        hintSR.Alpha = 0;
        oreStoneVessel = Node.Part<Vessel>("oreStoneVessel");
        hintBubblePoint = Node.FindChild("hintBubblePoint")!;
        OnMouseClick += MouseClick;
    }

    public Vessel? PlaceFor(Goods goods) => goods is IOreStone ? oreStoneVessel : null;

    void MouseClick()
    {
        AudioManager.Instance.PlaySound(SoundType.clickOldHintFairy);
        skAnim.PlayOnce("dianji", "moren");
        var missing = GetUnCollectSlab();
        if (missing.Count == 0) return;
        if (!isFirstHint && oreStoneVessel.childGoodss.Count == 0)
        {
            AskForStone();
            return;
        }
        isFirstHint = false;
        ShowSlabHint(Chance.AnyOf(missing));
    }

    /// <summary>
    /// Does nothing if there is no bubble or if its isHitting is set, so no second delayed HideHint
    /// is started for such a bubble.
    /// </summary>
    void AskForStone()
    {
        if (HintBubble.Of(hintBubblePoint, default) is not { isHitting: false } bubble) return;
        bubble.ShowHint(HintBubbleType.oreStone_yellow, 0);
        RoutineUtils.ThisDelayCall(this, BubbleTime, () => bubble.HideHint());
    }

    /// Whose slab is neither in the drawer nor in the wall.
    List<HintData> GetUnCollectSlab()
    {
        // Slabs are compared by room type, not one by one. With the Home slab in the wall and
        // HintData for Home and Castle, Castle alone is left. Without a slab puzzle, the slabs
        // below BanShi are the whole set.
        var found = BanShi.Instance.Node.GetAllBelow<MudSlab>(inactiveToo: true)
            .Concat((RoomBase.Instance as RemainsCtrl)?.slabPuzzle?.slabVessels.SelectMany(place => place.childGoodss).OfType<MudSlab>() ?? [])
            .Select(slab => slab.slabType).ToHashSet();
        return Node.GetAll<HintData>().FindAll(data => !found.Contains(data.slabType));
    }

    void ShowSlabHint(HintData data)
    {
        SetBusy(true);
        oreStoneVessel.SetVesselCanUse(false);
        // The bowl can be empty here on the free hint; for later ones MouseClick has checked that
        // it holds a stone.
        if (oreStoneVessel.childGoodss is [var stone, ..]) Dissolve.Fade(stone);
        hintPs.Play();
        (hintSR.Picture, hintSR.Alpha) = (data.hintSpr, 0);
        hintSR.FadeTo(1, ComesUp);
        // This fade waits while the one above brings the picture up: full at 0.5 seconds, fading
        // from 5, gone at 6. The particles stop emitting as it starts to fade.
        hintSR.FadeTo(0, GoesAway).After(HintTime).OnStarted(hintPs.StopEmitting).OnComplete(() =>
        {
            oreStoneVessel.SetVesselCanUse(true);
            SetBusy(false);
        });
    }
}

public class Rm_HintFairySaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class Rm_HintFairySaveData : BasicSaveData
{
    [OfThing] public bool isFirstHint = true;
}
