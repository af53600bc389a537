using System.Runtime.InteropServices;

namespace Diya;

/// <summary>The memory of the C library, in which the software renderer keeps its pictures and programs. Only Linux needs this care.</summary>
static class NativeHeap
{
    static bool isKnown;
    /// <summary>The game's memory after the surplus was last handed back, in bytes.</summary>
    static long smallest;

    /// <summary>
    /// Until its heap has grown, the library hands the renderer's memory back to the system in every frame, which makes a frame of 25,000 to 150,000
    /// triangles three to five times as slow.
    /// </summary>
    public static void Prepare()
    {
        if (isKnown || !OperatingSystem.IsLinux()) return;
        try
        {
            // M_MMAP_THRESHOLD. Pictures are larger: each has a place of its own, which goes back with it. Among the pieces that the renderer
            // takes for each frame, all of which are smaller, they would leave holes for good.
            mallopt(-3, 2 << 20);
            mallopt(-1, 2_000_000_000);    // M_TRIM_THRESHOLD
            mallopt(-2, 64 << 20);         // M_TOP_PAD
            // What one thread has freed serves the others; by itself each keeps it, a hundred megabytes in all.
            // The library hears this only while there are few threads, so it comes before everything else.
            mallopt(-8, 1);                // M_ARENA_MAX
            isKnown = true;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, without the trouble.
        }
    }

    /// <summary>Hands back what is free. A frame waits for that some ten milliseconds, and for as long again until it has what it needs.</summary>
    public static void GiveBack()
    {
        if (isKnown) malloc_trim(0);
    }

    /// <summary>
    /// The same once the game has grown by so much since the last time: windows that open and close leave tens of megabytes free, which the library
    /// keeps for whoever asks next. On another thread, so that a frame waits only if it needs memory in that moment.
    /// </summary>
    public static void GiveBackSurplus()
    {
        const long Surplus = 32 << 20;
        if (!isKnown || Environment.WorkingSet < smallest + Surplus) return;
        GiveBack();
        smallest = Environment.WorkingSet;
    }

    /// <summary>
    /// For each program the software renderer takes some forty pieces of 32 KB, and writes only into the beginnings of most. Where
    /// something else has lain before, the rest takes memory all the same: half a megabyte for each program. So the places that it is about
    /// to get are emptied first.
    /// </summary>
    public static unsafe void EmptyForProgram()
    {
        const int Pieces = 64, Size = (32 << 10) + 48, DontNeed = 4;
        if (!isKnown) return;
        var page = Environment.SystemPageSize;
        var pieces = stackalloc nint[Pieces];
        for (var i = 0; i < Pieces; i++)
        {
            pieces[i] = malloc(Size);
            var start = (pieces[i] + page - 1) & -page;
            madvise(start, ((pieces[i] + Size) & -page) - start, DontNeed);
        }
        for (var i = 0; i < Pieces; i++) free(pieces[i]);
    }

    [DllImport("libc")] static extern int mallopt(int option, int value);
    [DllImport("libc")] static extern int malloc_trim(nint pad);
    [DllImport("libc")] static extern nint malloc(nint size);
    [DllImport("libc")] static extern void free(nint piece);
    [DllImport("libc")] static extern int madvise(nint start, nint length, int advice);
}
