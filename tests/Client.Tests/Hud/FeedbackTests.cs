/*
 * Covers what the HUD tells the player about actions: skill chains, combat numbers, prana orbs,
 * the totem clock, the pet bar, the prompt for doors and the list of events. Most tests enter the
 * world through Visit.ToTheWorld, cause something through the realm or a dispatched event, and
 * wait until the matching element changes. QelChainTable is the fixed lookup of who opens and who
 * follows, while QelChainHint holds the running windows that the chain tests query. The waits
 * follow the order in which the client learns of things, so they cannot be swapped freely.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class FeedbackTests
{
    const int VisaCrow = 230164, Prapad = 230104, Azhbata = 230109, AutoAttack = 230240, Slash = 8001, WayOfTheGate = 1;
    const string Within = "on the same target within 4 s";

    /// <summary>
    /// Level 0 stands for a skill without a rank and lists the rates of all its openers, while a
    /// real level names a single figure. The bonus counts per rank of the opener, not of the skill
    /// on the card. Skill 5116 shows that one skill can follow and open at once, which gives two
    /// lines.
    /// </summary>
    [Theory]
    [InlineData(5040, 3, $"Chain: after Amada Cass {Within}: +2% base damage per Amada Cass rank, always critical.")]
    [InlineData(5121, 5, $"Chain: after Prapad {Within}: +22% base damage per Prapad rank, always critical.")]
    [InlineData(5199, 1, $"Opens a chain: Prapad {Within} deals bonus damage, always critical.")]
    [InlineData(5116, 0, $"Chain: after Visa Crow (+1%), Spura Asara (+4%) or Tapas Asara (+2%) {Within}: that much base damage per rank of the "
        + $"opener, always critical.\nOpens a chain: Azhbata {Within} deals bonus damage, always critical.")]
    public void A_skill_tells_its_part_in_a_chain(int skill, int level, string lines) =>
        Assert.Equal($"\n\n<color=#EECE78>{lines}</color>", QelChainTable.CardSuffix(skill, level));

    [Fact]
    public void Abilities_are_known_by_skill_and_level()
    {
        // One ability id leads back to both skill and level: 231805 is level 5 of skill 5040.
        // Whatever has no part in a chain gives null lines for an ability and an empty suffix for
        // a skill, so callers can append the suffix without a check.
        Assert.True(QelChainTable.TryAbility(231805, out var skill, out var level));
        Assert.Equal((5040, 5, null, ""), (skill, level, QelChainTable.AbilityLines(Slash), QelChainTable.CardSuffix(1, 1)));
    }

    [Fact]
    public void A_chain_rings_its_followers_and_takes_a_hit_a_little_longer() => Visit.ToTheWorld(async visit =>
    {
        var boss = await visit.TargetBoss();
        await Hit("CombatDamage", VisaCrow);
        // An auto attack between two skills must neither end the window nor open another: Prapad
        // stays above 0.9 while Azhbata reads -1, the value for no window at all.
        await Hit("CombatDamage", AutoAttack);
        Assert.Equal((true, -1), (QelChainHint.Remaining01(Prapad) > 0.9f, QelChainHint.Remaining01(Azhbata)));
        // Waits until the ring has run out on purpose. A hit that lands just after must still be
        // marked CHAIN, since the tolerance for a late hit is longer than the window shown. By
        // then the numbers of the first two hits have faded, which leaves one text.
        await visit.Game.Until(() => QelChainHint.Remaining01(Prapad) < 0);
        await Hit("CombatDamageCritical", Prapad);
        Assert.Equal(["1,234,567CHAIN"], visit.Floaties);
        Assert.True(QelChainHint.Remaining01(Azhbata) > 0);
        // A skill outside the chain ends it: the window for Azhbata that Prapad had just opened is
        // gone at once.
        await Hit("CombatDamage", Slash);
        Assert.Equal(-1, QelChainHint.Remaining01(Azhbata));

        // Not through the realm, whose answer takes frames that the last tenths of a chain do not have.
        Task Hit(string kind, int ability)
        {
            // Both ids are sent as hexadecimal text. The frame afterwards lets the listeners react
            // before the caller looks.
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, kind, $"{visit.Player.Oid:x}", $"{boss.Oid:x}", "1234567", "", $"{ability}");
            return visit.Game.Frames(1);
        }
    });

    [Fact]
    public void The_realm_makes_a_follow_up_critical() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(WayOfTheGate);
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 2));
        ClientAPI.SetTarget(dummy.Oid);
        NetworkAPI.SendTargetedCommand(dummy.Oid, $"/ability {VisaCrow}");
        // The second ability may go out only when the client has seen the first one land, because
        // the window starts with that hit. One more second stays well inside the 4 s.
        await visit.Game.Until(() => QelChainHint.Remaining01(Prapad) > 0);
        await visit.Game.Seconds(1);
        NetworkAPI.SendTargetedCommand(dummy.Oid, $"/ability {Prapad}");
        await visit.Game.Until(() => visit.Floaties.Any(number => number.EndsWith("CHAIN")));
    });

    [Fact]
    public void A_skill_that_gets_no_number_is_a_success() => Visit.ToTheWorld(async visit =>
    {
        var boss = await visit.TargetBoss();
        // Announces that a result is due for this target. No combat event follows, so when the
        // wait runs out the text falls back to SUCCESS.
        QelCombatText.Instance!.ExpectResult(boss.Oid);
        await visit.Game.Seconds(1.3);
        Assert.Equal(["SUCCESS"], visit.Floaties);
    });

    [Fact]
    public void No_more_than_eight_orbs_of_prana_fly_and_they_are_used_again() => Visit.ToTheWorld(async visit =>
    {
        // Nine requests meet a limit of eight. The search includes inactive orbs, so finding eight
        // in the second round too proves that the old ones were taken up again and none was added.
        for (var round = 0; round < 2; round++)
        {
            for (var i = 0; i < 9; i++) QelPranaTrail.Preview(100);
            var orbs = Scenes.FindComponents<PranaOrb>(inactive: true).ToArray();
            Assert.Equal(Enumerable.Repeat(true, 8), orbs.Select(orb => orb.Busy));
            await visit.Game.Seconds(1.4);
            Assert.InRange(Vector3.Distance(orbs[0].Object.Position, visit.Player.SceneObject!.Position), 1.4f, 1.5f);
            await visit.Game.Seconds(1);
        }
    });

    [Fact]
    public void A_totem_is_counted_down_until_it_has_gone() => Visit.ToTheWorld(async visit =>
    {
        var chip = visit.Hud.Need("qel_kala_timer");
        // A totem of another owner that practically never ends. If it were counted, the clock
        // could not show the two hours asked for below.
        await visit.Meet("Creatures/Dummy", new(2, 0, 2), 0, ("qelTotemOwner", "Bo"), ("qelTotemEnd", long.MaxValue));
        await visit.Try("totem 7200");
        await visit.Game.Until(() => chip.IsShown);
        // The second form allows for the time that passes before the clock is read.
        Assert.Matches("^(2:00:00|1:59:..)$", visit.HudText("kala_clock"));
        await visit.Game.Click(chip);
        await visit.Game.Until(() => chip.Need("kala_line").IsShown);
        await visit.Try("totem 3");
        await visit.Game.Until(() => chip.Need("kala_clock").Classes.Has("kala__clock--late"));
        await visit.Game.Until(() => !chip.IsShown);

        // The lone comma is a broken entry that must be skipped. The other has 2 stacks and 299000
        // ms left, which is 4 minutes 59 seconds. Comparing just the first four characters, 04:5,
        // leaves nine seconds of leeway.
        await visit.SetOwn(("effects", new object[] { ",", "229131,2,True,0,299000,True,3600000,0,0,0,7" }));
        await visit.Game.Until(() => chip.IsShown);
        Assert.Equal(("04:5", "x2"), (visit.HudText("kala_clock")[..4], visit.HudText("kala_stack")));
    });

    [Fact]
    public void A_pet_takes_its_orders_from_the_bar() => Visit.ToTheWorld(async visit =>
    {
        var bar = visit.Beckon.Need("pb_root");
        var boss = await visit.TargetBoss();
        await visit.Try("summon");
        await visit.Game.Until(() => bar.IsShown);
        await visit.Game.Frames(2);
        await visit.Game.Click(bar.Need("pb_stay"));
        Assert.Equal(("STAYING", "180 / 180"), (bar.Need<Label>("pb_stance").Text, bar.Need<Label>("pb_hpv").Text));
        await visit.Game.Click(bar.Need("pb_attack"));
        // The order counts as carried out when the boss loses health, not when the button reacts.
        await visit.Game.Until(() => QelSafeClient.Stat(boss, "health") < 1_200_000);
        await visit.Game.Click(bar.Need("pb_dismiss"));
        await visit.Game.Until(() => !bar.IsShown);
    });

    [Fact]
    public void The_prompt_hands_a_door_to_the_rail_while_it_opens() => Visit.ToTheWorld(async visit =>
    {
        var (button, cast) = (visit.Beckon.Need("ixn_btn"), visit.Rail.Need("cast_bar"));
        var body = await visit.MeetFoe(new(1.2f, 0, 0), ("displayName", "<b>Gate</b>"));
        body.SceneObject!.Add<SlowDoor>();
        await Open();
        Assert.Equal(("OPEN", "OPENING"), (button.Need<Label>("ixn_verb").Text, cast.Need<Label>("cast_verb").Text));
        // Breaking off the first opening must bring the prompt back, otherwise the second Open
        // would wait in vain. That second run is left alone and has to reach the end.
        await visit.Game.Click(cast.Need("cast_x"));
        await visit.Game.Until(() => cast.Classes.Has("cast--broken"));
        await Open();
        await visit.Game.Until(() => cast.Classes.Has("cast--done"));

        async Task Open()
        {
            await visit.Game.Until(() => button.IsShown);
            await visit.Game.Frames(2);
            await visit.Game.Click(button);
            // Prompt and rail take turns: while the door is being channelled, the button has to be
            // hidden.
            await visit.Game.Until(() => QelCastRail.IsChanneling && !button.IsShown);
            await visit.Game.Frames(2);
        }
    });

    [Fact]
    public void Quick_presses_on_the_prompt_open_a_door_and_do_not_walk_away_from_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // The position is taken after Settle, so a player who is still coming to rest does not
        // count as having walked.
        var (stands, button) = (visit.Player.Position, visit.Beckon.Need("ixn_btn"));
        var gate = await visit.MeetFoe(new(1.2f, 0, 0));
        gate.SceneObject!.Add<SlowDoor>();
        await visit.Game.Until(() => button.IsShown);
        await visit.Game.Seconds(0.5);
        // The first click hides the button, so the later ones land where it used to be. They must
        // neither break the channel nor reach the ground as an order to walk, hence the check for
        // less than 0.2 of movement.
        await visit.Game.ClickThrice(Visitor.PlaceOf(button));
        await visit.Game.Seconds(0.5);
        Assert.True(QelCastRail.IsChanneling);
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.2f);
    });

    [Fact]
    public void The_list_of_events_shows_ten_and_closes_when_none_is_left() => Visit.ToTheWorld(async visit =>
    {
        var list = visit.Beckon.Need("gev_scrim");
        // Eleven events are one more than the list has rows for, so ten are shown and the foot
        // counts the rest.
        await visit.RunEvents(11);
        QelBeckon.ToggleEvents();
        await visit.Game.Until(() => list.IsShown);
        Assert.Equal((10, "+1 more"), (list.FindAllByClass("gev__row").Count, list.Need<Label>("gev_foot").Text));
        await visit.RunEvents(0);
        Assert.False(list.IsShown);
    });

    [Fact]
    public void The_input_diagnostic_writes_what_each_panel_picks() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        new SceneObject("Diagnostic").Add<QelUIInputDiagnostic>(aid => aid.delay = 0.1f);
        // The report is written after the delay of 0.1 s, so the file may be read only after this
        // wait.
        await visit.Game.Seconds(0.3);
        var report = File.ReadAllText(Files.DataPath("Logs", "qel_input_diagnostic.txt"));
        Assert.Contains("picking WORKS", report);
        Assert.True(visit.Rail.IgnoresPointer);
    });
}
