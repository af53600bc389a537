/*
 * Shows what a visitor owns and where goods change hands: bags, bank, bag bar, loot, harvest,
 * merchant, smith and patronage. Arrive gives the stations the same level, money and goods, and
 * the later look-ups by name rely on that list. Windows are opened as a player would, or by
 * calling the inventory, crafting or merchant code directly where that is shorter. A window that
 * would stand in the way of the next capture is hidden first, and where the realm has to answer,
 * the station waits for the answer or for the window to show.
 */
using Selvane;

/// <summary>The framework's windows for what one owns, with <c>--ui documents</c>.</summary>
static class DocumentItemStations
{
    /// <summary>
    /// Finds the slot afresh, as a drag can change where an item lies. Throws if the item is not
    /// carried.
    /// </summary>
    static UISelvaneInventorySlot Holding(string item) => Find<UISelvaneInventory>().Slots.First(slot => slot.item?.name == item);

    [Station(20, Ui = "documents")]
    static async Task Bags_and_bank(Tour tour)
    {
        var visit = await Arrive(tour);
        await visit.Arrange("give Reed Pouch 2");
        await tour.Press(Key.I);
        await visit.Painted();
        var bags = Find<UISelvaneInventory>();
        await tour.Drag(Holding("Reed Pouch"), bags.BagSlots[1]);
        await visit.Painted();
        // Arrive has set level 48, so this lowers it. The bags are then saved as a visitor of
        // level 12 sees them.
        await visit.Arrange("level 12");
        await tour.Save("bags");

        // The drag is made by hand in three parts, press, move and release, because tour.Drag
        // would leave no moment for a capture halfway.
        await tour.PointAt(Holding("Nightwarden"), InputKind.PointerDown);
        await tour.Point(InputKind.PointerMove, Visitor.PlaceOf(bags.Slots[21]) + new Vector2(14, -14));
        await tour.Save("bags-drag");
        await tour.PointAt(bags.Slots[21], InputKind.PointerUp);
        await visit.Painted();

        Inventory.Instance!.RequestBankInfo();
        await visit.Painted();
        // The length of the name serves as the bank slot: 8 for Lampwort and 12 for Ember Garnet.
        // Names of equal length would aim at the same slot.
        foreach (var name in (string[])["Lampwort", "Ember Garnet"]) await tour.Drag(Holding(name), Find<UISelvaneBank>().Slots[name.Length]);
        await visit.Painted();
        await tour.Click(Holding("Small Amrita"));
        await tour.Seconds(0.5);
        await tour.Save("bank");
        Find<UISelvaneBank>().Hide();

        ThrownAway.Ask(Holding("Nightwarden").item!);
        await tour.Seconds(0.3);
        await tour.Save("bags-question");
    }

    [Station(24, Ui = "documents")]
    static async Task A_bar_of_bags(Tour tour)
    {
        var visit = await Arrive(tour);
        await visit.Arrange("give Reed Pouch");
        // Puts the pouch in bag place 1, so that the second window below has bag data to read.
        Inventory.Instance!.PlaceItemAsBag(visit.Carried("Reed Pouch"), 1);
        await visit.Painted();

        // The bar and its windows are put together by code, on documents that hang on scene
        // objects of their own.
        var owner = new SceneObject("Bag bar");
        var screen = DocumentUi.Show(owner, "framework/floating", DocumentUi.Hud).Root!.Need("Screen");
        var row = new Element
        {
            Classes = { "k-card" }, Style = { Position = Placement.Absolute, Left = 1100, Top = 1200, Direction = FlexDirection.Row },
        };
        screen.Add(row);
        // Makes the slots, adds them to the grid and returns the same ones in the same order, so a
        // slot's index agrees with its place on the screen. A count of 0 gives an empty array.
        static T[] Fill<T>(Element grid, int count) where T : Element, new()
        {
            T[] slots = [.. Enumerable.Range(0, count).Select(static _ => new T())];
            Array.ForEach(slots, grid.Add);
            return slots;
        }
        // Buttons and panels are filled in through the callback given to Add, which also collects
        // the two bag windows.
        var bar = owner.Add<UISelvaneBagBar>(bar =>
        {
            bar.bagButtons = [.. Fill<UISelvaneBagSlot>(row, 5)];
            // Bags 0 and 1 each get a window, at 400 and 1500 from the left. The number of slots
            // comes from the bag itself.
            for (var number = 0; number < 2; number++)
            {
                var holder = new SceneObject($"Bag {number}");
                var window = DocumentUi.Show(holder, "framework/bag", DocumentUi.Hud).Root!.Need("Window");
                (window.Style.Left, window.Style.Top) = (400 + number * 1100, 240);
                var slots = Fill<UISelvaneInventorySlot>(window.Need("bag-items"), Inventory.Instance.GetBagData(number)!.numSlots);
                var panel = holder.Add<UISelvaneBag>(bag => (bag.bagNum, bag.slots) = (number, [.. slots]));
                bar.bagPanels.Add(panel);
            }
        });
        await visit.Painted();
        await tour.Save("bag-bar");
        await tour.Click(bar.bagPanels[0].Get<Document>()!.Root!.Need("Window-close-button"));
        // Closing the first bag must leave the second open.
        await tour.Until(() => !bar.bagPanels[0].Open && bar.bagPanels[1].Open);
    }

    [Station(21, Ui = "documents")]
    static async Task Loot_harvest_and_dice(Tour tour)
    {
        const int Vein = 7;
        var visit = await Arrive(tour);
        // The party comes first, as the dice belong to a group.
        await visit.GatherParty("Ana", "Bela");
        await visit.SearchCorpse(static () => Find<UISelvaneLootList>().IsVisible);
        await visit.Try("slow dice Nightwarden");
        await tour.Seconds(0.5);
        await tour.Save("loot");
        // The loot list is hidden and the dice passed, so that neither covers the harvest.
        Find<UISelvaneLootList>().Hide();
        Find<UISelvaneGroupDice>().Pass();

        Crafting.Instance!.HarvestResource(Vein);
        await tour.Until(static () => Find<UISelvaneResourceLootList>().IsVisible);
        await tour.Seconds(0.3);
        await tour.Save("harvest");
        Find<UISelvaneResourceLootList>().Hide();

        Find<UISelvaneGroupLootSettings>().Show();
        await tour.Seconds(0.3);
        await tour.Save("loot-rules");
    }

    [Station(22, Ui = "documents")]
    static async Task At_the_merchant_and_the_smith(Tour tour)
    {
        var visit = await Arrive(tour);
        await visit.Arrange("give TeachAbility Ember");
        visit.Carried("TeachAbility Ember").Activate();
        // Worn down before the merchant is visited, so that the gear is still in need of mending
        // when the smith's turn comes.
        foreach (var name in (string[])["Nightwarden", "Ring of Still Water", "Moth Dagger"]) await visit.WearDown(name, 60);
        await visit.DealInDocuments("Barro", "Show me");
        var merchant = Find<UISelvaneMerchantPanel>();
        await tour.Until(() => merchant.IsVisible);
        await tour.Click(merchant.uiDocument!.Root!.Need("next-button"));
        await tour.Seconds(0.3);
        await tour.Save("merchant");
        await tour.Click(merchant.uiDocument.Root!.Need("next-button"));
        await tour.Seconds(0.3);
        await tour.Save("merchant-last-page");

        // Opens the count panel for the first ware directly. It is left with the cancel button, so
        // nothing is bought here.
        merchant.ShowPurchaseCountPanel(new MerchantWare(NpcInteraction.Instance!.MerchantItems[0]));
        for (var i = 0; i < 3; i++) await tour.Click(merchant.uiDocument.Root!.Need("plus-button"));
        await tour.Save("merchant-count");
        await tour.Click(merchant.uiDocument.Root!.Need("cancel-button"));
        // Using the second entry brings up the question, which Escape then dismisses.
        merchant.Entries[1].itemSlot.Activate();
        await tour.Seconds(0.3);
        await tour.Save("merchant-question");
        await tour.Press(Key.Escape);
        // Both windows are put away before Barro is spoken to again, this time for repairs.
        merchant.Hide();
        Find<UISelvaneInventory>().Hide();

        await visit.DealInDocuments("Barro", "Mend");
        var smith = Find<UISelvaneRepairWindow>();
        await tour.Until(() => smith.IsVisible);
        foreach (var name in (string[])["Nightwarden", "Moth Dagger"]) smith.PlaceRepirItem(Holding(name).UIActivatable!);
        await tour.Seconds(0.3);
        await tour.Save("smith");
        await tour.Click(smith.uiDocument!.Root!.Need("repair-button"));
        await tour.Seconds(0.3);
        await tour.Save("smith-question");
    }

    [Station(23, Ui = "documents")]
    static async Task A_patron(Tour tour)
    {
        var visit = await Arrive(tour);
        await visit.Arrange("patron 1");
        // Asks for the status after the command has changed it, and waits for the answer before
        // the card is shown.
        SelvaneVip.Instance!.GetVipStatus();
        await visit.Answered();
        // Looked up once and used for the hover, the click and the second hover after the
        // patronage has changed.
        var badge = Find<UISelvaneVip>().Get<Document>()!.Root!.Need("vip-panel");
        await tour.PointAt(badge);
        await tour.Seconds(0.5);
        await tour.Save("patron-card");
        await tour.Click(badge);
        await visit.Answered();
        await tour.Seconds(0.3);
        await tour.Save("patron");
        Find<UISelvaneVipWindow>().Hide();

        await visit.Arrange("patron 2 0");
        // Takes the pointer away from the badge, so that coming back counts as a new hover and the
        // card is shown again.
        await tour.Point(InputKind.PointerMove, default);
        await tour.Seconds(1.5);
        await tour.PointAt(badge);
        await tour.Seconds(0.5);
        await tour.Save("patron-expired");
    }

    static async Task<Visit> Arrive(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 48", "kit money", "give Nightwarden 1 +9", "give Small Amrita 18", "give Small Panaka 7", "give Ember Garnet 6");
        await visit.Arrange("give Lake Sapphire 14", "give Lampwort 37", "give Ring of Still Water", "give Moth Dagger");
        return visit;
    }
}
