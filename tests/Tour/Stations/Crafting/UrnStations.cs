using Qel;

static class UrnStations
{
    [Station]
    static async Task The_urn_is_fed(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var urn = await visit.AtTheUrn();
        await tour.Save("urn/cold");
        await tour.Press(Key.Escape);

        await visit.Arrange("kit forge", "give Nightwarden", "give Reedcutter 3", "give Verida 1500000", "urn 9000");
        await visit.UseTheUrn();
        await tour.Save("urn/fed");
        await urn.Click(urn.Row("urn_bag", "Nightwarden").Need("well"));
        await tour.Seconds(0.3);
        await tour.Save("urn/item-card");
        await tour.Press(Key.Escape);
        await urn.Click(urn.Row("urn_bag", "Nightwarden").Need("verb"));
        await visit.InTheUrn("urn_chip_2");
        await tour.Save("urn/offer");
        await visit.InTheUrn("urn_go");
        await tour.Save("urn/question");
        await visit.InTheUrn("urn_ask_go");
        await tour.Save("urn/hotter");

        await visit.InTheUrn("urn_result_ok", "urn_chip_0", "urn_go");
        await visit.Try("urn 20200");
        await visit.InTheUrn("urn_ask_go");
        await tour.Save("urn/refused");

        await visit.InTheUrn("urn_result_ok");
        // A full one takes nothing more, and the window asks only now and then how full it is.
        await visit.Try("urn 200");
        await tour.Until(() => !urn["urn_preview"].Classes.Contains("k-warn"), 60);
        await visit.InTheUrn("urn_go");
        // The urn has just asked for its heat, and the answer that is lost is the one to the offer.
        await tour.Seconds(2);
        await visit.Try("drop");
        await visit.InTheUrn("urn_ask_go");
        await urn.Says("urn_toast", "The urn did not answer.");
        await tour.Seconds(0.3);
        await tour.Save("urn/silent");
    }

    [Station]
    static async Task The_urn_behind_its_veil(Tour tour)
    {
        var visit = await tour.EnterWorld();
        QelAltarVeil.On = QelAltarVeil.UrnOn = true;
        Clock.SetCalendar(QelAltarVeil.OpensUtc - new TimeSpan(3, 4, 5, 6));
        var urn = await visit.AtTheUrn("admin 3");
        tour.Meant(Flaw.Overlap, "urn_win");
        await tour.Save("urn/veil");

        // Lifting it asks the realm, whose answer is lost.
        await visit.Try("drop");
        await urn.Click("urn_veil_lift");
        await tour.Save("urn/unread");
    }
}
