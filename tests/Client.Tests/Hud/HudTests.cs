/*
 * Tests the main HUD from its host down to single labels. QelHudSystem decides whether the HUD is
 * displayed, QelHudController carries live values of player and target over, and QelHudW7Driver,
 * here called Painter, draws them. Most tests change properties in the realm and follow them
 * through that whole path. Where exact values are fed to the Painter by hand, the controller is
 * usually switched off first, because it would overwrite them. The rest covers the stack of health
 * bars, effects, combat texts and the movement stick.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class HudTests
{
    /// <summary>
    /// Looked up again at each use, so it belongs to the HUD that exists at that moment, even after
    /// a change of scene.
    /// </summary>
    static QelHudW7Driver Painter => QelHudSystem.Instance!.Get<QelHudW7Driver>()!;

    /// <summary>
    /// A module whose every tick throws. It counts before it throws, so Ticks tells how often it
    /// was really called.
    /// </summary>
    sealed class FailingModule : QelHudModule
    {
        public int Ticks { get; private set; }

        protected override void Attach(Wiring wiring) { }

        protected override void Tick(double now)
        {
            Ticks++;
            throw new InvalidOperationException("planted");
        }
    }

    [Fact]
    public void The_HUD_is_hidden_while_any_window_or_its_own_key_says_so() => Visit.ToTheWorld(async visit =>
    {
        var host = QelHudSystem.Instance!;
        await visit.Game.Until(() => visit.Hud.IsShown);
        // Each window holds the HUD down under its own name. Releasing mail while trade still
        // holds must not bring it back, which a single flag would do.
        host.SetSuppressor("mail", true);
        host.SetSuppressor("trade", true);
        host.SetSuppressor("mail", false);
        Assert.False(visit.Hud.Displayed);
        // The key is a further reason to hide, independent of the windows: after trade is released
        // the HUD stays hidden until F8 is pressed again.
        await visit.Game.Press(Key.F8);
        host.SetSuppressor("trade", false);
        Assert.False(visit.Hud.Displayed);
        await visit.Game.Press(Key.F8);
        Assert.True(visit.Hud.Displayed);
    }, new() { Touch = true });

    [Fact]
    public void A_window_that_was_open_at_a_change_of_scene_leaves_the_new_HUD_alone() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        QelMainMenu.Open();
        await visit.Game.Frames(2);
        Assert.False(visit.Hud.IsShown || visit.Rail.Need("Screen").IsShown);
        // The menu is still open here, so its hold on the old HUD is never released by closing it.
        // The new HUD must start without that hold, and opening and closing the menu must work on
        // it as usual.
        await visit.GoTo("Qel_Vedid");
        // The instance can be missing while scenes change, and the pattern covers null as well.
        await visit.Game.Until(() => QelHudSystem.Instance is { IsDisplayed: true } && visit.Rail.Need("Screen").IsShown);
        QelMainMenu.Open();
        Assert.False(visit.Hud.Displayed);
        QelMainMenu.Close();
        Assert.True(visit.Hud.Displayed);
    });

    /// <summary>
    /// The frame already keeps a margin of 150: a notch of 100 fits inside it and moves nothing,
    /// while one of 240 reaches 90 beyond it.
    /// </summary>
    [Theory]
    [InlineData(100, 0)]
    [InlineData(240, 90)]
    public void Only_what_a_notch_takes_beyond_the_margin_moves_the_frame(float notch, float moved) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        Painter.simulateSafeArea = true;
        // The insets are given in pixels and the cases in panel units, hence the factor. Switching
        // the painter off and on afterwards lets it start again with the faked values.
        Painter.fakeInsets = (notch * visit.Hud.Panel!.PixelsPerUnit, 0, 0, 0);
        Painter.Enabled = false;
        Painter.Enabled = true;
        await visit.Game.Frames(2);
        Assert.Equal(moved, visit.Hud.Need("qel_hud").PanelArea.X, tolerance: 3);
    });

    [Fact]
    public void Broken_effects_and_targets_leave_the_HUD_working() => Visit.ToTheWorld(async visit =>
    {
        // Each entry breaks in its own way: empty, not numeric, not even a string, a number too
        // large for 32 bits, a negative time, a duration of 1e99, and the largest 64-bit integer
        // as a time.
        object[] broken = ["", "x,y", 7, "8002,99999999999,True,0,-5,True,1e99,0,0,0,1", "229131,1,True,0,9223372036854775807,True,1,0,0,0,2"];
        var boss = await visit.TargetBoss();
        await visit.Change(boss, ("effects", broken), ("health-max", -1));
        await visit.SetOwn(("effects", broken), ("hasPet", true), ("aP", 424242L));
        await visit.Game.Seconds(1.2);
        await visit.SetOwn(("level", 3));
        // The proof that nothing got stuck: an ordinary change made after the broken ones still
        // reaches the painter.
        await visit.Game.Until(() => Painter.level == 3);
    });

    [Fact]
    public void A_module_that_fails_is_left_out_from_then_on() => Game.Play(game =>
    {
        game.Expect("[QEL HUD] FailingModule failed in tick");
        var module = new FailingModule();
        // The first tick throws and is caught and reported; the second must not reach the module
        // at all, so the count stays at 1.
        module.SafeTick(0);
        module.SafeTick(1);
        Assert.Equal(1, module.Ticks);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_wound_is_shown_at_once_and_leaves_a_trail_that_closes() => Visit.ToTheWorld(async visit =>
    {
        await visit.GiveVitals();
        // Gives any trail left by setting the vitals time to close, so that the one seen later
        // comes from the wound.
        await visit.Game.Seconds(2);
        var trail = visit.Hud.Need("hud_hp_trail_i");
        Assert.False(trail.Displayed);
        await visit.SetOwn(("health", 12_345));
        await visit.Game.Seconds(0.06);
        // The realm may have healed a little by now.
        Assert.InRange(visit.Hud.Need("hud_hp_fill").Style.Width!.Value.Value, 21, 30);
        Assert.True(trail.Displayed);
        await visit.Game.Seconds(1.2);
        Assert.False(trail.Displayed);
        // A maximum below zero is shown as 0, and without a maximum for experience there is no
        // percentage, since it would mean dividing by zero.
        await visit.SetOwn(("mana-max", -5), ("experience-max", 0));
        await visit.Game.Seconds(0.1);
        Assert.Equal(("0 / 0", ""), (visit.HudText("hud_mp_num"), visit.HudText("hud_exp_pct")));
    });

    [Fact]
    public void The_seal_begins_to_count_again_at_100() => Visit.ToTheWorld(visit =>
    {
        // From 100 on the seal shows the level less 99 beside a word: 100 gives 1 and 120 gives
        // 21. Level 250 gives 101 and not 151, so levels above 200 are counted as 200.
        foreach (var (level, digits, hasWord) in new[] { (99, "99", false), (100, "1", true), (120, "21", true), (250, "101", true) })
        {
            Painter.level = level;
            Painter.PushLive();
            // The digits are drawn as elements, not written as text. The last character of each
            // one's last class tells which digit it is.
            Assert.Equal(digits, string.Concat(visit.Hud.Need("hud_level_num").Children.Select(digit => digit.Classes[^1][^1])));
            Assert.Equal(hasWord, visit.Hud.Need("hud_level_word").Displayed);
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void Gains_that_come_together_are_one_and_a_new_level_is_none() => Visit.ToTheWorld(async visit =>
    {
        QelHudSystem.Instance!.Get<QelHudController>()!.Enabled = false;
        // Marks the current experience as unknown, so the first value of 5,000 is a starting point
        // and not a gain.
        Painter.expCur = -1;
        // The step to 5,400 and the one to 6,400 lie 0.1 s apart and join into +1,400. The next
        // comes 0.5 s later and stands alone as +50. The fall to 20 is a new level and shows
        // nothing.
        foreach (var (experience, seconds) in new[] { (5_000, 0.5), (5_400, 0.1), (6_400, 0.5), (6_450, 0.5), (20, 0) })
        {
            Painter.SetExpLive(experience, 10_000);
            await visit.Game.Seconds(seconds);
        }
        Assert.Equal(["+1,400 EXP", "+50 EXP", "", ""], Enumerable.Range(0, 4).Select(slot => visit.HudText($"hud_exp_pop{slot}")));
    });

    /// <summary>
    /// The number of bars is the maximum divided by perBar, rounded up and capped at five:
    /// 1,200,000 / 500,000 gives 3 bars of 400,000 each. At 600,000 one and a half are left, so 2
    /// with a fill of 0.5. Exactly 800,000 counts as two full bars, not as a third that is empty.
    /// No health leaves 1 bar with a fill of 0, and a perBar of 0 means a single bar.
    /// </summary>
    [Theory]
    [InlineData(1_200_000, 1_200_000, 500_000, 3, 3, 1)]
    [InlineData(800_000, 1_200_000, 500_000, 3, 2, 1)]
    [InlineData(600_000, 1_200_000, 500_000, 3, 2, 0.5)]
    [InlineData(0, 1_200_000, 500_000, 3, 1, 0)]
    [InlineData(int.MaxValue, int.MaxValue, 500_000, 5, 5, 1)]
    [InlineData(600_000, 1_200_000, 0, 1, 1, 0.5)]
    public void A_great_health_is_a_stack_of_bars(int health, int most, float perBar, int bars, int left, double fill) =>
        Assert.Equal(new(bars, left, fill), TargetSegments.Of(new("Boss", 1, (double)health / most, most), perBar, maxBars: 5));

    [Fact]
    public void What_an_arrow_takes_is_seen_on_the_targets_bar_when_it_strikes() => Visit.ToTheWorld(async visit =>
    {
        var foe = await visit.Summon("Practice dummy", new(0, 0, 12));
        ClientAPI.SetTarget(foe.Oid);
        await visit.Game.Until(() => visit.HudText("hud_tgt_num") == "1,000 / 1,000");
        // The shot has to be in flight and tied to the foe before the health changes. The bar then
        // holds its old value for as long as the arrow flies, and takes the new one when
        // ShotLanded is called with the same arrow.
        var arrow = CombatImpactSync.ShotFired();
        CombatImpactSync.DeferShot(() => { }, 1, foe.Oid);
        await visit.Change(foe, ("health", 400));
        await visit.Game.Seconds(0.6);
        Assert.Equal("1,000 / 1,000", visit.HudText("hud_tgt_num"));
        CombatImpactSync.ShotLanded(arrow);
        await visit.Game.Seconds(0.2);
        Assert.Equal("400 / 1,000", visit.HudText("hud_tgt_num"));
    });

    [Fact]
    public void A_target_is_full_until_it_is_dead_and_hidden_when_it_is_no_fighter() => Visit.ToTheWorld(async visit =>
    {
        var boss = await visit.TargetBoss();
        // Health of 0 alone does not mean death. As long as deadstate is not set, the bar is drawn
        // full.
        await Change(("health", 0));
        Assert.Equal("1,900,000 / 1,900,000", visit.HudText("hud_tgt_num"));
        await Change(("faction", 6));
        Assert.False(visit.Hud.Need("hud_target").Displayed);

        await Change(("faction", 1));
        await Change(("deadstate", true));
        // A death ends the aim, but a corpse can be aimed at.
        ClientAPI.SetTarget(boss.Oid);
        await visit.Game.Frames(2);
        Assert.Equal(("0 / 1,900,000", "x1"), (visit.HudText("hud_tgt_num"), visit.HudText("hud_tgt_count")));

        async Task Change((string, object?) property)
        {
            // The pause gives the change time to arrive and the bar time to settle before it is
            // read.
            await visit.Change(boss, property);
            await visit.Game.Seconds(0.35);
        }
    });

    [Fact]
    public void The_menu_opens_on_a_friendly_player_alone_also_after_the_HUD_was_built_anew() => Visit.ToTheWorld(async visit =>
    {
        var controller = QelHudSystem.Instance!.Get<QelHudController>()!;
        // Switching the controller off and on builds the HUD anew. The elements below are fetched
        // after that, because ones taken earlier could belong to the old tree.
        controller.Enabled = false;
        controller.Enabled = true;
        var bar = visit.Hud.FindByClass("hbar--tgt")!;
        var menu = visit.Hud.Need("hud_tgt_social");
        await visit.TargetBoss();
        await visit.Game.Click(bar);
        Assert.False(menu.Displayed);

        // The name carries markup so that the check for a plain label means something: a player's
        // name must not be read as tags.
        var other = await visit.TargetPlayer(("displayName", "<b>Ana</b>"));
        await visit.Game.Click(bar);
        Assert.True(menu.Displayed && visit.Hud.Need<Label>("hud_tgt_name").IsPlain);
        // The menu is open at this point. When the player turns hostile it has to close by itself,
        // without another click.
        await visit.Change(other, ("reaction", -1));
        await visit.Game.Seconds(0.1);
        Assert.False(menu.Displayed);
    });

    [Fact]
    public void Three_quick_clicks_on_DEACTIVATE_end_one_effect() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        foreach (var effect in new[] { "Iron Skin", "Mending Light", "Clear Water" }) await visit.Try($"effect {effect}");
        await visit.Game.Click(visit.Hud.Need("hud_ply_fx"));
        var list = visit.Hud.Need("dsp_rows");
        await visit.Game.Until(() => list.Children.Count >= 3);
        var before = list.Children.Count;
        // The place is worked out once, before the first click. When a row disappears the next one
        // moves up under the same spot, so the second and third click could end effects that
        // nobody chose.
        await visit.Game.ClickThrice(Visitor.PlaceOf(list.Children[0].Need("act")));
        await visit.Answered();
        Assert.Equal(before - 1, list.Children.Count);
    });

    [Fact]
    public void Rows_of_the_dispel_list_outlive_a_refresh_and_stay_pending() => Visit.ToTheWorld(async visit =>
    {
        QelHudSystem.Instance!.Get<QelHudController>()!.Enabled = false;
        List<int> asked = [];
        // Stands in for the request to the realm. It records each id and answers true, which means
        // the request was sent, but the effect never goes away, so the row has to remain pending.
        Painter.liveDispel = (id, _) =>
        {
            asked.Add(id);
            return true;
        };
        Painter.SetPlayerEffectsLive(Visit.SomeEffects());
        await visit.Game.Frames(2);
        await visit.Game.Click(visit.Hud.Need("hud_ply_fx"));
        await visit.Game.Frames(2);
        var rows = visit.Hud.FindAllByClass("dsp__row");
        Assert.Equal(["30d", "2m", "28m", ""], rows.Select(row => row.Need<Label>("time").Text));

        await visit.Game.Click(rows[1].Need("act"));
        // The refresh brings the same effects again. The rows must be the very same elements
        // afterwards, and the second click on the pending one must not ask again.
        Painter.SetPlayerEffectsLive(Visit.SomeEffects());
        await visit.Game.Click(rows[1].Need("act"));
        Assert.Equal(rows, visit.Hud.FindAllByClass("dsp__row"));
        Assert.Equal(("PENDING", 3), (rows[1].Need<Button>("act").Text, Assert.Single(asked)));
    });

    [Fact]
    public void An_effect_that_is_dismissed_leaves_the_row() => Visit.ToTheWorld(async visit =>
    {
        var row = visit.Hud.Need("hud_ply_fx");
        await visit.Try("effect Auto Loot Detector");
        await visit.Game.Until(() => row.IsShown);
        await visit.Game.Frames(2);
        await visit.Game.Click(row);
        await visit.Game.Frames(2);
        await visit.Game.Click(visit.Hud.FindByClass("dsp__act")!);
        await visit.Game.Until(() => !row.IsShown);
        // With the last effect gone the row hides, and the list, still open, says why it is empty.
        Assert.Equal("Nothing you are carrying can be dismissed.", visit.HudText("dsp_note"));
    });

    [Fact]
    public void Blows_are_worded_over_the_head_and_never_take_more_than_fifty_elements() => Visit.ToTheWorld(async visit =>
    {
        var boss = await visit.TargetBoss();
        var page = Scenes.FindComponent<QelCombatText>()!.Get<Document>()!.Root!;
        // Amounts arrive as text and may be malformed. Characters that are not digits are dropped,
        // so 12a3 reads 123, and values without any amount must not fail. The seven events
        // together leave no more than four texts.
        foreach (var value in new[] { "1234567", "12a3", " 000", "many" }) Tell("CombatDamage", value);
        Tell("CombatParried", "0");
        Tell("CombatHeal", "5");
        Tell("CombatDebuffGained", "0");
        await visit.Game.Frames(2);
        Assert.Equal(["1,234,567", "123", "SUCCESS", "MISS"], visit.Floaties);

        // Sixty blows at once exceed the limit. Later all texts have faded, yet fifty elements
        // remain on the page: they are kept for the next blows and not removed.
        for (var blow = 0; blow < 60; blow++) Tell("CombatDamage", "7");
        await visit.Game.Seconds(2.2);
        Assert.Equal((50, 0), (page.FindAllByClass("ctx").Count, visit.Floaties.Length));

        void Tell(string kind, string value) => SelvaneEventSystem.DispatchEvent(
            EVENTS.COMBAT_EVENT, kind, $"{visit.Player.Oid:x16}", $"{boss.Oid:x16}", value, "0", "-1", "-1", "", "");
    });

    [Fact]
    public void The_first_finger_keeps_the_stick() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        await visit.Game.Frames(2);
        // Right 1.1 and up 1.1 lie about 1.56 from the centre, outside the reach of the stick, so
        // the press is ignored. The 1.3 straight up used next is still inside.
        await visit.Touch(InputKind.PointerDown, visit.OnStick(1, right: 1.1f, up: 1.1f));
        Assert.Equal(Vector2.Zero, MoveStick.Axes);
        await visit.Touch(InputKind.PointerUp, visit.OnStick(1, right: 1.1f, up: 1.1f));

        await visit.Touch(InputKind.PointerDown, visit.OnStick(1, right: 0, up: 1.3f));
        // A second finger comes and goes while the first one holds. Neither its press nor its
        // release may change the axes, which stay at (0, 1): the pull of 1.3 is cut to full
        // length. Only lifting the first finger brings them back to zero.
        await visit.Touch(InputKind.PointerDown, visit.OnStick(2, right: 1, up: 0));
        await visit.Touch(InputKind.PointerUp, visit.OnStick(2, right: 1, up: 0));
        Assert.True(Vector2.Distance(MoveStick.Axes, new(0, 1)) < 0.02f, $"The stick says {MoveStick.Axes}.");
        await visit.Touch(InputKind.PointerUp, visit.OnStick(1, right: 0, up: 1.3f));
        Assert.Equal(Vector2.Zero, MoveStick.Axes);
    }, new() { Touch = true });
}
