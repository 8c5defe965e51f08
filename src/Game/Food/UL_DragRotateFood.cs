using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Food that is turned over in the hand, and drips as long as it is held.
public sealed class UL_DragRotateFood : Food
{
    public Particles? dragShowPart;

    public UL_DragRotateFood() => (rotateZ, offset) = (135, new(-0.16f, 0.87f));

    /// Degrees.
    public float rotateZ { get => dragRotateZ; set => dragRotateZ = value; }

    public override void TouchDown()
    {
        base.TouchDown();
        if (!IsInTab) dragShowPart?.Play();
    }

    public override void TouchUp()
    {
        base.TouchUp();
        dragShowPart?.StopEmitting();
    }

    /// From where its foot will be. Upside down it has that above it.
    public override void HitVessel() => HitVessel(this_Coll2D!.Bounds.Centre - new Vector2(0, size.Y / 2));
}
