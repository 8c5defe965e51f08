using System.Buffers;
using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// A long stretch of silence to record on. A piece of music needs forty megabytes for half a second: they are borrowed from the machine and given back at once.
sealed unsafe class Tape(int length) : MemoryManager<float>
{
    readonly float* _samples = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

    public override Span<float> GetSpan() => new(_samples, length);
    public override MemoryHandle Pin(int at = 0) => new(_samples + at);
    public override void Unpin() { }
    protected override void Dispose(bool disposing) => NativeMemory.Free(_samples);
}
