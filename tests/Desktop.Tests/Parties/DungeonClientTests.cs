/*
 * Checks how the dungeon client turns messages from the realm into its static state and into text.
 * Most tests feed it through Visit.Hear with flat dictionaries, then read Defs, CurrentRun or the
 * events. The last one posts to the board and waits for the entry to come back.
 */
using Qel;
using static Qel.QelDungeonClient;

namespace Tests.Parties;

public class DungeonClientTests
{
    /// <summary>
    /// Names may carry a rule, such as "min 3", instead of names. A reason that is not known is
    /// shown as it came.
    /// </summary>
    [Theory]
    [InlineData("Roster", "min 3", "Bring a party of at least 3. A Game Master may descend alone.")]
    [InlineData("Roster", null, "The party is too large for this hall."), InlineData("Weird", "", "Weird"), InlineData("Ok", "Ana", "")]
    [InlineData("NotGuild", "Ana", "Not of your ashram: Ana."), InlineData("NotGuild", "", "Every seat must belong to your ashram.")]
    public void A_reason_is_put_into_words(string reason, string? names, string text) => Assert.Equal(text, ReasonText(reason, names));

    [Fact]
    public void An_offer_is_read_whatever_its_kinds_and_no_further_than_its_keys() => Visit.ToTheWorld(async visit =>
    {
        // The counts n and d1_tiers are far too high, so reading has to end at the first missing
        // key.
        await visit.Hear("qelDungeon.snapshot", new()
        {
            ["enabled"] = "True", ["ruzizeEnabled"] = "yes", ["n"] = int.MaxValue, ["d0_key"] = "ashram", ["d0_mode"] = "GUILD",
            ["d1_key"] = "vuded", ["d1_left"] = "soon", ["d1_tiers"] = "2000000000", ["d1_t0_pools"] = "a:1:2;b:x:3;c:4",
            ["d1_portals"] = 1, ["d1_p0_x"] = "1.5", ["d1_p0_routes"] = 1, ["d1_p0_r0_label"] = "Down",
        });
        Assert.Equal((true, false, 2), (Enabled, RuzizeEnabled, Defs.Count));
        var (guild, vuded) = (DefOf("ashram")!, DefOf("vuded")!);
        // Missing fields take their defaults, here -1 seconds and rank 99.
        Assert.Equal((-1L, 99, 3, -1L), (guild.secondsLeft, guild.myRank, guild.AttemptsLeft, guild.GateSecondsNow));
        // Only the first pool has a name and two numbers; the other two entries are dropped.
        Assert.Equal([("a", 1, 2)], vuded.tiers.Single().pools);
        Assert.Equal((0L, 1.5f, 0f, "Down"), (vuded.secondsLeft, vuded.portals[0].pos.X, vuded.portals[0].radius, vuded.portals[0].routes[0].label));
    });

    [Fact]
    public void A_boss_rises_and_falls_only_within_one_run_and_runs_go_with_the_character() => Visit.ToTheWorld(async visit =>
    {
        List<string> news = [];
        BossRises += () => news.Add("rises");
        BossSlain += () => news.Add("slain");
        await Tell(1, "RUNNING", "FORCES");
        // Run 2 is already at its boss when first heard of, so nothing rises. Run 3 is seen going
        // from FORCES to BOSS.
        await Tell(2, "RUNNING", "BOSS");
        await Tell(3, "RUNNING", "FORCES");
        await Tell(3, "RUNNING", "BOSS");
        await Tell(3, "CLEARED", "BOSS");
        Assert.Equal(["rises", "slain"], news);
        Assert.Equal((null, 3), (CurrentRun, LastRunOver!.runId));
        await visit.ChangeCharacter("Bea");
        Assert.Null(LastRunOver);

        Task Tell(int run, string state, string phase) =>
            visit.Hear("qelDungeon.run", new() { ["runId"] = run, ["state"] = state, ["phase"] = phase, ["bossDead"] = state == "CLEARED" });
    });

    [Fact]
    public void A_note_cannot_break_the_fields_of_its_post() => Visit.ToTheWorld(async visit =>
    {
        PostBoard("vuded", 0, Lead, on: true, seats: 3, $" a|b{new string('c', 80)}", band: 150);
        await visit.Game.Until(() => Board.Count == 1);
        // The bar becomes a space, and the note is trimmed before it is cut to 60: "a b" and 57
        // letters. The band of 150 is brought down to 99.
        Assert.Equal(($"a b{new string('c', 57)}", 99, Lead), (Board[0].note, Board[0].band, MyPost));
    });
}
