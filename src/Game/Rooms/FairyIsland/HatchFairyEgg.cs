/*
 * Runs a hatching as a coroutine, from the egg laid in fairyEggVessel until the bed is ready
 * again. The bed moves the leaves and the small white flowers itself, and leaves the opening of
 * the great flower and the making of the fairy to HatchFairyEgg_Flower. For an early end it
 * registers an action with FinishNow: at first one that still brings out the fairy, and once the
 * egg is used up one that only tidies. The field fairyEgg tells these two stages apart.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A bed that hatches fairy eggs: its leaves open, the white flowers one after the other, and out of the great flower rises a fairy.
/// Then it tidies itself for the next egg.
[NeedsChild("whiteFlowerPar")]
public sealed class HatchFairyEgg : MulEntity
{
    const float LeafTime = 1, NextFlower = 0.3f;

    public Vessel fairyEggVessel = null!;
    public HatchFairyEgg_Flower flower = null!;
    public Node lLeafTf = null!, rLeafTf = null!;
    /// How the leaves lie while it hatches.
    public float lLeafEndRotateZ, rLeafEndRotateZ;
    public Vector2 lLeafEndLPos, rLeafEndLPos;

    List<WhiteFlower> whiteFlowers = [];
    (Vector3 Place, float Turn) _lLeafRest, _rLeafRest;
    /// <summary>
    /// Set from the laying of the egg until UseUpEgg.
    /// </summary>
    PetFairyEgg? fairyEgg;
    Routine? hatchEggCoro;
    Unfinished? _hatching;

    public override void InitAll()
    {
        base.InitAll();
        fairyEggVessel.onChildAddedFin += FairyEggAddFin;
        (_lLeafRest, _rLeafRest) = ((lLeafTf.LocalPosition, lLeafTf.LocalTurn), (rLeafTf.LocalPosition, rLeafTf.LocalTurn));
        // Each WhiteFlower reads its resting pose while it is built, so this must come before
        // anything moves the nodes.
        whiteFlowers = [.. Node.Child("whiteFlowerPar")!.Children.Select(white => new WhiteFlower(white))];
        whiteFlowers.ForEach(white => white.Shut());
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        flower.Init_DoneData();
    }

    void FairyEggAddFin(Goods egg)
    {
        fairyEgg = egg as PetFairyEgg;
        if (fairyEgg is null) return;
        fairyEggVessel.SetFree(false);
        egg.CountUse();
        // Registered before the coroutine starts, so that its first step is covered too.
        _hatching = FinishNow.Register(FinishAtOnce);
        hatchEggCoro = Run(HatchEggCoro(fairyEgg));
    }

    IEnumerator HatchEggCoro(PetFairyEgg egg)
    {
        // What comes out of a new egg is shown, not the egg.
        UI_DisplayHBPiece.Forget(egg.saveEntity.id.baseId);
        AudioManager.Instance.PlaySound(SoundType.hatchEgg);
        MoveLeaf(lLeafTf, (lLeafEndLPos.At(0), lLeafEndRotateZ), LeafTime);
        MoveLeaf(rLeafTf, (rLeafEndLPos.At(0), rLeafEndRotateZ), LeafTime);
        // Must come before OpenFlower, which lowers the vessel of the fairy together with whoever
        // is still in it.
        flower.RemoveChildFairy();
        flower.ResetFlower();
        yield return Wait.Seconds(LeafTime);
        foreach (var white in whiteFlowers)
        {
            white.Open();
            yield return Wait.Seconds(NextFlower);
        }
        yield return flower.OpenFlower(egg);
        UseUpEgg();
        _hatching?.Dispose();
        // The fairy is out and the egg gone, so from here an early end has only the bed to put
        // right.
        _hatching = FinishNow.Register(Tidy);
        yield return ResetHatchCoro();
        _hatching.End();
    }

    IEnumerator ResetHatchCoro()
    {
        foreach (var white in whiteFlowers)
        {
            white.Fall();
            yield return Wait.Seconds(Chance.Between(0.1f, 0.3f));
        }
        // Even the last flower to fall has at least 0.1 + 0.5 + 1 = 1.6 seconds before GrowAgain
        // resets it, and a fall takes 1.2 at most.
        yield return Wait.Seconds(0.5f);
        CloseLeaves(LeafTime);
        yield return Wait.Seconds(LeafTime);
        fairyEggVessel.SetVesselCanUse(true);
        foreach (var white in whiteFlowers)
        {
            white.GrowAgain();
            yield return Wait.Seconds(Chance.Between(0.1f, 0.15f));
        }
        yield return Wait.Seconds(1);
    }

    /// Whoever leaves finds the fairy in the flower.
    void FinishAtOnce()
    {
        // The fairy is made from the egg's id, so this has to happen before UseUpEgg destroys the
        // egg.
        if (fairyEgg is { } egg) flower.FinishAtOnce(egg);
        UseUpEgg();
        Tidy();
    }

    void Tidy()
    {
        // Stopped first, or the coroutine would go on moving what is put to rest below.
        hatchEggCoro?.Stop();
        CloseLeaves(0);
        whiteFlowers.ForEach(white => white.Shut());
        fairyEggVessel.SetVesselCanUse(true);
    }

    void UseUpEgg()
    {
        if (fairyEgg is not { } egg) return;
        // Cleared before the egg is taken out, so that a second call finds nothing to do.
        fairyEgg = null;
        egg.OutVessel(true);
        SpawnManager.Instance.MyDestory(egg, false);
    }

    void CloseLeaves(float seconds)
    {
        MoveLeaf(lLeafTf, _lLeafRest, seconds);
        MoveLeaf(rLeafTf, _rLeafRest, seconds);
    }

    static void MoveLeaf(Node leaf, (Vector3 Place, float Turn) to, float seconds)
    {
        // Closing may begin while the leaf is still opening; without this both tweens would move
        // it.
        leaf.KillTweens();
        leaf.LocalMoveTo(to.Place, seconds);
        leaf.LocalTurnTo(to.Turn, seconds);
    }

    /// One of the small flowers around the bed.
    sealed class WhiteFlower(Node node)
    {
        const string Opening = "kai";

        readonly Vector3 _place = node.LocalPosition, _scale = node.LocalScale;
        readonly float _turn = node.LocalTurn;
        readonly Rig _rig = node.GetBelow<Rig>(inactiveToo: true)!;

        public void Shut()
        {
            node.KillTweens();
            (node.LocalPosition, node.LocalTurn, node.LocalScale) = (_place, _turn, _scale);
            _rig.Node.KillTweens();
            _rig.Alpha = 1;
            // At speed 0 the opening animation stands still, which shows the flower shut.
            _rig.Play(Opening)?.Speed = 0;
            Particles.StopAll(node, clear: true);
        }

        public void Open()
        {
            Particles.PlayAll(node);
            _rig.Play(Opening);
        }

        public void Fall()
        {
            Particles.StopAll(node);
            var seconds = Chance.Between(0.8f, 1.2f);
            node.LocalMoveTo(_place - new Vector3(Chance.Between(-0.5f, 0.5f), Chance.Between(0.8f, 1.2f), 0), seconds).With(Ease.InQuad);
            node.LocalTurnTo(Chance.Below(180) - 90, seconds).With(Ease.InQuad);
            // The fade fills the last 0.2 seconds of the fall: in a fall of 1 second it begins at
            // 0.8.
            _rig.FadeTo(0, 0.2f).After(seconds - 0.2f);
        }

        public void GrowAgain()
        {
            Shut();
            // Shut has just restored the full size, so the scale may be set to zero only after it.
            node.LocalScale = default;
            node.ScaleTo(_scale, Chance.Between(0.3f, 0.5f));
        }
    }
}

public class HatchFairyEggSaveEntity(EEntityType type, IEntityBase owner) : MulSaveEntity(type, owner);

public class HatchFairyEggSaveData : MulSaveData;
