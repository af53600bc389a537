/*
 * Lists places, narrows them to the available ones on request, and lets the player choose what
 * pays for a journey. ListDestinations refills listDests; PaintDestinations then brings the title,
 * rows and selection into line with it, and BindDestination fills a row whenever the list view
 * binds one. Presses change the fields here, or Preferred, and leave the painting to RefreshTab.
 * BuildDestinations has to run before the others touch destRows, which is null until then.
 */
namespace Qel;

// The middle pane: the places of a region, of a search or of one of the player's lists, each with what it travels on.
public sealed partial class QelAtlasWindow
{
    const float DestinationHeight = 132;

    /// <summary>
    /// The list view is given this list once, so it is emptied and refilled in place and not
    /// replaced; Refresh then shows the change.
    /// </summary>
    readonly List<Place> listDests = [];
    ListView destRows = null!;
    /// <summary>
    /// destSel is a row of listDests, -1 for none. lastDestPainted is its value at the last paint,
    /// by which BindDestination knows a new selection from a mere repaint.
    /// </summary>
    int destSel = -1, lastDestPainted = -1;
    bool akAvailableOnly;
    /// <summary>The chip that was just picked, which pops once.</summary>
    PortalTravelOption? popChip;

    /// <summary>What the middle pane lists.</summary>
    public IReadOnlyList<Place> Listed => listDests;

    void BuildDestinations(Wiring wiring)
    {
        destRows = Need<ListView>("ak_dests");
        destRows.RowHeight = DestinationHeight;
        destRows.MakeRow = static () => Make("atlas/destination");
        destRows.BindRow = BindDestination;
        destRows.Items = listDests;
        destRows.SelectionChanged += _ =>
        {
            QelUIAudio.Tick();
            destSel = destRows.SelectedIndex;
            RefreshTab();
        };
        QelDragScroll.Enable(destRows.ScrollView);
        wiring.Tap(Need("ak_avail"), () =>
        {
            akAvailableOnly = !akAvailableOnly;
            StartList();
        });
    }

    /// <summary>Another list is asked for: it begins at its top, with nothing selected.</summary>
    void StartList()
    {
        destSel = -1;
        destRows.ScrollView.Offset = default;
        RefreshTab();
    }

    void ListDestinations()
    {
        if (SelectedRegion is null) regionSel = 0;
        // At least 0 and not above it, as the way home may lie in the first region; -1 leaves the
        // selection alone.
        if (Battlefield && Array.FindIndex(regionNames, HoldsTheWayHome) is >= 0 and var home) regionSel = home;
        var sought = SearchText;
        // Keys that have no place give null and are dropped by OfType. A search leaves the
        // selected region aside and looks through allPlaces, without those of PvP categories.
        var places = tab == TabFavs ? (favList == Favourites ? favs : recent).Select(PlaceByKey).OfType<Place>()
            : sought.Length > 0 ? allPlaces.Where(static place => place.world && !IsPvpCat(place.category))
            : PlacesOf(SelectedRegion);
        listDests.Clear();
        listDests.AddRange(places.Where(place => Matches(place, sought) && Shown(place) && PassesFilter(place)));

        bool PassesFilter(Place place) => !akAvailableOnly || DestAvailable(place.entry, out _);
        bool HoldsTheWayHome(string region) => PlacesOf(region).Any(static place => IsRecallEntry(place.entry));
    }

    void PaintDestinations()
    {
        var count = listDests.Count;
        var (title, tally) = tab == TabFavs ? (favList == Favourites ? "Favourites" : "Recent journeys", InWords.Counted(count, "place"))
            : SearchText.Length > 0 ? ($"“{SearchText}”", count == 1 ? "1 match in every region" : $"{count} matches in every region")
            : (SelectedRegion ?? "", RoadsText(SelectedRegion));
        SetPlain(Root, "ak_title", title);
        Set(Root, "ak_tally", tally);
        Need("ak_avail").Classes.Set("k-chip--on", akAvailableOnly);
        Need("ak_none").Displayed = count == 0;
        if (count == 0) SetPlain(Need("ak_none"), "text", WhyNothingIsListed());
        destRows.Refresh();
        // Set silently, as the handler of SelectionChanged would sound a tick and call RefreshTab
        // again from within the paint.
        destRows.SelectSilently(destSel);
        if (scrollToPick && destSel >= 0) destRows.ScrollTo(destSel);
        // Has to stay last: a row bound before this line still sees the old value and plays its
        // sheen, one bound after it, by scrolling for example, does not.
        lastDestPainted = destSel;
    }

    string WhyNothingIsListed() =>
        tab == TabFavs && favList == RecentJourneys ? "No journeys yet. Where you travel through the atlas is remembered here."
        : tab == TabFavs ? "Nothing saved yet. Tap the star on any destination to keep it here."
        : SearchText.Length > 0 ? $"Nothing in any region matches “{SearchText}”."
        : IsPending(SelectedRegion) ? $"No roads lead to {SelectedRegion} yet."
        : CountRegionMatches(SelectedRegion) > 0 ? "Nothing here is open to you right now. Turn AVAILABLE ONLY off to see every destination."
        : $"No passage leaves from {SelectedRegion} yet.";

    /// <summary>
    /// The list view may hand over a row that has shown another place, so each text and class is
    /// set in both cases, also to empty or off.
    /// </summary>
    void BindDestination(Element row, int index)
    {
        var place = listDests[index];
        var entry = place.entry;
        var isAvailable = DestAvailable(entry, out _);
        row.Classes.Set("dr--on", index == destSel);
        row.Classes.Set("dr--locked", !isAvailable);
        row.Classes.Set("dr--room", IsRoom(entry));
        SetVariant(row.Need("mark"), "dr__ic--", isAvailable ? "portal" : "lock");
        Set(row, "name", entry.displayName);
        Set(row, "tag", IsRoom(entry) ? "TEMP" : IsChamber(entry) ? "BOSS" : "");
        // Outside a single region the home has to be named. Within one, a room or chamber shows
        // its tooltip if it has any, and everything else its level band.
        Set(row, "sub", ListedRegion is null ? $"{HomeOf(place)}   ·   {LevelBand(entry)}"
            : (IsRoom(entry) || IsChamber(entry)) && entry.tooltip is { Length: > 0 } tooltip ? tooltip
            : LevelBand(entry));
        // Left empty where there are options, since the chips then show what the journey takes.
        Set(row, "cost", HasOptions(entry) ? "" : CostText(entry));
        row.Need("cost").Classes.Set("ak__free", IsFree(entry));
        OptionChips(row.Need("chips"), entry);
        if (index == destSel && destSel != lastDestPainted) SweepSelection(row);
    }

    static void SweepSelection(Element row)
    {
        if (!CalmMotion.IsOn) row.Need("sheen").PlayIn("dr__sheen--go", 24, 700);
    }

    void OptionChips(Element chips, PortalEntry entry)
    {
        // The chips of the row's former place, or of its last paint, would otherwise stay beside
        // the new ones.
        chips.Clear();
        foreach (var (option, held) in DisplayOptions(entry))
        {
            var chip = Make("atlas/chip");
            chip.Classes.Set("dr__chip--pinned", IsPicked(entry, option));
            // With Needed at 2, holding 3 sets held and holding 1 sets dim. A null count makes
            // both comparisons false, so the chip gets neither class.
            chip.Classes.Set("dr__chip--held", held >= option.Needed);
            chip.Classes.Set("dr__chip--dim", held < option.Needed);
            ShowItem(chip, BaseNameOf(option), () => OptionSprite(option));
            // A count is shown from 2 upwards; a single item has only its picture.
            Set(chip, "count", option.itemCount >= 2 ? $"×{option.itemCount}" : "");
            chip.Tooltip = BaseLabel(option) + (held is null ? "" : $" · you have {held}")
                + (entry.allRequired ? "" : option.consumed ? " · used up" : " · kept");
            chip.On<Click>(_ => PressChip(entry, option));
            chips.Add(chip);
            if (option != popChip) continue;
            // Forgotten at the first match, so that the next binding of this row does not pop the
            // chip again.
            popChip = null;
            chip.PlayIn("dr__chip--pop", 24, 150);
        }
    }

    void PressChip(PortalEntry entry, PortalTravelOption option)
    {
        QelUIAudio.Tick();
        // Where all items are required there is nothing to choose, so the press only sounds.
        if (entry.allRequired) return;
        // The choice is kept by base name under the entry's key, while popChip holds the option
        // itself, just long enough for OptionChips to find its chip at the next paint.
        Preferred[PrefKey(entry)] = BaseNameOf(option);
        popChip = option;
        RefreshTab();
    }
}
