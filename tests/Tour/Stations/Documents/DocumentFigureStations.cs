/*
 * Shows the character sheet, another player's gear and a pet, and saves them once the windows have
 * settled. Holding finds a carried item and Shown a visible element, both by name, and the
 * stations drag, click or point at the result. OfferForTarget opens the menu of the current
 * target, so a target has to be set before it is called.
 */
using Selvane;

/// <summary>The framework's windows that show somebody, with <c>--ui documents</c>.</summary>
static class DocumentFigureStations
{
    /// <summary>
    /// Searched anew for each drag, since items change slots. An empty slot has no name to match,
    /// and an item that is not carried makes First throw.
    /// </summary>
    static UISelvaneInventorySlot Holding(string item) => Find<UISelvaneInventory>().Slots.First(slot => slot.item?.name == item);

    /// <summary>
    /// The same name can occur in several documents below the panel, so hidden elements are passed
    /// over.
    /// </summary>
    static Element Shown(string name) => DocumentUi.Panel.Root.Descendants.First(element => element.Name == name && element.IsShown);

    [Station(Ui = "documents")]
    static async Task The_character_sheet(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 60", "give Ford Spear 1 +9", "give Ring of Still Water", "give Reed Arrows 40", "give Nightwarden");
        await tour.Click(Shown("toolbar-character"));
        await tour.Press(Key.I);
        await visit.Painted();
        var sheet = Find<UISelvaneCharacterProfileManager>();
        await tour.Drag(Holding("Ford Spear"), sheet.Slots["Main Hand"]);
        await tour.Drag(Holding("Ring of Still Water"), sheet.Slots["Main Ring"]);
        Holding("Reed Arrows").Activate();
        await visit.Painted();
        await tour.Seconds(1);
        await tour.Save("sheet");

        // The second set is chosen before the drag, so that Nightwarden goes into that set's main
        // hand and not into the place of the spear.
        await tour.Click(Shown("button-Set-2"));
        await visit.Painted();
        await tour.Drag(Holding("Nightwarden"), sheet.Slots["Main Hand"]);
        await tour.Click(Shown("next-button"));
        Find<UISelvaneInventory>().Hide();
        await visit.Painted();
        await tour.Seconds(1);
        await tour.Save("sheet-other-set");
    }

    [Station(Ui = "documents")]
    static async Task Looking_at_somebody_else(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var ana = await visit.BringArmed("Ana", new(2, 0, 3), "Nightwarden", enchanted: 5);
        ClientAPI.SetTarget(ana.Oid);
        // Gives the target display a few frames to appear, as OfferForTarget looks for it at once.
        await tour.Frames(5);
        await OfferForTarget(tour);
        await tour.Save("inspect-menu");
        await tour.Click(Shown("Info"));
        await visit.Painted();
        await tour.Seconds(1);
        await tour.Save("inspect");
        await tour.PointAt(Find<UISelvaneOtherCharacterPanel>().Slots["Main Hand"]);
        await tour.Seconds(1);
        await tour.Save("inspect-card");

        // Takes the pointer off the slot so that the item card does not stay in the next capture.
        await tour.Point(InputKind.PointerMove, default);
        var beast = await visit.Summon("Temple lion", new(-2, 0, 4));
        // The open panel is given the lion's Oid directly, without going through the target menu.
        Find<UISelvaneOtherCharacterPanel>().UpdateCharacterData(beast.Oid);
        await tour.Seconds(1);
        await tour.Save("inspect-beast");
    }

    [Station(Ui = "documents")]
    static async Task A_pet_and_its_orders(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("effect Swift", "effect Iron Skin");
        await visit.Bring("Ana", new(2, 0, 3));
        // The invitation needs Ana's Oid, which is found by her name among the world's nodes. She
        // must have been brought in before, or First throws.
        SelvaneGroup.Instance!.SendInviteRequestMessage(new(visit.World.GetMobNodes().First(node => node.Name == "Ana").Oid));
        await visit.Master(path: 3);
        await tour.Press(Key.Alpha6);
        await tour.Until(() => Find<UISelvanePetCommands>().IsVisible);
        await tour.Seconds(1.5);
        // Makes the pet the target, so that the menu opened next is the pet's own.
        Find<UISelvanePetCommands>().SelectPet();
        await tour.Frames(5);
        await OfferForTarget(tour);
        await tour.PointAt(Shown("follow-button"));
        await tour.Seconds(0.5);
        await tour.Save("pet-orders");
        await tour.Press(Key.Escape);

        await visit.Receive("Bell Collar");
        await tour.Click(Find<UISelvanePetCommands>().uiDocument!.Root!.Need("icon"));
        var window = Find<UISelvanePetInventoryPanel>();
        // The collar can be dragged only once the pet's window is up, because its slots are the
        // goal of the drag.
        await tour.Until(() => window.IsVisible);
        await tour.Press(Key.I);
        await visit.Painted();
        await tour.Drag(Holding("Bell Collar"), window.Slots["Collar"]);
        await tour.Seconds(1);
        await tour.Save("pet");
    }

    static async Task OfferForTarget(Tour tour)
    {
        // A press and release of button 1, made by hand at the spot where PointAt has left the
        // pointer. The wait lets the menu open.
        await tour.PointAt(Shown("Target").Need("Icon"));
        await tour.Point(InputKind.PointerDown, Input.Pointer, button: 1);
        await tour.Point(InputKind.PointerUp, Input.Pointer, button: 1);
        await tour.Seconds(0.3);
    }
}
