/*
 * Carries a sea animal from arrival to farewell. The rock calls InitHealth, then Swim and Sit, and
 * at last SitFin, which makes the dirt cleanable and shows the hint. Each cleaned piece calls
 * DecCleanFinished, and the last one earns the heart, plays the happy animation and leads through
 * BeThankful to the dive. Subclasses change single steps, as the mermaid does with her song and
 * reward.
 */
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game;

/// A dirty sea animal on the mermaids' rock. It thinks of what would clean it, and dives home when all of its dirt is off.
[NeedsChild("sitPoint"), NeedsChild("hintBubblePoint"), NeedsAnimation("moren"), NeedsAnimation("nanguo"), NeedsAnimation("kaixin")]
public class MB_StuckedAnimal : Goods, IHintBubble_type
{
    const int FirstTool = (int)HintBubbleType.lemon + 1;

    Node hintBubblePoint = null!;
    ClickPlayVoice? voiceBtn;
    List<MB_Pollutant> pollutants = [];

    public MB_StuckedAnimal() => (canTouch, touchDownSoundType) = (false, SoundType.none);

    protected Rig skAnim { get; private set; } = null!;

    public Node sitPoint { get; private set; } = null!;
    public AnimalHealthState healthState { get; private set; }
    public MB_MerRock? merRock { get; internal set; }
    /// <summary>
    /// Counts down from the lemon: a state with the value 1 gives lemon itself, and 2 the bubble
    /// type just before it.
    /// </summary>
    public HintBubbleType bubbleType => (HintBubbleType)(FirstTool - (int)healthState);

    bool IsDirty => healthState != AnimalHealthState.healthy;
    /// <summary>
    /// The animal can carry dirt for several states; just the pieces of its present one count.
    /// </summary>
    IEnumerable<MB_Pollutant> OwnDirt => pollutants.Where(piece => piece.healthState == healthState);

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        (sitPoint, hintBubblePoint) = (Node.Child("sitPoint")!, Node.Child("hintBubblePoint")!);
        voiceBtn = Node.GetBelow<ClickPlayVoice>();
        pollutants = Node.GetAllBelow<MB_Pollutant>();
        // Gives each piece its way back to the animal, without which cleaning it would not be
        // noticed.
        foreach (var piece in pollutants) piece.tarAnimal = this;
    }

    /// Takes on a state and its dirt, which cannot be cleaned before it sits.
    public void InitHealth(AnimalHealthState state)
    {
        healthState = state;
        voiceBtn?.canPlayVoice = IsDirty;
        foreach (var piece in pollutants)
        {
            piece.Node.IsOn = piece.healthState == state;
            // Off until SitFin, so that no tool hits the dirt on the way to the seat.
            piece.this_Coll2D?.IsOn = false;
        }
    }

    public virtual void Swim() => skAnim.Play("nanguo", loop: true);
    public virtual void Sit() => skAnim.Play(IsDirty ? "nanguo" : "moren", loop: true);

    /// It has reached its seat.
    public virtual void SitFin()
    {
        if (!IsDirty) return;
        foreach (var piece in OwnDirt) piece.this_Coll2D?.IsOn = true;
        ((IHintBubble_type)this).ShowHint(hintBubblePoint.LocalPosition, 3);
    }

    /// A piece of its dirt is off.
    public void DecCleanFinished()
    {
        // With three pieces the first two calls return here, and the third goes on.
        if (OwnDirt.Any(piece => !piece.isCleanFin)) return;
        voiceBtn?.canPlayVoice = false;
        ((IHintBubble)this).HideHint();
        merRock?.GetScoreHeart();
        AudioManager.Instance.PlaySound(SoundType.wanderHint);
        // The heart is counted already; thanks and dive wait until the happy animation is over.
        skAnim.PlayOnce("kaixin", "moren")?.Completed += _ => BeThankful();
    }

    protected virtual void BeThankful() => DiveInWater();

    /// <summary>
    /// Does nothing without a rock, as for a mermaid who saves swimmers.
    /// </summary>
    protected void DiveInWater() => merRock?.AnimalDiveInWater(this);
}
