using System.Globalization;

namespace Diya;

/// <summary>Reads numbers that came as text, whatever the player's language writes. Null for what is none.</summary>
public static class NumberText
{
    extension(ReadOnlySpan<char> text)
    {
        public int? AsInt() => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
        public long? AsLong() => long.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

        /// <summary>Null also for one that is not finite.</summary>
        public float? AsFloat() =>
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : null;
    }
}
