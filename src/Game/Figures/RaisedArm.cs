using Mossmere.Stage;

namespace Mossmere.Game;

/// An arm that is lifted above the shoulder, or holds something, lies over hair and hat instead of behind them, with its sleeve.
/// On a seat or a cart it reaches over the table, the rim or the load before it, or what it holds would be neither seen nor felt.
[NeedsComponent(typeof(CharaHandVessel))]
public sealed class RaisedArm : Component
{
    const float Shoulder = 73;
    /// Just below what comes after the head.
    const int Forward = (int)Character.InsideOrder.handStuff - (int)Character.InsideOrder.skeletonSk;

    /// So far the arm lies before what it reaches over.
    const float Hair = 0.02f;

    CharaHandVessel? _hand;
    SortGroup? _reach;
    bool _isForward;
    float _front;

    protected override void OnLate()
    {
        _hand ??= Node.Get<CharaHandVessel>()!;
        LieOverHead(_hand.isHold || MathF.Abs(Angles.Difference(0, Node.LocalTurn)) > Shoulder);
        var holder = _hand.insideVesselPar as Goods;
        ReachFrom(_hand.isHold && holder?.parentVessel is { } place && IsAboveFront(place) ? place : null);
        // Who sits or stands before the seat has the arms before the body, too.
        if (_reach is { IsOn: true }) Node.SetPosZ(MathF.Min(_front, holder!.pos.Z - Hair));
    }

    void LieOverHead(bool isForward)
    {
        if (isForward == _isForward) return;
        _isForward = isForward;
        var step = isForward ? Forward : -Forward;
        foreach (var part in Node.Children)
        {
            part.Get<Drawable>()?.Order += step;
            part.Get<SortGroup>()?.Order += step;
        }
    }

    static bool IsAboveFront(Vessel place) => place is Chair or { Mytitle: _MyTitleEnum.humanSize, IsLine: true } and not WaterVessel;

    void ReachFrom(Vessel? seat)
    {
        if (seat is not null == _reach is { IsOn: true }) return;
        _reach ??= Node.AddOrGetComponent<SortGroup>();
        (_reach.IsFree, _reach.IsOn) = (true, seat is not null);
        if (seat is null) Node.SetLocalPosZ(0);
        else _front = FrontOf(seat);
    }

    /// Just before the seat and the table that stands before it, but behind whoever stands or swims there.
    static float FrontOf(Vessel seat)
    {
        const float reach = 0.8f;
        var furniture = Sight.FurnitureOf(seat) ?? seat.Node;
        var depth = MathF.Min(furniture.Position.Z, seat.pos.Z);
        var tables = furniture.Parent!.Children.Where(piece => piece.IsActive && piece.Get<Goods>() is null && piece.Get<WaterVessel>() is null && piece.Get<SortGroup>() is { Order: 0 }
            && piece.Position.Z < depth && piece.Position.Z > depth - reach && piece.Get<Collider>()?.Bounds.Overlaps(seat.this_Coll2D!.Bounds) == true);
        return tables.Select(table => table.Position.Z).Append(depth).Min() - Hair;
    }
}
