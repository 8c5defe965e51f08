namespace Mossmere.Stage;

/// White noise, the same for the same seed.
struct Noise(int seed)
{
    uint _state = (uint)seed * 2654435761 | 1;

    /// From -1 to 1.
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state * (1f / 2147483648f);
    }
}

/// How much of the way to a new value is gone with each sample.
static class Follow
{
    public static float Hz(float hz) => 1 - MathF.Exp(-MathF.Tau * hz / Sounds.Rate);
    public static float Seconds(float seconds) => 1 - MathF.Exp(-1 / (seconds * Sounds.Rate));
}

/// Below the lowest note there is nothing to hear, only to waste.
struct Rumble
{
    const float Keep = 1 - MathF.Tau * 45 / Sounds.Rate;

    float _before, _kept;

    public float TakeOut(float x)
    {
        _kept = Keep * (_kept + x - _before);
        _before = x;
        return _kept;
    }
}

/// A band-pass that may be retuned while it runs.
struct Band
{
    float _a1, _a2, _a3, _k, _s1, _s2;

    public Band(float hz, float q) => Tune(hz, q);

    public void Tune(float hz, float q)
    {
        var g = MathF.Tan(MathF.PI * Math.Clamp(hz, 20, 16000) / Sounds.Rate);
        _k = 1 / q;
        _a1 = 1 / (1 + g * (g + _k));
        _a2 = g * _a1;
        _a3 = g * _a2;
    }

    public float Pass(float x)
    {
        float v3 = x - _s2, v1 = _a1 * _s1 + _a2 * v3, v2 = _s2 + _a2 * _s1 + _a3 * v3;
        _s1 = 2 * v1 - _s1;
        _s2 = 2 * v2 - _s2;
        return _k * v1;
    }
}

/// One resonance of a mouth; low tones pass, those near its pitch are lifted.
struct Resonance
{
    float _a, _b, _c, _y1, _y2;

    public void Tune(float hz, float width)
    {
        var r = MathF.Exp(-MathF.PI * width / Sounds.Rate);
        _c = -r * r;
        _b = 2 * r * MathF.Cos(MathF.Tau * Math.Min(hz, 15000) / Sounds.Rate);
        _a = 1 - _b - _c;
    }

    public float Pass(float x)
    {
        var y = _a * x + _b * _y1 + _c * _y2;
        (_y2, _y1) = (_y1, y);
        return y;
    }
}
