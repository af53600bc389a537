/*
 * Checks the automatic play settings by dragging items between the bags, the consumable slots and
 * the action bar, and by using the settings panel. What the panel shows is compared with what
 * AutoConsumableHandler and AutoPlayHandler hold, and for mode and threshold also with the stored
 * preferences. Slots follow the handlers with a delay, so the tests wait with Until before they
 * look at an icon.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class AutoPlayTests
{
    /// <summary>
    /// Inactive slots are searched as well, so a slot is found even while its panel is hidden.
    /// </summary>
    static CanvasConsumableSlot SlotOf(ConsumableType type) =>
        Scenes.FindComponents<CanvasConsumableSlot>(inactive: true).First(slot => slot.slotType == type);

    [Fact]
    public void Potions_are_dragged_to_automatic_play_and_drunk_by_it() => OnTheCanvas(async visit =>
    {
        var potion = await visit.Receive("Small Amrita");
        var sword = await visit.Receive("Reedcutter");
        var bags = Find<CanvasInventory>();
        var panel = Find<CanvasAutoSettingsPanel>();
        // Finds the bag slot by item id and not by name, and throws if no slot holds the item.
        CanvasInventorySlot Holding(SelvaneInventoryItem item) => bags.Slots.First(slot => slot.CurrentItem?.itemId == item.itemId);
        panel.Show();
        bags.Show();
        await visit.Game.Frames(2);
        // Listening has to begin before the drag, or the refusal would go unrecorded.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Drag(Holding(sword), SlotOf(ConsumableType.HealthPotion));
        await visit.Game.Frames(2);
        Assert.Equal("Only consumable items can be placed here!", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);
        await visit.Game.Drag(Holding(potion), SlotOf(ConsumableType.HealthPotion));
        await visit.Game.Until(() => SlotOf(ConsumableType.HealthPotion).CanvasActivatable is not null);
        // The slot refers to the potion without taking it, so its icon must still be in the bags.
        Assert.NotNull(Holding(potion).CanvasActivatable);

        // The same button switches automatic play on and off; its "on" mark has to agree with the
        // handler.
        await visit.Game.Click(Named("Fight on"));
        Assert.True(Find<AutoConsumableHandler>().IsEnabled);
        Assert.True(Named("Fight on").Object.FindFirst("on")!.Active);
        await visit.Game.Click(Named("Fight on"));
        Assert.False(Find<AutoConsumableHandler>().IsEnabled);

        panel.ClearHP();
        await visit.Game.Until(() => SlotOf(ConsumableType.HealthPotion).CanvasActivatable is null);
    });

    [Fact]
    public void A_potion_of_automatic_play_is_dragged_to_another_place_and_out_again() => OnTheCanvas(async visit =>
    {
        var potion = await visit.Receive("Small Amrita");
        var handler = Find<AutoConsumableHandler>();
        Find<CanvasAutoSettingsPanel>().Show();
        // Fills the slot through the handler, so this test does not depend on dragging from the
        // bags.
        handler.SetConsumableSlot(ConsumableType.HealthPotion, potion, refresh: true);
        await visit.Game.Until(() => SlotOf(ConsumableType.HealthPotion).CanvasActivatable is not null);

        // Between two consumable slots a drag moves the potion: the mana slot gains it and the
        // health slot loses it.
        await visit.Game.Drag(SlotOf(ConsumableType.HealthPotion), SlotOf(ConsumableType.ManaPotion));
        await visit.Game.Until(() => SlotOf(ConsumableType.ManaPotion).CanvasActivatable is not null);
        await visit.Game.Until(() => SlotOf(ConsumableType.HealthPotion).CanvasActivatable is null);
        Assert.Null(handler.ItemOf(ConsumableType.HealthPotion));

        // Onto the action bar a drag copies instead. The bar gets the potion, and the icon must
        // return to its parent slot rather than stay where it was dropped.
        await visit.Game.Drag(SlotOf(ConsumableType.ManaPotion), Find<CanvasActionBar>().slots[9]);
        await visit.Painted();
        Assert.Equal((potion.name, SlotOf(ConsumableType.ManaPotion).Object),
            (visit.Bar[9].actionObject?.name, SlotOf(ConsumableType.ManaPotion).CanvasActivatable!.Object.Parent));

        // The button is no place for an item, so dropping the potion there clears the slot it came
        // from.
        await visit.Game.Drag(SlotOf(ConsumableType.ManaPotion), Named("Fight on"));
        await visit.Game.Until(() => SlotOf(ConsumableType.ManaPotion).CanvasActivatable is null);
        Assert.Null(handler.ItemOf(ConsumableType.ManaPotion));
    });

    [Fact]
    public void What_is_chosen_for_automatic_play_holds_at_once_and_is_kept() => OnTheCanvas(async visit =>
    {
        var panel = Find<CanvasAutoSettingsPanel>();
        panel.Show();
        await visit.Game.Frames(2);
        await visit.Game.Click(panel.modes[2]);
        // The slider counts in percent and the handler in fractions: 33 shows as "33%", is stored
        // as 33 and is used as 0.33. The comparison allows for rounding at three decimals.
        panel.hpThresholdSlider.Value = 33;
        Assert.Equal((AutoPlayMode.SupportOnly, "33%"), (Find<AutoPlayHandler>().mode, panel.hpThresholdLabel.Text));
        Assert.Equal(0.33f, Find<AutoConsumableHandler>().useHPPotionAt, 3);
        Assert.Equal((2, 33f), (Preferences.GetInt("AutoPlay_Mode"), Preferences.GetFloat("AutoConsume_HPThreshold")));
        // The defaults are the first mode and a threshold of one half, and the panel's own switch
        // has to follow them.
        panel.ResetToDefaults();
        Assert.Equal((AutoPlayMode.AbilityPriority, 0.5f, true),
            (Find<AutoPlayHandler>().mode, Find<AutoConsumableHandler>().useHPPotionAt, panel.modes[0].IsOn));

        panel.ClearMainSlots();
        await visit.Game.Frames(2);
        var asked = visit.Overhear(request => request == "combat.UPDATE_ACTIONBAR");
        Assert.Empty(asked);
        // Hiding the panel must not send the action bar to the realm either, so the same record is
        // checked a second time.
        panel.Hide();
        await visit.Game.Frames(2);
        Assert.Empty(asked);
    });
}
