/*
 * Sets up a stall from the inventory window, opens it, lets another player buy, and pictures its
 * names and skins. The stations share WithWares, which enters the world, gives money, goods and
 * skin tickets, and opens the stall page. Where the realm has to answer, the steps wait on a state
 * or a text; elsewhere they wait a fixed time.
 */
using Qel;

/// <summary>A stall of one's own, from the empty counter to the first sale.</summary>
static class StallStations
{
    static async Task<Visit> WithWares(Tour tour)
    {
        // Chiro joins while the realm is prepared, so that "as Chiro buy" has somebody to act
        // later.
        var visit = await tour.EnterWorld(new() { Name = "Anjali", Prepare = static realm => realm.Companion("Chiro") });
        await visit.Arrange("level 47", "give Verida 84500", "give Dovoz 3210", "give Nightwarden 1 +7", "kit weapons", "give Small Amrita 18");
        await visit.Arrange("give Ember Garnet 6", "give Lake Sapphire 14", "give Moon Iron Ore 40", "give Vend Skin Ticket 2");
        await visit.OpenStallPage();
        await tour.Seconds(2.4);
        return visit;
    }

    [Station]
    static async Task Keeping_a_stall(Tour tour)
    {
        var visit = await WithWares(tour);
        await tour.Save("stall/empty");

        await tour.Click(visit.Cell("Ember Garnet"));
        await tour.Seconds(0.5);
        await tour.Save("stall/price");
        // Answers the price question left open for the picture above. The other two wares go
        // through PutOnCounter with their prices.
        await visit.NamePrice(12_500);
        await visit.PutOnCounter("Heron's Bow", 1_500_000);
        await visit.PutOnCounter("Small Amrita", 45);
        await visit.NameStall("Garnets and good advice");
        for (var hour = 0; hour < 4; hour++) await visit.ClickInBags("iv_vd_more");
        await visit.ClickInBags("iv_vd_slot_9");
        await tour.Save("stall/filled");

        await visit.ClickInBags("iv_vd_open");
        await tour.Seconds(0.5);
        await tour.Save("stall/opening");
        await visit.Agree();
        // The window is closed only once the stall is known to run.
        await tour.Until(() => QelVendState.HasRunning);
        await visit.ClickInBags("iv_x");
        await tour.Hold(Key.A, seconds: 0.25);
        await visit.Arrange("as Chiro buy");
        await tour.Seconds(1);
        await tour.Save("stall/in-the-world");

        await visit.LookAtOwnStall();
        // Three wares went on the counter and Chiro bought one: 3 - 1 = 2. Waiting for this text
        // proves that the sale has reached the page.
        await tour.Until(() => visit.BagsText("iv_vd_used") == "2 left");
        await tour.Seconds(2.4);
        await tour.Save("stall/running");
    }

    [Station]
    static async Task A_patron_with_two_stalls(Tour tour)
    {
        var visit = await WithWares(tour);
        await visit.Arrange("patron 2");
        // The list is handed over directly, without opening two stalls. The second name is a size
        // tag followed by 500 letters, to picture how the page bears markup and great length in a
        // name.
        QelVendState.OnMyStalls([(1, "Garnets and good advice"), (2, $"<size=200>{new string('W', 500)}")]);
        await tour.Seconds(0.3);
        await tour.Save("stall/two-stalls");
    }

    [Station]
    static async Task Choosing_the_skin_of_a_stall(Tour tour)
    {
        var visit = await WithWares(tour);
        await visit.ClickInBags("iv_vd_face_g");
        await tour.Seconds(2.4);
        await visit.TurnStage("iv_vd_seat", degrees: 65);
        await tour.Save("stall/general-box");

        await visit.ClickInBags("iv_vd_skinb");
        await tour.Seconds(0.4);
        await visit.ClickInBags("iv_vd_skin_vermilion");
        // This skin is taken, with its question agreed to; the tiger after it is only selected.
        await visit.ClickAndAgree("iv_vd_pop_go");
        await visit.ClickInBags("iv_vd_skin_tiger");
        await tour.Seconds(2.4);
        await tour.Save("stall/skins");
    }
}
