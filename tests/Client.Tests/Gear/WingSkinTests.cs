/*
 * Checks when a player's wing effect is replaced by the wing skin, which takes both the wish for
 * it and patron tier 2. The tests start a wing effect, change the wish or the tier, and use Wears
 * to wait until the names on the body match. They cover the player, another player as seen from
 * outside, and wings that come from a mere adornment.
 */
using Qel;
using Selvane;

namespace Tests.Gear;

public class WingSkinTests
{
    const string Usual = "FX_status_PFX_MSP", Aura = "FX_status_" + QelWingSelect.SkinAuraFx;

    /// <summary>
    /// Waits until the wing parts are exactly those named, so one too many fails like one missing.
    /// Both lists are sorted because the order of parts in the tree does not matter. Without names
    /// it waits until no wings are left.
    /// </summary>
    static Task Wears(Visit visit, SelvaneObjectNode who, params string[] wings) => visit.Game.Until(
        () => who.SceneObject!.Tree().Select(part => part.Name)
            .Where(name => name is QelWingSelect.SkinName || name.StartsWith(Usual, StringComparison.Ordinal))
            .Order().SequenceEqual(wings.Order()),
        what: $"{who.Name} wears {string.Join(", ", wings)}");

    /// <summary>
    /// The plain name Wings is refused: it is the part of the body that the skin hangs from, as the
    /// last test shows.
    /// </summary>
    [Theory]
    [InlineData("PermaWings(Clone)", true), InlineData("wingsrecolorize_red", true), InlineData("Wings", false), InlineData(null, false)]
    public void Wing_effects_are_known_by_name(string? name, bool isOne) => Assert.Equal(isOne, QelWingSelect.IsWingCoord(name));

    [Fact]
    public void The_skin_replaces_the_wings_while_it_is_wanted_and_allowed() => Visit.ToTheYard(async visit =>
    {
        var me = visit.Player;
        Task RealmSays(string worn) => visit.Game.Until(() => me.Properties.GetValueOrDefault(QelWingSkin.Prop).Boxed as string == worn);
        await visit.Try("patron 2");
        Visit.Order("Status/PFX_MSP2", 1, me, me, length: 3000);
        await Wears(visit, me, Usual);

        QelWingSkin.Wanted = true;
        await Wears(visit, me, QelWingSelect.SkinName, Aura);
        await RealmSays("1");

        // The wish stays on while the tier falls. The realm must say 0 meanwhile, and the skin
        // must return with the tier without a new wish.
        await visit.Try("patron 1");
        await Wears(visit, me, Usual);
        await RealmSays("0");
        await visit.Try("patron 2");
        await Wears(visit, me, QelWingSelect.SkinName, Aura);
    });

    [Fact]
    public void Others_are_seen_in_the_skin_only_at_the_highest_tier() => Visit.ToTheYard(async visit =>
    {
        var ana = await visit.Bring("Ana", new(2, 0, 2), (world, her) => world.Try(her, "patron 1"));
        Visit.Order("Status/PFX_MSP2", 1, ana, ana, length: 3000);
        await visit.Switch("Ana", "wingskin", on: true);
        // At tier 1 the realm turns the wish down, and nothing about it reaches others.
        Assert.False(ana.PropertyExists(QelWingSkin.Prop));

        visit.InRealm(world => world.Try(world.Companion("Ana"), "patron 2"));
        await visit.Switch("Ana", "wingskin", on: true);
        await Wears(visit, ana, QelWingSelect.SkinName, Aura);
        await visit.Switch("Ana", "wingskin", on: false);
        await visit.Change(ana, ("level", 100));
        await Wears(visit, ana, Usual + "2");
    });

    [Fact]
    public void Wings_that_only_adorn_give_way_to_the_skin_and_it_ends_with_them() => Visit.ToTheYard(async visit =>
    {
        await visit.Try("patron 2");
        QelWingSkin.Wanted = true;
        // The skin has to be loaded first, so that it can take the place of the adornment's wings,
        // whose Halo must then be missing.
        await visit.Game.Until(() => QelWingSelect.SkinReady);
        await visit.Try("effect Winged");
        await visit.Game.Until(() => visit.Player.SceneObject!.FindFirst(QelWingSelect.SkinName)?.Parent?.Name == "Wings");
        Assert.Null(visit.Player.SceneObject!.FindFirst("Halo"));
        // Death ends the adornment, and the skin must go with it although it is still wanted.
        await visit.Die();
        await Wears(visit, visit.Player);
    });
}
