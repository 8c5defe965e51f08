namespace Mossmere.Stage;

/// How a motion speeds up and slows down. The first is what everything uses that names none.
public enum Ease
{
    OutQuad, Linear,
    InSine, OutSine, InOutSine,
    InQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    OutQuart, InBack, OutBack, OutBounce, OutElastic,
    /// Do not move at all.
    Unset,
}
