/*
 * Lets autoplay run for ten minutes of game time in one mode, with potions, orbs, a steady supply
 * of lions and one dummy that cannot be reached. Along the way it counts kills and wasted potions,
 * and at the end it checks that a single step by hand stops everything. The three sealed classes
 * supply the mode.
 */
using Qel;
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Fights;

/// <summary>Each mode plays in a class of its own, so that the three pass at the same time.</summary>
[Long]
public abstract class AutoPlayEnduranceTests(AutoPlayMode mode)
{
    [Fact]
    public void Ten_minutes_waste_nothing_and_end_with_one_step() => InTheYard(async visit =>
    {
        const int Oath = 8002, Stack = 20, Minutes = 10;
        await visit.Try("go Yard Market");
        await visit.Try("level 20");
        await visit.Master(Oath);
        var market = visit.Player.Position;
        // The wall stands 8 metres behind the player and the dummy 13, so the wall always lies
        // between the dummy and the market.
        Wall(market + new Vector3(0, 2, -8), new(40, 6, 0.3f));
        var walled = await visit.Summon("Practice dummy", new(0, 0, -13));
        var potions = visit.Controller.Get<AutoConsumableHandler>()!;
        potions.SetConsumableSlot(ConsumableType.HealthPotion, await visit.Receive("Small Amrita", Stack), refresh: true);
        potions.SetConsumableSlot(ConsumableType.OrbItem, await visit.Receive("Lamp Orb", Stack), refresh: true);
        potions.Enable();
        var givenUp = Lines($"skipping target {walled.Oid}");
        var play = AutoPlayTests.Start(visit, mode);
        // Not awaited here: the count runs beside the fight and ends once autoplay stops, so it
        // can be awaited only after the step by hand.
        var wasted = CountWastedPotions(visit, play, potions.useHPPotionAt);

        var lion = (SelvaneObjectNode?)null;
        // The first pass summons a lion without a kill before it, so the count starts at -1. It
        // becomes 0, which also brings the first pause.
        var slain = -1;
        for (var end = Clock.Time + Minutes * 60; Clock.Time < end; await visit.Game.Seconds(0.5))
        {
            if (lion?.CheckBooleanProperty("deadstate") is false) continue;
            // In the pause the walled one is the only foe.
            if (++slain % 10 == 0) await visit.Game.Seconds(10);
            // Summon takes an offset from the player, so his position is subtracted to keep the
            // lions at 0, 5 or 10 metres from the market.
            lion = await visit.Summon("Temple lion", market + new Vector3(0, 0, slain % 3 * 5) - visit.Player.Position);
        }

        Assert.True(play.IsAutoPlaying);
        Assert.InRange(slain, mode == AutoPlayMode.SupportOnly ? 0 : 25, mode == AutoPlayMode.SupportOnly ? 0 : 200);
        // Support picks no foe and so gives none up; the other modes must have tried the walled
        // one.
        Assert.Equal(mode == AutoPlayMode.SupportOnly, givenUp.Count == 0);
        Assert.Equal(QelSafeClient.Stat(walled, "health-max"), QelSafeClient.Stat(walled, "health"));
        // An orb burns for six minutes.
        Assert.Equal(Stack - 2, visit.Carried("Lamp Orb").count);
        await visit.Game.Hold(Key.S, 0.1);
        Assert.False(play.IsAutoPlaying);
        Assert.Equal(0, await wasted);
    });

    /// <summary>Those that went without health having been below the share since the one before.</summary>
    static async Task<int> CountWastedPotions(Visit visit, AutoPlayHandler play, float share)
    {
        var wasted = 0;
        var wasLow = false;
        for (var held = Held(); play.IsAutoPlaying; await visit.Game.Frames())
        {
            // The low moment is remembered, because the potion may already have healed him when
            // the count changes.
            wasLow |= visit.Stat("health") < share * visit.Stat("health-max");
            if (Held() == held) continue;
            if (!wasLow) wasted++;
            held = Held();
            wasLow = false;
        }
        return wasted;

        int Held() => visit.Inventory.CarriedItems.Where(item => item.name == "Small Amrita").Sum(item => item.count);
    }
}

public sealed class AbilityEnduranceTests() : AutoPlayEnduranceTests(AutoPlayMode.AbilityPriority);
public sealed class AttackEnduranceTests() : AutoPlayEnduranceTests(AutoPlayMode.NormalAttackPriority);
public sealed class SupportEnduranceTests() : AutoPlayEnduranceTests(AutoPlayMode.SupportOnly);
