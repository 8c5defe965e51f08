using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// Silence to record on. Music needs some megabytes of it for half a second: they are borrowed from the machine and given back at once.
sealed unsafe class Tape(int length) : IDisposable
{
    readonly float* _samples = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

    public Span<float> Samples => new(_samples, length);

    /// What comes after a place is now at the start, and silence follows it.
    public void MoveOn(int place)
    {
        Samples[place..].CopyTo(Samples);
        Samples[(length - place)..].Clear();
    }

    public void Dispose() => NativeMemory.Free(_samples);
}
