namespace Qel;

/// <summary>Sums and their words. A sum stops at the largest number: it must never wrap round into one that the purse can pay.</summary>
static class Reckoning
{
    public static long Times(long each, long count) => long.CreateSaturating((Int128)each * count);
    public static long Plus(long one, long other) => long.CreateSaturating((Int128)one + other);
    public static long Total(this IEnumerable<long> amounts) => amounts.Aggregate(0L, Plus);

    /// <summary>"Main hand" for "MAIN HAND".</summary>
    public static string Cap(string text) => text.Length == 0 ? "" : char.ToUpperInvariant(text[0]) + text[1..].ToLowerInvariant();
}
