using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Diya.Art;

static class Numbers
{
    /// <summary>The fields of a pose as a row, so that two poses can be mixed. All of them must be floats.</summary>
    public static Span<float> In<T>(ref T pose) where T : unmanaged =>
        MemoryMarshal.CreateSpan(ref Unsafe.As<T, float>(ref pose), Unsafe.SizeOf<T>() / sizeof(float));
}
