/*
 * Checks the helpers between a server's replies and the windows that wait for them. ReplyReader
 * reads numbers and counts leniently, and Wiring hands a reply to its readers. InFlight keeps one
 * request at a time, ListOnShow accepts a list for what was last asked, and Throttle spaces
 * actions out. The timed tests let game seconds pass between calls, so their waits are chosen just
 * below or above the limits they give.
 */
using Selvane;

namespace Tests.World;

public class ReplyTests
{
    static readonly EngineOptions options = Visit.AtTheLogin() with { Screen = ScreenKind.None, FirstScene = null };

    /// <summary>
    /// The int reading cuts 4294967297, which is 2^32 + 1, down to its low 32 bits, 1. The fraction
    /// -2.9 is cut towards zero. A flag counts as 1 for Int but leaves Long at its default 7, and
    /// text that is no whole number, such as "1.5", leaves both at 7.
    /// </summary>
    [Theory]
    [InlineData(4294967297L, 1, 4294967297L)]
    [InlineData(-2.9f, -2, -2L)]
    [InlineData(true, 1, 7L)]
    [InlineData("12", 12, 12L)]
    [InlineData("1.5", 7, 7L)]
    [InlineData(null, 7, 7L)]
    public void Numbers_are_read_leniently(object? sent, int asInt, long asLong)
    {
        EncodedValue value = sent switch { long wide => wide, float part => part, bool flag => flag, _ => (EncodedValue)(string?)sent };
        var reply = new ReplyReader(new() { ["n"] = value });
        Assert.Equal((asInt, asLong), (reply.Int("n", 7), reply.Long("n", 7)));
    }

    /// <summary>
    /// A negative count gives no rows, and a huge one is held to the number of entries and to 4096
    /// at most, so a bad count cannot make a reader loop for long.
    /// </summary>
    [Theory]
    [InlineData(-1, 10, 0)]
    [InlineData(3, 10, 3)]
    [InlineData(2_000_000_000, 10, 11)]
    [InlineData(2_000_000_000, 9000, 4096)]
    public void A_count_is_believed_no_further_than_the_reply_has_entries(int count, int entries, int rows)
    {
        var values = Enumerable.Range(0, entries).ToDictionary(i => $"id{i}", i => (EncodedValue)i);
        // The count is itself an entry, which is why ten values allow 11 rows.
        values["num"] = count;
        Assert.Equal(rows, new ReplyReader(values).Rows("num").Count());
    }

    [Fact]
    public void A_broken_reply_is_named_with_its_key_and_still_reaches_the_next_reader() => Play(game =>
    {
        game.Expect("is broken");
        var wiring = new Wiring();
        var heard = 0;
        // The text "high" cannot be read as an int, so this reader fails. The second one for the
        // same subtype must still be called.
        wiring.Reply("test", reply => reply.Need<int>("level"));
        wiring.Reply("test", _ => heard++);
        var message = new ExtensionMessage(0, false) { Properties = { ["ext_msg_subtype"] = "test", ["level"] = "high" } };
        NetworkAPI.HandleExtensionMessage(message);
        wiring.Dispose();
        // After Dispose neither reader is left: the count stays at 1, and the log gains no second
        // error.
        NetworkAPI.HandleExtensionMessage(message);
        Assert.Equal(1, heard);
        Assert.Contains("\"level\"", Assert.Single(Log.Recent, line => line.Level == Diya.LogLevel.Error).Text);
        return Task.CompletedTask;
    }, options);

    [Fact]
    public void One_request_flies_at_a_time_and_its_late_answer_is_taken_once() => Play(async game =>
    {
        var flight = new InFlight<string>(seconds: 2);
        var silences = 0;
        // The second Begin is refused while the first is waiting, and it does not replace what the
        // flight is about.
        Assert.Equal((true, false), (flight.Begin("sword", () => silences++), flight.Begin("shield")));
        await game.Seconds(2.2);
        Assert.Equal((false, 1), (flight.IsBusy, silences));
        // Silence ends the waiting, not the knowledge of what was asked: a late answer still lands
        // as "sword", and a second one finds nothing.
        Assert.Equal((true, "sword", false), (flight.Land(out var about), about, flight.Land()));
    }, options);

    [Fact]
    public void After_a_doubt_the_next_may_begin_and_an_answer_is_still_taken() => Play(async game =>
    {
        var flight = new InFlight<string>(seconds: 2);
        // After Doubt this must not run. It logs an error so that a call would not go unnoticed.
        flight.Begin("sword", () => Log.Error("It is no longer waited for."));
        flight.Doubt();
        await game.Seconds(2.2);
        // The doubted request no longer blocks, but About still names it, so that its answer could
        // be taken until another begins.
        Assert.Equal((false, "sword"), (flight.IsBusy, flight.About));
        Assert.True(flight.Begin("shield") && flight.LandIf(about => about == "shield"));
    }, options);

    /// <param name="leaves">The window is closed and opened again, instead of waiting for the answer.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Nothing_is_sent_again_while_the_first_may_still_be_on_its_way(bool leaves) => Play(async game =>
    {
        await game.Frames(2);
        Echo();
        // Frames pass so that the request begins later than the time in this heartbeat, which
        // therefore says nothing about it.
        await game.Frames(2);
        var flight = new InFlight<string>(seconds: 2);
        flight.Begin("sword");
        if (leaves) flight.Forget();
        else await game.Seconds(2.2);
        // Neither giving up nor forgetting frees the way: the flight is not busy, yet it is held
        // up and refuses to begin.
        Assert.Equal((false, true, false), (flight.IsBusy, flight.IsHeldUp, flight.Begin("sword")));
        await game.Frames(2);
        // This heartbeat carries a time after the request began. Its return shows that the line
        // has moved past the request, so the next may go.
        Echo();
        Assert.True(flight.Begin("sword"));

        static void Echo() => NetworkAPI.HandleExtensionMessage(new ExtensionMessage(0, false)
            { Properties = { ["ext_msg_subtype"] = "sv.heartbeat", ["time"] = (float)Clock.Time } });
    }, options);

    [Fact]
    public void A_list_takes_the_place_of_another_only_where_it_was_asked_for() => Play(game =>
    {
        var lists = new ListOnShow<string>();
        foreach (var corpse in (string[])["lion", "jackal"])
        {
            // Asking for the next corpse replaces the one before, so from then on a list for the
            // lion is turned away.
            lists.Ask(corpse);
            Assert.True(lists.Take(corpse, isEmpty: false));
        }
        // Something was still taken out of the lion as the jackal was opened.
        Assert.False(lists.Take("lion", isEmpty: false));
        // After leaving, even the list last asked for is refused, until something is asked for
        // anew.
        lists.Leave();
        Assert.Equal((false, false), (lists.IsOpen, lists.Take("jackal", isEmpty: false)));
        lists.Ask("lion");
        Assert.True(lists.Take("lion", isEmpty: false));
        return Task.CompletedTask;
    }, options);

    [Fact]
    public void The_time_of_an_answered_request_does_not_run_on_for_the_next() => Play(async game =>
    {
        var flight = new InFlight<string>(seconds: 2);
        flight.Begin("sword", () => Log.Error("It was answered."));
        await game.Seconds(1.5);
        flight.Land();
        flight.Begin("shield");
        // 2.5 seconds after the first Begin but 1 after the second: if the first one's timer still
        // ran, the flight would no longer be busy and the error would be logged.
        await game.Seconds(1);
        Assert.True(flight.IsBusy && !flight.LandIf(about => about == "sword"));
    }, options);

    [Fact]
    public void Within_the_gap_only_the_latest_action_waits_for_its_end() => Play(async game =>
    {
        var throttle = new Throttle(seconds: 1);
        var sent = new List<int>();
        // Offer 1 goes at once and opens the gap. Offer 2 waits, and is replaced by 3 before the
        // gap ends.
        foreach (var offer in (int[])[1, 2, 3]) throttle.Soon(() => sent.Add(offer));
        await game.Seconds(0.9);
        Assert.Equal([1], sent);
        await game.Seconds(0.3);
        // Offer 3 went out at about 1 second and opened a gap of its own, so at 1.2 nothing else
        // may go.
        Assert.False(throttle.Try());
        throttle.Soon(() => sent.Add(4));
        // Now does not wait for the gap, and it discards the waiting 4; otherwise 4 would follow
        // during the next 3 seconds.
        throttle.Now(() => sent.Add(0));
        await game.Seconds(3);
        Assert.Equal([1, 3, 0], sent);
    }, options);

    [Fact]
    public void Neither_a_request_nor_a_waiting_action_outlives_the_stay() => Play(async game =>
    {
        var flight = new InFlight<int>(seconds: 1);
        var throttle = new Throttle(seconds: 1);
        flight.Begin(1, () => Log.Error("The silence was for the last character."));
        // Uses up the gap, so that the next action has to wait and is still waiting when the stay
        // ends.
        throttle.Try();
        throttle.Soon(() => Log.Error("The action was the last character's."));
        Stay.End();
        // Unlike after mere silence, a late answer is not taken either: it would belong to the
        // stay that is over.
        Assert.False(flight.IsBusy || flight.Land());
        await game.Seconds(2);
    }, options);
}
