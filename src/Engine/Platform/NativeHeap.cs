using System.Runtime.InteropServices;

namespace Diya;

/// <summary>The C library's memory, in which the software renderer keeps its pictures. Only Linux needs any care.</summary>
static class NativeHeap
{
    const int MostHeaps = 4;

    static bool isOther = !OperatingSystem.IsLinux();

    /// <summary>
    /// Until its heap has grown, the library hands the renderer's memory back to the system in every frame, which makes a frame of 25,000 to 150,000
    /// triangles three to five times as slow.
    /// </summary>
    public static void Prepare() => Try(static () =>
    {
        mallopt(-3, 1 << 30);          // M_MMAP_THRESHOLD
        mallopt(-1, 2_000_000_000);    // M_TRIM_THRESHOLD
        mallopt(-2, 64 << 20);         // M_TOP_PAD
        // What one thread has freed serves the next, where each would have kept it to itself.
        mallopt(-8, MostHeaps);        // M_ARENA_MAX
    });

    /// <summary>Then nothing goes back by itself. This takes about a millisecond for each megabyte that is free.</summary>
    public static void GiveBack() => Try(static () => malloc_trim(0));

    static void Try(Action call)
    {
        if (isOther) return;
        try
        {
            call();
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, without the trouble.
            isOther = true;
        }
    }

    [DllImport("libc")] static extern int mallopt(int option, int value);
    [DllImport("libc")] static extern int malloc_trim(nint pad);
}
