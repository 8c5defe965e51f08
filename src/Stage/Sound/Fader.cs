namespace Mossmere.Stage;

/// A level that goes evenly to another one, a little each frame.
sealed class Fader(float level)
{
    float _aim = level;
    long _framesLeft;

    public float Level { get; private set; } = level;
    public bool IsMoving => _framesLeft > 0;

    public void GoTo(float aim, float seconds)
    {
        _aim = aim;
        _framesLeft = Clock.StepsIn(seconds);
        if (_framesLeft == 0) Level = aim;
    }

    public void Advance()
    {
        if (_framesLeft > 0) Level += (_aim - Level) / _framesLeft--;
    }
}
