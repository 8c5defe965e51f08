using System.Numerics;

namespace Mossmere.Stage;

/// What drawables draw with. Places lead from units around the pivot, y up, into the world.
public sealed class Brush
{
    /// A picture by its address, with its pivot at the place's origin. Nothing when there is no such picture.
    public void Picture(string address, in Matrix3x2 place, Color tint) => throw new NotImplementedException();
}
