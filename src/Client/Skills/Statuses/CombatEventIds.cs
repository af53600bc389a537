using System.Globalization;

namespace Qel;

/// <summary>Combat events name characters by their ids in hexadecimal.</summary>
static class CombatEventIds
{
    /// <summary>0, which is nobody's, for a text that is no id.</summary>
    public static long Read(string? text) => long.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var oid) ? oid : 0;
}
