/*
 * Plays the chakra window as a player would: levels are staged on the cards, confirmed through a
 * question, and sent to a realm that runs with the test. AtLevel enters the world, sets the
 * character's level by a command and opens the window before a test body runs. Staging is local to
 * the client. Awakening sends requests and then waits for the levels to arrive, so a body calls
 * Awaken before AwakeningIsOver and reads the final numbers only after that. Several tests change
 * the realm's switches or shut its chakras to see how the window waits, gives up or recovers.
 */
using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.Progression;

public class ChakraWindowTests
{
    /// <summary>
    /// Reads what the client holds as awakened, whatever the window shows, so a test can tell
    /// levels that have arrived from levels that are only staged.
    /// </summary>
    static int LevelOf(string chakra) => Selvane.Skills.Instance!.GetPlayerSkillLevel(chakra);

    /// <summary>
    /// The count on a card holds only what is still staged: it returns to 0 once the levels have
    /// been awakened or refused.
    /// </summary>
    static string Staged(Visit visit, int chakra) => visit.ChakraCard(chakra).Need<TextField>("count").Value;

    /// <summary>
    /// The ghost lies at the square root of the share of the maximum that awakened and staged
    /// levels reach together: 5 of 400 gives about 0.112.
    /// </summary>
    static (float Level, float Ghost) Arc(Visit visit, int chakra) => visit.Sanctum.Need<ChakraRing>("ck_ring")[chakra];

    /// <summary>
    /// The level decides the points a body can spend, five for each level above the first: level 2
    /// gives 5, level 3 gives 10, level 10 gives 45 and level 101 gives 500.
    /// </summary>
    static void AtLevel(int level, Func<Visit, Task> body) => ToTheWorld(async visit =>
    {
        await visit.Try($"level {level}");
        await visit.OpenSanctum();
        await body(visit);
    });

    [Fact]
    public void What_the_question_names_is_awakened_and_still_there_after_the_next_login() => AtLevel(3, async visit =>
    {
        Assert.Equal("UNAWAKENED", visit.SanctumText("IdPath"));
        // Both values are taken before anything is awakened, because the expectations below are
        // gains: five levels of Heart add 5 to heart and 25 to health-max.
        var health = QelSafeClient.Stat(visit.Player, "health-max");
        var heartBefore = int.Parse(visit.Attribute("heart"));
        for (var press = 0; press < 3; press++) await visit.ClickInSanctum("plus", visit.ChakraCard(Muscle));
        await visit.TypeLevels(Heart, "5");
        // Three presses and a typed 5 make 8 levels at one point each, so levels and points show
        // the same number here.
        Assert.Equal(["− 8", "AWAKEN  8", "8 POINTS STAGED"],
            ((string[])["PointsPending", "ck_awaken_t", "ck_stagedline"]).Select(visit.SanctumText));

        await visit.ClickInSanctum("Btn_Awaken");
        Assert.Contains(QelOverlay.Instance!.Root.FindAll<Label>(), label => label.ShownText == "Muscle +3    Heart +5");
        // Declining must send nothing and keep the staging, so that the same 8 levels can be
        // confirmed next.
        await visit.Decline();
        Assert.Equal((0, "3"), (LevelOf("Muscle"), Staged(visit, Muscle)));

        await visit.Awaken();
        await visit.AwakeningIsOver();
        ExpectTheAwakening();
        await visit.Game.Press(Key.Escape);
        await visit.Game.Until(() => visit.Hud.IsShown && visit.Hud.Need<Label>("hud_hp_num").Text.EndsWith($"{health + 25}"));
        // The same expectations are checked before and after the change of character, so numbers
        // that lived only in the window would fail the second time.
        await visit.ChangeCharacter("Ann", returns: true);
        await visit.OpenSanctum();
        ExpectTheAwakening();

        void ExpectTheAwakening()
        {
            // Of 10 points 8 are spent, which leaves 2, and nothing remains staged.
            Assert.Equal(("2", "3 / 400", "0"), (visit.SanctumText("PointsValue"), visit.ChakraText(Muscle, "fraction"), Staged(visit, Heart)));
            // The path bears the name of the chakra with the most levels, here Heart with 5
            // against Muscle with 3.
            Assert.Equal("PATH OF THE HEART  ·  8 AWAKENED", visit.SanctumText("IdPath"));
            Assert.Equal(($"{heartBefore + 5}", $"{health + 25}"), (visit.Attribute("heart"), visit.Attribute("health-max")));
            Assert.Equal(MathF.Sqrt(5f / 400), Arc(visit, Heart).Ghost, 0.001f);
        }
    });

    [Fact]
    public void Levels_are_staged_by_step_hold_number_and_max_within_the_points() => AtLevel(101, async visit =>
    {
        // Collects requests from here on. The list must still be empty at the end, which shows
        // that staging and clearing never reach the realm.
        var asked = visit.Overhear(static request => request.Contains("/ability") || request.Contains("skillIncrease"));
        await visit.ClickInSanctum("ck_step_10");
        await visit.ClickInSanctum("plus", visit.ChakraCard(Nerve));
        await visit.ClickInSanctum("ck_step_1");
        // A step of ten up and a step of one down leave 9, so the chosen step holds for minus as
        // well as for plus.
        await visit.ClickInSanctum("minus", visit.ChakraCard(Nerve));
        Assert.Equal("9", Staged(visit, Nerve));

        // A pointer that stays down keeps adding levels. It has to be let go before the next step,
        // since the sum of 500 below relies on exactly 25.
        await visit.Game.PointAt(visit.ChakraCard(Muscle).Need("plus"), InputKind.PointerDown);
        await visit.Game.Until(() => int.Parse(Staged(visit, Muscle)) > 15);
        await visit.LetGo();
        Assert.Equal("25", Staged(visit, Muscle));

        // Text that is no whole number, or is negative, counts as 0, and blanks around a number
        // are ignored. With 34 of 500 points staged elsewhere, 999999 is cut to 400 by the
        // chakra's maximum and not by the points.
        foreach (var (typed, staged) in ((string, string)[])[("12", "12"), ("1x", "0"), ("999999", "400"), ("-4", "0"), (" 7 ", "7")])
        {
            await visit.TypeLevels(Heart, typed);
            Assert.Equal(staged, Staged(visit, Heart));
        }
        await visit.TypeLevels(Heart, "400");
        // Here the points are the limit and not the maximum: 500 - 9 - 25 - 400 leaves 66.
        await visit.ClickInSanctum("max", visit.ChakraCard(Mental));
        Assert.Equal(("66", "− 500"), (Staged(visit, Mental), visit.SanctumText("PointsPending")));

        await visit.ClickInSanctum("Btn_Clear");
        await visit.Answered();
        Assert.Equal("AWAKEN", visit.SanctumText("ck_awaken_t"));
        Assert.False(QelSafeClient.UIHasFocus());
        Assert.Empty(asked);
    });

    [Fact]
    public void Points_that_fall_under_the_staging_never_make_a_count_negative() => AtLevel(5, async visit =>
    {
        await visit.TypeLevels(Muscle, "18");
        // The points fall from 20 to 5 while 18 are staged, so the remainder is -13. Adding to
        // Nerve or Heart must then give 0 and not a negative count, and the next press on Muscle
        // cuts its 18 down to 5.
        await visit.Try("level 2");
        await visit.ClickInSanctum("plus", visit.ChakraCard(Nerve));
        await visit.TypeLevels(Heart, "3");
        await visit.ClickInSanctum("plus", visit.ChakraCard(Muscle));
        Assert.Equal(["5", "0", "0"], ((int[])[Muscle, Nerve, Heart]).Select(chakra => Staged(visit, chakra)));
    });

    [Fact]
    public void All_that_was_confirmed_is_sent_though_the_window_is_closed_and_opened_again() => AtLevel(5, async visit =>
    {
        await visit.TypeLevels(Muscle, "12");
        await visit.TypeLevels(Mental, "4");
        await visit.Awaken();
        // Closes the window while levels are still being sent; the sending must not depend on the
        // window being open.
        QelChakraWindow.Close();
        await visit.Answered();
        QelChakraWindow.Open();
        // Stops midway on purpose: some of the 12 levels have arrived and some have not, which the
        // range of 1 to 11 below demands.
        await visit.Answered();

        // What has arrived is no longer staged, so the ghost stays at the confirmed level.
        Assert.InRange(LevelOf("Muscle"), 1, 11);
        // If 5 had arrived, 7 would still be staged, and the ghost would stand for 12. Counting
        // the arrived ones twice would put it at 17.
        Assert.Equal(MathF.Sqrt(12f / 400), Arc(visit, Muscle).Ghost, 0.001f);
        await visit.AwakeningIsOver();
        Assert.Equal((12, 4), (LevelOf("Muscle"), LevelOf("Mental")));
    });

    [Fact]
    public void A_slow_line_loses_no_level() => AtLevel(3, async visit =>
    {
        await visit.TypeLevels(Muscle, "3");
        await visit.TypeLevels(Heart, "3");
        // Set after the staging and before the awakening, so the delay falls on the requests and
        // their answers.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(300);
        await visit.Awaken();
        await visit.AwakeningIsOver();
        // Muscle and Heart are level at 3 each, and the tie goes to Muscle.
        await visit.Game.Until(() => visit.SanctumText("IdPath") == "PATH OF THE MUSCLE  ·  6 AWAKENED");
    });

    [Fact]
    public void Levels_that_the_line_holds_up_are_neither_given_up_nor_paid_again() => AtLevel(2, async visit =>
    {
        // The delay may begin only after this holds, so that the line has already answered once
        // when it starts to hold things up.
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        await visit.TypeLevels(Heart, "2");
        // Far longer than the four seconds waited below, so no level can arrive in between and the
        // window has to keep waiting.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromSeconds(20);
        await visit.Awaken();
        await visit.Game.Seconds(4);
        Assert.Equal("AWAKENING…", visit.SanctumText("ck_awaken_t"));
        GameServers.OwnRealm.Switches.Delay = TimeSpan.Zero;
        await visit.AwakeningIsOver();
        // A toast would report levels as not awakened, so its absence means that none was given
        // up.
        Assert.Null(visit.Sanctum.Topmost.FindByClass("win__toast--on"));
    });

    [Fact]
    public void Levels_that_arrive_late_are_waited_for() => AtLevel(2, async visit =>
    {
        await visit.TypeLevels(Heart, "2");
        // With the chakras shut the realm does not raise the level on request, so the only levels
        // that can come are those granted by hand below.
        await visit.Try("chakras shut");
        await visit.Awaken();
        await visit.Game.Seconds(0.8);
        Assert.Equal(("AWAKENING…", "2"), (visit.SanctumText("ck_awaken_t"), Staged(visit, Heart)));
        // Grants the levels directly in the realm. The window must accept them by the level it
        // sees and end its wait without a toast.
        visit.InRealm(world => world.Get<Realm.Skills>().Grant(visit.Guest, world.Book.Find("skills", "Heart")!, 2));
        await visit.AwakeningIsOver();
        Assert.Null(visit.Sanctum.Topmost.FindByClass("win__toast--on"));
    });

    [Theory]
    [InlineData(3)]
    [InlineData(40)]
    public void A_refusal_is_told_and_leaves_no_ghost(int levels) => AtLevel(10, async visit =>
    {
        await visit.Try("chakras shut");
        var sent = visit.Overhear(static request => request.Contains("skillIncrease"));
        await visit.TypeLevels(Nerve, $"{levels}");
        await visit.Awaken();
        await visit.AwakeningIsOver();
        // With 3 levels at least as many requests must go out. With 40, at most 17 means that the
        // sending stops long before there could be one for each level.
        Assert.InRange(sent.Count, 3, 17);
        // A refusal costs nothing: the 45 points of level 10 are whole again, and neither arc nor
        // count keeps a trace.
        Assert.Equal(((0f, 0f), "0", "45"), (Arc(visit, Nerve), Staged(visit, Nerve), visit.SanctumText("PointsValue")));
        Assert.Contains(visit.Sanctum.FindAll<Label>(), label => label.Text == $"{levels} levels were not awakened.");
    });

    [Fact]
    public void A_change_of_scene_during_the_ceremony_leaves_nothing_busy() => AtLevel(3, async visit =>
    {
        await visit.TypeLevels(Heart, "2");
        await visit.Awaken();
        var scene = Scenes.Active;
        // Moves the player into a newly opened copy of the home map, so the scene changes while
        // the awakening is under way.
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(world.Home.Map)));
        await visit.Game.Until(() => Scenes.Active != scene && GameWindow.IsWorldReady);
        Assert.False(QelChakraWindow.IsOpen || QelChakraWindow.Instance!.Get<QelSanctumStageRig>()!.IsLive);

        await visit.OpenSanctum();
        await visit.AwakeningIsOver();
        await visit.ClickInSanctum("plus", visit.ChakraCard(Muscle));
        // The button can only come back if no busy state was left over from the interrupted
        // ceremony.
        await visit.Game.Until(() => visit.Sanctum.Need("Btn_Awaken").Enabled);
    });

    [Fact]
    public void A_seal_toggles_its_tip_and_each_escape_closes_one_layer() => AtLevel(2, async visit =>
    {
        // The chakra constants are also the positions of the seals, so Mental picks its own seal
        // from the list.
        var seal = visit.Sanctum.FindAllByClass("ck-seal")[Mental];
        var tip = visit.Sanctum.Need("ck_tip");
        // The third click leaves the tip open, so that the first Escape has a layer to close.
        foreach (var isShown in (bool[])[true, false, true])
        {
            await visit.Game.Click(seal);
            Assert.Equal(isShown, tip.Displayed);
        }
        Assert.Equal("For Abikara and Samabat.", visit.SanctumText("ck_tip_rec"));
        await visit.Game.Press(Key.Escape);

        QelChakraWindow.DebugStage(Heart, 1);
        QelChakraWindow.DebugAwaken();
        await visit.Game.Seconds(0.5);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Seconds(0.5);
        // The second Escape closed only the question. Had it reached the window too, the last
        // value would be false.
        Assert.Equal((false, false, true), (tip.Displayed, QelOverlay.IsAsking, QelChakraWindow.IsOpen));

        QelChakraWindow.DebugAwaken();
        // Closing the window must take its question along, or the question would stay over the
        // world with nothing behind it.
        QelChakraWindow.Close();
        Assert.False(QelOverlay.IsAsking);
    });

    [Fact]
    public void Skills_that_are_missing_or_have_no_levels_cannot_be_staged() => AtLevel(5, async visit =>
    {
        // Replaces the lookup of skills: one has a maximum of 0, one costs 2 points a level, and
        // the others are missing.
        QelChakraWindow.ProbeSkill = static id => id switch
        {
            23 => new() { skillname = "Muscle", maximumLevel = 0 },
            22 => new() { skillname = "Nerve", maximumLevel = 9, pcost = 2 },
            _ => null,
        };
        await visit.Game.Seconds(0.6);
        foreach (var chakra in (int[])[Muscle, Nerve, Heart]) await visit.ClickInSanctum("plus", visit.ChakraCard(chakra));
        // A maximum of 0 is shown as 1, and a missing skill shows a dash for its name.
        Assert.Equal(("0 / 1", "-"), (visit.ChakraText(Muscle, "fraction"), visit.ChakraText(Heart, "name")));
        // Of the three presses only the one on Nerve counts: one level for 2 points.
        Assert.Equal(("2 POINTS STAGED", "AWAKEN  1"), (visit.SanctumText("ck_stagedline"), visit.SanctumText("ck_awaken_t")));
    });

    [Fact]
    public void The_sheet_reads_properties_of_any_kind() => AtLevel(120, async visit =>
    {
        // A dash stands for a value that could not be read, so none may appear before the
        // properties are replaced.
        Assert.DoesNotContain("-", visit.Sanctum.Need("AttrList").FindAll<Label>("qel-kv__v").Select(static value => value.Text));
        var properties = visit.Player.Properties;
        properties["attack_speed"] = "12";
        properties["cooldown"] = 85.9f;
        properties["hp_recovery_rate"] = 125L;
        properties["muscle"] = true;
        properties["karma"] = 1500;
        properties["faction"] = 10;
        properties["pvpRankName"] = "Vaisya level 3";
        properties["guildName"] = "<b>Ferry";
        await visit.Game.Seconds(0.6);

        // Percentages are shown as the distance from 100 after the fraction is dropped: 85.9
        // becomes 85 and reads -15%, and 125 reads +25%. A truth value is no number and gives a
        // dash.
        Assert.Equal(["12", "-15%", "+25%", "0%", "-"],
            ((string[])["attack_speed", "cooldown", "hp_recovery_rate", "cost", "muscle"]).Select(visit.Attribute));
        string[] labels = ["RankWord", "RankNum", "KvGod", "KvCaste", "KvCasteLv", "KvKarma", "KvAshram"];
        // The rank name is split into caste and level, and a guild name that contains a tag is
        // shown literally and not read as markup.
        Assert.Equal(["RIDEZ", "21", "VISHNU", "VAISYA", "LEVEL 3", "+1,500", "<b>Ferry"],
            labels.Select(name => visit.Sanctum.Need<Label>(name).ShownText));
    });

    [Fact]
    public void The_seal_of_the_hud_and_the_bags_lead_here_and_L_leads_out() => ToTheWorld(async visit =>
    {
        await visit.Try("level 2");
        // Level 2 brings the first points to spend, and these light the notice on the seal.
        await visit.Game.Until(() => visit.Hud.Need("hud_seal_notify").IsShown);
        await visit.Game.Click(visit.Hud.Need("hud_seal"));
        Assert.True(QelChakraWindow.IsOpen);
        await visit.Game.Press(Key.L);
        Assert.False(QelChakraWindow.IsOpen);

        await visit.Game.Press(Key.I);
        await visit.Game.Seconds(0.7);
        await visit.Game.Click(QelInventoryWindow.Instance!.Need("iv_allstats"));
        await visit.Game.Seconds(0.7);
        await visit.ClickInSanctum("plus", visit.ChakraCard(Heart));
        Assert.Equal("1", Staged(visit, Heart));
    });

    /// <summary>
    /// Touch, set in the options at the end, is what takes the keyboard form away; C then opens
    /// this window.
    /// </summary>
    [Fact]
    public void Without_the_keyboard_form_C_toggles_it() => ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        await visit.Game.Press(Key.C);
        Assert.True(QelChakraWindow.IsOpen);
    }, new() { Touch = true });
}
