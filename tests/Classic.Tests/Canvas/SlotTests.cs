/*
 * Covers icons in slots: dragging, clicking, splitting stacks, linking into the chat, cooldowns
 * and the cards that explain an item. Place is a slot that records what it is asked to do, so a
 * test can tell a cleared source from a discarded or used item. Slot puts one on the canvas with
 * its hover wired, Hold fills it with an icon, and the pointer is then moved as a player would
 * move it. What the slot was told, where the icon ended and whether the cursor is still marked are
 * compared afterwards.
 */
using Selvane;
using static Selvane.DraggableBehaviour;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class SlotTests
{
    /// <summary>
    /// A point on the screen with no slot beneath it, where a drop meets no target.
    /// </summary>
    static readonly Vector2 world = new(1000, 300);

    /// <summary>
    /// Notes its calls in Told in the order they come and changes nothing itself, so the icon's own
    /// decisions stay visible.
    /// </summary>
    sealed class Place : CanvasDraggableSlot
    {
        public List<string> Told = [];
        public string State = ItemStates.Inventory, AtDrop = "takes";
        public bool IsOnBar;

        public override string ItemState => State;
        public override bool IsOnActionBar => IsOnBar;

        public CanvasSelvaneActivatable Hold(SelvaneInventoryItem item) => ShowIcon(item, ActivatableType.Item)!;

        /// <summary>
        /// Runs before the icon settles its drag, and so decides the outcome: "takes" names this
        /// slot as target, "refuses" forbids the discard, and another word leaves the icon to its
        /// own rule.
        /// </summary>
        public override void OnDrop(CanvasPointer eventData)
        {
            var icon = eventData.Dragged!.Get<CanvasSelvaneActivatable>();
            if (AtDrop == "takes") icon?.SetDropTarget(this);
            if (AtDrop == "refuses") icon?.PreventDiscard();
        }

        public override void ClearChildSlot() => Told.Add("cleared");
        public override void Discarded() => Told.Add("discarded");
        public override void Activate() => Told.Add("used");
    }

    /// <summary>
    /// Stands in for the bar that takes over a drag, and counts the swipes that ended.
    /// </summary>
    sealed class Bar : Component, ISwipedBar
    {
        public int Swipes;

        public void OnDrag(CanvasPointer pointer) { }
        public void OnEndDrag(CanvasPointer pointer) => Swipes++;
    }

    /// <summary>
    /// Hover comes through the relay, so MouseEntered has to be passed on by hand here.
    /// </summary>
    static Place Slot(float x, DraggableBehaviour behaviour = Standard)
    {
        var slot = Put($"""<Slot at="{x} 200"><CanvasRelay/></Slot>""").Add<Place>(made => made.SlotBehaviour = behaviour);
        slot.Get<CanvasRelay>()!.Hovered += isOver => slot.MouseEntered = isOver;
        return slot;
    }

    static bool IsMarked => SelvaneCursor.Instance!.CanvasIconBeingDragged;

    /// <summary>
    /// An icon moves only between slots of the same behaviour, and just the Standard source is then
    /// told to clear itself. Standard or SourceOnly onto Reference, and Standard onto Temporary,
    /// leave the icon where it was. Without a target a Standard icon is discarded over the world
    /// but not over a slot that ignores it; a Temporary one is discarded even there, unless the
    /// slot refuses.
    /// </summary>
    [Fact]
    public void An_icon_ends_its_drag_by_the_behaviour_of_both_slots() => OnTheCanvas(async visit =>
    {
        (DraggableBehaviour From, DraggableBehaviour? Onto, string AtDrop, bool Moves, string Told)[] cases =
        [
            (Standard, Standard, "takes", true, "cleared"),
            (Standard, Reference, "takes", false, ""),
            (Standard, Temporary, "takes", false, ""),
            (SourceOnly, Reference, "takes", false, ""),
            (Reference, Reference, "takes", true, ""),
            (Temporary, Temporary, "takes", true, ""),
            (Standard, null, "", false, "discarded"),
            (Standard, Standard, "ignores", false, ""),
            (Temporary, Standard, "ignores", false, "discarded"),
            (Temporary, Standard, "refuses", false, ""),
        ];
        foreach (var drag in cases)
        {
            // A missing target still gets a slot, but the icon is dropped over the world instead
            // of on it.
            Place from = Slot(-200, drag.From), onto = Slot(200, drag.Onto ?? Standard);
            onto.AtDrop = drag.AtDrop;
            var icon = from.Hold(Visit.Piece("Lampwort"));
            await visit.Game.Drag(Visitor.PlaceOf(icon), drag.Onto is null ? world : Visitor.PlaceOf(onto));

            var end = drag.Moves ? onto : from;
            // The case itself stands on both sides, so that a failure names it.
            Assert.Equal((drag, drag.Told, end.Object, false), (drag, string.Concat(from.Told), icon.Object.Parent, IsMarked));
            Assert.Equal(end.Box.OnScreen, icon.Box.OnScreen);
            // Source changes only for a Temporary icon that moved. One that moved between Standard
            // or Reference slots still names the slot it came from.
            Assert.Equal(drag.Moves && drag.From == Temporary ? onto : from, icon.Source);
            // Removed at once, because the next case puts its slots in the same places.
            from.Object.DestroyNow();
            onto.Object.DestroyNow();
        }
    });

    [Fact]
    public void Whatever_befalls_an_icon_in_flight_it_asks_for_nothing_and_frees_the_cursor() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var other = Visit.Piece("Moth Dagger");
        foreach (var fate in new[] { "destroyed", "switched off", "replaced", "orphaned" })
        {
            var slot = Slot(0);
            var icon = slot.Hold(Visit.Piece("Lampwort"));
            // Pressed and moved but not released, so the icon is in flight when its fate strikes.
            await game.PointAt(icon, InputKind.PointerDown);
            await game.Point(InputKind.PointerMove, world);
            Assert.True(IsMarked);
            if (fate == "destroyed") icon.Object.Destroy();
            if (fate == "switched off") icon.Object.Active = false;
            if (fate == "replaced") slot.Hold(other);
            if (fate == "orphaned") slot.Object.Destroy();
            await game.Frames();
            await game.Point(InputKind.PointerUp, world);
            await game.Frames(2);

            // An icon that survives must be back in its slot, and the release over the world must
            // not count as a discard.
            Assert.Equal((fate, false, 0, true), (fate, IsMarked, slot.Told.Count, icon.Destroyed || icon.Object.Parent == slot.Object));
            Assert.Equal(fate == "replaced", icon.ActivatableObject == other);
            slot.Object.DestroyNow();
        }
    });

    [Fact]
    public void A_linked_icon_stays_and_one_on_a_bar_hands_its_drag_over() => OnTheCanvas(async visit =>
    {
        Place home = Slot(-200), copy = Slot(0, Temporary), onBar = Slot(200, Reference);
        var icon = home.Hold(Visit.Piece("Lampwort"));
        icon.SetLink(copy.Hold(Visit.Piece("Lampwort")));
        copy.BackLink = icon;
        // A linked icon is dragged in vain: the slot hears nothing and the picture stays grey.
        await visit.Game.Drag(Visitor.PlaceOf(icon), world);
        Assert.Equal((0, PictureEffect.Grey), (home.Told.Count, icon.icoImage!.Effect));
        // Switching the copy off cuts the link from the icon's side and takes the grey away, while
        // the copy keeps its BackLink.
        copy.Object.Active = false;
        Assert.Equal((null, PictureEffect.None, icon), (icon.Link, icon.icoImage.Effect, copy.BackLink));

        await visit.Receive("Small Amrita", 5);
        var bar = onBar.Add<Bar>();
        onBar.IsOnBar = true;
        var shortCut = onBar.Hold(Visit.Piece("Small Amrita"));
        // On a bar the drag belongs to the ISwipedBar beside the slot, so the bar counts a swipe
        // and nothing is discarded. The caption is the total carried of that item, not the count
        // of the piece shown.
        await visit.Game.Drag(Visitor.PlaceOf(shortCut), world);
        Assert.Equal((1, 0), (bar.Swipes, onBar.Told.Count));
        Assert.Equal([$"{visit.Inventory.GetCountOfItem(visit.Carried("Small Amrita").templateId)}"], TextsOn(shortCut));
    });

    [Fact]
    public void A_click_pins_the_card_with_its_buttons_and_a_double_click_uses_the_item() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var tooltip = CanvasTooltip.Instance!;
        var slot = Slot(-300);
        var icon = slot.Hold(await visit.Receive("Small Amrita", 9));
        await game.Click(icon);
        // A card that merely hovered would go when the pointer leaves; this one must still be
        // there after 2.5 seconds.
        await game.Point(InputKind.PointerMove, world);
        await game.Seconds(2.5);
        Assert.True(tooltip.IsPinned && icon.selected!.Active);

        // One press of More makes the part to split off 2, which Divide then takes from the 9.
        await game.Click(Named("More"));
        await game.Click(Named("Divide"));
        await visit.Painted();
        Assert.Contains(visit.Inventory.CarriedItems, item => item is { name: "Small Amrita", count: 2 });
        await game.Click(Named("Use"));
        await game.Frames();
        Assert.False(tooltip.IsVisible || icon.selected.Active);

        // The third is a first one again.
        for (var click = 0; click < 3; click++) await game.Click(icon);
        await game.Frames();
        // One use comes from the button and one from the first two clicks. The third click starts
        // a new pair and pins the card again, which Escape then closes.
        Assert.Equal(["used", "used"], slot.Told);
        await game.Press(Key.Escape);
        Assert.False(tooltip.IsVisible);

        slot.State = ItemStates.None;
        // The pause separates this click from the earlier ones. With the state None a single click
        // already uses the item, bringing the count to 3.
        await game.Seconds(0.4);
        await game.Click(icon);
        Assert.Equal(3, slot.Told.Count);
    });

    [Fact]
    public void A_double_click_reaches_an_item_whose_cards_have_no_room_but_on_it() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var tooltip = CanvasTooltip.Instance!;
        var slot = Slot(0);
        var sword = Visit.Piece("Nightwarden");
        // Two worn pieces in the sword's slot bring their own cards for comparison, which leaves
        // no room beside the icon.
        Visit.Believe(Visit.Piece("Reedcutter", worn => worn.slot = sword.slot), Visit.Piece("Moth Dagger", worn => worn.slot = sword.slot));
        var icon = slot.Hold(sword);
        await game.Click(icon);
        await game.Frames();
        // Makes sure that the card really lies over the pointer, since otherwise the second click
        // would prove nothing.
        Assert.True(tooltip.IsPinned && tooltip.Object.Box!.Covers(Input.Pointer));
        await game.Click(icon);
        Assert.Equal(["used"], slot.Told);
    });

    [Fact]
    public void An_ability_keeps_nothing_of_the_item_that_it_replaces() => OnTheCanvas(visit =>
    {
        var slot = Slot(0);
        // A count of 3, a veil and a coloured border are what the ability must not inherit.
        var icon = slot.Hold(Visit.Piece("Nightwarden", swords => swords.count = 3));
        icon.SetActivatable(Abilities.Instance!.GetAbility(220550), ActivatableType.Ability, slot);
        Assert.Equal((0, false, Colour.White), (TextsOn(icon).Length, icon.overlay!.Enabled, icon.borderColorImage!.Colour));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_slot_that_was_switched_off_under_the_pointer_comes_back_unlit() => OnABareCanvas(async game =>
    {
        var slot = Put("<Slot/>");
        var light = slot.Find("light")!.Get<CanvasGroup>()!;
        await game.PointAt(slot.Box!);
        Assert.True(light.Shown);
        slot.Active = false;
        // The pointer leaves while the slot is off, so the slot cannot count on being told. It has
        // to come back unlit by itself.
        await game.Point(InputKind.PointerMove, world);
        slot.Active = true;
        await game.Frames();
        Assert.False(light.Shown);
    });

    [Fact]
    public void Alt_splits_a_stack_in_half_or_by_one() => OnTheCanvas(async visit =>
    {
        var slot = Slot(0);
        slot.Hold(await visit.Receive("Lampwort", 11));
        // Pressed and not released, so Alt holds for the clicks that follow.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftAlt, Modifiers = Modifiers.Alt });
        // Button 0 halves 11 into 6 and 5, then button 1 takes one from the 6, which leaves 1, 5
        // and 5. The second split needs the result of the first, hence the wait inside the loop.
        foreach (var button in new[] { 0, 1 })
        {
            await visit.Game.Click(slot, button);
            await visit.Painted();
        }
        Assert.Equal([1, 5, 5], visit.Inventory.CarriedItems.Where(item => item.name == "Lampwort").Select(item => item.count).Order());

        // With no places in the bags the split has nowhere to go, and the player must be told so.
        foreach (var bag in visit.Inventory.bags.Values) bag.numSlots = 0;
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Click(slot);
        await visit.Painted();
        Assert.Equal("There is no free place left.", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);
    });

    [Fact]
    public void Shift_links_an_item_into_the_chat_and_does_nothing_else() => OnTheCanvas(async visit =>
    {
        var slot = Slot(0);
        slot.Hold(await visit.Receive("Lampwort"));
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftShift, Modifiers = Modifiers.Shift });
        await visit.Game.Click(slot);
        await visit.Game.Frames(3);
        Assert.Contains("Lampwort", Qel.QelChatDock.Instance!.Get<Document>()!.Root!.Find<TextField>()!.Value);
        // The same click would otherwise pin the card, so with Shift held neither a use nor a
        // pinned card may follow.
        Assert.False(slot.Told.Count > 0 || CanvasTooltip.Instance!.IsPinned);
    });

    [Fact]
    public void An_icon_counts_its_cooldown_and_loses_its_veil_with_the_level() => OnTheCanvas(async visit =>
    {
        var sword = Slot(-200).Hold(Visit.Piece("Nightwarden"));
        var potion = Slot(0).Hold(await visit.Receive("Small Amrita", 5));
        Assert.True(sword.overlay!.Enabled);
        // The veil marks a sword that the level does not yet allow; it has to go when the level
        // changes, without the icon being set again.
        await visit.Arrange("level 47");
        Assert.False(sword.overlay.Enabled);

        potion.item!.Activate();
        await visit.Game.Until(() => potion.cooldownRun);
        Assert.EndsWith("s", potion.cooldownText!.Text);
        // Both the caption and the shade must be cleared at the end, not left at their last value.
        await visit.Game.Until(() => !potion.cooldownRun, seconds: 120);
        Assert.Equal(("", 0), (potion.cooldownText.Text, potion.cooldownImage!.FillAmount));
    });

    /// <summary>
    /// A unit is used only once it is exceeded: 3600 is still 60m and 86400 still 24h, but 86401 is
    /// 1d. Minutes are cut down, so 90.4 seconds is 1m. Seconds are rounded with halves going to
    /// the even number, so 1.5 and 2.5 both give 2s, and 0.4 gives 0, which is shown as nothing.
    /// </summary>
    [Theory]
    [InlineData(90.4, "1m")]
    [InlineData(3600, "60m")]
    [InlineData(86400, "24h")]
    [InlineData(86401, "1d")]
    [InlineData(0.4, "")]
    [InlineData(1.5, "2s")]
    [InlineData(2.5, "2s")]
    public void A_cooldown_is_told_in_its_largest_unit(double seconds, string caption) =>
        Assert.Equal(caption, CanvasSelvaneActivatable.CooldownCaption(seconds));

    [Fact]
    public void An_item_cell_shows_what_it_is_given_and_calls_back_only_when_its_owner_asks() => OnTheCanvas(async visit =>
    {
        var cell = Put("<ItemCell/>").Get<CanvasItemDisplay>()!;
        var calls = 0;
        cell.SetItemData(Visit.Piece("Lampwort", herb => herb.count = 2), _ => calls++);
        // A click by pointer shows the card but must not run the callback; ItemClicked does that.
        await visit.Game.Click(cell);
        Assert.Equal((0, true, "2"), (calls, CanvasTooltip.Instance!.IsVisible, TextsOn(cell).Single()));
        cell.ItemClicked();
        // Reset also drops the callback, so the second ItemClicked leaves the count at 1, and
        // hovering over the empty cell brings up no card.
        cell.Reset();
        cell.ItemClicked();
        cell.MouseEntered = true;
        Assert.Equal((1, false, false, false), (calls, CanvasTooltip.Instance.IsVisible, cell.itemIcon!.Enabled, cell.itemQuality!.Enabled));
    });
}
