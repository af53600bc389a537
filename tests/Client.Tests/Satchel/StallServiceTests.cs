/*
 * Feeds market replies straight into the static vending state and reads the result back through
 * the same static members. Two tests need nothing but a running game and call the message handlers
 * directly. The other two need a character in a world, one for an item it carries and one to
 * change to another keeper. The handlers are called in the order in which the messages would come,
 * since what each one does depends on what was known before it.
 */
using Selvane;
using static Qel.QelVendState;

namespace Tests.Satchel;

public class StallServiceTests
{
    static ReplyReader Reply(params (string Key, EncodedValue Value)[] values) => new(values.ToDictionary());

    [Fact]
    public void Terms_that_make_no_sense_are_brought_within_bounds() => Game.Play(_ =>
    {
        // Zero hours are raised to 1, minus five free hours to 0, and 25 slots are cut to 20. A
        // price that is no number leaves 200. Blank skin names and tickets lacking a name or a
        // count are dropped, the rest are trimmed, and "classic" is owned without being sent.
        OnVendStateMessage(Reply(("maxHours", 0), ("freeHours", -5), ("vip", true), ("slots", 25), ("hourPrice", "much"),
            ("skins", " tiger,, crane "), ("skinTickets", "tiger:5,bad, crane: 3,:4")));

        Assert.Equal((1, 1, 0, 1, 20, 200L), (MaxHours, DraftHours, FreeHours, Tier, OwnedSlots, HourPrice));
        Assert.Equal(["classic", "crane", "tiger"], OwnedSkins.Order());
        Assert.Equal(new Dictionary<string, int> { ["tiger"] = 5, ["crane"] = 3 }, SkinTickets);
        return Task.CompletedTask;
    });

    [Fact]
    public void Closing_the_shown_stall_shows_the_next_whose_wares_are_not_known_yet() => Game.Play(_ =>
    {
        OnMyStalls([(1, "One"), (2, "Two")]);
        OnMyWares(2, [new()]);
        OnMyStallClosed(2);
        // Stall 1 takes over, but the wares that arrived belonged to stall 2, so they must not
        // pass for those of stall 1.
        Assert.Equal((1, false), (RunningStallOid, OnCounterKnown));
        OnMyWares(1, [new()]);
        // Hearing the list again must not forget wares that are already known.
        OnMyStalls([(1, "One")]);
        Assert.True(OnCounterKnown);
        OnMyStallClosed(1);
        Assert.Equal((false, false), (HasRunning, OnCounterKnown));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_market_that_never_answers_frees_the_buttons_and_keeps_the_wares() => Visit.ToTheWorld(async visit =>
    {
        List<string> said = [];
        Said += said.Add;
        await visit.Arrange("give Moon Iron Ore 3", "drop");
        Draft.Add(new() { itemOid = visit.Carried("Moon Iron Ore").itemId!.data, count = 3, price = 5 });
        DraftName = "Ore";

        Assert.True(RequestOpen(out _));
        Assert.False(RequestOpen(out var refusal));
        Assert.Equal("Already opening your stall.", refusal);
        // No answer is fed in here, so Busy has to end by itself, and the draft must survive that
        // for another try.
        await visit.Game.Until(() => !Busy);
        Assert.StartsWith("The market did not answer", said[^1]);
        Assert.Single(Draft);
    });

    [Fact]
    public void Nothing_of_a_stall_outlives_its_keeper() => Visit.ToTheWorld(async visit =>
    {
        Draft.Add(new());
        DraftName = "Mine";
        DraftSkin = "tiger";
        OnPermit(4);
        await visit.ChangeCharacter("Bela");
        Assert.Equal((0, "", "classic", false), (Draft.Count, DraftName, DraftSkin, PermitInHand));
    });
}
