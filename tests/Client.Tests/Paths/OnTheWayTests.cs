/*
 * Plays whole scenes in a running world to check what interrupts a player's journey, what holds it
 * for a while and what ends it. A test sets out with Journeys.WalkTo, an attack, a click or
 * automatic play, then disturbs the player by input, by a message or from the realm. It often
 * notes the position as stands and measures the flat distance later, to tell standing from
 * walking. Listeners are set before the act they should witness, and the theories repeat a scene
 * for several interfaces and for touch.
 */
using Qel;
using Selvane;

namespace Tests.Paths;

/// <summary>What a player does on the way, and that he is led on afterwards.</summary>
[Long]
public class OnTheWayTests
{
    const int Lamp = 8;

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void A_cast_is_stood_for_and_the_journey_goes_on(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 20");
        await visit.Settle();
        await visit.Master(Lamp);
        // Takes from the bar at most three abilities that have a cast time and cannot be cast
        // while running, since only these force the runner to stop. Level and mastery are granted
        // first because they come before the bar is read.
        var skills = visit.Bar.Select(static action => action.actionObject).OfType<SelvaneAbility>()
            .Where(static ability => ability is { castTime: > 0, castingInRun: false }).Select(static ability => ability.name).Take(3).ToArray();
        // With no such ability the loop below would run zero times and prove nothing about
        // casting.
        Assert.NotEmpty(skills);
        visit.Listen(EVENTS.CASTING_STARTED, EVENTS.CASTING_CANCELLED);
        // A standoff of 0 lets the end of the test ask for arrival within a metre of the goal
        // itself.
        Journeys.WalkTo(new(0, 0, 48), standoff: 0);
        await visit.Game.Seconds(1);
        foreach (var skill in skills)
        {
            ClientAPI.SetTarget((await visit.MeetFoe(new(2, 0, 10))).Oid);
            visit.UseSlot(skill);
            await visit.Game.Until(() => visit.Told(EVENTS.CASTING_STARTED).Length > 0, what: $"{skill} is cast");
            // Noted once the cast has begun, so the half metre allowed below covers only drift
            // during the cast and not the run before it.
            var stands = visit.Player.Position;
            await visit.Game.Until(() => !visit.Player.CheckBooleanProperty("casting"));
            Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.5f);
            // A journey that kept pushing the body would show here as a cancelled cast, even if
            // the body had hardly moved.
            Assert.Empty(visit.Told(EVENTS.CASTING_CANCELLED));
            await visit.Game.Seconds(1);
            // The test gives no new order after the cast. More than two metres within a second
            // must come from the journey going on by itself.
            Assert.True((visit.Player.Position - stands).Flat.Length > 2, $"After {skill} the journey does not go on.");
        }
        await visit.Game.Until(() => (visit.Player.Position - new Vector3(0, 0, 48)).Flat.Length < 1);
    }, new() { Ui = ui, Touch = touch });

    [Fact]
    public void Who_takes_the_blade_after_the_bow_goes_up_to_the_foe() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 40");
        await visit.Wield("Heron's Bow");
        await visit.Settle();
        var foe = await visit.Summon("Practice dummy", new(0, 0, 15));
        await visit.Attack(foe);
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        await visit.Game.Seconds(1);
        // The foe stands 15 away and has been struck, yet the player has not left the start: with
        // the bow there is no need to walk up.
        Assert.InRange(visit.Player.Position.Z, -1, 1);
        // Activating the worn bow changes the weapon, and the attack is not ordered again. The
        // player has to close from 15 to under 3.5 metres because the running attack now needs it.
        Inventory.Instance!.EquippedItems.Values.First(item => item.name == "Heron's Bow").Activate();
        await visit.Answered();
        await visit.Game.Until(() => Vector3.Distance(visit.Player.Position, foe.Position) < 3.5f, seconds: 6);
    });

    [Fact]
    public void Whoever_runs_by_himself_is_led_by_the_next_start() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foe = await visit.Summon("Practice dummy", new(2, 0, 14));
        visit.Controller.AutoRunON();
        await visit.Game.Seconds(0.5);
        await visit.Attack(foe);
        await visit.Game.Until(() => visit.Struck == foe.Oid, seconds: 4);
        // The foe has been struck, so the attack has taken over from the automatic run. Standing
        // still for a second shows that the run does not push on underneath.
        var stands = visit.Player.Position;
        await visit.Game.Seconds(1);
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.5f);

        visit.Controller.AutoRunON();
        await visit.Game.Seconds(0.5);
        // The goal lies behind the player, who has been running forward. He can reach it only if
        // the journey takes the lead from the automatic run.
        Journeys.WalkTo(new(0, 0, -8), standoff: 0);
        await visit.Game.Until(() => (visit.Player.Position - new Vector3(0, 0, -8)).Flat.Length < 1, seconds: 8);
    });

    [Theory]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    public void A_tap_leads_whoever_runs_by_himself(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // Set before the tap, so that the request sent on reaching the person is not missed.
        var talks = visit.Overhear(static what => what == "/getNpcInteractions");
        var person = await visit.Meet("Bodies/Man/Traveller", new(3, 0, 18), 180, ("attackable", false), ("dialogue_available", 1));
        visit.Controller.AutoRunON();
        await visit.Game.Seconds(0.4);
        await visit.ClickAt(Visit.OnScreen(person));
        await visit.Game.Until(() => !talks.IsEmpty, seconds: 8);

        visit.Controller.AutoRunON();
        await visit.Game.Seconds(0.4);
        // Reckoned from where the runner is now, about 5.8 metres off. After three seconds he must
        // be standing there, and a run that had gone on would have carried him past.
        var goal = visit.Player.Position + new Vector3(-3, 0, 5);
        await visit.ClickAt(Visit.OnScreen(goal));
        await visit.Game.Seconds(3);
        Assert.InRange((visit.Player.Position - goal).Flat.Length, 0, 1);
    }, new() { Ui = ui, Touch = touch });

    [Fact]
    public void A_small_correction_by_the_server_and_a_refused_charge_hold_nobody() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var goal = new Vector3(0, 0, 30);
        Journeys.WalkTo(goal, standoff: 0);
        await visit.Game.Seconds(1);
        var place = visit.Player.Position;
        // The realm sets the player down three metres to the side. So small a shift must leave the
        // journey in the lead, which is checked as soon as the realm has answered.
        visit.InRealm(world => world.SetDown(visit.Guest, new(place.X + 3, place.Y, place.Z)));
        await visit.Answered();
        Assert.True(Feet.AreLedBy(Leader.Journey));
        // Marks a charge as under way on the client alone, and the realm's error then refuses it.
        // If the mark kept holding the feet, the goal would not be reached in time.
        Abilities.Instance!.abilityPowerUp = 220561;
        visit.InRealm(_ => visit.Guest.Tell("ability_error", new() { ["ErrorText"] = 1, ["data"] = "" }));
        await visit.Game.Until(() => (visit.Player.Position - goal).Flat.Length < 1, seconds: 10);
    });

    /// <summary>At a chest, with the key of the prompt.</summary>
    [Fact]
    public void Whoever_sets_to_work_on_the_way_stays_there() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var asked = visit.Overhear(static what => what == "sv.OBJECT_ACTIVATED");
        // Stands 2 metres beside the line to the goal, so the journey passes within reach without
        // aiming at it.
        var chest = await visit.Meet("Bodies/Man/Traveller", new(2, 0, 12), 180, ("attackable", false), ("Usable", true));
        Journeys.WalkTo(new(0, 0, 40), standoff: 0);
        await visit.Game.Until(() => Vector3.Distance(visit.Player.Position, chest.Position) < 3.5f);
        // Being near is not enough: the key acts on the prompt's target, so the test waits until
        // there is one.
        await visit.Game.Until(() => InteractWithObject.Instance is { HasTarget: true });
        await visit.Game.Press(Key.F);
        await visit.Game.Until(() => !asked.IsEmpty, seconds: 2);
        // The goal at 40 is still far off, so standing here for a second and a half means that the
        // work has ended or held the journey.
        var stands = visit.Player.Position;
        await visit.Game.Seconds(1.5);
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.3f);
    });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void Automatic_play_waits_while_the_player_speaks_with_somebody_beside_him(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var talks = visit.Overhear(static what => what == "/getNpcInteractions");
        // About 2.6 metres away, near enough that the talk begins without a walk that might hide
        // the effect.
        var person = await visit.Meet("Bodies/Man/Traveller", new(1, 0, 2.4f), 180, ("attackable", false), ("dialogue_available", 1));
        visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        await visit.Game.Seconds(0.5);
        for (var clicks = 0; clicks < (ui is null && !touch ? 2 : 1); clicks++) await visit.ClickAt(Visit.OnScreen(person));
        await visit.Game.Until(() => !talks.IsEmpty, seconds: 2);
        // Both must hold at once: automatic play is not switched off by the talk, it only waits
        // while HandWork is under way.
        Assert.Equal((true, true), (AutoPlayHandler.AnyActive, HandWork.IsUnderWay));
    }, new() { Ui = ui, Touch = touch });

    [Fact]
    public void Automatic_play_waits_for_a_recall_and_for_a_harvest_whatever_else_is_found_meanwhile() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // Announced for 20 seconds, but the message "done" ends the wait after three. The
        // announced time is therefore no fixed term.
        await visit.Hear("sv.QEL_RECALL", new() { ["state"] = "start", ["seconds"] = 20f });
        await visit.Game.Seconds(3);
        Assert.True(HandWork.IsUnderWay);
        await visit.Hear("sv.QEL_RECALL", new() { ["state"] = "done" });
        Assert.False(HandWork.IsUnderWay);

        Crafting.Instance!.HarvestResource(-7);
        await visit.Hear("start_harvest_task", new() { ["length"] = 4f });
        // Speaks of node 9 while node -7 is being harvested, so it must not end the harvest.
        await visit.Hear("resource_drops", new() { ["resourceNode"] = 9, ["numDrops"] = 0 });
        // The harvest lasts 4 seconds: at 2 it is still under way, at 4.5 it is over, although no
        // message has closed it.
        await visit.Game.Seconds(2);
        Assert.True(HandWork.IsUnderWay);
        await visit.Game.Seconds(2.5);
        Assert.False(HandWork.IsUnderWay);
    });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    public void Automatic_blows_go_on_after_a_dodge(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Try("level 30");
        var foe = await visit.Summon("Practice dummy", new(1, 0, 3));
        visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        await visit.Game.Seconds(1);
        // The test orders no attack after the dodge, so later blows have to come from automatic
        // play, which must still be active.
        NetworkAPI.SendRequest("combat.DODGE");
        await visit.Game.Seconds(4);
        Assert.True(AutoPlayHandler.AnyActive);
        await visit.Game.Until(() => visit.Struck == foe.Oid, seconds: 3);
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void Whoever_sets_out_elsewhere_speaks_to_nobody_in_passing(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var talks = visit.Overhear(static what => what == "/getNpcInteractions");
        var person = await visit.Meet("Bodies/Man/Traveller", new(2, 0, 14), 180, ("attackable", false), ("dialogue_available", 1));
        await visit.ClickAt(Visit.OnScreen(person));
        await visit.Game.Seconds(0.5);
        // Proves that the click really started an errand. Without this, the empty list at the end
        // could merely mean that the click had missed.
        Assert.True(Feet.AreLedBy(Leader.Errand));
        var goal = new Vector3(0, 0, 24);
        // The new way passes the person at a distance of about 2 metres, where a leftover errand
        // would still find its chance to speak.
        Journeys.WalkTo(goal, standoff: 0);
        await visit.Game.Until(() => (visit.Player.Position - goal).Flat.Length < 1, seconds: 8);
        Assert.Empty(talks);
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void An_open_menu_holds_the_player_and_is_no_wall(string ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        Journeys.WalkTo(new(0, 0, 30), standoff: 0);
        await visit.Game.Seconds(1);
        ClientAPI.ClearTarget();
        await visit.Game.Press(Key.Escape);
        await visit.Game.Seconds(0.3);
        var stands = visit.Player.Position;
        // Twelve seconds without a step would look like being blocked if the menu were not taken
        // into account. The journey must outlast them and go on once the menu is closed.
        await visit.Game.Seconds(12);
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.3f);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Until(() => (visit.Player.Position - new Vector3(0, 0, 30)).Flat.Length < 1, seconds: 8);
    }, new() { Ui = ui });

    /// <summary>From the fields into the village.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void Neither_a_push_nor_any_window_keeps_a_journey_from_its_end(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Settle();
        var goal = Visit.MainWorld.Places["Gate"];
        Journeys.WalkTo(goal, standoff: 0);
        await visit.Game.Seconds(1);
        var body = visit.Player.SceneObject!;
        body.Send("NoMove", 0.5f);
        body.Send("KnockbackMove", new Vector4(1, 0, 0, 8));
        await visit.Game.Seconds(0.5);
        // The push is ended by a zero vector, half a second after it began.
        body.Send("KnockbackMove", Vector4.Zero);
        List<string> ended = [];
        // The list is fixed by ToArray before the first window opens, because opening and closing
        // changes what the filter would find.
        foreach (var window in Scenes.FindComponents<IDoor>().Where(static door => door is Component { IsActive: true } && !door.IsOpen).ToArray())
        {
            window.Open();
            await visit.Game.Frames(3);
            window.Close();
            await visit.Game.Frames(2);
            if (Feet.AreLedBy(Leader.Journey)) continue;
            ended.Add(window.GetType().Name);
            // A window that ended the journey is noted and the journey started anew, so that the
            // next window is tried under the same conditions and one run names all the culprits.
            Journeys.WalkTo(goal, standoff: 0);
        }
        Assert.Empty(ended);
        await visit.Game.Until(() => (visit.Player.Position - goal).Flat.Length < 1, seconds: 60);
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void A_click_on_the_ground_ends_a_fight_that_plays_itself(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Try("level 30");
        var foe = await visit.Summon("Practice dummy", new(1.5f, 0, 3));
        visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        await visit.Game.Seconds(1);
        var goal = new Vector3(-2, 0, 9);
        // The click must do two things: end automatic play and lead to the spot. With only the
        // first he would stay by the foe, with only the second he would be drawn back to it.
        await visit.ClickAt(Visit.OnScreen(goal));
        await visit.Game.Seconds(5);
        Assert.False(AutoPlayHandler.AnyActive);
        Assert.InRange((visit.Player.Position - goal).Flat.Length, 0, 1);
    }, new() { Ui = ui, Touch = touch });

    [Theory]
    [InlineData(null, false)]
    [InlineData("canvas", false)]
    public void Nobody_runs_back_to_whoever_slew_him(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foe = await visit.Summon("Practice dummy", new(1, 0, 30));
        await visit.Attack(foe);
        // One second is too short to cover the 30 metres, so death comes while the attack is still
        // leading him there.
        await visit.Game.Seconds(1);
        await visit.Try("die");
        await visit.Game.Seconds(1);
        NetworkAPI.SendTargetedCommand(visit.Player.Oid, "/release");
        await visit.Game.Until(() => !visit.Player.CheckBooleanProperty("deadstate"));
        await visit.Game.Seconds(3);
        // Measured from the world's origin, close to which he rises. Three seconds of a surviving
        // attack order would carry him well beyond two metres.
        Assert.InRange(visit.Player.Position.Flat.Length, 0, 2);
    }, new() { Ui = ui, Touch = touch });
}
