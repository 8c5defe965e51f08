using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// As large as never, or as small. In the drawer it shows only when the figure comes out.
public sealed class Resized : Spell
{
    const float Growing = 0.5f;

    Vector3 _before;

    /// 1 = as large as most are made.
    public float size = 1;

    protected override bool IsLike(Spell other) => ((Resized)other).size == size;

    protected override void Begin()
    {
        _before = Figure.defScale;
        Show(new(size), Growing);
    }

    protected override void Undo(bool atOnce) => Show(_before, atOnce ? 0 : Growing);

    void Show(Vector3 scale, float seconds)
    {
        Figure.defScale = scale;
        if (Figure.parentVessel is IBagBanContentVessel) return;
        if (Figure.FingerID >= 0) scale *= MyConst.dragScale;
        if (Figure is Character { isInMiniPlay: true }) scale *= Character.HalfSize;
        Figure.scaleTween = Figure.Node.ScaleTo(scale, seconds);
        if (seconds == 0) Figure.scaleTween.Complete();
    }
}
