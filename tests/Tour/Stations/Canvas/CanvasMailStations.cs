/*
 * Has Ana send the guest two letters on the realm side, then drives the canvas mail windows
 * through reading, price question and reply, saving a picture at each stage. The letters go out
 * before N opens the list, and the reply needs both the letter opened by the click and the bags
 * opened with I.
 */
using Selvane;

static class CanvasMailStations
{
    [Station(28, Ui = "canvas")]
    static async Task The_canvas_mailbox(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Lampwort 12", "give Ember Garnet 2", "give Verida 900");
        visit.InRealm(world =>
        {
            var ana = world.Companion("Ana");
            world.Try(ana, "give Reedcutter 1");
            world.Try(ana, "give Small Amrita 4");
            var deal = world.Ledger.Deal();
            // The ids are read after both gifts, and whatever else Ana has in her bags area goes
            // along with them.
            var goods = ana.Belongings.Items.Where(item => item.Spot.Area == Realm.Area.Bags).Select(item => item.Id).ToArray();
            deal.Send(ana, visit.Guest, new("Ana", "The blade you asked for", "It is sharp. Mind your thumbs, and pay me when you can.")
            {
                Currency = 1, Amount = 250, IsOnDelivery = true, Expires = world.Clock.Calendar.AddDays(3),
            }, goods).Close();
            // The empty subject shows how the list copes with a letter that has none.
            world.Ledger.Deal().Send(visit.Guest, new("Ana", "", "No word on what this is about.")).Close();
        });
        await tour.Press(Key.N);
        await visit.Painted();
        await tour.Save("canvas-mail");
        // The row is found by how its subject starts, so the subject given above must keep these
        // words.
        await tour.Click(Find<CanvasMailList>().Entries.First(row => row.RichSubjectText.Text.StartsWith("The blade")));
        await visit.Painted();
        await tour.Save("canvas-mail-letter");
        Find<CanvasMailRead>().TakeCurrency();
        await tour.Seconds(0.5);
        await tour.Save("canvas-mail-price");
        await visit.Decline();
        await tour.Press(Key.I);
        Find<CanvasMailRead>().Reply();
        await visit.Painted();
        await tour.Type("Thank you, Ana. This is for your lamp.");
        await tour.Drag(Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == "Lampwort"),
            Find<CanvasMailCompose>().attachmentSlots[1]);
        await tour.Seconds(0.5);
        await tour.Save("canvas-mail-reply");
    }
}
