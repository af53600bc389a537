/*
 * Shows the places of one region, the matches of a search, or one of the player's two lists, and
 * hands the picked place to the detail pane. A press on a region or list changes the selection and
 * asks the atlas for a paint; Paint then works everything out afresh from regionSel, favList,
 * ShowsJourneys and the search text. ListDestinations must come first in it, as it corrects
 * regionSel and fills the list that the later steps read. ListedRegion decides which region is
 * marked, which press is ignored and what the detail pane falls back to when no place is picked.
 */
using Place = Qel.QelAtlasWindow.Place;
using static Qel.AtlasKit;
using static Qel.GateRules;
using static Qel.PlaceRules;

namespace Qel;

/// <summary>
/// The page of the tabs MAPS and FAVOURITES. On the left are the regions, or the player's two lists; then the places of the selected one,
/// and what is to be known of the selected place.
/// </summary>
sealed class MapsPage : IAtlasPage
{
    const int Favourites = 0, RecentJourneys = 1;

    readonly Element page;
    readonly TextField search;
    readonly AtlasPlaces places;
    readonly AtlasFavourites favourites;
    readonly IAtlas atlas;
    readonly KeyedList<string, string> regionRows;
    readonly DestinationList destinations;
    readonly PlaceDetail detail;

    /// <summary>
    /// regionSel is an index in places.Regions, which ListDestinations sets back to 0 when nothing
    /// is found there. favList is Favourites or RecentJourneys and stays as it was while the other
    /// tab is shown.
    /// </summary>
    int regionSel, favList;
    /// <summary>The next paint brings what is selected into view.</summary>
    bool scrollToPick;

    /// <param name="search">Stands above the page.</param>
    public MapsPage(
        Wiring wiring, Element page, TextField search, AtlasPlaces places, AtlasFavourites favourites, IAtlas atlas)
    {
        this.page = page;
        this.search = search;
        this.places = places;
        this.favourites = favourites;
        this.atlas = atlas;
        var regions = page.Need<ScrollView>("ak_regions");
        QelDragScroll.Enable(regions);
        // No SelectedClass is given, as BindRegion sets the mark itself: it follows ListedRegion
        // and so goes out during a search, although regionSel stays.
        regionRows = new(regions, "atlas/region", static region => region, BindRegion)
        {
            SelectedClass = null, Clicked = (region, _) => PressRegion(region),
        };
        wiring.Click(page.Need("ak_favs"), () => PressList(Favourites));
        wiring.Click(page.Need("ak_recent"), () => PressList(RecentJourneys));
        destinations = new(wiring, page, atlas.PaintSoon);
        detail = new(wiring, page.Need("ak_detail"), PressGo, ToggleFavourite);
    }

    /// <summary>The tab is FAVOURITES.</summary>
    public bool ShowsJourneys { get; set; }

    public GoButton Go => detail.Go;
    /// <summary>
    /// Null in a search or in one of the player's lists while no place is picked.
    /// </summary>
    public string? Backdrop => destinations.Picked?.category ?? ListedRegion;

    public string Tally =>
        ShowsJourneys ? $"{places.CountShown(favourites.Kept)} SAVED  ·  {places.CountShown(favourites.Recent)} RECENT"
        : Battlefield ? "ON THE BATTLEFIELD  ·  ONLY THE ROAD HOME"
        : $"{places.Regions.Length} REGIONS  ·  {places.Regions.Sum(places.CountIn)} DESTINATIONS";

    /// <summary>The places in the middle pane.</summary>
    public IReadOnlyList<Place> Listed => destinations.Listed;

    /// <summary>
    /// Trimmed, so that a field with nothing but blanks counts as no search.
    /// </summary>
    string SearchText => search.Value.Trim();
    /// <summary>
    /// Null when there are no regions or regionSel is out of range.
    /// </summary>
    string? SelectedRegion => places.Regions.ElementAtOrDefault(regionSel);

    /// <summary>The region whose places are listed; none for a search or one of the player's lists.</summary>
    string? ListedRegion => !ShowsJourneys && SearchText.Length == 0 ? SelectedRegion : null;

    /// <summary>From a battlefield only the road home is open.</summary>
    IEnumerable<string> RegionsInReach => places.Regions.Where(region => !Battlefield || region == SelectedRegion);

    /// <summary>The next paint brings what is selected into view.</summary>
    public void ScrollToPick() => scrollToPick = true;

    /// <param name="dest">Its row in the region's list; -1 for none.</param>
    public void SelectRegion(string name, int dest)
    {
        search.SetSilently("");
        ShowsJourneys = false;
        // A name that is not among the regions gives -1, which Max turns into the first region.
        regionSel = Math.Max(0, Array.IndexOf(places.Regions, name));
        scrollToPick = true;
        // The list has to be filled before the row is picked. dest is a row of the new list, and
        // List moves the selection to wherever the formerly picked place now stands, which would
        // overwrite an earlier Pick. Nothing is painted here.
        ListDestinations();
        destinations.Pick(dest);
    }

    /// <summary>
    /// Unlike StartList, this keeps the scroll position and asks for no paint.
    /// </summary>
    public void Deselect() => destinations.Pick(-1);

    /// <summary>Another list is asked for: it begins at its top, with nothing selected.</summary>
    public void StartList() => destinations.Restart();

    public void Paint()
    {
        ListDestinations();
        page.Set("ak_left_t", ShowsJourneys ? "YOUR JOURNEYS" : "REGIONS");
        page.Set("ak_left_n", ShowsJourneys ? "" : $"{RegionsInReach.Count()}");
        page.Need("ak_lists").Displayed = ShowsJourneys;
        page.Need("ak_regions").Displayed = !ShowsJourneys;
        page.Need("ak_noregions").Displayed = !ShowsJourneys && places.Regions.Length == 0;
        if (ShowsJourneys) PaintLists();
        else PaintRegions();
        PaintDestinations();
        // Cleared only now, since PaintRegions and PaintDestinations both read it.
        scrollToPick = false;
        PaintDetail();
    }

    void ListDestinations()
    {
        if (SelectedRegion is null) regionSel = 0;
        // On a battlefield the region that holds a recall entry replaces whatever was selected, at
        // every listing, and RegionsInReach then gives only that one. Without such a region
        // FindIndex gives -1 and the selection stays.
        if (Battlefield && Array.FindIndex(places.Regions, HoldsTheWayHome) is >= 0 and var home) regionSel = home;
        var sought = SearchText;
        // The player's lists go before a search, and a search before the region. Kept and Recent
        // hold keys: one without a place comes back from ByKey as null and is dropped by OfType,
        // so fewer places than keys may be listed. Whatever the source, a place must still pass
        // Matches and Shown, and then the filter in DestinationList.List.
        var listed = ShowsJourneys ? (favList == Favourites ? favourites.Kept : favourites.Recent).Select(places.ByKey).OfType<Place>()
            : sought.Length > 0 ? places.All.Where(static place => place.world && !IsPvpCat(place.category))
            : places.Of(SelectedRegion);
        destinations.List(listed.Where(place => Matches(place, sought) && Shown(place)));

        bool HoldsTheWayHome(string region) => places.Of(region).Any(static place => IsRecallEntry(place.entry));
    }

    void PaintLists()
    {
        ListRow(Favourites, page.Need("ak_favs"), "The places you keep", favourites.Kept);
        ListRow(RecentJourneys, page.Need("ak_recent"), $"Your last {AtlasFavourites.RecentMax} departures", favourites.Recent);

        void ListRow(int which, Element row, string sub, IEnumerable<string> keys)
        {
            row.Classes.Set("rr--on", which == favList);
            row.Set("sub", sub);
            row.Set("count", $"{places.CountShown(keys)}");
        }
    }

    void PaintRegions()
    {
        regionRows.Show(RegionsInReach);
        if (!scrollToPick || regionRows.RowOf(SelectedRegion ?? "") is not { } row) return;
        // A row that Show has just made has no position until the layout has run, so the scrolling
        // waits for it.
        row.Schedule.AfterLayout(() => page.Need<ScrollView>("ak_regions").ScrollTo(row));
    }

    void BindRegion(Element row, string region)
    {
        var floor = places.FloorOf(region);
        row.Classes.Set("rr--on", region == ListedRegion);
        // This class marks a region with nowhere to travel to, while the lock picture below also
        // looks at the floor. A region with 5 destinations whose floor the player is below gets
        // the picture and rr--under, but not rr--locked.
        row.Classes.Set("rr--locked", IsPending(region) || places.CountIn(region) == 0);
        row.Classes.Set("rr--under", IsBelow(floor));
        ApplyArt(row.Need("thumb"), region);
        row.Set("name", region);
        row.Set("sub", $"{FloorText(floor)}   ·   {RoadsText(region)}");
        row.Need("lock").Displayed = IsPending(region) || IsBelow(floor);
    }

    string RoadsText(string? region) => IsPending(region) ? "no road yet" : InWords.Counted(places.CountIn(region), "destination");

    void PaintDestinations()
    {
        var count = Listed.Count;
        var (title, tally) = ShowsJourneys ? (favList == Favourites ? "Favourites" : "Recent journeys", InWords.Counted(count, "place"))
            : SearchText.Length > 0 ? ($"“{SearchText}”", count == 1 ? "1 match in every region" : $"{count} matches in every region")
            : (SelectedRegion ?? "", RoadsText(SelectedRegion));
        page.SetPlain("ak_title", title);
        page.Set("ak_tally", tally);
        page.Need("ak_none").Displayed = count == 0;
        if (count == 0) page.Need("ak_none").SetPlain("text", WhyNothingIsListed());
        // With one region listed the title already names it, so the rows leave it out; otherwise
        // each row names the home of its place.
        destinations.Paint(ofOneRegion: ListedRegion is not null, scrollToPick);
    }

    /// <summary>
    /// Asked only when the list is empty, and the first case that fits wins. The region cases are
    /// reached only without a search, so a count above zero there means that the region has places
    /// but all were filtered out.
    /// </summary>
    string WhyNothingIsListed() =>
        ShowsJourneys && favList == RecentJourneys ? "No journeys yet. Where you travel through the atlas is remembered here."
        : ShowsJourneys ? "Nothing saved yet. Tap the star on any destination to keep it here."
        : SearchText.Length > 0 ? $"Nothing in any region matches “{SearchText}”."
        : IsPending(SelectedRegion) ? $"No roads lead to {SelectedRegion} yet."
        : places.CountIn(SelectedRegion) > 0 ? "Nothing here is open to you right now. Turn AVAILABLE ONLY off to see every destination."
        : $"No passage leaves from {SelectedRegion} yet.";

    void PaintDetail()
    {
        if (destinations.Picked is { } place) detail.ShowPlace(place, favourites.Kept.Contains(place.key));
        else if (PendingOf(ListedRegion) is { } pending) detail.ShowPendingRegion(pending);
        else
            detail.ShowNothing(ListedRegion, ShowsJourneys
                ? "Pick a place from your list to see its gates and travel there."
                : "Pick a destination to see its requirements and route.");
    }

    void PressRegion(string region)
    {
        // Compared with ListedRegion and not with SelectedRegion. During a search ListedRegion is
        // null, so a press on the region that was selected before counts too: it clears the search
        // and lists that region again.
        if (region == ListedRegion) return;
        QelUIAudio.Tick();
        regionSel = Array.IndexOf(places.Regions, region);
        search.SetSilently("");
        StartList();
    }

    void PressList(int which)
    {
        // A press on the list already shown is ignored, as StartList would drop its selection and
        // scroll position.
        if (which == favList) return;
        QelUIAudio.Tick();
        favList = which;
        StartList();
    }

    void PressGo()
    {
        // Tests in the same order as PaintDetail, so that the button acts on what the pane shows.
        // When neither is there, ShowNothing has disabled the button.
        if (destinations.Picked is { } place) atlas.SetOut(place);
        else if (PendingOf(ListedRegion) is { } pending) atlas.OpenRooms(pending.Name);
    }

    void ToggleFavourite()
    {
        if (destinations.Picked is not { } place) return;
        QelUIAudio.Tick();
        // A favourite that is let go is missing from the next listing of the favourites.
        // DestinationList.List then finds no row for it and sets the selection to -1, so the
        // detail pane goes back to its hint.
        favourites.Toggle(place.key);
        atlas.PaintSoon();
    }
}
