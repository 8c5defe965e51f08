/*
 * Runs a suction routine and a looping sound from TouchDown until TouchUp or OnCollect. The
 * routine hands targets under the mouth to SuckIn, which counts the use, sends a shrinking copy of
 * the target's picture into the mouth and calls ToSuction on the target.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A bag that sucks in whatever light rubbish it is held over, through its mouth.
[NeedsChild("suctionPort")]
public sealed class MB_Vacuum : BagBanGoods_Back
{
    const float Pull = 0.3f, FlyTime = 0.5f;

    Collider suctionPort_coll2D = null!;
    Routine? hitTarCoro;
    int audioId = -1;

    protected override bool IsCounted => true;

    public override void InitAll()
    {
        base.InitAll();
        suctionPort_coll2D = Node.Part<Collider>("suctionPort");
    }

    public override void TouchDown()
    {
        base.TouchDown();
        // Both fields are overwritten below, so a routine and loop still running from an earlier
        // touch could no longer be stopped.
        Stop();
        hitTarCoro = Run(HitSth.Instance.WhileOver<IVacuumSuctionTar>(suctionPort_coll2D, Pull, SuckIn));
        audioId = AudioManager.Instance.PlaySound(SoundType.dragVacuum, loop: true);
    }

    /// Who only brings it has held it over nothing long enough yet.
    public override void TouchUp()
    {
        if (!IsTapped) HitSth.Instance.HitSthOnDrag<IVacuumSuctionTar>(suctionPort_coll2D).ForEach(SuckIn);
        base.TouchUp();
        Stop();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        Stop();
    }

    void Stop()
    {
        hitTarCoro?.Stop();
        AudioManager.Instance.StopSound(audioId);
    }

    void SuckIn(IVacuumSuctionTar target)
    {
        if (IsInTab) return;
        CountUse();
        if (target.spr is { } seen)
        {
            // The copy has no parent yet, so its local scale is its world scale and it starts as
            // large as the target. Hung on the bag afterwards, it moves in the bag's space.
            var garbage = new Node("garbage") { Layer = Node.Layer, LocalScale = seen.Node.WorldScale };
            garbage.Add(new Sprite { Picture = seen.Picture, Order = 2 });
            (garbage.Position, garbage.Turn) = (seen.Node.Position, seen.Node.Turn);
            garbage.SetParent(Node);
            garbage.LocalMoveTo(suctionPort_coll2D.Node.LocalPosition, FlyTime);
            garbage.ScaleTo(0, FlyTime).OnComplete(garbage.Remove);
        }
        target.ToSuction();
    }
}
