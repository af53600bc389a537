/*
 * Checks the rules for targets: how many health bars one gets, how the layered bar moves, and
 * which targets have their frame hidden. The first and last test rewrite properties of the
 * visiting player, who serves as the target. The middle one needs no game, since HealthLayers is
 * driven by the seconds passed to it.
 */
using Qel;
using Selvane;

namespace Tests.Kit;

public class TargetRuleTests
{
    [Fact]
    public void Faction_then_type_then_health_decide_how_many_bars_a_target_has() => Visit.ToTheWorld(visit =>
    {
        // Faction 8 gives 5 bars whatever the type. Otherwise the type's entry counts, with 9 cut
        // to 5; an entry of 0 bars, or no entry, leaves the choice to health, which also stops at
        // 5.
        var rules = new QelBossHealthBars { mobTypeBars = [new(2, bars: 4), new(3, bars: 9), new(4, bars: 0)] };
        (EncodedValue Faction, EncodedValue Type, float Health, int Bars)[] cases =
        [
            (8, 2, 10, 5), (1, 2, 10, 4), (1, 3, 10, 5), (1, 4, 1_200_001, 3), (default, default, 400_000, 1), ("none", -1, 9e9f, 5),
        ];
        foreach (var (faction, type, health, bars) in cases)
        {
            visit.Player.Properties["faction"] = faction;
            visit.Player.Properties["mobType"] = type;
            Assert.Equal(bars, rules.ResolveBars(visit.Player, health));
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void A_fill_slides_within_a_bar_and_jumps_into_the_next()
    {
        var layers = new HealthLayers();
        (int, double, double) After(float health, float seconds)
        {
            layers.Follow(health, 1_000_000, bars: 5, seconds, fillSpeed: 6, trailSpeed: 1.2f);
            return (layers.BarsLeft, Math.Round(layers.Fill, 2), Math.Round(layers.Trail, 2));
        }
        Assert.Equal((4, 1, 1), After(800_000, 0));
        // Each of 5 bars holds 200,000, so 650,000 is a quarter of the fourth. In 0.1 s the fill
        // may move 0.6 and the trail 0.12, giving 0.4 and 0.88; the next call stops the fill at
        // 0.25.
        Assert.Equal((4, 0.4, 0.88), After(650_000, 0.1f));
        Assert.Equal((4, 0.25, 0.76), After(650_000, 0.1f));
        // On healing, the fill climbs by 0.6 to 0.85 and lifts the trail with it.
        Assert.Equal((4, 0.85, 0.85), After(800_000, 0.1f));
        Assert.Equal((3, 0.9, 0.9), After(580_000, 0.01f));
        // After runs first within the tuple, so FromTop and HasEdge are read at zero health.
        Assert.Equal(((1, 0, 0), 4, false), (After(0, 0.01f), layers.FromTop, layers.HasEdge));
    }

    [Fact]
    public void A_frame_hides_oneself_stalls_and_listed_factions_but_not_for_what_a_target_lacks() => Visit.ToTheWorld(visit =>
    {
        // The list holds 0 and int.MinValue so that a missing faction read as either number would
        // wrongly hide the target.
        var filter = new QelTargetVisibilityFilter { hiddenFactions = [int.MinValue, 0, 6] };
        var target = visit.Player;
        target.Properties.Remove("faction");
        Assert.True(filter.Hides(target));
        filter.hideSelf = false;
        Assert.False(filter.Hides(target));
        target.Properties["faction"] = 6;
        Assert.True(filter.Hides(target));
        // Faction 7 is not listed, so the shop flag alone must hide the target.
        target.Properties["faction"] = 7;
        target.Properties["playerShop"] = true;
        Assert.True(filter.Hides(target));
        return Task.CompletedTask;
    });
}
