using Selvane;

namespace Tests.Documents;

/// <summary>The documents set-up in a living world, and what most of its tests look at and do there.</summary>
static class Stand
{
    /// <param name="shortCuts">What the realm does for the player beforehand, such as "give Verida 500".</param>
    public static void InTheDocuments(Func<Visit, Task> body, params string[] shortCuts) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Inventory.BagsAreKnown);
        await visit.Arrange(shortCuts);
        await body(visit);
    }, new() { Ui = "documents" });

    /// <summary>The first slot of the bags with an item of this name.</summary>
    public static UISelvaneInventorySlot Holding(string item) => Find<UISelvaneInventory>().Slots.First(slot => slot.item?.name == item);

    /// <summary>How many items of the bags lie in some window.</summary>
    public static int GreyIcons => Find<UISelvaneInventory>().Slots.Count(slot => slot.UIActivatable?.Link is not null);

    public static Element Shown(string name) =>
        DocumentUi.Panel.Root.Descendants.First(element => element.Name == name && element.IsShown);

    public static async Task Click(Visit visit, Element element)
    {
        await visit.Game.Click(element);
        await visit.Game.Seconds(0.4);
        await visit.Painted();
    }
}
