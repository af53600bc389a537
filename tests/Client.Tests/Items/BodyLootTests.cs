using Qel;
using Selvane;

namespace Tests.Items;

/// <summary>What the slain still hold: the drops beside them are another matter.</summary>
[Long]
public class BodyLootTests
{
    static bool HasLoot(SelvaneObjectNode body) => body.CheckBooleanProperty("lootable");

    /// <summary>Lays a creature with its coins so far from the player.</summary>
    static async Task<SelvaneObjectNode> Lay(Visit visit, Vector3 away)
    {
        var place = visit.Player.Position + away;
        var id = 0L;
        visit.InRealm(world =>
        {
            var mire = world.Spawn("Mire", visit.Guest.Instance, new(place.X, place.Y, place.Z));
            mire.Set(new() { ["deadstate"] = true, ["health"] = 0 });
            world.Get<Realm.Items>().DropLoot(mire, visit.Guest);
            id = mire.Id;
        });
        await visit.Game.Until(() => visit.World.GetObjectNode(id) is { CreatedGo: true } body && HasLoot(body));
        return visit.World.GetObjectNode(id)!;
    }

    [Fact]
    public void The_use_key_leaves_nothing_in_the_bodies_around_nor_in_those_farther_off() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Settle();
        SelvaneObjectNode[] bodies = [await Lay(visit, new(0, 0, 4)), await Lay(visit, new(-7, 0, 2)), await Lay(visit, new(3, 0, 17))];
        for (var presses = 0; presses < 8 && bodies.Any(HasLoot); presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(3);
        }
        Assert.DoesNotContain(bodies, HasLoot);
    });

    [Fact]
    public void Full_bags_keep_nobody_from_the_coins() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("fill");
        await visit.Settle();
        await visit.Scatter(new(0, 0, 3), ("Moth Dagger", 1));
        await visit.Landed(1);
        await Lay(visit, new(0, 0, 4));
        await Lay(visit, new(0, 0, 13));
        var before = Coins();
        for (var presses = 0; presses < 3; presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(2);
        }
        // Each has at least four.
        Assert.True(Coins() >= before + 8, $"{Coins() - before} coins");

        long Coins() => visit.Inventory.GetMainCurrency(1)!.current;
    });

    [Theory]
    [InlineData(3.5f)]
    [InlineData(1.5f)]
    public void What_is_a_friends_does_not_keep_the_use_key_from_what_lies_farther_off(float away) => Visit.ToTheWorld(async visit =>
    {
        visit.Game.Expect("That loot belongs to Gopal.");
        await visit.GatherParty("Gopal");
        await visit.MeetCompanion("Gopal");
        NetworkAPI.SendRequest("sv.GROUP_SETTINGS", new() { ["roll"] = 1, ["dice"] = 0, ["grade"] = 0 });
        await visit.Settle();
        SelvaneObjectNode[] bodies = [await Lay(visit, new(0, 0, 14)), await Lay(visit, new(0, 0, away))];
        for (var presses = 0; presses < 4 && HasLoot(bodies[0]); presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(2);
        }
        Assert.Equal([false, true], bodies.Select(HasLoot));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_use_key_leads_nobody_to_a_body_out_of_a_fight(bool playsByItself) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foe = await visit.Summon("Practice dummy", new(0, 0, -2));
        if (playsByItself) visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        else await visit.Attack(foe);
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        await visit.MeetFoe(new(0, 0, 12), ("deadstate", true), ("lootable", true), ("health", 0));
        var stands = visit.Player.Position;
        for (var presses = 0; presses < 3; presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(0.7);
        }
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.5f);
        await visit.Game.Until(() => visit.Struck == foe.Oid, seconds: 3);
    });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void Whoever_loots_in_a_fight_goes_on_striking(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 30");
        await visit.Settle();
        var foe = await visit.Summon("Practice dummy", new(-1, 0, 1.5f));
        await visit.Attack(foe);
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        foreach (var isByKey in (bool[])[true, false])
        {
            var body = await Lay(visit, new(1.3f, 0, 1));
            await visit.Game.Seconds(0.5);
            if (isByKey) await visit.Game.Press(Key.F);
            else if (ui is null && !touch) await visit.ClickAt(Visitor.PlaceOf(visit.Beckon.Need("ixn_btn")));
            else
            {
                // Twice, as many players do out of habit.
                await visit.ClickAt(Visit.OnScreen(body));
                await visit.Game.Seconds(0.2);
                await visit.ClickAt(Visit.OnScreen(body));
            }
            await visit.Game.Seconds(3);
            Assert.Equal((isByKey, foe.Oid, foe.Oid), (isByKey, ClientAPI.GetTargetOid(), visit.Struck));
        }
    }, new() { Ui = ui, Touch = touch });

    [Fact]
    public void A_body_that_has_been_emptied_is_no_longer_the_target() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var body = await Lay(visit, new(1, 0, 2.5f));
        await visit.ClickAt(Visit.OnScreen(body));
        Assert.Equal(body.Oid, ClientAPI.GetTargetOid());
        await visit.Game.Press(Key.F);
        await visit.Game.Until(() => !HasLoot(body));
        Assert.Equal(-1, ClientAPI.GetTargetOid());
    });

    [Fact]
    public void A_body_below_a_heap_of_drops_is_offered() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Scatter(new(0.4f, 0, 0), [.. Enumerable.Repeat(("River Hide", 1), 24)]);
        await visit.Landed(24);
        var body = await Lay(visit, new(1.5f, 0, 0.8f));
        await visit.Game.Until(() => InteractWithObject.Instance!.NearestObjectNode?.Oid == body.Oid, seconds: 2);
    });
}
