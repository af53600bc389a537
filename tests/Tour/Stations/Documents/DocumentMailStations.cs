/*
 * Drives the mailbox and the trade window as a player would, with keys, clicks, drags and typing,
 * and saves pictures along the way. Both stations enter the world, stock the player by commands,
 * and then bring in Ana as the other side. Input is followed by waits for painting, for a time or
 * for a condition, because the next lookup needs the window as it stands after that input. Lookups
 * go by element name, label text or item name, so what is given or written at the start must match
 * what is sought later.
 */
using Qel;
using Selvane;

/// <summary>Letters and trades with other players in the framework's documents.</summary>
static class DocumentMailStations
{
    /// <summary>
    /// Searches one window's own document, so an equal name in another window is not hit. The
    /// window must already have a document with a root.
    /// </summary>
    static Element Part(UISelvaneWindowBase window, string name) => window.uiDocument!.Root!.Need(name);

    [Station(30, Ui = "documents")]
    static async Task The_documents_mailbox(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit money", "give Lampwort 12", "give Ember Garnet 2", "give Verida 900");
        // The letters are put in the ledger on the realm's side before N is pressed, so the box
        // has its contents when it is opened.
        visit.InRealm(world =>
        {
            var ana = world.Companion("Ana");
            foreach (var gift in (string[])["Reedcutter 1", "Small Amrita 4", "Ember Garnet 3", "Moth Dagger 1"]) world.Try(ana, $"give {gift}");
            // Send takes item ids, so they are read back from Ana's bags after the gifts. Items in
            // other areas are left out, and at most five ids go into the letter.
            var goods = ana.Belongings.Items.Where(item => item.Spot.Area == Realm.Area.Bags).Select(item => item.Id).Take(5).ToArray();
            world.Ledger.Deal()
                .Send(ana, visit.Guest, new("Ana", "The blade you asked for", "It is sharp. Mind your thumbs, and pay me when you can.")
            {
                Currency = 1, Amount = 250, IsOnDelivery = true, Expires = world.Clock.Calendar.AddDays(3),
            }, goods).Close();
            // An empty subject gives the box a letter without a title. Its 75 comes without
            // IsOnDelivery, unlike the 250 above.
            world.Ledger.Deal().Send(visit.Guest, new("Ana", "", "No word on what this is about.") { Currency = 1, Amount = 75 }).Close();
            foreach (var topic in (string[])["Lanterns", "About the ferry", "Reeds for the roof"])
                world.Ledger.Deal().Send(visit.Guest, new("Bela", topic, topic)).Close();
        });
        await visit.Painted();
        await tour.Save("document-mail/notice");
        await tour.Press(Key.N);
        await visit.Painted();
        await tour.Save("document-mail/box");
        // The letter is found by its exact subject. First throws if no label carries it, so the
        // subject here must be changed together with the one sent above.
        await tour.Click(Find<UISelvaneMailBox>().uiDocument!.Root!.FindAll<Label>().First(static label => label.Text == "The blade you asked for"));
        await visit.Painted();
        var letter = Find<UISelvaneMailRead>();
        await tour.Save("document-mail/letter");
        await tour.Click(Part(letter, "take-button"));
        await tour.Seconds(0.5);
        await tour.Save("document-mail/price");
        // Escape comes in place of an answer to the price, so the station goes on to the reply
        // without confirming the payment.
        await tour.Press(Key.Escape);
        await tour.Click(Part(letter, "replay-button"));
        await visit.Painted();
        // No field is clicked first, so the text depends on the reply view having put the focus in
        // its text field.
        await tour.Type("Thank you, Ana. This is for your lamp.");
        var writing = Find<UISelvaneMailBox>().mailCompose;
        // The slot is looked up by item name at the moment of the drag, so its place in the bags
        // does not matter. The Lampwort goes to the second slot and the Ember Garnet to the first,
        // which fills the slots out of order.
        await tour.Drag(Find<UISelvaneInventory>().Slots.First(static slot => slot.item?.name == "Lampwort"), writing.Slots[1]);
        await tour.Drag(Find<UISelvaneInventory>().Slots.First(static slot => slot.item?.name == "Ember Garnet"), writing.Slots[0]);
        await tour.Seconds(0.5);
        await tour.Save("document-mail/reply");
    }

    [Station(30, Ui = "documents")]
    static async Task A_trade_in_the_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Verida 2000", "give Lampwort 12", "give Moth Dagger", "give Ember Garnet 2");
        // Bring's result is turned into a point on the screen and clicked. The wait below then
        // proves that the click hit Ana and made her the target.
        await visit.ClickAt(Visit.OnScreen(await visit.Bring("Ana", new(1.5f, 0, 2.5f))));
        await tour.Until(static () => QelSafeClient.Target is { Name: "Ana" });
        await tour.Seconds(0.3);
        await tour.PointAt(Shown("Target").Need("Icon"));
        // The pair sends button 1 down and up wherever the pointer is, so PointAt has to move it
        // onto the icon first.
        await tour.Point(InputKind.PointerDown, Input.Pointer, button: 1);
        await tour.Point(InputKind.PointerUp, Input.Pointer, button: 1);
        await visit.Painted();
        await tour.Click(Shown("Trade"));
        var window = Find<UISelvaneTradeWindow>();
        // Ana's side must have something in its first slot before the player offers anything, so
        // that the picture shows both offers.
        await tour.Until(static () => SelvaneTrade.Instance!.TheirOffers[0] is not null);
        await visit.Painted();
        await tour.Drag(Find<UISelvaneInventory>().Slots.First(static slot => slot.item?.name == "Lampwort"), window.Slots[0]);
        await tour.Drag(Find<UISelvaneInventory>().Slots.First(static slot => slot.item?.name == "Moth Dagger"), window.Slots[1]);
        // The currency input can hold more than one text field, and only a shown one can be typed
        // into.
        await tour.Click(Part(window, "currency-input").FindAll<UITextField>().First(static field => field.IsShown));
        await tour.Type("750");
        await tour.Seconds(1.5);
        await visit.Painted();
        await tour.Click(Part(window, "trade-button"));
        // Acceptance is awaited both in the trade's state and in the window's status mark, so the
        // picture cannot be taken between the two.
        await tour.Until(() => SelvaneTrade.Instance!.AcceptedByMe && Part(window, "my-status").IsShown);
        await tour.Frames(4);
        await tour.Save("document-mail/trade");
        // The trade window has to be gone before the bags are opened to show the result.
        await tour.Until(() => !window.IsVisible);
        await tour.Press(Key.I);
        await visit.Painted();
        await tour.Save("document-mail/traded");
    }

    /// <summary>
    /// Searches the whole panel and skips hidden elements of the same name. First throws when none
    /// is shown, so what is sought must already be on the screen.
    /// </summary>
    static Element Shown(string name) => DocumentUi.Panel.Root.Descendants.First(element => element.Name == name && element.IsShown);
}
