using System.Globalization;

namespace Qel;

/// <summary>Reads the texts that the events of fights and casts carry.</summary>
public static class CombatArgs
{
    public const string Damage = "CombatDamage", Critical = "CombatDamageCritical";

    /// <summary>0 for what is no object id.</summary>
    public static long ParseOid(string? text) =>
        long.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var oid) ? oid : 0;

    /// <summary>0 for what is no number.</summary>
    public static float ParseSeconds(string? text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) && float.IsFinite(seconds) ? seconds : 0;

    /// <summary>0 for what is no number.</summary>
    public static int ParseId(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var id) ? id : 0;
}
