/*
 * Takes the mail window through reading and writing, and finds the letter box in the world.
 * Letters come from the realm, either by Arrange or straight through its ledger, and the stations
 * then work the window with clicks and typed text as a player would. Each station enters the world
 * for itself and sets up what it needs there, such as writers, goods in the bags or a place to
 * stand.
 */
using Qel;
using Selvane;

static class MailStations
{
    static readonly string[] writers = ["Ana", "Belan", "Chiro", "Devi", "Eshan", "Hira"];

    [Station]
    static async Task Letters_are_read_and_emptied(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = static world => Array.ForEach(writers, name => world.Companion(name)) });
        await visit.OpenMail();
        await tour.Save("mail/empty");

        await visit.Arrange("give Verida 2500", "letters");
        // Sent straight through the ledger, to have an expiry of 5.5 hours on the realm's own
        // calendar and 30 of currency 4 with it.
        visit.InRealm(world =>
            world.Ledger.Deal().Send(visit.Guest, new Realm.Letter("", "The lamp festival", "Bring oil. The Keepers bring the rest.")
        {
            Expires = world.Clock.Calendar.AddHours(5.5), Currency = 4, Amount = 30,
        }).Close());
        await visit.Painted();
        await visit.ReadLetter("The lamp festival");
        await tour.Save("mail/from-the-realm");
        await visit.ReadLetter("From the guild's chest");
        // The index counts from zero: this double-clicks the second attachment, and the card below
        // is of the fifth.
        await visit.DoubleClick(visit.Mail.FindAllByClass("att")[1]);
        await tour.Seconds(0.6);
        await tour.Save("mail/received");
        await tour.Seconds(3);
        await tour.Save("mail/inbox");
        await visit.OpenCard(visit.Mail.FindAllByClass("att")[4]);
        await tour.Save("mail/item-card");
        await tour.Press(Key.Escape);

        await visit.ReadLetter("The sapphire you asked for");
        await tour.Seconds(4);
        await tour.Save("mail/on-delivery");
        await visit.ClickInMail("ml_takecoin");
        await tour.Seconds(0.6);
        await tour.Save("mail/pay");
        await visit.Agree();
        await visit.Arrange("letters 87");
        await visit.ClickInMail("ml_fold_2");
        await tour.Seconds(4);
        await tour.Save("mail/almost-full");
    }

    [Station]
    static async Task A_letter_is_written(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 1", "kit materials", "kit weapons", "give Lampwort 20", "give Ring of Still Water", "give Moth Dagger 1 +7");
        await visit.OpenMail();
        await visit.ClickInMail("ml_tab_compose");
        await tour.Save("mail/blank");
        // A name that no one bears, so that the first attempt to send fails; the suggestion
        // pressed later takes its place.
        await visit.FillIn(visit.Mail.Need("ml_to"), "Nobody");
        await visit.FillIn(visit.Mail.Need("ml_subj"), "Ore for the anvil");
        await visit.FillIn(visit.Mail.Need("ml_msg"), "Here is what the wardens left behind. Keep the dagger dry.");
        await visit.FillIn(visit.Mail.Need("ml_cf_coin_in"), "1200");
        await visit.DoubleClick(visit.MailBagWell(visit.Carried("Moon Iron Ore")));
        await visit.DoubleClick(visit.MailBagWell(visit.Carried("Moth Dagger")));
        await visit.Choose(visit.MailBagWell(visit.Carried("Lampwort")), "PUT SOME IN...");
        await tour.Seconds(0.6);
        await tour.Save("mail/how-many");
        // Leaves the question of how many unanswered, so no Lampwort goes into the letter.
        await tour.Press(Key.Escape);
        await tour.Seconds(0.4);
        await visit.ClickInMail("ml_send");
        await tour.Save("mail/not-sent");
        await visit.ClickInMail("ml_sug_0", "ml_cod");
        await tour.Seconds(1.5);
        await tour.Save("mail/compose");
        await visit.ClickInMail("ml_send");
        await tour.Seconds(0.5);
        await tour.Save("mail/sent");
    }

    [Station]
    static async Task The_letter_box_at_the_market(Tour tour)
    {
        var visit = await tour.EnterWorld();
        visit.InRealm(world => world.SetDown(visit.Guest, new(-1, 0, 13)));
        await tour.Seconds(2);
        await tour.Save("mail/letter-box-on-the-causeway");
        await visit.GoTo("Qel_MainWorld", "Market");
        // The box's place serves three times: to stand about 2.9 away on the ground, to click 1.3
        // above it, and to move about 7.6 away, where the window has to close by itself.
        var box = Scenes.FindComponent<Mailbox>()!.Object.Position;
        visit.InRealm(world => world.SetDown(visit.Guest, new(box.X + 1.5f, box.Y, box.Z - 2.5f)));
        await tour.Seconds(6);
        await tour.Save("mail/letter-box");
        // Worked out only now, after the wait, because the place on the screen depends on where
        // the camera has come to rest.
        await visit.ClickAt(Visit.OnScreen(box + Vector3.Up * 1.3f));
        await tour.Until(() => QelMailWindow.IsOpen);
        visit.InRealm(world => world.SetDown(visit.Guest, new(box.X + 7, box.Y, box.Z - 3)));
        await tour.Until(() => !QelMailWindow.IsOpen);
    }
}
