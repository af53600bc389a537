using Selvane;

namespace Tests.Fights;

public sealed class AutoAttackTests
{
    static void Against(string creature, float metres, Func<Visit, SelvaneObjectNode, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foe = await visit.Summon(creature, new(0, 0, metres));
        await visit.Attack(foe);
        await body(visit, foe);
    });

    [Fact]
    public void The_player_walks_in_slays_and_lets_go_of_the_corpse() => Against("Mire", 12, async (visit, mire) =>
    {
        await visit.Game.Until(() => visit.Struck == mire.Oid);
        Assert.InRange(Vector3.Distance(mire.Position, visit.Player.Position), 2.1f, 2.55f);
        await visit.Game.Until(() => mire.CheckBooleanProperty("deadstate"));
        await visit.Game.Seconds(0.5);
        Assert.Equal((-1, 50), (visit.World.TargetId, visit.Stat("experience")));
    });

    [Fact]
    public void Who_walks_off_is_followed_until_one_step_by_hand() => Against("Practice dummy", 2, async (visit, dummy) =>
    {
        await visit.Game.Seconds(1);
        visit.InRealm(world => ((Realm.Creature)world.Home.Find(dummy.Oid)!).GoTo(new(0, 0, 12), 3));
        await visit.Game.Seconds(7);
        Assert.InRange(Vector3.Distance(dummy.Position, visit.Player.Position), 0, 3.5f);
        Assert.Equal(dummy.Oid, visit.Struck);
        await visit.Game.Hold(Key.S, 0.6);
        var place = visit.Player.Position;
        await visit.Game.Seconds(2);
        Assert.Equal(0, visit.Struck);
        Assert.InRange(Vector3.Distance(place, visit.Player.Position), 0, 0.5f);
    });

    [Fact]
    public void Somebody_who_was_only_selected_on_the_way_is_not_struck() => Against("Practice dummy", 12, async (visit, _) =>
    {
        ClientAPI.SetTarget((await visit.Summon("Mire", new(1, 0, 10))).Oid);
        await visit.Game.Seconds(4);
        Assert.Equal(0, visit.Struck);
    });

    [Fact]
    public void Dropping_the_target_ends_the_walk() => Against("Practice dummy", 20, async (visit, _) =>
    {
        await visit.Game.Seconds(0.5);
        ClientAPI.ClearTarget();
        await visit.Game.Seconds(3);
        Assert.InRange(visit.Player.Position.Z, 1, 5);
    });

    [Fact]
    public void Blows_go_on_after_an_ability() => Against("Practice dummy", 2, async (visit, dummy) =>
    {
        await visit.Game.Seconds(1);
        visit.Player.SetProperty("casting", true);
        AutoAttackController.Instance!.SendStopOnce();
        await visit.Game.Seconds(1);
        Assert.Equal(0, visit.Struck);
        visit.Player.SetProperty("casting", false);
        await visit.Game.Until(() => visit.Struck == dummy.Oid, seconds: 1);
    });
}
