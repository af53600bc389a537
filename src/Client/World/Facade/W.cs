using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Reads a reply's values leniently: what is missing, or no number by any reading, gives the fallback.</summary>
public static class W
{
    /// <summary>Longer numbers are cut to their low 32 bits, fractions towards zero; a boolean is 1 or 0.</summary>
    public static int I(IReadOnlyDictionary<string, EncodedValue>? map, string key, int fallback = 0)
    {
        var value = Find(map, key);
        if (value.Is(out int whole)) return whole;
        if (value.Is(out long wide)) return unchecked((int)wide);
        if (value.Is(out bool flag)) return flag ? 1 : 0;
        if (value.Is(out float single)) return (int)single;
        if (value.Is(out double fraction)) return (int)fraction;
        return int.TryParse(value.ToString(), CultureInfo.InvariantCulture, out var read) ? read : fallback;
    }

    /// <summary>Fractions are cut towards zero; a boolean is no number here.</summary>
    public static long L(IReadOnlyDictionary<string, EncodedValue>? map, string key, long fallback = 0)
    {
        var value = Find(map, key);
        if (value.Is(out long wide)) return wide;
        if (value.Is(out int whole)) return whole;
        if (value.Is(out float single)) return (long)single;
        if (value.Is(out double fraction)) return (long)fraction;
        return long.TryParse(value.ToString(), CultureInfo.InvariantCulture, out var read) ? read : fallback;
    }

    /// <summary>The value's ordinary text; empty for none.</summary>
    public static string S(IReadOnlyDictionary<string, EncodedValue>? map, string key) => Find(map, key).ToString();

    static EncodedValue Find(IReadOnlyDictionary<string, EncodedValue>? map, string key) => map?.GetValueOrDefault(key) ?? default;
}
