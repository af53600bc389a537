using System.Globalization;

namespace Qel;

/// <summary>Reads the ids and times that events carry as texts. Those of a fight are read by <see cref="CombatWords"/>.</summary>
public static class CombatArgs
{
    /// <summary>0 for what is no object id.</summary>
    public static long ParseOid(string? text) =>
        long.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var oid) ? oid : 0;

    /// <summary>Whether it names the player. Some servers write ids in hexadecimal digits, others in decimal ones.</summary>
    public static bool IsPlayer(string? oid) =>
        QelSafeClient.PlayerOid is not 0 and var me && (ParseOid(oid) == me || oid == me.ToString(CultureInfo.InvariantCulture));

    /// <summary>0 for what is no number.</summary>
    public static float ParseSeconds(string? text) =>
        text.AsFloat() ?? 0;

    /// <summary>0 for what is no number.</summary>
    public static int ParseId(string? text) => text.AsInt() ?? 0;
}
