using Mossmere.Stage;

namespace Mossmere.Game;

/// A container outside all rooms. What is in it travels with the child and is kept with the things that belong to no room.
public sealed class MovingVesselModule : IModule
{
    public Vessel movingVessel { get; private set; } = null!;

    /// Far above what can be seen. Its name is part of what is saved.
    public void Start() => movingVessel = new Node("movingVessel", MyGlobal.Instance.Node) { LocalPosition = new(0, 50, 0) }.Add<Vessel>();

    public void Delete() { }

    /// The caller has taken the thing out of where it was.
    public void AddInMovingVessel(Goods inGoods)
    {
        movingVessel.InVessel_Rebuild(inGoods);
        inGoods.localPos = default;
    }
}
