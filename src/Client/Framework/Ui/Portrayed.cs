using Qel;

namespace Selvane;

/// <summary>Somebody's name, level and other facts, as the older interfaces show them in his frame.</summary>
public static class Portrayed
{
    public static string NameOf(SelvaneObjectNode node) =>
        node.Properties.GetValueOrDefault("displayName").Is(out string? given) && given.Length > 0 ? given : node.Name;

    /// <summary>The name of one of the realm's people or creatures in the player's language.</summary>
    public static string TranslatedNameOf(SelvaneObjectNode node) =>
        Translations.Find($"Mobs/{NameOf(node)}") is { Length: > 0 } translated ? translated : NameOf(node);

    public static string TextOf(SelvaneObjectNode node, string property) => node.Properties.GetValueOrDefault(property).Boxed as string ?? "";

    /// <summary>A pet has one of its own.</summary>
    public static int? LevelOf(SelvaneObjectNode node)
    {
        var property = node.CheckBooleanProperty("pet") && node.PropertyExists("petLevel") ? "petLevel" : "level";
        return node.PropertyExists(property) ? QelSafeClient.Stat(node, property) : null;
    }

    public static Func<string, float> StatsOf(SelvaneObjectNode node) =>
        stat => node.PropertyExists(stat) ? node.GetPropertyStatWithPrecision(stat) : 0;

    public static bool Leads(long oid) => SelvaneGroup.Instance?.LeaderOid?.ToLong() == oid;

    public static bool IsOwnPet(SelvaneObjectNode node) =>
        node.CheckBooleanProperty("pet") && node.Properties.GetValueOrDefault("petOwner").Is(out OID? owner)
        && owner.ToLong() == QelSafeClient.PlayerOid;

    /// <summary>Whether there is nothing to settle with somebody but by a fight.</summary>
    public static bool IsHostile(SelvaneObjectNode node) =>
        node.CheckBooleanProperty("aggressive") || QelSafeClient.Stat(node, "reaction") < 0 || QelSafeClient.Stat(node, "targetType") < 0;

    /// <summary>One who was attacked in a fight between players blinks back to what he is otherwise, ever faster towards the end.</summary>
    public static string StanceOf(SelvaneObjectNode node)
    {
        var reaction = QelSafeClient.Stat(node, "reaction");
        if (node.PropertyExists("reaction") && node.CheckBooleanProperty("aggressive")) reaction = -1;
        var usual = reaction < 0 ? "enemy" : reaction > 0 ? "friendly" : "neutral";
        return QelSafeClient.Stat(node, "pvpMark") switch
        {
            1 when !SelvaneMobName.Flashes(MarkEndsAt(node) - Clock.Time) => "pvp-chaotic-mark",
            2 => "pvp-chaotic-karma",
            _ => usual,
        };
    }

    static double MarkEndsAt(SelvaneObjectNode node) =>
        (node.Properties.GetValueOrDefault("pvpMarkTime_t").Is(out float since) ? since : 0) + QelSafeClient.Stat(node, "pvpMarkTime");
}
