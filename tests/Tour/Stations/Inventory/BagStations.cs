/*
 * Plays the inventory window through pointer and keys, and saves pictures of its pages, cards and
 * questions. WithFullBags comes first in each station: it enters the world, dresses the character,
 * fills the bags and opens them. The stations then find things by item name, socket name or
 * element name, so the names given there and the names looked for later must agree. Within a
 * station the steps build on one another, as the item worn or chosen last is still so in the next
 * picture.
 */
using Selvane;

/// <summary>The inventory window with the character's page and the bags, played by pointer and keys.</summary>
static class BagStations
{
    /// <summary>
    /// The order matters: the sword stands first because WithFullBags gives it apart at +7, and
    /// skips index 0 when it gives the others at +3.
    /// </summary>
    static readonly string[] worn =
        ["Nightwarden", "Gatewatch Shield", "Helm of the Lamplit Watch", "Cuirass of the Lamplit Watch", "Boots of the Long Road"];

    /// <summary>A character of some standing, with something of every kind in the bags.</summary>
    static async Task<Visit> WithFullBags(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Name = "Anjali" });
        await visit.Arrange("level 47", "give Verida 1284500", "give Dovoz 3210", "give Nightwarden 1 +7");
        await visit.Arrange([.. worn.Skip(1).Select(name => $"give {name} 1 +3")]);
        // The pieces are put on, and the answers awaited, before anything else is given. Only one
        // Nightwarden is carried at this point, so the name can mean only the +7 sword; the +9 one
        // given next stays in the bags for its card to be opened.
        foreach (var name in worn) visit.Carried(name).Activate();
        await visit.Answered();
        await visit.Arrange("give Nightwarden 1 +9", "kit weapons", "give Small Amrita 18", "give Small Panaka 7", "kit orbs");
        await visit.Arrange("give VVIP Pass", "give Ember Garnet 6", "give Lake Sapphire 14", "give Ring of Still Water");
        await visit.Arrange("give Moon Iron Ore 118", "give Lampwort 37", "give Reed Pouch 2");
        await visit.OpenBags();
        return visit;
    }

    [Station]
    static async Task The_character_and_the_bags(Tour tour)
    {
        var visit = await WithFullBags(tour);
        await visit.Choose(visit.Cell("Reed Pouch"), "EQUIP BAG");
        await visit.Choose(visit.Cell("Orb of Mending"), "SWITCH ON");
        await visit.OpenCard(visit.Cell("Nightwarden"));
        await tour.Seconds(1.5);
        await tour.Save("inventory/armors");

        await visit.TurnStage("iv_mid", degrees: 110);
        await tour.Save("inventory/turned");
        // Turned back by the same 110 degrees, so the archer is pictured from the front again.
        await visit.TurnStage("iv_mid", degrees: -110);

        await visit.DoubleClick(visit.Cell("Heron's Bow"));
        await visit.Choose(visit.Cell("Reed Arrows"), "LOAD");
        await visit.Arrange("wear 85");
        await tour.Seconds(0.4);
        await tour.Save("inventory/archer");

        await visit.ClickInBags("iv_tab_1");
        await visit.Choose(visit.Cell("Ring of Still Water"), "EQUIP");
        await visit.OpenCard(visit.Socket("Necklace"));
        await tour.Save("inventory/jewels");

        // Written straight into the inventory's data, not asked for with Arrange. The event
        // dispatched next tells the window that the bags have changed.
        visit.Inventory.bags[0].items[23] = new() { itemId = new(7), name = "Nameless Relic", quality = 4, isBound = true };
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE, "");
        await visit.ClickInBags("iv_tab_2");
        await tour.Seconds(0.6);
        await visit.ClickInBags("iv_bag_3");
        await tour.Seconds(0.4);
        await tour.Save("inventory/misc");
    }

    [Station]
    static async Task Narrowing_the_bags(Tour tour)
    {
        var visit = await WithFullBags(tour);
        // The sort button stands twice in the list because it is clicked twice; the picture shows
        // the order after the second click.
        foreach (var name in (string[])["iv_ft_1", "iv_sortb", "iv_sortb"]) await visit.ClickInBags(name);
        await tour.Save("inventory/narrowed");
        await visit.ClickInBags("iv_filter");
        await visit.ClickInBags("iv_search");
        // Typed after the click on the search field, which takes the keys. Of the names spelled
        // out in WithFullBags, Moon Iron Ore comes nearest and shares only "moon", so nothing is
        // found.
        await tour.Type("moonbeam");
        await tour.Save("inventory/nothing-found");
    }

    [Station]
    static async Task Cards_and_questions_of_the_bags(Tour tour)
    {
        var visit = await WithFullBags(tour);
        (string Item, string Picture)[] cards =
            [("Small Amrita", "potion"), ("Reed Arrows", "arrows"), ("Reed Pouch", "bag"), ("Karma Orb", "orb"), ("VVIP Pass", "pass")];
        foreach (var (item, picture) in cards)
        {
            await visit.OpenCard(visit.Cell(item));
            await tour.Seconds(0.4);
            await tour.Save($"inventory/card-{picture}");
        }
        await visit.Choose(visit.Cell("Lampwort"), "SPLIT");
        await tour.Seconds(0.5);
        await tour.Save("inventory/split");
        // Answers the question about splitting before the next one is asked.
        await tour.Press(Key.Return);

        // Changed before the Nightwarden's menu is opened, with half a second for the window to
        // take it up, as the DELETE choice is looked for under this setting. The question is only
        // pictured, not answered.
        visit.Inventory.itemsOnGround = false;
        await tour.Seconds(0.5);
        await visit.Choose(visit.Cell("Nightwarden"), "DELETE");
        await tour.Seconds(0.5);
        await tour.Save("inventory/delete");
    }

    [Station]
    static async Task The_bags_beside_a_merchant(Tour tour)
    {
        var visit = await WithFullBags(tour);
        // The merchant has to stand there before trading from the bags begins.
        await visit.Summon("Barro", new(-2, 0, 3));
        Visit.TradeFromTheBags();
        await tour.Seconds(0.2);
        await visit.OpenCard(visit.Cell("Ember Garnet"));
        await tour.Seconds(0.4);
        await tour.Save("inventory/commerce");
        await visit.ClickInBags("iv_sell");
        await visit.OpenCard(visit.Cell("VVIP Pass"));
        await tour.Seconds(0.4);
        await tour.Save("inventory/not-for-sale");

        // Clicked before and after the Helmet's card is opened, so the picture has the layout of
        // the trade again, but with a worn piece chosen.
        await visit.ClickInBags("iv_expand");
        await visit.OpenCard(visit.Socket("Helmet"));
        await visit.ClickInBags("iv_expand");
        await tour.Save("inventory/unequip-first");
    }
}
