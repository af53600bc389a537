/*
 * Drives the bag, bank and loot windows with a simulated pointer and keyboard and checks what ends
 * up in which slot. A test hands its body to OnTheCanvas, which supplies the Visit; where bags are
 * needed, OpenBags gives the items and presses I. Gifts fill the places from 0 upwards in the
 * order given, and the indexes used afterwards rely on that. Between an action and its check
 * stands a wait such as Painted, Landed or Until, because the outcome is not there at once.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Bags, bank and loot, worked by the pointer against the realm.</summary>
public class BelongingsTests
{
    /// <summary>
    /// A screen point that counts as open ground: what is let go here falls into the world, so a
    /// window that covered it would break the throwing test.
    /// </summary>
    static readonly Vector2 world = new(450, 400);

    static CanvasInventorySlot At(int place) => Find<CanvasInventory>().Slots[place];
    /// <summary>
    /// Reads a slot as count and name, such as "5 Lampwort", and gives null for an empty one, so
    /// that one comparison covers both what is there and how many.
    /// </summary>
    static string? Named(CanvasItemSlot slot) => slot.CurrentItem is { } item ? $"{item.count} {item.name}" : null;

    /// <summary>
    /// Turns "Lampwort 5" into the command "give Lampwort 5". Without gifts the list of commands is
    /// empty and the bags are just opened.
    /// </summary>
    static async Task OpenBags(Visit visit, params string[] gifts)
    {
        await visit.Arrange([.. gifts.Select(gift => "give " + gift)]);
        await visit.Game.Press(Key.I);
        await visit.Painted();
    }

    static async Task Drag(Visit visit, Component from, Component onto)
    {
        await visit.Game.Drag(from, onto);
        await visit.Painted();
    }

    [Fact]
    public void Dragging_moves_merges_swaps_and_never_leaves_an_icon_astray() => OnTheCanvas(async visit =>
    {
        await OpenBags(visit, "Lampwort 5", "Moth Dagger");
        await Drag(visit, At(0), At(7));
        Assert.Equal((null, "5 Lampwort"), (Named(At(0)), Named(At(7))));

        // Two of the five go to a stack of their own, which lands in the empty place 0. Dragged
        // onto the dagger in place 1 it swaps with it, since the items differ; dragged onto the
        // remaining 3 it merges with them to 5 again.
        Inventory.Instance!.CreateSplitStack(At(7).CurrentItem!, 2);
        await visit.Painted();
        await Drag(visit, At(0), At(1));
        Assert.Equal(("1 Moth Dagger", "2 Lampwort"), (Named(At(0)), Named(At(1))));
        await Drag(visit, At(1), At(7));
        Assert.Equal((null, "5 Lampwort"), (Named(At(1)), Named(At(7))));

        // News that comes in mid-flight changes nothing under the hand.
        await visit.Game.PointAt(At(0), InputKind.PointerDown);
        // The drag is spelled out as down, move, move and up, so that the new item can arrive
        // between picking up and letting go.
        await visit.Game.Point(InputKind.PointerMove, world);
        await visit.Receive("Small Amrita");
        await visit.Game.PointAt(At(9), InputKind.PointerMove);
        await visit.Game.PointAt(At(9), InputKind.PointerUp);
        await visit.Painted();
        Assert.Equal(("1 Moth Dagger", false), (Named(At(9)), SelvaneCursor.Instance!.CanvasIconBeingDragged));
        // An icon left where the pointer dropped it would still belong to the right slot, so its
        // rectangle on the screen is compared with that of the slot.
        Assert.All(Find<CanvasInventory>().Slots.Where(slot => slot.CurrentItem is not null),
            slot => Assert.Equal(slot.Box.OnScreen, slot.CanvasActivatable!.Box.OnScreen));
    });

    [Fact]
    public void Only_what_is_let_go_over_the_world_is_thrown_away_and_with_Shift_after_a_question() => OnTheCanvas(async visit =>
    {
        await OpenBags(visit, "Lampwort 5", "Moth Dagger");
        // Let go over the action bar, the stack is neither dropped nor moved: a window under the
        // pointer is not the world.
        await visit.Game.Drag(Visitor.PlaceOf(At(0)), Visitor.PlaceOf(Find<CanvasActionBar>()));
        await visit.Painted();
        Assert.Equal("5 Lampwort", Named(At(0)));

        await visit.Game.Drag(Visitor.PlaceOf(At(0)), world);
        await visit.Landed(1);
        Assert.Null(Named(At(0)));

        // Shift is fed as a key that stays down during the whole drag and is released before the
        // question is answered, so that it does not reach into later input.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftShift, Modifiers = Modifiers.Shift });
        await visit.Game.Drag(Visitor.PlaceOf(At(1)), world);
        Input.Feed(new(InputKind.KeyUp) { Key = Key.LeftShift });
        await visit.Decline();
        Assert.Equal("1 Moth Dagger", Named(At(1)));
        // The one drop is the Lampwort from before; the declined dagger has added none.
        Assert.Single(visit.Drops);
    });

    [Fact]
    public void A_bag_is_put_on_and_taken_off_and_each_opens_a_panel_of_its_own() => OnTheCanvas(async visit =>
    {
        await OpenBags(visit, "Reed Pouch");
        var bags = Find<CanvasInventory>();
        var bar = Find<CanvasBagBar>();
        // Counted before the pouch is put on, as the measure for both directions: more active
        // slots with it, exactly this number once it is off again.
        var before = bags.Slots.Count(slot => slot.IsActive);
        await Drag(visit, At(0), bags.BagSlots[1]);
        Assert.True(bags.Slots.Count(slot => slot.IsActive) > before && bags.BagSlots[1].Bag is not null);

        // Three buttons are clicked though there are bags in the first two places alone, so the
        // third panel has to stay shut.
        foreach (var button in bar.bagButtons.Take(3)) await visit.Game.Click(button);
        await visit.Game.Frames(2);
        Assert.Equal([true, true, false], bar.bagPanels.Take(3).Select(panel => panel.Open));
        Rect AreaOf(int panel) => bar.bagPanels[panel].Object.Box!.OnScreen;
        Assert.False(AreaOf(0).Overlaps(AreaOf(1)), $"{AreaOf(0)} {AreaOf(1)}");

        // Taking the bag off while its panel is open must close that panel as well, or it would
        // show slots that are gone.
        await Drag(visit, bags.BagSlots[1], At(3));
        Assert.Equal((before, false), (bags.Slots.Count(slot => slot.IsActive), bar.bagPanels[1].Open));
        Assert.NotNull(Named(At(3)));
    });

    [Fact]
    public void Escape_closes_the_window_in_front() => OnTheCanvas(async visit =>
    {
        await OpenBags(visit);
        await visit.Game.Press(Key.C);
        // The character window was opened last and lies in front. The click on the title bar
        // brings the bags forward, so the first Escape takes them and the second the character
        // window.
        await visit.Game.Click(Find<CanvasInventory>().titleBar!);
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (Find<CanvasInventory>().IsOpen, Find<CanvasCharacterPanel>().IsOpen));
        await visit.Game.Press(Key.Escape);
        Assert.False(Find<CanvasCharacterPanel>().IsOpen);
    });

    [Fact]
    public void The_bank_stores_and_gives_back_by_drag_and_by_use() => OnTheCanvas(async visit =>
    {
        await OpenBags(visit, "Lampwort 5", "Moth Dagger");
        Inventory.Instance!.RequestBankInfo();
        await visit.Painted();
        var bank = Find<CanvasBank>();
        await Drag(visit, At(0), bank.Slots[4]);
        // A click on the dagger brings up its card, and Move there sends it to the first free
        // place of the bank, which is 0 although the Lampwort lies in 4.
        await visit.Game.Click(At(1));
        await visit.Game.Click(Stand.Named("Move"));
        await visit.Painted();
        Assert.Equal(("1 Moth Dagger", "5 Lampwort"), (Named(bank.Slots[0]), Named(bank.Slots[4])));

        await Drag(visit, bank.Slots[4], At(6));
        // Activating a slot of the bank is the way back without a drag: the dagger goes to the
        // first free place of the bags, again 0.
        bank.Slots[0].Activate();
        await visit.Painted();
        Assert.Equal(("1 Moth Dagger", "5 Lampwort"), (Named(At(0)), Named(At(6))));

        // Closed, it takes nothing any more.
        bank.Hide();
        // The level is raised first, so that the outcome depends on the bank alone: with it
        // hidden, activating the dagger puts it on instead of storing it.
        await visit.Try("level 40");
        At(0).Activate();
        await visit.Painted();
        Assert.Contains(Inventory.Instance.equippedItems.Values, item => item.name == "Moth Dagger");
    });

    [Fact]
    public void A_corpse_is_emptied_row_by_row_or_all_at_once_and_then_closes() => OnTheCanvas(async visit =>
    {
        var loot = Find<CanvasLootList>();
        await Search(visit);
        // The entry is looked up anew in each round, as a row vanishes once its loot is taken.
        // Five rounds are the limit, so a window that does not close fails the check below instead
        // of looping for ever.
        for (var row = 0; row < 5 && loot.IsOpen; row++)
        {
            await visit.Game.Click(Scenes.FindComponent<CanvasLootListEntry>()!);
            await visit.Painted();
        }
        // An open window would silence the keys of the weapons.
        Assert.False(loot.IsOpen || SelvaneSettings.Instance!.isWindowOpened());
        // Loot may be things or money, so both are added up; either alone could rightly be zero.
        var taken = visit.Inventory.CarriedItems.Sum(item => item.count) + visit.Inventory.currencies.Values.Sum(money => money.current);
        Assert.True(taken > 0);

        await Search(visit);
        loot.LootAll();
        await visit.Painted();
        // Tells the emptied, closed window that icons have changed. Such news must not open it
        // again, and two frames give it the time to do so.
        SelvaneEventSystem.DispatchEvent(EVENTS.ITEM_ICON_UPDATE, "");
        await visit.Game.Frames(2);
        Assert.False(loot.IsOpen);
    });

    [Fact]
    public void What_a_vein_yields_is_taken_by_a_click() => OnTheCanvas(async visit =>
    {
        const int Vein = 7;
        Crafting.Instance!.HarvestResource(Vein);
        // The window opens after the request has been answered, so the test waits for it instead
        // of counting frames.
        await visit.Game.Until(() => Find<CanvasResourceLootList>().IsOpen);
        await visit.Game.Frames(2);
        for (var row = 0; row < 5 && Find<CanvasResourceLootList>().IsOpen; row++)
        {
            await visit.Game.Click(Scenes.FindComponent<CanvasResourceLootListEntry>()!);
            await visit.Painted();
        }
        Assert.False(Find<CanvasResourceLootList>().IsOpen);
        Assert.NotEmpty(visit.Inventory.CarriedItems);
    });

    /// <summary>
    /// Opens the loot window on a corpse and lets two more frames pass before a caller reaches for
    /// its rows.
    /// </summary>
    static async Task Search(Visit visit)
    {
        await visit.SearchCorpse(static () => Find<CanvasLootList>().IsOpen);
        await visit.Game.Frames(2);
    }

    [Fact]
    public void Loaded_arrows_are_taken_out_of_their_slot_and_a_bell_is_rung_beside_the_open_bank() => OnTheCanvas(async visit =>
    {
        await OpenBags(visit, "Heron's Bow", "Reed Arrows 50", "Temple Lion's Bell");
        // Finds the slot by its item, since places shift as arrows are loaded and unloaded. It
        // throws if nothing in the bags has that name.
        CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == item);
        Holding("Reed Arrows").Activate();
        await visit.Game.Until(() => visit.Inventory.equippedAmmo is not null);
        await visit.Painted();
        Find<CanvasCharacterEquipFrame>().ammoSlot2!.Activate();
        // Without this wait the unloading could still be under way when the bank opens.
        await visit.Game.Until(() => visit.Inventory.equippedAmmo is null);

        Find<CanvasBank>().Show();
        await visit.Painted();
        // The listening has to begin before the click. With the bank open, a click that stored the
        // bell would show up here as a request; 0 requests and 1 bell in the bags mean it was rung
        // and kept.
        var used = visit.Overhear(static request => request.Contains("STORE_ITEM_IN_BANK", StringComparison.Ordinal));
        await visit.Game.Click(Holding("Temple Lion's Bell"));
        await visit.Game.Frames(3);
        await visit.Game.Click(Stand.Named("Use"));
        await visit.Painted();
        Assert.Equal((0, 1), (used.Count, visit.CountOf("Temple Lion's Bell")));
    });
}
