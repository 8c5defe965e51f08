using Mossmere.Stage;

namespace Mossmere.Game;

/// A part of a figure's body that takes things: each kind by its own test, which looks at where the thing is, not at its hit titles.
public abstract class CharaInsideVessel : Vessel
{
    ICharaInsideVesselPar? _insideVesselPar;

    /// What a thing must cover or come near.
    public virtual Node? HitPointTf { get; set; }

    /// The figure it belongs to.
    public virtual ICharaInsideVesselPar? insideVesselPar => _insideVesselPar ??= Node.GetAbove<ICharaInsideVesselPar>();

    public static Dictionary<_MyTitleEnum, List<CharaInsideVessel>> AllOf(Node owner, bool inactiveToo = true) =>
        owner.GetAllBelow<CharaInsideVessel>(inactiveToo).GroupBy(part => part.Mytitle).ToDictionary(kind => kind.Key, kind => kind.ToList());

    public override bool CanInVessel(Goods goods) => false;

    protected bool IsOpen => canUseVessel && Node.IsActive;
    public Component? Owner => insideVesselPar as Component;
    public Goods? Bearer => Owner as Goods;

    protected static bool Covers(Goods goods, Node? point) => point is not null && goods.this_Coll2D is { } shape && shape.Bounds.Contains(point.Position.Flat());

    /// Pleased for a moment, unless it sleeps or is being painted.
    protected void Smile()
    {
        if (insideVesselPar is Character { MayReact: true } character) Smile(character);
    }

    protected static void Smile(Character character) =>
        character.ChangeFaceAMinites(CharaFaceAnimType.kaixin, 1, () => character.ChangeFace(CharaFaceAnimType.moren, true));

    protected static void LeaveOldVessel(Goods goods)
    {
        if (goods.parentVessel is not { } old) return;
        Log.Info($"{goods.Node.Name}有父容器{old.Node.Name}，拿出来");
        goods.OutVessel(false);
    }

    /// What is pushed off a figure never lands in the seat that the figure fills.
    protected void PassOverSeat(Goods goods)
    {
        if (insideVesselPar is Goods { parentVessel: { } seat } && seat.IsFull()) goods.wasInVessels.Add(seat);
    }

    /// Beside the figure, towards the middle of the room.
    protected static float TowardsMiddle(float x, float distance) => x > 0 ? x - distance : x + distance;
}
