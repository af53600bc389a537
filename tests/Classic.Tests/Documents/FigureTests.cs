/*
 * Plays through the character sheet, the panel for other characters and the two pet windows, and
 * compares what their slots hold with the body that is drawn beside them. A test arranges goods or
 * people through the visit, works a window by pointer or by a direct call, waits for frames or a
 * condition, and then reads the slots, labels and style classes. The waits belong to the steps,
 * since a drag or click is answered by the realm before the window can show its result. The small
 * readers at the top serve the tests below.
 */
using Qel;
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>The windows that show somebody amid what they wear, worked by the pointer against the realm.</summary>
public class FigureTests
{
    static Element Shown(UISelvaneWindowBase window, string name) => window.uiDocument!.Root!.Need(name);

    static string TextOf(UISelvaneWindowBase window, string name) => window.uiDocument!.Root!.Need<Label>(name).Text;

    /// <summary>
    /// Yields null without a body, but a body must carry the appearance component, or the call
    /// throws. That lets a check tell an armed figure from a missing one.
    /// </summary>
    static string? InHand(SceneObject? body) => body?.Get<SelvaneMobAppearance>()!.GetWeaponName();

    [Fact]
    public void What_is_dragged_onto_the_sheet_is_seen_on_the_figure_and_each_set_holds_its_own() => InTheDocuments(async visit =>
    {
        // The order of the gifts decides the bag places: the drags below expect the sword in slot
        // 0 and the spear in slot 1.
        await visit.Arrange("level 60", "give Nightwarden", "give Ford Spear");
        var sheet = Find<UISelvaneCharacterProfileManager>();
        var bags = Find<UISelvaneInventory>();
        sheet.Show();
        bags.Show();
        await visit.Painted();
        string? Worn(string slot) => sheet.Slots[slot].item?.name;
        // Looked up anew at each call, so that the check after Hide sees the present state and not
        // a body kept from earlier.
        SceneObject? Figure() => SelvaneSettings.Instance!.characterAvatar.Live();

        await visit.Game.Drag(bags.Slots[0], sheet.Slots["Main Hand"]);
        await visit.Painted();
        var sword = InHand(Figure());
        Assert.Equal(("Nightwarden", null, true), (Worn("Main Hand"), Worn("Off Hand"), sword is not null));
        await visit.Game.Drag(bags.Slots[1], sheet.Slots["Main Hand"]);
        await visit.Painted();
        // One drag of the spear fills both hands, whereas the sword left the off hand empty. It
        // also takes the sword's place without the sword being removed first.
        Assert.Equal(("Ford Spear", "Ford Spear"), (Worn("Main Hand"), Worn("Off Hand")));
        Assert.NotEqual(sword, InHand(Figure()));

        await visit.Game.Click(Shown(sheet, "button-Set-2"));
        await visit.Painted();
        // The second set starts empty. The spear stays with the first set, and is dragged out of
        // it below.
        Assert.Equal((null, true), (Worn("Main Hand"), Shown(sheet, "button-Set-2").Classes.Contains("equip-set-selected")));

        await visit.Game.Click(Shown(sheet, "button-Set-1"));
        await visit.Painted();
        await visit.Game.Drag(sheet.Slots["Main Hand"], bags.Slots[5]);
        await visit.Painted();
        Assert.Equal((null, "Ford Spear"), (Worn("Main Hand"), bags.Slots[5].item?.name));
        await visit.Receive("Reed Arrows");
        await visit.Painted();
        // The arrows go to whichever place is free, hence the search by name.
        await visit.Game.Drag(bags.Slots.First(slot => slot.item?.name == "Reed Arrows"), sheet.Slots["Ammo"]);
        await visit.Painted();
        Assert.Equal("Reed Arrows", Worn("Ammo"));

        // Nobody is drawn, or stands about, for a closed window.
        sheet.Hide();
        Assert.Null(Figure());
    });

    [Fact]
    public void Somebody_else_is_shown_as_he_is_and_one_without_a_body_changes_nothing() => InTheDocuments(async visit =>
    {
        var ana = await visit.BringArmed("Ana", new(2, 0, 0), "Nightwarden", enchanted: 9);
        var window = Find<UISelvaneOtherCharacterPanel>();
        window.UpdateCharacterData(ana.Oid);
        await visit.Game.Frames(2);
        Assert.Equal(("ANA", true, false), (TextOf(window, "Window-title"), window.IsVisible, window.Slots["Main Hand"].Need("ghost").Displayed));
        var figure = SelvaneSettings.Instance!.otherCharacterAvatar!;
        Assert.NotNull(InHand(figure));

        var other = await visit.Summon("Practice dummy", new(0, 0, 3));
        await visit.Change(other, ("model", "../nobody"));
        window.UpdateCharacterData(other.Oid);
        window.UpdateCharacterData(long.MaxValue);
        // Neither the dummy, whose model names nothing that can be loaded, nor an id that belongs
        // to nobody may replace Ana: the window keeps her id and the very same figure.
        Assert.Equal((ana.Oid, figure), (window.Id, SelvaneSettings.Instance.otherCharacterAvatar));
    });

    [Fact]
    public void The_pages_of_the_sheet_go_round_and_those_of_others_end_at_the_first() => InTheDocuments(async visit =>
    {
        var sheet = Find<UISelvaneCharacterProfileManager>();
        var other = Find<UISelvaneOtherCharacterPanel>();
        // Reads the label straight after the turn with no frame between, so the page count has to
        // be written within the call.
        string PageAfter(UISelvaneFigureWindow window, Action turn)
        {
            turn();
            return TextOf(window, "stat-page");
        }
        // Seventeen rows make three pages, which fits a page of six to eight rows. The count
        // differs from the sheet's two pages, so the two windows cannot be mistaken for each
        // other.
        other.StatsName = [.. Enumerable.Repeat(new UIStat("level", "Level"), 17)];
        // Back from page 1 lands on page 2 of 2, and forward from there on page 1 again. The other
        // panel, turned back from its first page, stays at 1 of 3.
        Assert.Equal("2 / 2", PageAfter(sheet, sheet.OnPrevClick));
        Assert.Equal("1 / 2", PageAfter(sheet, sheet.OnNextClick));
        Assert.Equal("1 / 3", PageAfter(other, other.OnPrevClick));
        await visit.Game.Frames(1);
    });

    [Fact]
    public void A_wolf_is_called_ordered_dressed_and_sent_away() => InTheDocuments(async visit =>
    {
        var panel = Find<UISelvanePetCommands>();
        var window = Find<UISelvanePetInventoryPanel>();
        await visit.Master(path: 3);
        visit.UseSlot("Call the Wolf");
        await visit.Game.Until(() => panel.IsVisible && panel.uiDocument!.Root!.Find<Label>("info")?.Text == "5 (1/1)");

        await visit.Game.Click(Shown(panel, "passive-button"));
        await visit.Game.Frames(2);
        Assert.Equal(("Wolf", true, false), (QelSafeClient.Target?.Name, IsMarked("passive"), IsMarked("defensive")));

        var foe = await visit.Summon("Practice dummy", new(0, 0, 4));
        // Calling the wolf left it as the target, so the dummy has to be targeted before the order
        // to attack. The order has worked once the dummy's health is below its maximum.
        ClientAPI.SetTarget(foe.Oid);
        await visit.Game.Click(Shown(panel, "attack-button"));
        await visit.Game.Until(() => QelSafeClient.Stat(foe, "health") < QelSafeClient.Stat(foe, "health-max"));

        // Another's answer opens nothing.
        SelvaneEventSystem.DispatchEvent(EVENTS.PET_INVENTORY_UPDATE, "");
        await visit.Game.Frames(2);
        Assert.False(window.IsVisible);

        await visit.Game.Click(Shown(panel, "icon"));
        await visit.Game.Until(() => window.IsVisible);
        await visit.Receive("Bell Collar");
        Find<UISelvaneInventory>().Show();
        await visit.Painted();
        await visit.Game.Drag(Find<UISelvaneInventory>().Slots[0], window.Slots["Collar"]);
        await visit.Game.Until(() => window.Slots["Collar"].item is not null);

        // Onto a place that is full: it goes to a free one.
        await visit.Receive("Lampwort");
        await visit.Painted();
        await visit.Game.Drag(window.Slots["Collar"], Holding("Lampwort"));
        await visit.Answered();
        await visit.Painted();
        var icons = Find<UISelvaneInventory>().Slots.Select(static slot => slot.UIActivatable?.item?.name).OfType<string>();
        // One of each proves that the swap neither lost nor doubled an item, and that the Lampwort
        // kept its existence although the collar was dropped on it.
        Assert.Equal((null, 1, 1), (window.Slots["Collar"].item, icons.Count(static name => name == "Bell Collar"), icons.Count(static name => name == "Lampwort")));

        // It is the pet's no more, wherever it goes then.
        visit.Inventory.DeleteItemStack(visit.Carried("Bell Collar"));
        await visit.Painted();
        Assert.Null(window.Slots["Collar"].item);

        await visit.Game.Click(Shown(panel, "despawn-button"));
        // Sending the wolf away must close the inventory too, not just the panel with the button.
        await visit.Game.Until(() => !panel.IsVisible && !window.IsVisible);

        bool IsMarked(string order) => Shown(panel, order + "-button").Classes.Contains("pet-button-selected");
    });
}
