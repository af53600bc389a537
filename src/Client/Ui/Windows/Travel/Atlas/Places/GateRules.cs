using static Qel.Fares;
using static Qel.FareTexts;
using static Qel.GateSchedules;
using static Qel.PlaceRules;

namespace Qel;

/// <summary>Whether the player may pass a gate now, and if not, why.</summary>
static class GateRules
{
    /// <summary>From 0 on they stand in for the player's own.</summary>
    public static int ProbeLevel { get; set; } = -1;
    public static int ProbeFaction { get; set; } = -1;

    /// <summary>0 while it is not known.</summary>
    public static int PlayerLevel() => ProbeLevel >= 0 ? ProbeLevel : QelSafeClient.Stat(QelSafeClient.Player, "level");
    public static int PlayerFaction() => ProbeFaction >= 0 ? ProbeFaction : QelSafeClient.Stat(QelSafeClient.Player, "faction");

    public static string FactionName(int id) => Gods.NameOf(id, $"Faction #{id}");

    public static string LevelBand(PortalEntry e) => QelLevel.Band(e.minLevel, e.maxLevel, upper: true);

    public static bool EntryOpen(PortalEntry? e, out string why)
    {
        why = e is null ? "Not configured."
            : !LevelOk(e, PlayerLevel()) ? $"Needs {LevelBand(e)} - you are {QelLevel.Word(PlayerLevel())}"
            : !FactionOk(e, PlayerFaction()) ? $"Only {FactionName(e.requiredFactionId)} may enter"
            : !e.IsOpenNow() ? $"Closed now · {OpensText(e)}"
            : "";
        return why.Length == 0;
    }

    /// <summary>The gate is open, and the player carries what it asks for.</summary>
    public static bool DestAvailable(PortalEntry entry, out string why)
    {
        if (!EntryOpen(entry, out why)) return false;
        if (IsRecall(entry) || entry.Fares.FirstOrDefault() is not { } first || AnyOptionHeld(entry)) return true;
        // What cannot be counted here is left to the server.
        if (ItemCount(first.itemId) is null) return true;
        why = entry.allRequired ? $"Needs all {CountWord(entry.Fares.Count())}" : $"Needs {BaseLabel(first)}";
        return false;
    }

    /// <summary>The caption of a button that cannot be pressed.</summary>
    public static string LockWord(PortalEntry? e) =>
        e is null ? "UNAVAILABLE"
        : e.minLevel > 0 && PlayerLevel() < e.minLevel ? $"NEEDS {QelLevel.Text(e.minLevel, upper: true)}"
        : !LevelOk(e, PlayerLevel()) ? $"FOR {LevelBand(e)} ONLY"
        : !FactionOk(e, PlayerFaction()) ? $"{FactionName(e.requiredFactionId).ToUpperInvariant()} ONLY"
        : !e.IsOpenNow() ? "CLOSED NOW"
        : "UNAVAILABLE";

    public static bool LevelOk(PortalEntry entry, int level) =>
        (entry.minLevel < 1 || level >= entry.minLevel) && (entry.maxLevel < 1 || level <= entry.maxLevel);

    public static bool FactionOk(PortalEntry entry, int faction) => entry.requiredFactionId < 1 || entry.requiredFactionId == faction;

    /// <summary>A level that is not known is below nothing.</summary>
    public static bool IsBelow(int level, int floor) => level >= 1 && level < floor;
    public static bool IsBelow(int floor) => IsBelow(PlayerLevel(), floor);

    /// <summary>"LV 20+".</summary>
    public static string FloorText(int floor) => QelLevel.Text(floor, upper: true) + "+";

    public static string YouAre => PlayerLevel() >= 1 ? $"you are {QelLevel.Word(PlayerLevel())}" : "";
}
