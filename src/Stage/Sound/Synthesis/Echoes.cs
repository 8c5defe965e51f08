using System.Runtime.Intrinsics;

namespace Mossmere.Stage;

/// A small wooden room: eight echoes that feed each other, each duller than the last. It rings on from one stretch of a sound to the next.
sealed class Echoes
{
    const int Places = 4096;
    static readonly int[] _paths = [607, 773, 941, 1103, 1291, 1493, 1693, 1901];
    static readonly Vector256<float> _toLeft = Vector256.Create(1f, 0, -1, 0, 1, 0, -1, 0), _toRight = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, -1);
    static readonly float _high = Follow.Hz(3820), _deep = Follow.Hz(214);

    readonly float _gain;
    readonly int[] _delays;
    readonly Vector256<float> _loss;
    /// The eight echoes lie side by side: a place in the air is one vector.
    readonly float[] _air = new float[Places * 8];
    Vector256<float> _dull;
    float _low;
    int _at;

    public Echoes(float seconds, float gain)
    {
        _gain = gain;
        _delays = [.. _paths.Select(path => (int)(path * (1 + seconds * .35f)))];
        _loss = Vector256.Create([.. _delays.Select(delay => MathF.Exp(-6.9f * delay / (seconds * Sounds.Rate)))]);
    }

    /// Adds the room's answer to a dry sound; it may go on after that. Before a loop, nobody listens yet.
    public void Answer(ReadOnlySpan<float> dry, Span<float> left = default, Span<float> right = default)
    {
        for (var i = 0; i < Math.Max(dry.Length, left.Length); i++)
        {
            _dull += (Heard(_delays) - _dull) * _high;
            if (i < left.Length) left[i] += _gain * Vector256.Dot(_dull, _toLeft);
            if (i < right.Length) right[i] += _gain * Vector256.Dot(_dull, _toRight);
            var x = i < dry.Length ? dry[i] : 0;
            // Low tones stay out of the room, or it would boom.
            _low += (x - _low) * _deep;
            var next = Vector256.Create(x - _low) + _loss * (_dull - Vector256.Create(Vector256.Sum(_dull) * .25f));
            next.CopyTo(_air, (_at++ & Places - 1) * 8);
        }
    }

    Vector256<float> Heard(int[] delays)
    {
        float At(int k) => _air[(_at - delays[k] & Places - 1) * 8 + k];
        return Vector256.Create(At(0), At(1), At(2), At(3), At(4), At(5), At(6), At(7));
    }
}
