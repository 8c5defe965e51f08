using Mossmere.Stage;

namespace Mossmere.Game;

/// A hasty child taps again and again, and means one tap.
struct QuickTaps
{
    const float Pause = 0.5f;

    float _end;

    /// To be asked once at each tap: whether it belongs to the one before.
    public bool GoOn(float pause = Pause)
    {
        var goesOn = Clock.Now < _end;
        _end = Clock.Now + pause;
        return goesOn;
    }
}
