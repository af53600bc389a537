using Selvane;

/// <summary>The framework's windows for what one owns, with <c>--ui documents</c>.</summary>
static class DocumentItemStations
{
    static T Find<T>() where T : Component => Scenes.FindComponent<T>(inactive: true)!;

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
        await tour.Save("bags");

        await tour.PointAt(Holding("Nightwarden"), InputKind.PointerDown);
        await tour.Point(InputKind.PointerMove, Visitor.PlaceOf(bags.Slots[21]) + new Vector2(14, -14));
        await tour.Save("bags-drag");
        await tour.PointAt(bags.Slots[21], InputKind.PointerUp);
        await visit.Painted();

        Inventory.Instance!.RequestBankInfo();
        await visit.Painted();
        foreach (var name in (string[])["Lampwort", "Ember Garnet"]) await tour.Drag(Holding(name), Find<UISelvaneBank>().Slots[name.Length]);
        await visit.Painted();
        await tour.Click(Holding("Small Amrita"));
        await tour.Seconds(0.5);
        await tour.Save("bank");
    }

    [Station(21, Ui = "documents")]
    static async Task Loot_harvest_and_dice(Tour tour)
    {
        const int Vein = 7;
        var visit = await Arrive(tour);
        await visit.GatherParty("Ana", "Bela");
        await visit.SearchCorpse(static () => Find<UISelvaneLootList>().IsVisible);
        await visit.Try("slow dice Nightwarden");
        await tour.Seconds(0.5);
        await tour.Save("loot");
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

    static async Task<Visit> Arrive(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 48", "kit money", "give Nightwarden 1 +9", "give Small Amrita 18", "give Small Panaka 7", "give Ember Garnet 6");
        await visit.Arrange("give Lake Sapphire 14", "give Lampwort 37", "give Ring of Still Water", "give Moth Dagger");
        return visit;
    }
}
