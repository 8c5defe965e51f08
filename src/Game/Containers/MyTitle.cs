using Mossmere.Stage;

namespace Mossmere.Game;

/// What happens to the oldest thing of a full container when another comes in.
public enum SetFull { noMove, useGroundLine, useOutEndPoint, toOtherBox, outEndPointOtherBox }

/// How deep a thing lies in a container that sorts as one: by its height, by the first point's depth, by both, or by its height in the world.
public enum InVesselZBaseType { baseThisZ, baseChild0Z, child0Z, posY }

/// How far a thing can lie left and right: as wide as the floor is at its height, or between the outermost points.
public enum InVesselXType { nearby, limitInVessel }

/// The settings of a container, and what it tells.
public abstract class MyTitle : Posed
{
    public _MyTitleEnum Mytitle = _MyTitleEnum.rock;
    /// -1 = any number, 0 = nothing.
    public int maxCount = -1;
    /// The first so many children are the points on which things come to lie. The lower edge first, from left to right.
    public int pointCount;
    public Ease putInEase = Ease.OutBounce;
    public SetFull howDoWenSetFull = SetFull.toOtherBox;
    /// Things lie inside with their whole width, not only with their middle.
    public bool ObjInVessel = true;
    public bool limitWidth, limitHeight;
    /// Takes a thing only when it is let go inside, never when it falls past.
    public bool onlyInclude;
    public InVesselZBaseType zBaseType;
    public InVesselXType getXType = InVesselXType.limitInVessel;
    /// When full it still takes a thing and gives up its oldest, if that is not locked.
    public bool canOverride = true;

    /// A thing begins to come in, has come in, begins to go out, has gone out.
    public Action<Goods>? onChildAdded_B, onChildAdded, onChildRemoved_B, onChildRemoved;
    /// With what was pushed out, after it went its way.
    public Action<Node>? onVesselFull;
}
