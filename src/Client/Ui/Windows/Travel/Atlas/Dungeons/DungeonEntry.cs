using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;
using static Qel.DungeonChoice;
using static Qel.GateRows;
using static Qel.GateRules;

namespace Qel;

/// <summary>The way into a dungeon: its gates, what still stands in the way, and the button.</summary>
sealed class DungeonEntry
{
    /// <summary>A lane whose band reaches this level has no upper end.</summary>
    const int OpenEnded = 999;
    const string NotOpenYet = "NOT OPEN YET", HallsTesting = "The Game Masters are testing these halls. They open soon.";
    public const string FirstClearPays = "Your first clear today opens a chest.";

    readonly Element page;
    readonly DungeonChoice choice;
    readonly IAtlas atlas;

    public DungeonEntry(Wiring wiring, Element page, DungeonChoice choice, IAtlas atlas)
    {
        this.page = page;
        this.choice = choice;
        this.atlas = atlas;
        Go = new(wiring, page, "at_dg_go", OnDungeonGo);
    }

    public GoButton Go { get; }

    /// <summary>The harder path of a dungeon asks for more.</summary>
    int LeastLevel(Def lane) => Math.Max(lane.minLevel, FloorOf(lane, lane.TierOf(choice.TierOf(choice.Current))));

    /// <summary>Keeps the player out of every path of the dungeon.</summary>
    static bool IsOutOfBand(Def lane) => PlayerLevel() is >= 1 and var level && (level < lane.minLevel || level > lane.maxLevel);

    /// <summary>The server has the last word on a single path.</summary>
    bool IsUnfit(Def lane) => IsOutOfBand(lane) || PlayerLevel() is >= 1 and var level && level < LeastLevel(lane);

    string BandOf(Def lane, string without = "+", string until = " – ") =>
        QelLevel.Text(LeastLevel(lane), upper: true) + (lane.maxLevel >= OpenEnded ? without : until + QelLevel.Text(lane.maxLevel, upper: true));

    string WithTier(string words, Dungeon d) => choice.SelectedTier(d) is { } tier ? $"{words}   ·   {tier.word}" : words;

    public void Paint()
    {
        var d = choice.Current;
        var gates = page.Need("at_dg_gates");
        var lane = d.placeholder ? null : LaneDef(d);
        gates.Clear();
        page.Need("at_dg_lock").Displayed = lane is { locked: true, bypass: false };
        if (lane is not null) AddLaneGates(gates, lane);
        else if (!d.placeholder) AddPortalGates(gates, d);
        var (note, caption, canGo) = d.placeholder ? ("", NotOpenYet, false) : lane is null ? PortalVerdict(d) : LaneVerdict(d, lane);
        page.SetPlain("at_dg_note", note);
        Go.Set(caption, canGo);
    }

    void AddPortalGates(Element gates, Dungeon d)
    {
        if (choice.CurrentPlace is { } place)
        {
            AddEntryGates(gates, place.entry);
            return;
        }
        AddGate(gates, "LEVEL", FloorText(d.minLevel), YouAre, !IsBelow(d.minLevel));
        AddGate(gates, "GATE", "Not built on this server", "coming", ok: false);
    }

    (string Note, string Caption, bool CanGo) PortalVerdict(Dungeon d)
    {
        if (choice.CurrentPlace is not { } place)
            return ($"The {d.name}'s gates are not on this server yet. Its halls are ready for them.", NotOpenYet, false);
        return EntryOpen(place.entry, out var why) ? ("", WithTier("ENTER", d), true) : (why, LockWord(place.entry), false);
    }

    void AddLaneGates(Element gates, Def lane)
    {
        AddGate(gates, "LEVEL", BandOf(lane), YouAre, !IsUnfit(lane));
        if (!lane.RewardedToday) AddGate(gates, "TODAY", "chest open", "first clear pays", ok: true);
        else AddGate(gates, "TODAY", "chest claimed", lane.PassesLeft ? "a pass buys another" : "help only", lane.PassesLeft);
        AddGate(gates, "PARTY", $"up to {lane.rosterMax}", "the leader enters for all", ok: true);
    }

    (string Note, string Caption, bool CanGo) LaneVerdict(Dungeon d, Def lane)
    {
        // One seat alone is no party.
        var lobby = QelDungeonClient.CurrentLobby is { seats.Count: > 1 } party ? party : null;
        var leads = lobby is null || lobby.leader == QelSafeClient.PlayerOid;
        string[] waiting = lane.bypass ? [] : [.. from seat in lobby?.seats ?? [] where !seat.leader && !seat.ready select seat.name];
        var hindrance = Hindrance(lane, leads, waiting);
        var canGo = hindrance is null && !QelDungeonClient.EnterPending && lane.tiers.Count > 0;
        var caption = QelDungeonClient.EnterPending ? "OPENING…"
            : canGo ? WithTier("ENTER", d)
            : leads ? waiting.Length > 0 ? $"WAITING FOR {waiting.Length}" : "NOT NOW"
            : QelDungeonClient.MyReady ? "READY   ·   WAITING FOR THE LEADER"
            : "PRESS READY ON YOUR SEAT";
        return (hindrance ?? LastWordOf(lane, choice.TierOf(d)), caption, canGo);
    }

    string? Hindrance(Def lane, bool leads, string[] waiting) =>
        !QelDungeonClient.Enabled ? "The dungeon gates are closed on this server for now."
        : lane is { locked: true, bypass: false } ? HallsTesting
        : QelDungeonClient.CurrentRun is not null ? "You are already inside a run."
        : IsUnfit(lane) ? $"This hall is for {BandOf(lane, without: " and above", until: " to ")}."
        : !leads ? "The leader opens the halls. Press READY on your seat."
        : waiting.Length > 0 ? $"Waiting for {string.Join(", ", waiting)} to press READY."
        : null;

    static string LastWordOf(Def lane, int tier) =>
        QelDungeonClient.IsOpening(lane.key) ? "Opening the halls…" : QelDungeonClient.RefusalOf(lane.key, tier);

    void OnDungeonGo()
    {
        var d = choice.Current;
        if (LiveLane(d) is not { } lane)
        {
            if (choice.CurrentPlace is { } place) atlas.SetOut(place);
            return;
        }
        var tier = choice.TierOf(d);
        atlas.Ask(DescentQuestion(d, lane), yes: () => QelDungeonClient.Enter(lane.key, tier));
    }

    QelOverlay.ConfirmSpec DescentQuestion(Dungeon d, Def lane)
    {
        var chest = !lane.RewardedToday ? FirstClearPays
            : lane.PassesLeft ? "Your free chest is claimed today; a Dungeon Pass will be used for another."
            : "Your chest is claimed today. You enter to help; no chest.";
        return new()
        {
            title = "LEAD THE DESCENT", yes = "ENTER", no = "CANCEL",
            subject = QelLocalize.T(WithTier(d.name, d)), subjectColour = TravelQuestions.subjectColour,
            meta = $"{BandOf(lane)}   ·   {MinutesOf(lane, lane.TierOf(choice.TierOf(d)))} MIN   ·   UP TO {lane.rosterMax}",
            message = "Your whole party is carried into a private copy of the halls. Clear every one of its forces before the clock runs out. "
                + chest + (IsUnfit(lane) ? " You are outside the level band." : ""),
            danger = IsUnfit(lane),
        };
    }
}
