/// <summary>The atlas: its maps and its battlegrounds, and the journeys that begin there.</summary>
static class AtlasStations
{
    /// <summary>
    /// What is given first decides the pictures: 150 Verida, three passes and one seal let some
    /// destinations be paid for, while the purse stays too short for Shambala. Its questions are
    /// declined, so the visitor never leaves and the later rows are read from the same map.
    /// </summary>
    [Station]
    static async Task A_newcomer_reads_the_atlas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GoTo("Qel_MainWorld");
        await visit.Try("give Verida 150");
        await visit.Try("give Wayfarer's Pass (Soulbound) 3");
        await visit.Try("give Forge Seal Ember");
        await visit.OpenAtlas();
        await tour.Save("atlas/maps");
        await Show("Zurorud", "The Walled Court", "on-a-pass");
        await Confirm("confirm-item");
        await Show("Zurorud", "The Fields", "for-a-fee");
        await Confirm("confirm-fee");
        await Show("Zurorud", "The Drowned Island", "locked-by-level");
        await Show("Zurorud", "Hermit's Ledge", "locked-by-schedule");
        await Show("Shambala", "Cairn of Vishnu", "locked-by-faction");
        // No picture is taken of the choice itself; it only sets up the question that follows.
        await visit.PickDestination("Shambala");
        await Confirm("confirm-purse-short");
        await Show("Forge", "The Keeper's Door", "a-set");
        await visit.ClickInAtlas(visit.AtlasRow("ak_regions", "Dragon Grave"));
        await tour.Save("atlas/no-road-yet");

        // The item comes this late on purpose: the next picture shows the row of a visitor who
        // owns it.
        await visit.Try("give Q. Ziva Pustika (Soulbound)");
        await Show("Shambala", "The White Stupa", "on-the-book");
        // The chip lies inside the row and has no name to click by, so it is found by its class.
        await visit.ClickInAtlas(visit.AtlasRow("ak_dests", "The White Stupa").FindByClass("dr__chip")!);
        await tour.Seconds(0.5);
        await tour.Save("atlas/own-pick");

        // Leaves the destination chosen, and Confirm relies on that. "on-a-pass" is saved as
        // "atlas/on-a-pass".
        async Task Show(string region, string destination, string picture)
        {
            await visit.PickDestination(region, destination);
            await tour.Save($"atlas/{picture}");
        }

        // Asks about whatever was picked last, so it must directly follow the choice it belongs
        // to. The short wait after declining lets the question go before the next click.
        async Task Confirm(string picture)
        {
            await visit.ClickInAtlas("ak_go");
            await tour.Save($"atlas/{picture}");
            await visit.Decline();
            await tour.Seconds(0.4);
        }
    }

    [Station]
    static async Task A_search_a_favourite_and_a_journey(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("give Verida 2500");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_3");
        await tour.Save("atlas/no-favourites");
        // The click on the search field gives it the keyboard; without it the typed letters would
        // not land there.
        await visit.ClickInAtlas("at_tab_0", "at_search");
        await tour.Type("cairnx");
        await tour.Save("atlas/no-match");
        // Only the x is taken away: "cairnx" matches nothing, while the "cairn" that is left finds
        // Cairn of Brahma.
        await tour.Press(Key.Backspace);
        await visit.PickDestination("Cairn of Brahma");
        await visit.ClickInAtlas("ak_fav");
        await tour.Save("atlas/search");
        await visit.ClickInAtlas(visit.AtlasRow("ak_regions", "Forge"));
        await visit.ClickInAtlas("ak_avail");
        await tour.Save("atlas/nothing-available");
        // A second press turns the filter off again, as it would hide the destination picked next.
        await visit.ClickInAtlas("ak_avail");
        await visit.PickDestination("Shambala", "Shambala");
        await visit.ClickInAtlas("ak_fav");
        // Two favourites have been marked by now, and they are looked at only after the journey,
        // so the later pictures also show that they outlive a change of map.
        await visit.JourneyTo("Qel_Shambala");
        await tour.Seconds(1);
        await tour.Save("atlas/arrived");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_3");
        await visit.PickDestination("Shambala");
        await tour.Save("atlas/favourites");
        await visit.ClickInAtlas("ak_recent");
        await tour.Save("atlas/recent");
    }

    /// <summary>
    /// The battleground is pictured closed before its event is started and open afterwards, so the
    /// command must stay between the two. The fee and level are given at the start because the
    /// journey is really made.
    /// </summary>
    [Station]
    static async Task To_a_battleground_and_home_by_the_recall(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 35");
        await visit.Try("give Verida 2500");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_2");
        await tour.Save("atlas/pvp");
        await visit.BeOffered();
        await visit.ClickInAtlas("at_pvc_5");
        await tour.Save("atlas/pvp-ruzize-locked");
        await visit.ClickInAtlas("at_pvc_3");
        await tour.Save("atlas/pvp-closed");
        await visit.Try("event World Battle");
        await visit.ClickInAtlas("at_pvd_fav");
        await tour.Save("atlas/pvp-open");
        // This journey starts from the button of the battlegrounds, which is therefore named; the
        // one to Shambala gets by without.
        await visit.JourneyTo("Qel_WorldBattle", "at_pvd_go");
        await visit.OpenAtlas();
        // The way home is picked while standing on the battlefield, which is why the question is
        // about a recall.
        await visit.PickDestination("Zurorud Village");
        await tour.Save("atlas/battlefield");
        await visit.ClickInAtlas("ak_go");
        await tour.Save("atlas/confirm-recall");
        await visit.Agree();
        // Two seconds after agreeing the recall is still under way, and that is what the picture
        // is for.
        await tour.Seconds(2);
        await tour.Save("atlas/recall");
    }
}
