namespace Qel;

// Whether the player may pass a gate now, and if not, why.
public sealed partial class QelAtlasWindow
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

    static bool LevelOk(PortalEntry entry, int level) =>
        (entry.minLevel < 1 || level >= entry.minLevel) && (entry.maxLevel < 1 || level <= entry.maxLevel);

    static bool FactionOk(PortalEntry entry, int faction) => entry.requiredFactionId < 1 || entry.requiredFactionId == faction;

    /// <summary>A level that is not known is below nothing.</summary>
    static bool IsBelow(int level, int floor) => level >= 1 && level < floor;
    static bool IsBelow(int floor) => IsBelow(PlayerLevel(), floor);

    /// <summary>"LV 20+".</summary>
    static string FloorText(int floor) => QelLevel.Text(floor, upper: true) + "+";

    static string YouAre => PlayerLevel() >= 1 ? $"you are {QelLevel.Word(PlayerLevel())}" : "";

    /// <summary>One condition of a journey: what it is about, what it asks, and how the player stands to it.</summary>
    static void AddGate(Element host, string k, string v, string r, bool ok)
    {
        var gate = Make("atlas/gate");
        gate.Classes.Add(ok ? "gate--ok" : "gate--no");
        Set(gate, "key", k);
        Set(gate, "value", v);
        Set(gate, "remark", r);
        host.Add(gate);
    }

    static void AddEntryGates(Element host, PortalEntry e)
    {
        AddGate(host, "LEVEL", LevelBand(e), YouAre, LevelOk(e, PlayerLevel()));
        if (e.requiredFactionId > 0)
        {
            var isOwn = FactionOk(e, PlayerFaction());
            AddGate(host, "FACTION", FactionName(e.requiredFactionId), isOwn ? "yours" : "not your faction", isOwn);
        }
        AddGate(host, "OPEN", e.IsAlwaysOpen ? "Day and night" : ShortSchedule(e), e.IsOpenNow() ? "open now" : "closed now", e.IsOpenNow());
        if (ChooseOption(e) is { } use) AddItemGate(host, use);
        else AddFeeGate(host, FeeFor(e));
    }

    static void AddItemGate(Element host, PortalTravelOption use)
    {
        var held = ItemCount(use.itemId);
        var remark = held is null ? "checked at the gate" : $"you carry {held}";
        AddGate(host, "ITEM", BaseLabel(use) + (use.consumed ? "" : " (kept)"), remark, held is null || Holds(use));
    }

    static void AddFeeGate(Element host, int fee)
    {
        if (fee == 0) AddGate(host, "FEE", "Free", "", ok: true);
        else if (Purse() is { } purse) AddGate(host, "FEE", VeridaText(fee), $"purse {QelNum.N(purse)}", purse >= fee);
        else AddGate(host, "FEE", VeridaText(fee), "paid at the gate", ok: true);
    }
}
