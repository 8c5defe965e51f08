using System.Runtime.Intrinsics;

namespace Mossmere.Stage;

/// A small wooden room: eight echoes that feed each other, each duller than the last.
static class Echoes
{
    const int Places = 4096;
    static readonly int[] _paths = [607, 773, 941, 1103, 1291, 1493, 1693, 1901];
    static readonly Vector256<float> _toLeft = Vector256.Create(1f, 0, -1, 0, 1, 0, -1, 0), _toRight = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, -1);

    /// Adds the room's answer to a dry sound. A loop is let run in first, so that its seam is filled.
    public static void Answer(ReadOnlySpan<float> dry, float seconds, float gain, bool loops, Span<float> left, Span<float> right = default)
    {
        // The eight echoes lie side by side: a place in the air is one vector.
        var air = new float[Places * 8];
        int[] delay = [.. _paths.Select(path => (int)(path * (1 + seconds * .35f)))];
        Vector256<float> dull = default, loss = Vector256.Create([.. delay.Select(d => MathF.Exp(-6.9f * d / (seconds * Sounds.Rate)))]);
        float low = 0, high = Follow.Hz(3820), deep = Follow.Hz(214);
        float At(int i, int k) => air[(i - delay[k] & Places - 1) * 8 + k];
        for (var i = loops ? -Math.Min(dry.Length, (int)(seconds * 1.5f * Sounds.Rate)) : 0; i < left.Length; i++)
        {
            var heard = Vector256.Create(At(i, 0), At(i, 1), At(i, 2), At(i, 3), At(i, 4), At(i, 5), At(i, 6), At(i, 7));
            dull += (heard - dull) * high;
            if (i >= 0)
            {
                left[i] += gain * Vector256.Dot(dull, _toLeft);
                if (!right.IsEmpty) right[i] += gain * Vector256.Dot(dull, _toRight);
            }
            var x = i < 0 ? dry[i + dry.Length] : i < dry.Length ? dry[i] : 0;
            // Low tones stay out of the room, or it would boom.
            low += (x - low) * deep;
            var next = Vector256.Create(x - low) + loss * (dull - Vector256.Create(Vector256.Sum(dull) * .25f));
            next.CopyTo(air, (i & Places - 1) * 8);
        }
    }
}
