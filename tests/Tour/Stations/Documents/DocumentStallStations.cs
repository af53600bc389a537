/*
 * Visits Ana's stall as a buyer, and sets up the player's own from a permit, with a ware for sale
 * and a wish to buy. The second station follows a fixed order: items are dragged in and priced,
 * each price is saved, the message is written, and only then is the stall created and looked up in
 * the list of stalls. Clicks use element names, while carried goods are found by item name.
 */
using Selvane;

/// <summary>Stalls in the framework's windows, with <c>--ui documents</c>.</summary>
static class DocumentStallStations
{
    /// <summary>
    /// Compares the exact item name; an empty slot has no item and so never matches. First throws
    /// when the item is not carried, so it must be given beforehand.
    /// </summary>
    static UISelvaneInventorySlot Holding(string item) => Find<UISelvaneInventory>().Slots.First(slot => slot.item?.name == item);

    [Station(25, Ui = "documents")]
    static async Task At_a_stall(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit money", "give Lampwort 12", "give Moth Dagger");
        await visit.LookAtAnasStall();
        var stall = Find<UISelvaneShopWindow>();
        // The stall opens some time after Ana's is looked at, and its entries cannot be clicked
        // before then.
        await tour.Until(() => stall.IsVisible);
        await tour.Seconds(0.5);
        await tour.Save("stall-wanted");
        await tour.Click(stall.uiDocument!.Root!.Need("Item 1"));
        await tour.Seconds(0.3);
        await tour.Save("stall");
        // Clicking the first ware's name brings up the question, which is pictured and left
        // unanswered.
        await tour.Click(stall.Entries[0].Need("item-name"));
        await tour.Seconds(0.3);
        await tour.Save("stall-question");
    }

    [Station(26, Ui = "documents")]
    static async Task Setting_up_a_stall(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Stall Permit 1", "give Reedcutter 1", "give Moth Dagger", "give Lampwort 12", "give Verida 900");
        var stall = Find<UISelvaneCreateShop>();
        var window = stall.uiDocument!.Root!;
        // Using the permit is what opens the window for a new stall.
        visit.Carried("Stall Permit").Activate();
        await tour.Until(() => stall.IsVisible);
        await visit.Painted();
        await tour.Drag(Holding("Reedcutter"), Visit.Counter(0));
        await tour.Click(window.Need("currency-input-1"));
        // The price goes into the field clicked just before, and takes hold only with the save
        // button below.
        await tour.Type("450");
        await tour.Seconds(0.5);
        await tour.Save("stall-price");
        await tour.Click(window.Need("save-button"));
        await tour.Seconds(0.3);
        await tour.Save("stall-wares");

        // Switches to the wish list, whose slots take the place of the counter's. The short wait
        // lets them be laid out before the drag.
        await tour.Click(window.Need("Item 1"));
        await tour.Frames(2);
        await tour.Drag(Holding("Lampwort"), Visit.WishList(0));
        await tour.Click(window.Need("currency-input-1"));
        await tour.Type("9");
        await tour.Seconds(0.5);
        await tour.Save("stall-wish");
        await tour.Click(window.Need("save-button"));
        await tour.Click(window.Need("message"));
        await tour.Type("Blades for lamps");
        await tour.Click(window.Need("create-button"));
        await visit.Answered();
        // The stall must be open on the client's side before the list is asked for, so that it can
        // appear in the picture.
        await tour.Until(static () => OwnShops.IsKeeping);
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-shoplist"));
        await tour.Seconds(0.5);
        await tour.Save("stalls");
    }
}
