/*
 * Plays the arena window from the queue to the verdict, and checks the hours and level bands of
 * ArenaEntry without a game. The usual path opens the window, picks an arena by its ar_c_ row,
 * raises a question with ar_go and agrees with ar_ask_go or ar_ask_party. The realm answers in its
 * own time, so Until waits for a label to begin with the expected words. The board test skips the
 * queue and feeds the arena messages in directly.
 */
using Qel;
using Selvane;

namespace Tests.Social;

public class ArenaWindowTests
{
    /// <summary>
    /// Each control is looked up only when its turn comes, so a later name may depend on what an
    /// earlier press brought up.
    /// </summary>
    static async Task Press(Visit visit, params string[] names)
    {
        foreach (var name in names) await visit.Press(visit.Arenas.Need(name));
    }

    /// <summary>
    /// Compares only the beginning, because clocks and details follow it. The label and the words
    /// are handed on to describe the wait.
    /// </summary>
    static Task Until(Visit visit, string label, string beginning) =>
        visit.Game.Until(() => visit.ArenaText(label).StartsWith(beginning, StringComparison.Ordinal), what: $"{label} says {beginning}");

    [Fact]
    public void A_player_queues_leaves_fights_sees_the_verdict_and_can_queue_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 40");
        await visit.OpenByMenu("mnu_arena");
        Assert.Equal("2 OF 3 OPEN", visit.ArenaText("ar_listn"));
        await Press(visit, "ar_go", "ar_ask_go");
        Assert.StartsWith("Counted on this client from your tap", visit.ArenaText("ar_qsub"));
        // Looking at another arena while queued must not move the player; the window names the
        // queue that still holds.
        await Press(visit, "ar_c_9002");
        Assert.StartsWith("You are already in the THE RING queue", visit.ArenaText("ar_qsub"));
        // Back on the queued arena, ar_go leaves the queue without a question, unlike joining,
        // which needs ar_ask_go.
        await Press(visit, "ar_c_9001", "ar_go");
        Assert.Equal("READY", visit.ArenaText("ar_qstate"));

        await Press(visit, "ar_go", "ar_ask_go");
        // The prefix accepts 00:09 down to 00:00, so the test does not depend on the exact second.
        await Until(visit, "ar_qstate", "MATCH FOUND  -  00:0");
        // Nobody closes the window here: it has to go away by itself when the match begins.
        await visit.Game.Until(static () => !QelArenaWindow.IsOpen);
        await visit.OpenByMenu("mnu_arena");
        Assert.StartsWith("LIVE  -  00:5", visit.ArenaText("ar_sc_verdict"), StringComparison.Ordinal);
        await visit.Game.Press(Key.Escape);
        // Three falls decide the match at 3 : 0, and the window must then open again on its own
        // with the verdict.
        for (var fall = 0; fall < 3; fall++) await visit.FellTheFighter();
        Assert.Equal((true, "VICTORY", "3  :  0"), (QelArenaWindow.IsOpen, visit.ArenaText("ar_sc_verdict"), visit.ArenaText("ar_sc_score")));
        await visit.Game.Seconds(0.6);
        await Press(visit, "ar_leave");
        await visit.OpenByMenu("mnu_arena");
        Assert.Equal(("READY", "QUEUE"), (visit.ArenaText("ar_qstate"), visit.ArenaText("ar_go_t")));

        QelArenaWindow.Close();
        await visit.OpenByMenu("mnu_rankings");
        Assert.Equal(("Ann", "80"), (visit.FellowText("fwz_hero_n"), visit.FellowText("fwz_hero_v")));
    });

    [Fact]
    public void The_arena_master_opens_the_list_and_silence_is_told_until_the_next_choice() => Visit.ToTheWorld(async visit =>
    {
        var master = await visit.Summon("Rukh", new(1.5f, 0, 2));
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        await visit.Settle();
        // The master's place on the screen is worked out anew for the second click, in case the
        // view has moved since the first.
        await visit.ClickAt(Visit.OnScreen(master));
        await visit.ClickAt(Visit.OnScreen(master));
        await visit.Game.Until(() => QelArenaWindow.IsOpen);
        await visit.Painted();
        await visit.Game.Seconds(0.6);

        await Press(visit, "ar_go");
        // The realm is silenced only now, after the window has filled, so that just the queue
        // request stays unanswered.
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.Game.Click(visit.Arenas.Need("ar_ask_go"));
        await Until(visit, "ar_qstate", "QUEUEING...");
        await Until(visit, "ar_qsub", "No answer from the server yet.");
        // The notice must still stand after this wait, and only choosing another arena replaces
        // it.
        await visit.Game.Seconds(2.5);
        Assert.StartsWith("No answer", visit.ArenaText("ar_qsub"));
        await visit.Game.Click(visit.Arenas.Need("ar_c_9002"));
        await Until(visit, "ar_qsub", "Lv 20 - Ridez 26 only. You are Level 1.");
    });

    [Fact]
    public void Escape_takes_back_the_question_before_the_window_and_Return_agrees_to_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 40");
        await visit.OpenByMenu("mnu_arena");
        // The first pass raises the question, and Escape takes back that alone. The second raises
        // none, so Escape closes the window.
        foreach (var isOpen in (bool[])[true, false])
        {
            if (isOpen) await Press(visit, "ar_go");
            await visit.Game.Press(Key.Escape);
            await visit.Painted();
            Assert.Equal((isOpen, false), (QelArenaWindow.IsOpen, visit.Arenas.Need("ar_ask").Classes.Has("rpc--on")));
        }
        await visit.OpenByMenu("mnu_arena");
        await Press(visit, "ar_go");
        await visit.Game.Press(Key.Return);
        await Until(visit, "ar_qstate", "IN QUEUE");
    });

    [Fact]
    public void A_party_that_is_refused_hears_why_in_the_window() => Visit.ToTheWorld(async visit =>
    {
        await visit.GatherParty("Belan");
        // Belan is at level 5 and the player at 20, so arena 9002, which starts at level 20, would
        // admit the player but not the party.
        visit.InRealm(static world => world.Try(world.Companion("Belan"), "level 5"));
        await visit.Try("level 20");
        await visit.OpenByMenu("mnu_arena");
        await Press(visit, "ar_c_9002");
        await Press(visit, "ar_go");
        await visit.Game.Click(visit.Arenas.Need("ar_ask_party"));
        await Until(visit, "ar_qsub", "Three Lamps does not admit the level of Belan.");
        // The refusal leaves nobody queued, so the button still offers to queue.
        Assert.Equal("QUEUE", visit.ArenaText("ar_go_t"));
    });

    [Fact]
    public void The_arena_master_speaks_of_his_quest_first() => Visit.ToTheWorld(async visit =>
    {
        var master = await visit.Summon("Rukh", new(1.5f, 0, 2));
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        await visit.Settle();
        // Marks the master as having a quest to conclude on the client's own object, which must
        // then win over his arena list.
        ClientAPI.GetObjectNode(master.Oid)!.Properties["questconcludable"] = true;
        await visit.ClickAt(Visit.OnScreen(master));
        await visit.ClickAt(Visit.OnScreen(master));
        // Waits for either window, so that the wrong one fails the next check at once and not by
        // running out of time.
        await visit.Game.Until(() => QelDialogueWindow.IsOpen || QelArenaWindow.IsOpen);
        Assert.False(QelArenaWindow.IsOpen);
    });

    [Fact]
    public void The_players_own_blows_reach_the_board() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 40");
        await visit.OpenByMenu("mnu_arena");
        await Press(visit, "ar_go", "ar_ask_go");
        await Until(visit, "ar_qstate", "MATCH FOUND");
        await visit.Game.Until(() => !QelArenaWindow.IsOpen && visit.Hud.IsShown);
        await visit.Settle();
        ClientAPI.SetTarget(visit.StandingFighter!.Id);
        await visit.Game.Press(Key.R);
        // The blow travels to the realm and back, so the count is waited for and not read at once.
        await visit.Game.Until(() => Arena.Instance!.ArenaTeamEntries[0].players[0].damageDealt > 0, what: "a blow is counted");
    });

    /// <summary>
    /// The expected text is left side, score, verdict and best player. Ann is the player: in the
    /// third match she is on Blue, so Blue stands left although it came second, and 1 : 3 is her
    /// DEFEAT. In the fourth she is on no side, so the order stays, and A and B draw at 2 : 2 while
    /// the other three are ignored.
    /// </summary>
    [Fact]
    public void The_board_puts_the_players_side_left_and_judges_by_the_two_that_it_shows() => Visit.ToTheWorld(async visit =>
    {
        (Realm.Properties Board, string Says)[] matches =
        [
            (ArenaBoards.Of(), "NO MATCH|-|NO BOARD|-"),
            (ArenaBoards.Of(("Alone", 1, ["Bo"])), "ALONE|1  :  -|OVER|Bo"),
            (ArenaBoards.Of(("Red", 3, ["Bo"]), ("Blue", 1, ["Cy", "Ann"])), "BLUE|1  :  3|DEFEAT|Bo"),
            (ArenaBoards.Of(("A", 2, ["Bo"]), ("B", 2, ["Cy"]), ("C", 0, []), ("D", 0, []), ("E", 0, [])), "A|2  :  2|DRAW|Bo"),
        ];
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        foreach (var (board, says) in matches)
        {
            await visit.Hear("arena_setup", board);
            await visit.Hear("arena_end", []);
            await visit.Painted();
            Assert.Equal(says, string.Join('|', new[] { "ar_sc_an", "ar_sc_score", "ar_sc_verdict", "ar_sc_mvpn" }.Select(visit.ArenaText)));
        }
        // The last match is still on the board, and its five sides call for the note.
        Assert.Equal("5 sides in this arena - two are shown.", visit.Arenas.Need("ar_sc_b").Need<Label>("note").Text);
    });

    /// <summary>
    /// Both ends are excluded: for 20 to 22 the doors are shut at 20:00, open at 20:01 and shut at
    /// 22:00. Equal hours mean always open. When the closing hour is the smaller, the span runs
    /// past midnight, so 22 to 2 includes 23:30 and 01:59 but not noon.
    /// </summary>
    [Theory]
    [InlineData(20, 22, 20, 0, false), InlineData(20, 22, 20, 1, true), InlineData(20, 22, 22, 0, false), InlineData(0, 0, 0, 0, true)]
    [InlineData(22, 2, 23, 30, true), InlineData(22, 2, 1, 59, true), InlineData(22, 2, 12, 0, false)]
    public void Doors_are_open_between_their_hours_also_past_midnight(int opens, int shuts, int hour, int minute, bool isOpen) =>
        Assert.Equal(isOpen, new ArenaEntry { StartHour = opens, EndHour = shuts }.IsOpenAt(hour, minute));

    /// <summary>
    /// The lower end is 10 throughout, and both ends are admitted. A highest level below the lower
    /// one, such as 0 or 5, means no upper limit, so level 120 passes.
    /// </summary>
    [Theory]
    [InlineData(20, 9, false), InlineData(20, 20, true), InlineData(20, 21, false), InlineData(0, 120, true), InlineData(5, 120, true)]
    public void A_band_without_an_upper_end_admits_all_above_its_lower(int highest, int level, bool admits) =>
        Assert.Equal(admits, new ArenaEntry { ReqLeval = 10, MaxLeval = highest }.InBand(level));
}
