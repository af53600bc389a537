/*
 * Checks the helpers that drink potions, burn orbs and empty corpses without a key being pressed.
 * Choose puts five of an item into a slot of the player's AutoConsumableHandler and enables it;
 * the tests then wait and count what was used. Requests are overheard from before the helper
 * starts, so that none is missed.
 */
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Fights;

/// <summary>Potions, orbs and corpses that take care of themselves.</summary>
public sealed class AutoHelpTests
{
    static async Task<AutoConsumableHandler> Choose(Visit visit, ConsumableType slot, string item)
    {
        var handler = visit.Controller.Get<AutoConsumableHandler>()!;
        handler.SetConsumableSlot(slot, await visit.Receive(item, 5), refresh: true);
        handler.Enable();
        return handler;
    }

    /// <summary>
    /// A hit of 50 leaves all five potions and one of 90 costs a single one, even though four
    /// seconds would leave time for more.
    /// </summary>
    [Theory]
    [InlineData(50, 5)]
    [InlineData(90, 4)]
    public void One_potion_is_drunk_below_half_health(int wound, int left) => InTheYard(async visit =>
    {
        await Choose(visit, ConsumableType.HealthPotion, "Small Amrita");
        await visit.Try($"hit {wound}");
        await visit.Game.Seconds(4);
        Assert.Equal(left, visit.Carried("Small Amrita").count);
    });

    [Fact]
    public void An_orb_whose_effect_never_shows_is_burnt_once() => InTheYard(async visit =>
    {
        var uses = Overhear(visit, "an item");
        // A feather does nothing for the living.
        await Choose(visit, ConsumableType.OrbItem, "Silfrijan");
        await visit.Game.Seconds(12);
        Assert.Single(uses);
    });

    [Fact]
    public void The_chosen_items_are_known_in_the_next_scene() => InTheYard(async visit =>
    {
        await Choose(visit, ConsumableType.ManaPotion, "Small Panaka");
        // The new handler has been told nothing, so the choice must be kept outside the component
        // that received it.
        Assert.Equal("Small Panaka", new SceneObject("Another camera").Add<AutoConsumableHandler>().ItemOf(ConsumableType.ManaPotion)?.name);
    });

    [Fact]
    public void Corpses_are_emptied_a_second_after_they_fall_while_the_effect_lasts() => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "/lootAll");
        var old = await visit.MeetFoe(new(1, 0, 2), ("lootable", true));
        var fresh = await visit.MeetFoe(new(-1, 0, 2));
        await visit.Game.Seconds(1.5);
        // One corpse could already be emptied, but without the effect nothing may be asked for.
        Assert.Empty(asked);
        Abilities.Instance!.PlayerEffects.Add(new() { id = 221112 });
        // The effect is written straight into the list, so the event has to be raised by hand.
        SelvaneEventSystem.DispatchEvent(EVENTS.EFFECT_UPDATE, "");
        await visit.Change(fresh, ("lootable", true));
        await visit.Game.Seconds(0.5);
        Assert.Empty(asked);
        await visit.Game.Seconds(1);
        await visit.Change(old, ("lootable", true));
        await visit.Game.Seconds(1.5);
        Assert.Equal(2, asked.Count);
    });
}
