/*
 * Grows a plant and lets it be picked. PlayGrowAnim blocks touch while "kai" plays; its end leads
 * to GrownAnim, which loops "moren" and allows touch. A bed that already holds its plant on
 * loading calls GrownAnim directly. Each pick ends in Picked, which may free the bed.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A plant on a flower bed. It can be watered and picked once it has come up.
[NeedsAnimation("kai"), NeedsAnimation("moren")]
public sealed class Aut_Flower : BasicEntity, IDragHitTar
{
    const string growingAnimName = "kai", finishAnimName = "moren";

    List<Aut_DragHideAttachment> _blossoms = [];
    /// A plant without blossoms of its own is picked as a whole.
    DragToCreateSth? _whole;
    Rig skAnim = null!;

    public Collider? this_Coll2D => field ??= Node.Get<Collider>();
    public Aut_FlowerLand? tarFlowerLand => Node.GetAbove<Aut_FlowerLand>();

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>(inactiveToo: true)!;
        skAnim.Completed += play => { if (play.Name == growingAnimName) GrownAnim(); };
        _blossoms = Node.GetAllBelow<Aut_DragHideAttachment>(inactiveToo: true);
        foreach (var blossom in _blossoms) blossom.onCreatSth += Picked;
        _whole = Node.Get<DragToCreateSth>();
        _whole?.onCreateSth += Picked;
    }

    public void PlayGrowAnim()
    {
        SetCanTouch(false);
        skAnim.Play(growingAnimName);
    }

    public void GrownAnim()
    {
        skAnim.Play(finishAnimName, loop: true);
        SetCanTouch(true);
    }

    void SetCanTouch(bool canTouch)
    {
        this_Coll2D?.IsOn = canTouch;
        foreach (var blossom in _blossoms) blossom.SetCanTouch(canTouch);
        _whole?.SetCanTouch(canTouch);
    }

    void Picked()
    {
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.starColor_, Node.Parent, this_Coll2D!.Bounds.Centre.At(pos.Z));
        // TrueForAll also holds for an empty list, so a plant picked as a whole frees the bed at
        // once, while one with three blossoms waits for the third.
        if (_blossoms.TrueForAll(blossom => blossom.IsPicked)) tarFlowerLand?.ResetLand();
    }
}
