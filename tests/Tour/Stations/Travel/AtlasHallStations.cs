/*
 * Walks a visitor through the dungeons of the atlas and saves a picture at each state worth
 * seeing. Every station enters the world, raises the visitor's level, opens the halls and then
 * clicks elements by their names. States that play would reach slowly are made instead: offers are
 * set as key and value pairs, an asset gets an extra category, and companions post requests. Since
 * later clicks build on the row or tab chosen before them, the order of the steps matters.
 */
using Qel;
using Selvane;

/// <summary>The atlas's dungeons, their lobby and its board.</summary>
static class AtlasHallStations
{
    [Station]
    static async Task The_halls_in_the_atlas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 12");
        await visit.OpenHalls();
        await tour.Save("halls/easy");
        await visit.ClickInAtlas("at_tr_1");
        await tour.PointAt(visit.Atlas.Need("at_dg_rw").FindByClass("rwc")!);
        await tour.Seconds(0.5);
        await tour.Save("halls/loot");
        await visit.ClickInAtlas("at_dg_go");
        await tour.Save("halls/descent");
        await visit.Decline();
        await tour.Seconds(0.4);
        // The same button that was declined above is now agreed to, from another row, because the
        // refusal only comes as the answer to a descent that was really asked for.
        await visit.ClickInAtlas("at_tr_2", "at_dg_go");
        await visit.Agree();
        await tour.Seconds(0.6);
        await tour.Save("halls/refused");
        await visit.ClickInAtlas("at_dgc_1");
        await tour.Save("halls/below-level");
        await visit.ClickInAtlas("at_dgc_2");
        await tour.Save("halls/sealed-rooms");

        await visit.ClickInAtlas("at_dgc_0", "at_tr_0");
        await visit.BeOffered(("d0_locked", true));
        await tour.Save("halls/locked");
        // The creatures of a terrace travel as one string, with semicolons between the names.
        await visit.BeOffered(("d0_tiers", 9), ("d0_dayUsed", 1), ("d0_t0_mobs", "Vuded Ooze;Vuded Lion;Vuded Warden"));
        await tour.Save("halls/nine-terraces-and-claimed");
    }

    [Station]
    static async Task A_dungeon_behind_portals_and_a_chest_list_that_is_late(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 112");
        await visit.Try("give Verida 20000");
        // The category goes into the loaded asset before the halls are opened. At level 112 the
        // visitor is above the 109 of LOW and below the 115 of MED, and 20000 Verida cover the fee
        // of 5000, so one portal is within reach and one is not.
        Resources.Load<PortalConfig>(QelAtlasWindow.PortalAssetPath)!.categories!.Add(new()
        {
            categoryName = "Zivu Dungeon", entries = [Portal("LOW", 109, fee: 5000), Portal("MED", 115, fee: 0)],
        });
        await visit.OpenHalls();
        // Without terraces the hall asks for one list only, and that answer is lost.
        await visit.BeOffered(("d0_key", "zivu"), ("d0_tiers", 0));
        // The drop has to stand right before the click, or it would hit some other answer than
        // that of the list.
        visit.InRealm(world => world.Try(visit.Guest, "drop"));
        await tour.Click(visit.Atlas.Need("at_dgc_1"));
        await tour.Seconds(0.7);
        await tour.Save("halls/reading");
        // As the first answer is lost, the station gets on only when a later one brings the rows.
        await tour.Until(() => visit.Atlas.Need("at_dg_rw").FindByClass("rwt") is not null);
        await visit.BeOffered();
        await tour.Save("halls/portals");

        static PortalEntry Portal(string rank, int level, int fee) =>
            new() { displayName = $"Zivu {rank}", minLevel = level, requiredCurrencyID = 1, requiredCurrencyAmount = fee };
    }

    [Station]
    static async Task A_party_gathers_in_the_atlas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 12");
        visit.InRealm(world =>
        {
            // The first call for a name brings the companion in; later calls with the same name
            // reach the same one.
            foreach (var name in (string[])["Ana", "Chiro", "Eshan", "Fara", "Hira"]) world.Companion(name);
            world.Try(world.Companion("Chiro"), "level 4");
            Post(world.Companion("Eshan"), "LEAD|1|3|Fast run, we know the daises");
            Post(world.Companion("Fara"), "SEEK|1|0|Shield looking for work");
            Post(world.Companion("Chiro"), "SEEK|1|0|");
            // Chiro never answers, which keeps the lobby waiting for him long enough to be
            // pictured.
            world.Companion("Chiro").Answers = Realm.Answers.Never;
        });
        await visit.OpenHalls();
        await visit.ClickInAtlas("at_tr_1", "at_dg_lobopen");
        await tour.Save("halls/lobby-alone");
        await visit.ClickInAtlas("at_seat_1", "inv_toggle");
        // Ana's request arrives in its own time, so the board is not touched before there is one.
        await tour.Until(() => QelDungeonClient.Asks.Count > 0);
        await visit.ClickInAtlas(visit.AtlasRow("inv_seekers", "Chiro").Need("go"));
        await tour.Save("halls/board");
        await visit.ClickInAtlas(visit.AtlasRow("inv_asks", "Ana").Need("go"));
        await tour.Until(() => visit.PartyMates.Contains("Ana"));
        await visit.ClickInAtlas("inv_x");
        await visit.GatherParty("Ana", "Chiro");
        await tour.Until(() => Visit.Says(visit.AtlasText("at_dg_note"), "Waiting for Chiro to press READY."));
        await tour.Save("halls/lobby");
        await tour.Press(Key.Escape);
        await tour.Save("halls/waiting");

        // Ana is surely a member here, since the station waited for her above; First would throw
        // otherwise. With her as leader, the lobby is seen from a mere member's side.
        SelvaneGroup.Instance!.PromoteToLeader(SelvaneGroup.Instance.Members.First(member => member.name == "Ana").oid);
        await visit.ClickInAtlas("at_dg_lobopen", "at_seat_0");
        await tour.Save("halls/ready");

        // Eshan's post becomes "vuded|1|LEAD|1|3|Fast run, we know the daises|0". An empty text,
        // as Chiro's, still leaves its field between two bars.
        static void Post(Realm.Companion poster, string what) =>
            poster.Ask(QelDungeonClient.Ext, new() { ["verb"] = "lfg", ["data"] = $"vuded|1|{what}|0" });
    }
}
