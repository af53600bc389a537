using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>Sorts the memory of this process by what holds it, for whoever looks for waste. Only Linux tells.</summary>
static class MemoryKinds
{
    const string Maps = "/proc/self/smaps", Native = "textures, programs and whatever else libraries hold";

    /// <summary>What the C library says of itself, in bytes.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly struct Library
    {
        public readonly long Taken, FreePieces, FastPieces, MappedPieces, Mapped, MostUsed, Fast, Used, Free, Top;
    }

    /// <summary>A piece of the address space, and how much of it is there, in kilobytes.</summary>
    sealed record Piece(long Start, long End, string Rights, string Name)
    {
        public bool IsCode => Rights.Contains('x');
        public long Present { get; set; }
    }

    public static void Tell()
    {
        var objects = GC.GetGCMemoryInfo();
        Console.WriteLine($"    objects {GC.GetTotalMemory(false) >> 20} MB, with room for {objects.TotalCommittedBytes >> 20}; "
            + $"textures {Texture.Loaded.Sum(static texture => texture.MemorySize) >> 20}; the painter keeps {Screen.PainterMemory >> 20}; "
            + $"{ShaderRehearsal.Drawn.Count()} programs");
        if (!File.Exists(Maps)) return;
        var library = mallinfo2();
        Console.WriteLine($"    the C library has given out {library.Used + library.Mapped >> 20} MB, {library.Mapped >> 20} of them in large pieces, "
            + $"and has room for {library.Free >> 20}");
        var pieces = Read();
        var heap = HeapOf(pieces);
        var kinds = pieces.GroupBy(piece => IsArena(piece) || IsLarge(piece) ? Native : heap.Contains(piece) ? "objects" : Kind(piece), static piece => piece.Present);
        Console.WriteLine("    " + string.Join(", ", kinds.Select(static kind => (kind.Key, Sum: kind.Sum() >> 10)).Where(static kind => kind.Sum > 0)
            .OrderByDescending(static kind => kind.Sum).Select(static kind => $"{kind.Key} {kind.Sum}")));
    }

    static List<Piece> Read()
    {
        var pieces = new List<Piece>();
        foreach (var line in File.ReadLines(Maps))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "Rss:") pieces[^1].Present = long.Parse(words[1], CultureInfo.InvariantCulture);
            else if (words[0].Split('-') is [var start, var end])
                pieces.Add(new(Address(start), Address(end), words[1], string.Join(' ', words.Skip(5))));
        }
        return pieces;
    }

    static long Address(string text) => long.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    /// <summary>The runtime reserves one stretch for all objects, and uses pieces of it.</summary>
    static unsafe HashSet<Piece> HeapOf(List<Piece> pieces)
    {
        var anything = new object();
        var at = (long)*(nint*)Unsafe.AsPointer(ref anything);
        var middle = pieces.FindIndex(piece => piece.Start <= at && at < piece.End);
        var (first, last) = (middle, middle);
        while (first > 0 && pieces[first - 1] is { Name: "" } before && before.End == pieces[first].Start) first--;
        while (last < pieces.Count - 1 && pieces[last + 1] is { Name: "" } after && after.Start == pieces[last].End) last++;
        return [.. pieces[first..(last + 1)]];
    }

    /// <summary>
    /// The C library has further heaps for some threads. They begin at such places, with a head whose fourth number is their length,
    /// and may lie right beside the objects.
    /// </summary>
    static unsafe bool IsArena(Piece piece)
    {
        const long Place = 64 << 20;
        return piece is { Name: "", Present: > 0, IsCode: false } && piece.Start % Place == 0 && ((long*)piece.Start)[3] == piece.End - piece.Start;
    }

    /// <summary>What is too large for those heaps has a place of its own. Its second number is the length, in whole pages and with a mark.</summary>
    static unsafe bool IsLarge(Piece piece) =>
        piece is { Name: "", Present: > 0, Rights: "rw-p" } && ((long*)piece.Start)[1] % Environment.SystemPageSize == 2;

    [DllImport("libc")] static extern Library mallinfo2();

    static string Kind(Piece piece) => piece.Name switch
    {
        "[heap]" => Native,
        _ when piece.Name.Contains("doublemapper") => "compiled methods",
        _ when piece.Name.EndsWith(".dll", StringComparison.Ordinal) => "assemblies",
        _ when piece.Name.Contains(".so") => "libraries",
        _ when piece.IsCode => "translated shaders",
        _ => "the rest",
    };
}
