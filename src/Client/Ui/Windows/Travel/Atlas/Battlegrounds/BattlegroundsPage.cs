/*
 * Shows a card for each battleground that has a place, and the fare, gates and note of the
 * selected one. pvpPicks runs parallel to PvpCategories, with null where no place is found, and
 * pvpSel is an index into both. Paint rebuilds the picks first, then mends the selection, and only
 * then fills the cards and the pane, which read both. A press changes the selection or the
 * favourites and asks the atlas for a repaint instead of painting by itself.
 */
using Place = Qel.QelAtlasWindow.Place;
using static Qel.AtlasKit;
using static Qel.Fares;
using static Qel.FareTexts;
using static Qel.GateRows;
using static Qel.GateRules;
using static Qel.GateSchedules;
using static Qel.PlaceRules;

namespace Qel;

/// <summary>The tab PVP: a card for each battleground, and beside them the gate of the selected one.</summary>
sealed class BattlegroundsPage : IAtlasPage
{
    readonly Element pane;
    readonly AtlasPlaces places;
    readonly AtlasFavourites favourites;
    readonly IAtlas atlas;
    readonly KeyedList<int, CastleCard> castleCards;

    /// <summary>A battleground may have a gate for each faction: this is the player's, by the index of its card.</summary>
    Place?[] pvpPicks = [];
    int pvpSel = -1;

    sealed record CastleCard(int Index, Place Pick);

    public BattlegroundsPage(Wiring wiring, Element page, AtlasPlaces places, AtlasFavourites favourites, IAtlas atlas)
    {
        pane = page.Need("at_pvd");
        this.places = places;
        this.favourites = favourites;
        this.atlas = atlas;
        castleCards = new(page.Need("at_pvp"), "atlas/castle", static card => card.Index, BindCastle)
        {
            SelectedClass = null, Clicked = (card, _) => PressCastle(card.Index),
        };
        // The place is looked up at the press, so the button follows the selection without being
        // wired again.
        Go = new(wiring, pane, "at_pvd_go", () =>
        {
            if (Picked is { } place) atlas.SetOut(place);
        });
        wiring.ClickOnce(pane.Need("at_pvd_fav"), ToggleFavourite);
    }

    public GoButton Go { get; }
    public string Backdrop => PvpCategories.ElementAtOrDefault(pvpSel) ?? "High Vedid";

    /// <summary>
    /// Counts the picks of the last Paint, so before the first one none is open. The total includes
    /// battlegrounds without a place.
    /// </summary>
    public string Tally =>
        $"{PvpCategories.Length} BATTLEGROUNDS  ·  {pvpPicks.OfType<Place>().Count(static pick => PvpOpen(pick, out _))} OPEN TO YOU";

    /// <summary>
    /// Null for -1, for an index past the end and for a battleground without a place; callers treat
    /// the three alike.
    /// </summary>
    Place? Picked => pvpPicks.ElementAtOrDefault(pvpSel);

    /// <param name="battleground">An index into <see cref="PvpCategories"/>; -1 lets the page choose.</param>
    public void Select(int battleground) => pvpSel = battleground;

    static string PvpKind(string name) => name switch
    {
        _ when IsVedid(name) => "CASTLE SIEGE",
        "World Battle" => "FACTION WAR",
        "Sarvatoda" => "FOUR-GATE BATTLE",
        RuzizeRegion => "OPEN DUNGEON",
        _ => "BATTLEGROUND",
    };

    static bool PvpOpen(Place place, out string why)
    {
        // The entry's own reason comes first; the Ruzize block is asked about only when the entry
        // is open. The verdict rests on why being empty, so EntryOpen has to leave it empty when
        // it succeeds.
        if (EntryOpen(place.entry, out why) && RuzizeBlocks(place.category)) why = RuzizeTesting;
        return why.Length == 0;
    }

    /// <summary>
    /// Raises the first letter only: "opens soon" becomes "Opens soon". Empty text does not match
    /// the pattern and comes back as it is.
    /// </summary>
    static string Cap(string text) => text is [var first, .. var rest] ? char.ToUpperInvariant(first) + rest : text;

    public void Paint()
    {
        pvpPicks = [.. PvpCategories.Select(name => places.All.Where(place => Same(place.category, name)).MaxBy(Fit))];
        // A selection that still has a place survives the repaint.
        if (Picked is null) pvpSel = FirstPvpPick();
        // Cards keep their index in PvpCategories even when others are left out: with places for 0
        // and 2 alone, the cards are 0 and 2. BindCastle and PressCastle rely on it.
        castleCards.Show(from card in pvpPicks.Index() where card.Item is not null select new CastleCard(card.Index, card.Item!));
        PaintPvpDetail();

        // A world place scores 2 and the player's own faction gate 1, so a world place beats a
        // faction gate outside the world, and one with both wins with 3. A faction below 1 earns
        // nothing, or 0 would match a gate that requires none. On a tie the first stays.
        static int Fit(Place place) =>
            (place.world ? 2 : 0) + (PlayerFaction() >= 1 && PlayerFaction() == place.entry.requiredFactionId ? 1 : 0);
    }

    /// <summary>
    /// The first open battleground, else the first with a place, else -1. Picks of none, closed,
    /// open give 2; none, closed, closed give 1.
    /// </summary>
    int FirstPvpPick() => Array.FindIndex(pvpPicks, static pick => pick is not null && PvpOpen(pick, out _)) is >= 0 and var open
        ? open
        : Array.FindIndex(pvpPicks, static pick => pick is not null);

    void BindCastle(Element card, CastleCard castle)
    {
        var name = PvpCategories[castle.Index];
        var entry = castle.Pick.entry;
        var isOpen = PvpOpen(castle.Pick, out var why);
        card.Name = $"at_pvc_{castle.Index}";
        card.Classes.Set("pvc--on", castle.Index == pvpSel);
        card.Classes.Set("pvc--locked", !isOpen);
        ApplyLargeArt(card.Need("art"), name);
        card.Set("name", name);
        card.Set("kind", PvpKind(name));
        PaintClockPip(card.Need<Label>("clock"), entry);
        card.Set("level", LevelBand(entry));

        // Level and faction fit and only the hour is wrong, so the card tells when the gate opens
        // instead of the general reason.
        var onlyWaits = !entry.IsOpenNow() && LevelOk(entry, PlayerLevel()) && FactionOk(entry, PlayerFaction());
        var welcome = entry.requiredFactionId > 0 ? "Your faction's gate" : "Open to every faction";
        card.Set("why", isOpen ? welcome : onlyWaits ? Cap(OpensText(entry)) : why);
        card.Need("why").Classes.Set("pvc__why--no", !isOpen);
        PaintCastleFare(card, entry);

        // RuzizeLocked can hold while the place is open to a Game Master, so the lock may cover a
        // card that is not marked as locked.
        card.Need("lock").Displayed = RuzizeLocked(name);
        card.Set("lock_word", IsGameMaster ? "UNDER GM TESTING" : "LOCKED");
        card.Set("lock_line", IsGameMaster ? "Open for your test." : "The Game Masters are testing here.");
    }

    static void PaintCastleFare(Element card, PortalEntry entry)
    {
        // A fare option outranks coins: the coin shows only without an option and where entry is
        // not free.
        var option = ChooseOption(entry);
        card.Need("item").Displayed = option is not null;
        card.Need("coin").Displayed = option is null && !IsFree(entry);
        if (option is not null) LateIcon.Show(card.Need("item"), () => OptionSprite(option), Picture.None);
        card.Set("cost", (option is not null ? BaseLabel(option) : IsFree(entry) ? "FREE ENTRY" : CostText(entry)).ToUpperInvariant());
    }

    void PaintPvpDetail()
    {
        var pick = Picked;
        pane.Need("at_pvd_empty").Displayed = pick is null;
        pane.Need("at_pvd_live").Displayed = pick is not null;
        // Has to leave here, since pvpSel may be -1 and would then fail as an index below.
        if (pick is null)
        {
            Go.Disable();
            return;
        }

        var name = PvpCategories[pvpSel];
        var entry = pick.entry;
        var isOpen = PvpOpen(pick, out var why);
        ApplyLargeArt(pane.Need("at_pvd_art"), name);
        pane.Set("at_pvd_k", PvpKind(name));
        pane.Set("at_pvd_n", name);
        PaintClockPip(pane.Need<Label>("at_pvd_clock"), entry);
        pane.Set("at_pvd_gate", entry.displayName.ToUpperInvariant());
        var gates = pane.Need("at_pvd_gates");
        // The calls below add to the holder, so the gates of the previous selection must go first.
        gates.Clear();
        AddEntryGates(gates, entry);
        AddPaysGate(gates, name);
        // A refusal comes first, so the notes after it are for a battleground that is open to the
        // player.
        pane.Set("at_pvd_note", !isOpen ? why
            : RuzizeLocked(name) ? "Under GM testing. You are a Game Master: Ruzize opens for your test."
            : IsVedid(name) ? "The castle gates stand open day and night."
            : "");
        pane.Need("at_pvd_note").Classes.Set("ak__no", !isOpen);
        pane.Need("at_pvd_fav").Classes.Set("pvd__fav--on", favourites.Kept.Contains(pick.key));
        pane.Set("at_pvd_fav_t", favourites.Kept.Contains(pick.key) ? "SAVED" : "FAVOURITE");
        Go.Set(isOpen ? $"ENTER {name.ToUpperInvariant()}" : RuzizeBlocks(name) ? "LOCKED" : LockWord(entry), isOpen);
    }

    static void AddPaysGate(Element host, string battleground)
    {
        // A battleground that QelPvpZones does not know gets no such gate.
        if (QelPvpZones.Named(battleground) is not { pays: var currency, again: var minutes }) return;
        if (currency == 0) AddGate(host, "PAYS", "No rewards", "fight for the fight", ok: true);
        else
        {
            // At 0 minutes each kill is said to pay; at 30 the text is "per kill, the same foe
            // once in 30 min".
            var rate = minutes == 0 ? "per kill" : $"per kill, the same foe once in {minutes} min";
            AddGate(host, "PAYS", CurrencyName(currency) ?? $"Currency #{currency}", rate, ok: true);
        }
    }

    void PressCastle(int index)
    {
        // Pressing the selected card again makes no sound, but still repaints.
        if (index != pvpSel) QelUIAudio.Tick();
        pvpSel = index;
        atlas.PaintSoon();
    }

    void ToggleFavourite()
    {
        if (Picked is not { } place) return;
        QelUIAudio.Tick();
        favourites.Toggle(place.key);
        atlas.PaintSoon();
    }
}
