/*
 * Checks the prompt of the nearest thing to interact with, from the verb it offers to what the use
 * key or a click on it brings about. The tests put the player beside a fixture, an altar or fallen
 * foes, wait for the finder to take notice, press, and then look at the bags, the windows or the
 * bodies. AmongFixtures starts a visit whose realm has chests, stations and veins before the
 * player arrives; the others use the ordinary world.
 */
using Qel;
using Selvane;

namespace Tests.Interaction;

public class PromptTests
{
    static readonly Vector3 beside = new(1.3f, 0, 0);

    static InteractWithObject Finder => InteractWithObject.Instance!;

    static void AmongFixtures(Func<Visit, Task> body) => Visit.ToTheYard(body, prepare: world =>
    {
        world.Inhabit<Realm.Fixtures>();
        world.Inhabit<Realm.Workshops>();
    });

    [Theory]
    [InlineData("Pilgrims' Chest", "Small Amrita"), InlineData("Lost Parcel", "River Hide")]
    public void A_chest_or_a_parcel_gives_what_it_holds_once(string name, string item) => AmongFixtures(async visit =>
    {
        await visit.StandAt(name, beside);
        Assert.Equal("loot", Finder.Verb);
        await visit.Game.Press(Key.F);
        // Besides the item in the bags, the finder must have let go of the name, which shows that
        // the emptied thing is not offered again.
        await visit.Game.Until(() => visit.Inventory.CarriedItems.Any(carried => carried.name == item) && Finder.TargetName != name);
    });

    [Fact]
    public void A_station_is_used_and_a_vein_gathered() => AmongFixtures(async visit =>
    {
        await visit.StandAt("Anvil", beside);
        await visit.Game.Press(Key.F);
        Assert.Equal("Anvil", Crafting.Instance!.StationType);
        await visit.Game.Until(static () => GameWindow.AnyOpen);
        // Closes the window that the anvil opened before the walk to the vein.
        await visit.Game.Press(Key.Escape);

        await visit.StandAt("Moon Iron Vein", beside);
        Assert.Equal("gather", Finder.Verb);
        var vein = Finder.NearestObjectNode!.SceneObject!.Get<ResourceNode>()!;
        await visit.Game.Until(() => vein.cursorIcon is not null);
        // Whoever is still settling breaks off what they begin.
        await visit.Game.Seconds(1.5);
        await visit.Answered();
        await visit.Game.Press(Key.F);
        await visit.Game.Until(static () => SelvaneClipMixerDriver.LocalPlayer!.OneShot?.Name == "Quarry");
        // Either is a good outcome: the gathering window is open, or the ore is already in the
        // bags by the time of the look.
        await visit.Game.Until(() => QelGatherWindow.IsOpen || visit.Inventory.CarriedItems.Any(carried => carried.name == "Moon Iron Ore"));
        await visit.Game.Until(() => !Finder.HasTarget);
    });

    [Fact]
    public void An_altar_is_offered_only_from_where_it_can_be_used() => Visit.ToTheWorld(async visit =>
    {
        var altar = new SceneObject("Altar").Add<QelAltarStation>();
        // The limit lies between 8.5 and 9.5. The distance is repeated in the compared pair so
        // that a failure names the case.
        foreach (var (away, isOffered) in ((float, bool)[])[(8.5f, true), (9.5f, false)])
        {
            altar.Object.Position = visit.Player.Position + new Vector3(away, 0, 0);
            await visit.Game.Seconds(0.3);
            Assert.Equal((away, isOffered), (away, Finder.HasTarget && Finder.TargetName == altar.displayName));
        }
    });

    [Fact]
    public void Foes_that_fall_at_arms_length_are_looted_one_after_the_other_without_a_step() => Visit.ToTheWorld(async visit =>
    {
        // The first foe lies 1 away and the second 1.7. The loop below expects them in this order,
        // nearest first, while the player stays put.
        SelvaneObjectNode[] foes = [await visit.Summon("Mire", new(1, 0, 0)), await visit.Summon("Mire", new(-1.7f, 0, 0))];
        await visit.Game.Seconds(0.3);
        // Living foes must give no prompt, even this close.
        Assert.False(Finder.HasTarget);
        foreach (var foe in foes) await visit.Slay(foe);
        foreach (var foe in foes)
        {
            await visit.Game.Seconds(0.5);
            await visit.Game.Until(() => Finder.HasTarget && Finder.NearestObjectNode!.Oid == foe.Oid);
            await visit.Game.Press(Key.F);
            await visit.Game.Until(() => !foe.CheckBooleanProperty("lootable"));
        }
        await visit.Game.Until(() => !Finder.HasTarget);
    });

    [Fact]
    public void Quick_presses_on_the_prompt_loot_all_who_have_fallen_and_lead_nowhere() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var stands = visit.Player.Position;
        List<SelvaneObjectNode> foes = [];
        for (var i = 0; i < 4; i++) foes.Add(await visit.Summon("Mire", new(1 + 0.3f * i, 0, 0.5f * i - 1)));
        foreach (var foe in foes) await visit.Slay(foe);
        await visit.Game.Seconds(1);
        // The place is measured once and clicked again and again. A click that comes while the
        // prompt is gone falls on the world behind it, and that must not make the player walk, as
        // the distance at the end shows.
        var prompt = Visitor.PlaceOf(visit.Beckon.Need("ixn_btn"));
        // At most 12 clicks for 4 bodies, so some may go astray, and the loop ends early once
        // nothing is left to loot.
        for (var i = 0; i < 12 && foes.Exists(static foe => foe.CheckBooleanProperty("lootable")); i++)
        {
            await visit.ClickAt(prompt);
            await visit.Game.Seconds(0.12);
        }
        Assert.DoesNotContain(foes, static foe => foe.CheckBooleanProperty("lootable"));
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.2f);
    });

    [Fact]
    public void A_summon_at_heel_does_not_hide_whom_the_player_means() => Visit.ToTheWorld(async visit =>
    {
        // The wolf stands at 0.9 from the player, where it could take the prompt. There is no
        // assertion: the test passes if Tollan can be addressed all the same.
        await visit.Summon("Wolf", new(-0.9f, 0, 0));
        await visit.Address("Tollan");
    });
}
