namespace Qel;

// The page of the tabs MAPS and FAVOURITES, and its left pane: the regions, or the player's two lists.
public sealed partial class QelAtlasWindow
{
    const int Favourites = 0, RecentJourneys = 1;

    KeyedList<string, string> regionRows = null!;
    int regionSel, favList;
    /// <summary>The next paint brings what is selected into view.</summary>
    bool scrollToPick;

    string? SelectedRegion => regionNames.ElementAtOrDefault(regionSel);

    /// <summary>The region whose places are listed; none for a search or one of the player's lists.</summary>
    string? ListedRegion => tab == TabMaps && SearchText.Length == 0 ? SelectedRegion : null;

    PendingRegion? PendingRegionPicked() => PendingOf(ListedRegion);

    /// <summary>From a battlefield only the road home is open.</summary>
    IEnumerable<string> RegionsInReach => regionNames.Where(region => !Battlefield || region == SelectedRegion);

    void BuildMapsPane(Wiring wiring)
    {
        var regions = Need<ScrollView>("ak_regions");
        QelDragScroll.Enable(regions);
        regionRows = new(regions, "atlas/region", static region => region, BindRegion)
        {
            SelectedClass = null, Clicked = (region, _) => PressRegion(region),
        };
        wiring.Click(Need("ak_favs"), () => PressList(Favourites));
        wiring.Click(Need("ak_recent"), () => PressList(RecentJourneys));
        BuildDestinations(wiring);
        BuildDetail(wiring);
    }

    void PaintMapsPane()
    {
        var picked = listDests.ElementAtOrDefault(destSel);
        ListDestinations();
        // The selection is a place and not a row: a favourite that is let go must not hand it to its neighbour.
        destSel = picked is null ? -1 : listDests.IndexOf(picked);
        var showsLists = tab == TabFavs;
        Set(Root, "ak_left_t", showsLists ? "YOUR JOURNEYS" : "REGIONS");
        Set(Root, "ak_left_n", showsLists ? "" : $"{RegionsInReach.Count()}");
        Need("ak_lists").Displayed = showsLists;
        Need("ak_regions").Displayed = !showsLists;
        Need("ak_noregions").Displayed = !showsLists && regionNames.Length == 0;
        if (showsLists) PaintLists();
        else PaintRegions();
        PaintDestinations();
        scrollToPick = false;
        PaintMapsSelection();
    }

    void PaintLists()
    {
        ListRow(Favourites, Need("ak_favs"), "The places you keep", favs);
        ListRow(RecentJourneys, Need("ak_recent"), $"Your last {RecentMax} departures", recent);

        void ListRow(int which, Element row, string sub, List<string> keys)
        {
            row.Classes.Set("rr--on", which == favList);
            Set(row, "sub", sub);
            Set(row, "count", $"{CountShown(keys)}");
        }
    }

    void PaintRegions()
    {
        regionRows.Show(RegionsInReach);
        if (scrollToPick && regionRows.RowOf(SelectedRegion ?? "") is { } row) ScrollIntoView(Need<ScrollView>("ak_regions"), row);
    }

    static void ScrollIntoView(ScrollView view, Element row) => row.Schedule.AfterLayout(() => view.ScrollTo(row));

    void BindRegion(Element row, string region)
    {
        var floor = RegionFloor(region);
        row.Classes.Set("rr--on", region == ListedRegion);
        row.Classes.Set("rr--locked", IsPending(region) || CountRegionMatches(region) == 0);
        row.Classes.Set("rr--under", IsBelow(floor));
        ApplyArt(row.Need("thumb"), region);
        Set(row, "name", region);
        Set(row, "sub", $"{FloorText(floor)}   ·   {RoadsText(region)}");
        row.Need("lock").Displayed = IsPending(region) || IsBelow(floor);
    }

    string RoadsText(string? region) => IsPending(region) ? "no road yet" : InWords.Counted(CountRegionMatches(region), "destination");

    void PressRegion(string region)
    {
        if (region == ListedRegion) return;
        QelUIAudio.Tick();
        regionSel = Array.IndexOf(regionNames, region);
        search!.SetSilently("");
        StartList();
    }

    void PressList(int which)
    {
        if (which == favList) return;
        QelUIAudio.Tick();
        favList = which;
        StartList();
    }
}
