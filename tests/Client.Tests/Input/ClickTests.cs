/*
 * Checks what a click or tap in the world leads to: walking to a point, choosing a target,
 * fighting, fetching drops, harvesting and using workplaces. The tests place people, foes, drops
 * or props near the player, turn their world position into a screen point with Visit.OnScreen, and
 * feed press and release there. Then they compare where the player stands with TargetId, the
 * chosen target, and Struck, the foe being fought. With no target TargetId is -1, but Struck is 0
 * when nobody is fought. Since screen points go stale once the camera or the thing moves, they are
 * worked out right before use.
 */
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class ClickTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_click_or_tap_on_the_ground_is_marked_and_walked_to(bool byFinger) => InTheYard(async visit =>
    {
        var goal = visit.Player.Position + new Vector3(1, 0, 6);
        var point = Visit.OnScreen(goal);
        if (byFinger)
        {
            await visit.Touch(InputKind.PointerDown, (1, point.X, point.Y));
            await visit.Touch(InputKind.PointerUp, (1, point.X, point.Y));
        }
        else
        {
            await visit.ClickAt(point);
        }
        // Single fails both when no marker was made and when one click made two.
        var marker = Scenes.Everything.Single(found => found.MadeFrom == visit.Controller.ControllerSettings!.particleIndicator);
        await visit.Game.Seconds(2);
        // The player stops a little short of the goal, hence the lower bound. The marker must be
        // gone by then as well.
        Assert.InRange(FlatDistance(goal, visit.Player.Position), 0.1f, 0.6f);
        Assert.Null(marker.Live());
    });

    [Theory]
    [InlineData(null)]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void A_click_on_somebody_who_steps_aside_before_the_button_is_up_leads_to_the_ground_behind(string? ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var person = await visit.Meet("Bodies/Man/Traveller", new(1, 0, 7), 180, ("attackable", false));
        var (from, point) = (visit.Player.Position, Visit.OnScreen(person));
        await visit.Game.Point(InputKind.PointerMove, point);
        await visit.Game.Point(InputKind.PointerDown, point);
        // Moving the scene object between press and release leaves the realm's idea of the person
        // alone. Only what lies under the pointer at release may count, so the click meets the
        // ground behind and no target is set.
        person.SceneObject!.Position += new Vector3(3, 0, 0);
        await visit.Game.Point(InputKind.PointerUp, point);
        await visit.Game.Until(() => FlatDistance(from, visit.Player.Position) > 5, seconds: 3);
        // The null case runs with touch, the two named interfaces without it.
        Assert.Equal(-1, visit.World.TargetId);
    }, new() { Ui = ui, Touch = ui is null });

    [Fact]
    public void A_finger_that_lands_beside_somebody_means_them_and_not_the_ground() => InTheYard(async visit =>
    {
        var person = await visit.Meet("Creatures/Lion", new(1.5f, 0, 9), 180, ("targetType", 0));
        var body = person.SceneObject!.Get<Mover>()!.Bounds;
        // The point lies 8 pixels to the right of the projected edge of the body, so a precise hit
        // test would find only ground. A finger is granted that margin.
        var point = Visit.OnScreen(body.Centre + new Vector3(body.Extents.X, 0, 0)) + new Vector2(8, 0);
        await visit.Touch(InputKind.PointerDown, (1, point.X, point.Y));
        await visit.Touch(InputKind.PointerUp, (1, point.X, point.Y));
        Assert.Equal(person.Oid, visit.World.TargetId);
    });

    [Theory]
    [InlineData("Bodies/Man/Traveller", 6)]
    [InlineData("Bodies/Man/Traveller", 24)]
    [InlineData("Creatures/Lion", 9)]
    public void A_tap_on_a_name_or_on_the_mark_over_it_means_whoever_bears_it(string model, float away) => InTheYard(async visit =>
    {
        var person = await visit.Meet(model, new(2, 0, away), 180, ("targetType", 0), ("displayName", "Rua Vedid"), ("questavailable", true));
        var plate = person.SceneObject!.GetInChildren<SelvaneMobName>()!;
        // The plate has no area on the screen until it has been laid out, and before that there is
        // nothing to aim at.
        await visit.Game.Until(() => plate.AreaOnScreen is { IsEmpty: false });
        var name = plate.AreaOnScreen!.Value;
        // The first point is close to the lower left corner of the name, the second on the quest
        // mark. The target is cleared before each tap, so the second cannot pass on the success of
        // the first.
        foreach (var point in new Vector2[] { new(name.X + 3, name.Bottom - 2), OnMark(plate) })
        {
            ClientAPI.ClearTarget();
            await visit.Touch(InputKind.PointerDown, (1, point.X, point.Y));
            await visit.Touch(InputKind.PointerUp, (1, point.X, point.Y));
            Assert.Equal(person.Oid, visit.World.TargetId);
        }

        static Vector2 OnMark(SelvaneMobName plate) => Visit.OnScreen(plate.QuestRichLabel!.Object.Position);
    });

    [Theory]
    [InlineData(null)]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void The_ground_beside_somebody_slain_leads_there(string? ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var body = await visit.MeetFoe(new(-1.5f, 0, 6), ("deadstate", true), ("health", 0));
        // The goal is 0.9 beside the body, near enough that a generous hit area for the living
        // would catch the tap. For the slain it must not: the player walks there and TargetId
        // stays at -1.
        var goal = body.Position + new Vector3(0.9f, 0, 0);
        var point = Visit.OnScreen(goal with { Y = 0 });
        await visit.Touch(InputKind.PointerDown, (1, point.X, point.Y));
        await visit.Touch(InputKind.PointerUp, (1, point.X, point.Y));
        await visit.Game.Seconds(2.5);
        Assert.Equal((-1, true), (visit.World.TargetId, FlatDistance(goal, visit.Player.Position) < 0.7f));
    }, new() { Ui = ui, Touch = ui is null });

    [Fact]
    public void A_finger_fetches_a_drop_when_it_is_lifted_and_whoever_looks_around_leaves_it() => InTheYard(async visit =>
    {
        await visit.Scatter(new(0.5f, 0, 7), ("River Hide", 1));
        await visit.Landed(1);
        var start = visit.Player.Position;
        Vector2 at = Camera.Main!.WorldToScreen(visit.Drops[0].Object.Position);
        await visit.Touch(InputKind.PointerDown, (1, at.X, at.Y));
        // The finger moves 40 pixels away and back, so press and release fall on the same point.
        // Comparing only those two would take this for a tap. The movement in between makes it a
        // look around, and the drop has to stay.
        await visit.Touch(InputKind.PointerMove, (1, at.X + 40, at.Y));
        await visit.Touch(InputKind.PointerMove, (1, at.X, at.Y));
        await visit.Touch(InputKind.PointerUp, (1, at.X, at.Y));
        await visit.Game.Seconds(1);
        Assert.Equal(0, FlatDistance(start, visit.Player.Position), 0.01f);

        // Worked out again in case the look around has left the camera in a slightly different
        // position.
        at = Camera.Main!.WorldToScreen(visit.Drops[0].Object.Position);
        await visit.Touch(InputKind.PointerDown, (1, at.X, at.Y));
        await visit.Touch(InputKind.PointerUp, (1, at.X, at.Y));
        await visit.Game.Until(() => visit.Drops.Length == 0, seconds: 8);
    });

    /// <summary>
    /// The distances cover drops close by, a few steps off and far away. The first two must be
    /// fetched without giving up the fight, the last needs a walk.
    /// </summary>
    [Theory]
    [InlineData(2.5f, null)]
    [InlineData(6.5f, null)]
    [InlineData(13, null)]
    [InlineData(13, "canvas")]
    [InlineData(2.5f, "canvas")]
    [InlineData(6.5f, "documents")]
    public void A_tap_beside_a_drop_fetches_it_and_the_fight_goes_on(float ahead, string? ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foe = await visit.MeetFoe(new(-1.5f, 0, 1.5f));
        await visit.Scatter(new(1.5f, 0, ahead), ("River Hide", 1));
        await visit.Landed(1);
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        // Starts on the drop and goes right in steps of 4 pixels until the ray no longer meets it.
        // The tap therefore lands just beside the drop, whatever its size on the screen.
        var point = Visit.OnScreen(visit.Drops[0].Object.Position);
        while (Physics.Pointed(Camera.Main!.ScreenRay(point), out var hit) && hit.Object == visit.Drops[0].Object) point.X += 4;
        await visit.Touch(InputKind.PointerDown, (1, point.X, point.Y));
        await visit.Touch(InputKind.PointerUp, (1, point.X, point.Y));
        await visit.Game.Until(() => visit.Drops.Length == 0, seconds: 4);
        await visit.Game.Seconds(1);
        // Whoever had to go there has left the foe's reach.
        Assert.Equal((foe.Oid, ahead < 9 ? foe.Oid : 0), (visit.World.TargetId, visit.Struck));
    }, new() { Ui = ui, Touch = ui is null });

    [Fact]
    public void While_a_thumb_runs_another_finger_chooses_a_foe() => InTheYard(async visit =>
    {
        var foe = await visit.MeetFoe(new(1.5f, 0, 12));
        await visit.Touch(InputKind.PointerDown, visit.OnStick(1, 0, 0));
        await visit.Touch(InputKind.PointerMove, visit.OnStick(1, 0, 0.9f));
        await visit.Game.Seconds(0.3);
        for (var tap = 0; tap < 2; tap++)
        {
            ClientAPI.ClearTarget();
            // Taken anew in each pass, because the running player changes where the foe appears.
            var point = Visit.OnScreen(foe);
            await visit.Touch(InputKind.PointerDown, (2, point.X, point.Y));
            await visit.Touch(InputKind.PointerUp, (2, point.X, point.Y));
            Assert.Equal(foe.Oid, visit.World.TargetId);
        }
        var there = visit.Player.Position;
        await visit.Game.Seconds(0.2);
        // The run must go on after the taps. 0.5 to 2 units in 0.2 seconds is a speed of 2.5 to 10
        // units a second.
        Assert.InRange(FlatDistance(there, visit.Player.Position), 0.5f, 2);
    });

    [Fact]
    public void A_press_that_began_on_a_window_or_was_called_off_leads_nowhere_new() => InTheYard(async visit =>
    {
        var start = visit.Player.Position;
        var foe = await visit.MeetFoe(new(1.5f, 0, 8));
        var ground = Visit.OnScreen(start + new Vector3(-1.5f, 0, 3));
        // Frames count from the top of the screen and pointers from the bottom, so a pointer at
        // Screen.Height - 50 is in the middle of this window. The press belongs to the window even
        // though the release falls on open ground.
        SelvaneUiSystem.AddFrame("Window", new(0, 0, 100, 100));
        await visit.Game.Point(InputKind.PointerDown, new(50, Screen.Height - 50));
        await visit.Game.Point(InputKind.PointerMove, ground);
        await visit.Game.Point(InputKind.PointerUp, ground);

        await visit.Game.Point(InputKind.PointerDown, Visit.OnScreen(foe));
        // Losing the focus calls off the press on the foe before any release, so no target may be
        // set.
        Input.Feed(new(InputKind.FocusLost));
        await visit.Game.Seconds(0.5);
        Assert.Equal(-1, visit.World.TargetId);
        Assert.Equal(0, FlatDistance(start, visit.Player.Position), 0.001f);
    });

    [Fact]
    public void A_rider_goes_by_clicks_and_keys_and_walks_on_when_the_mount_is_gone() => InTheYard(async visit =>
    {
        await visit.Change(visit.Player, ("mount", Visit.Lion));
        await visit.Game.Seconds(1);
        var goal = visit.Player.Position + new Vector3(-1.5f, 0, 5);
        await visit.ClickAt(Visit.OnScreen(goal with { Y = 0 }));
        // Controller.Target is the body that is being steered: the mount while riding, the
        // player's own scene object afterwards. Distances are therefore measured from it here.
        await visit.Game.Until(() => FlatDistance(goal, visit.Controller.Target!.Position) < 0.7f, seconds: 3);

        // The key stays down from here to the end, through the dismounting. That shows that the
        // walk carries over to the player's own body without a new press.
        Push(Key.W);
        await visit.Game.Seconds(0.3);
        await visit.Change(visit.Player, ("mount", ""));
        await visit.Game.Until(() => visit.Controller.Target == visit.Player.SceneObject, seconds: 3);
        var dismounted = visit.Player.Position;
        await visit.Game.Seconds(1);
        // One second on foot with W held covers about 5 units. The camera check after it makes
        // sure that the view has changed over to the player too and did not stay with the mount.
        Assert.Equal(5, visit.Player.Position.Z - dismounted.Z, 0.5f);
        Assert.Equal(visit.Controller.cameraDist, FlatDistance(Camera.Main!.Object.Position, visit.Player.Position), 1f);
    });

    [Fact]
    public void Who_gets_another_body_while_the_mount_is_leaving_can_still_walk() => InTheYard(async visit =>
    {
        await visit.Change(visit.Player, ("mount", Visit.Lion));
        await visit.Game.Seconds(0.5);
        // Both properties change at once, so the new body arrives while the mount is still being
        // taken away. The controller must end up steering the new one.
        await visit.Change(visit.Player, ("mount", ""), ("model", "Bodies/Man/Guard"));
        await visit.Game.Seconds(1.5);
        var start = visit.Player.Position;
        await visit.Game.Hold(Key.W, 0.5);
        Assert.InRange(FlatDistance(start, visit.Player.Position), 1, 5);
    });

    [Fact]
    public void Who_is_set_down_elsewhere_does_not_run_back() => InTheYard(async visit =>
    {
        await visit.ClickAt(Visit.OnScreen(visit.Player.Position + new Vector3(0, 0, 9)));
        var start = visit.Player.Position;
        // Six units to the side while the walk to the clicked point is under way. The old goal has
        // to be dropped, or the player would turn round and run to it.
        visit.InRealm(world => world.SetDown(visit.Guest, new(start.X + 6, start.Y, start.Z)));
        await visit.Game.Until(() => visit.Player.Position.X > start.X + 5);
        // Time to come to rest before the still position is noted.
        await visit.Game.Seconds(0.3);
        var there = visit.Player.Position;
        await visit.Game.Seconds(0.5);
        Assert.Equal(0, FlatDistance(there, visit.Player.Position), 0.01f);
    });

    [Fact]
    public void A_clicked_foe_is_selected_and_struck_from_within_reach_until_the_player_walks_off() => InTheYard(async visit =>
    {
        var foe = await visit.MeetFoe(new(1.5f, 0, 8));
        await visit.ClickAt(Visit.OnScreen(foe));
        Assert.Equal(foe.Oid, visit.World.TargetId);
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        // The player stops as soon as the foe is in reach and does not walk into it.
        Assert.InRange(FlatDistance(foe.Position, visit.Player.Position), 2, 2.6f);

        // Walking off ends the blows but keeps the target; only Escape clears that. Answered is
        // needed because Struck changes when the realm has heard of it.
        await visit.Game.Hold(Key.S, 0.2);
        await visit.Answered();
        Assert.Equal(0, visit.Struck);
        await visit.Game.Press(Key.Escape);
        Assert.Equal(-1, visit.World.TargetId);
    });

    [Fact]
    public void A_resource_is_walked_to_and_harvested_once_after_a_moment() => InTheYard(async visit =>
    {
        var harvests = Overhear(visit, "crafting.HARVEST_RESOURCE");
        var vein = Vein(visit.Player.Position + new Vector3(1.5f, 0.5f, 7));
        await visit.Game.Frames();
        await visit.ClickAt(Visit.OnScreen(vein.Position));
        await visit.Game.Until(() => FlatDistance(vein.Position, visit.Player.Position) <= 2.5f);
        // The harvest begins after a pause and not on arrival. 0.4 seconds after coming within 2.5
        // units there is still no node, and 1.5 seconds later node 7 is current and exactly one
        // request has been sent.
        await visit.Game.Seconds(0.4);
        Assert.Equal(-1, Crafting.Instance!.CurrentResourceNode);
        await visit.Game.Seconds(1.5);
        await visit.Answered();
        Assert.Equal((7, 1), (Crafting.Instance.CurrentResourceNode, harvests.Count));
    });

    /// <summary>
    /// Each workplace is tried from afar and from within reach. At 1 ahead and 1.5 aside it is 1.8
    /// units away, so no walk is needed; at 9 ahead the player must go there first.
    /// </summary>
    [Theory]
    [InlineData("Vein", "resourceNodeId", 7, 9), InlineData("Vein", "resourceNodeId", 7, 1)]
    [InlineData("Anvil", "craftingStation", "Anvil", 9), InlineData("Anvil", "craftingStation", "Anvil", 1)]
    public void A_tap_on_a_workplace_leads_there_and_uses_it_once(string model, string isA, object what, float ahead) => InTheYard(async visit =>
    {
        visit.Listen("CRAFTING_START", EVENTS.ERROR_MESSAGE);
        var harvests = Overhear(visit, "crafting.HARVEST_RESOURCE");
        var place = visit.Player.Position + new Vector3(1.5f, 0, ahead);
        visit.InRealm(world => visit.Guest.Instance.Add(new(world.NextId(), model, Realm.ThingKind.Prop, $"Fixtures/{model}")
        {
            Place = new(place.X, place.Y, place.Z), Properties = new() { [isA] = what },
        }));
        // The prop is added in the realm, so the client has to build its clickable object before a
        // tap can find it.
        await visit.Game.Until(() => Scenes.FindComponent<ClickToMoveTargetableObject>() is not null);
        await visit.Game.Frames();

        var point = Visit.OnScreen(place + Vector3.Up * 0.4f);
        await visit.Touch(InputKind.PointerDown, (1, point.X, point.Y));
        await visit.Game.Seconds(0.15);
        await visit.Touch(InputKind.PointerUp, (1, point.X, point.Y));
        // Asked right after the release: a tap from afar must not be sent at once and refused for
        // distance, but has to wait until the player is there.
        Assert.Empty(visit.Told(EVENTS.ERROR_MESSAGE));
        await visit.Game.Seconds(4);
        Assert.InRange(FlatDistance(place, visit.Player.Position), 1, 2.6f);
        // A vein shows up as a harvest request and an anvil as CRAFTING_START. The sum must be 1
        // for either, so neither a lost nor a doubled use passes.
        Assert.Equal(1, harvests.Count + visit.Told("CRAFTING_START").Count());
        await TurnAwayFrom(visit, place);
    });

    [Fact]
    public void While_a_thumb_runs_a_tap_on_a_vein_in_reach_harvests_it_once() => InTheYard(async visit =>
    {
        var harvests = Overhear(visit, "crafting.HARVEST_RESOURCE");
        // The vein is about 2.7 units away at first, and the run brings the player closer before
        // the tap.
        var vein = Vein(visit.Player.Position + new Vector3(1, 0.5f, 2.5f));
        await visit.Touch(InputKind.PointerDown, visit.OnStick(1, 0, 0));
        await visit.Touch(InputKind.PointerMove, visit.OnStick(1, 0, 0.9f));
        await visit.Game.Seconds(0.2);
        var point = Visit.OnScreen(vein.Position);
        await visit.Touch(InputKind.PointerDown, (2, point.X, point.Y));
        await visit.Touch(InputKind.PointerUp, (2, point.X, point.Y));
        await visit.Game.Seconds(1);
        await visit.Answered();
        // A tap while the stick steers must harvest without a walk of its own, and only once.
        Assert.Single(harvests);
    });

    [Fact]
    public void Who_has_slain_a_clicked_foe_can_turn_to_the_next() => InTheYard(async visit =>
    {
        var foe = await visit.MeetFoe(new(1.5f, 0, 8));
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        await visit.Change(foe, ("deadstate", true));
        // The dead foe is also let go as target, so that nothing should tie the player to it when
        // the turning is checked.
        ClientAPI.ClearTarget();
        // The last blow still turns the player for a moment.
        await visit.Game.Seconds(1);
        await TurnAwayFrom(visit, foe.Position);
    });

    [Fact]
    public void The_player_stops_when_what_was_clicked_is_gone() => InTheYard(async visit =>
    {
        var vein = Vein(visit.Player.Position + new Vector3(1.5f, 0.5f, 9));
        await visit.Game.Frames();
        await visit.ClickAt(Visit.OnScreen(vein.Position));
        // Destroyed right after the click, when the walk has hardly begun. Half a second later the
        // player may have gone 0.2 units at most.
        vein.DestroyNow();
        var start = visit.Player.Position;
        await visit.Game.Seconds(0.5);
        Assert.InRange(FlatDistance(start, visit.Player.Position), 0, 0.2f);
    });

    /// <summary>
    /// Shows that nothing still makes the player face a clicked place. It turns the steered body to
    /// look straight away from it, lets 9 frames pass and expects the rotation to have held within
    /// one degree. With the body at 0, 0 and the place at 1.5, 1 on the ground, it looks towards
    /// -1.5, -1. Height is left out so that the body does not tilt, and the two must not stand on
    /// the same spot, as there would be no direction to look in.
    /// </summary>
    static async Task TurnAwayFrom(Visit visit, Vector3 place)
    {
        var body = visit.Controller.Target!;
        var away = body.Rotation = Quaternion.Look((body.Position - place).Flat);
        await visit.Game.Frames(9);
        Assert.Equal(0, Quaternion.Angle(away, body.Rotation), 1f);
    }
}
