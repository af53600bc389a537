using Selvane;

namespace Qel;

/// <summary>Says whom the HUD offers to whisper to, invite or challenge. The server still decides every request.</summary>
public static class QelSocialGate
{
    /// <param name="why">The reason of a refusal, for the log; else empty.</param>
    public static bool Allows(SelvaneObjectNode? node, out string why)
    {
        why = node switch
        {
            null => "no target",
            _ when QelSafeClient.HasPlayer && node.Oid == QelSafeClient.PlayerOid => "that is you",
            _ when !IsPlayer(node) => $"not a player (a mob or an NPC) — {Dump(node)}",
            _ when node.CheckBooleanProperty("aggressive") => $"hostile to you right now (aggressive) — {Dump(node)}",
            _ when node.Properties.GetValueOrDefault("reaction").ToLong(0) < 0 =>
                $"hostile to you right now (reaction below zero) — {Dump(node)}",
            _ => "",
        };
        return why.Length == 0;
    }

    /// <summary>All that the rule looks at, in one line.</summary>
    public static string Dump(SelvaneObjectNode? node)
    {
        if (node is null) return "(no node)";
        return $"name={node.Name} type={node.ObjectType} userflag={Told(node, "combat.userflag")}"
            + $" pvpRankName={Has("pvpRankName")} pvpMark={Has("pvpMark")}"
            + $" aggressive={Told(node, "aggressive")} reaction={Told(node, "reaction")}"
            + $" faction={Told(node, "faction")} (yours {Told(QelSafeClient.Player, "faction", missing: "?")})";

        string Has(string property) => node.PropertyExists(property) ? "yes" : "-";
    }

    static bool IsPlayer(SelvaneObjectNode node) =>
        node.ObjectType == ObjectNodeType.User || node.CheckBooleanProperty("combat.userflag")
        || node.PropertyExists("pvpRankName") || node.PropertyExists("pvpMark");

    static string Told(SelvaneObjectNode? node, string property, string missing = "-") =>
        node is not null && node.Properties.TryGetValue(property, out var value) ? $"{value}" : missing;
}
