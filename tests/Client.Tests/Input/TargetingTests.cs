/*
 * Checks how the player gets, keeps and loses a target, and how attacks and abilities walk up to
 * it. Foes are placed at chosen spots, a key, a call or a setting sets things going, and the
 * world's TargetId is read back, where −1 means nobody. Tests of attacks and abilities also wait
 * for a blow or a request to the realm, since the player must first cover the way.
 */
using Qel;
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class TargetingTests
{
    const int Gatebreaker = 220561, Ember = 220552;

    [Fact]
    public void The_target_key_steps_outward_through_living_foes_in_view_and_starts_anew_after_a_pause() => InTheYard(async visit =>
    {
        // Of the five, just the first two qualify: the others are dead, of reaction 1 or behind
        // the player, though some of them stand nearer.
        var far = await visit.MeetFoe(new(0, 0, 12));
        var near = await visit.MeetFoe(new(1, 0, 6), ("reaction", 0));
        await visit.MeetFoe(new(-1, 0, 3), ("health", 0));
        await visit.MeetFoe(new(-1, 0, 4), ("reaction", 1));
        await visit.MeetFoe(new(0, 0, -9));
        List<long> picked = [];
        // Presses in quick succession go to near, to far and round again to near. The fourth would
        // give far, but the pause of 2.1 seconds makes the search start anew.
        foreach (var pause in (double[])[0, 0, 0, 2.1])
        {
            await visit.Game.Seconds(pause);
            await visit.Game.Press(Key.Tab);
            picked.Add(visit.World.TargetId);
        }
        Assert.Equal([near.Oid, far.Oid, near.Oid, near.Oid], picked);

        // The near foe is √37 ≈ 6.1 away, so nobody suitable is left and the old target is dropped
        // as well.
        visit.Controller.ControllerSettings!.maxTargetDistance = 5;
        await visit.Game.Press(Key.Tab);
        Assert.Equal(-1, visit.World.TargetId);
    });

    [Fact]
    public void A_walk_lets_go_of_the_last_foe_but_not_of_a_friend() => InTheYard(async visit =>
    {
        foreach (var attackable in new[] { true, false })
        {
            var other = await visit.MeetFoe(new(0, 0, 6), ("attackable", attackable));
            ClientAPI.SetTarget(other.Oid);
            Journeys.WalkTo(visit.Player.Position + Vector3.Right * 3);
            Assert.Equal(attackable ? -1 : other.Oid, visit.World.TargetId);
        }
    });

    [Fact]
    public void A_journey_lets_go_of_whoever_could_not_be_chosen_at_its_end() => InTheYard(async visit =>
    {
        var friend = await visit.MeetFoe(new(0, 0, 5), ("attackable", false));
        foreach (var (reach, isKept) in ((float, bool)[])[(60, true), (10, false)])
        {
            visit.Controller.ControllerSettings!.maxTargetDistance = reach;
            ClientAPI.SetTarget(friend.Oid);
            // Setting the player down 20 further back makes the distance 5 + 20 = 25, inside 60;
            // the second time it grows to 45, beyond 10.
            visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(0, 0, -20)));
            await visit.Answered();
            await visit.Game.Seconds(0.2);
            Assert.Equal((reach, isKept), (reach, visit.World.TargetId == friend.Oid));
        }
    });

    [Fact]
    public void The_nearest_foe_is_the_one_with_the_shortest_route() => InTheYard(async visit =>
    {
        var beside = await visit.MeetFoe(new(0, 0, -2));
        var walled = await visit.MeetFoe(new(0, 0, 6));
        var open = await visit.MeetFoe(new(0, 0, 10));
        visit.Controller.TabTargetNearest();
        Assert.Equal(beside.Oid, visit.World.TargetId);

        // A route of −1 stands for no way at all. The foe at 10 wins over the one at 6 because its
        // way is shorter, 10 against 20.
        Assert.Equal(open.Oid, Pick(besides: -1, walleds: 20, opens: 10));
        // With nothing but a way of 60 on offer, the foe at a distance of 2 is taken even without
        // a route, until the wall below stands in between.
        Assert.Equal(beside.Oid, Pick(besides: -1, walleds: -1, opens: 60));
        Wall(visit.Player.Position + new Vector3(0, 1, -1), new(3, 3, 0.1f));
        await visit.Game.Frames();
        Assert.Equal(open.Oid, Pick(besides: -1, walleds: -1, opens: 60));

        var lines = Lines("[AutoPlay] no reachable");
        QelAutoTargetBlacklist.Block(open.Oid, 5, "stuck");
        Assert.Equal(-1, Pick(besides: -1, walleds: -1, opens: 60));
        // The two unreachable ones are those with −1; the skipped one is the blocked foe, whose
        // route of 60 no longer counts.
        Assert.Equal(["[AutoPlay] no reachable target among the nearest 3 (2 unreachable, 1 skipped)"], lines);

        long Pick(float besides, float walleds, float opens)
        {
            // Tells the foes apart by how far ahead they stand: −2, 6 and 10 fall into the three
            // cases.
            float Route(Vector3 from, Vector3 to) => (to.Z - from.Z) switch { < 0 => besides, < 8 => walleds, _ => opens };
            NearestOnFoot.Pick(visit.Player.SceneObject!, [open, walled, beside], Route);
            return visit.World.TargetId;
        }
    });

    [Fact]
    public void The_crosshair_takes_whom_it_meets_and_lets_go_when_asked_to() => InTheYard(async visit =>
    {
        visit.Listen("CROSSHAIR");
        var foe = await visit.MeetFoe(new(0, 0, 5));
        var rules = visit.Controller.ControllerSettings!;
        rules.softTargetMode = rules.autoSelectTargetByCrosshair = true;
        await visit.Game.Until(() => visit.World.TargetId == foe.Oid, seconds: 1);
        Assert.True(visit.Controller.CanvasCrosshair!.Active);

        visit.Controller.CameraYaw = 40;
        await visit.Game.Frames(3);
        // Turning the view away is not enough to lose the foe; that takes LoseLock as well.
        Assert.Equal(foe.Oid, visit.World.TargetId);
        rules.LoseLock = true;
        await visit.Game.Frames(2);
        Assert.Equal(-1, visit.World.TargetId);
        rules.softTargetMode = false;
        await visit.Game.Frames(3);
        Assert.Equal([["Show"], ["Hide"]], visit.Told("CROSSHAIR"));
    });

    [Fact]
    public void The_camera_of_the_next_map_takes_back_its_crosshair_while_nobody_aims() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen("CROSSHAIR");
        await visit.GoTo("Qel_Ruzize");
        await visit.Game.Frames(3);
        Assert.Equal([["Show"], ["Hide"]], visit.Told("CROSSHAIR"));
    });

    [Fact]
    public void The_attack_key_chases_and_only_a_young_chase_outlasts_the_stick() => InTheYard(async visit =>
    {
        var lines = Lines("[ATK]");
        await visit.Game.Press(Key.R);
        Assert.Contains("[ATK] abort: no target selected.", lines);

        ClientAPI.SetTarget((await visit.MeetFoe(new(0, 0, 15))).Oid);
        var chase = visit.Controller.Get<AutoChaseHandler>()!;
        await visit.Game.Press(Key.R);
        Push(Key.A);
        // Three frames in, the chase is still young and outlasts A, which stays down; 0.2 seconds
        // later the same key ends it.
        await visit.Game.Frames(3);
        Assert.True(chase.isChasing);
        await visit.Game.Seconds(0.2);
        Assert.False(chase.isChasing);
        Assert.Contains("[ATK] chase CANCELLED by input: moveIntent=True (MoveVector=(-1.00, 0.00)) clickIntent=False overUI=False", lines);
    });

    [Fact]
    public void A_chase_ends_with_its_target() => InTheYard(async visit =>
    {
        var foe = await visit.MeetFoe(new(0, 0, 30));
        ClientAPI.SetTarget(foe.Oid);
        await visit.Game.Press(Key.R);
        await visit.Dismiss(foe);
        await visit.Game.Until(() => !visit.Controller.Get<AutoChaseHandler>()!.isChasing, seconds: 4);
        Assert.Equal(0, visit.Struck);
    });

    [Fact]
    public void Who_attacks_on_the_way_to_a_skill_arrives_striking() => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "/ability");
        var foe = await visit.MeetFoe(new(0, 0, 15));
        ClientAPI.SetTarget(foe.Oid);
        Abilities.Instance!.StartAbility(Gatebreaker);
        await visit.Game.Seconds(0.3);
        // The foe at 15 is beyond the skill's reach of 4, so the walk is still under way and the
        // attack takes the skill's place.
        await visit.Game.Press(Key.R);
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        Assert.Empty(asked);
    });

    [Theory]
    [InlineData(Ember, 21f)]
    [InlineData(Gatebreaker, 4f)]
    public void An_ability_is_cast_after_walking_into_its_range(int ability, float reach) => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "/ability");
        var foe = await visit.MeetFoe(new(0, 0, 25));
        ClientAPI.SetTarget(foe.Oid);
        Abilities.Instance!.StartAbility(ability);
        await visit.Game.Until(() => asked.Count > 0);
        // The request goes out just inside the reach: for 4, between 3.65 and 4. Starting from 25,
        // the player has to walk in both rows.
        Assert.InRange(FlatDistance(foe.Position, visit.Player.Position), reach - 0.35f, reach);
    });

    [Fact]
    public void An_ability_is_cast_on_somebody_who_walks_away() => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "/ability");
        var foe = await visit.MeetFoe(new(0, 0, 10));
        ClientAPI.SetTarget(foe.Oid);
        visit.InRealm(_ =>
        {
            var walker = (Realm.Creature)visit.Guest.Instance.Find(foe.Oid)!;
            // A way of 30 at speed 2 takes 15 seconds, so the foe is still walking throughout the
            // 6 seconds allowed.
            walker.GoTo(walker.Place + new Realm.Place(0, 0, 30), speed: 2);
        });
        Abilities.Instance!.StartAbility(Gatebreaker);
        await visit.Game.Until(() => asked.Count > 0, seconds: 6);
    });

    [Fact]
    public void The_memory_of_targets_goes_on_after_the_last_enemy() => InTheYard(async visit =>
    {
        await visit.MeetFoe(new(0, 0, 5));
        await visit.MeetFoe(new(0, 0, 9));
        SelvaneTarget.TargetNearestEnemy(reverse: false);
        var first = SelvaneTarget.GetCurrentTarget()!;
        SelvaneTarget.TargetByOID(visit.Player.Oid);
        SelvaneTarget.TargetNearestEnemy(reverse: false);
        Assert.NotEqual(first, SelvaneTarget.GetCurrentTarget());
        SelvaneTarget._HandleObjectRemoved(first);
        // Only the first enemy was removed, yet going back to the last one leaves no target
        // instead of keeping the second.
        SelvaneTarget.TargetLastEnemy();
        Assert.Null(SelvaneTarget.GetCurrentTarget());
    });
}
