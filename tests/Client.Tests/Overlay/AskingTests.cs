/*
 * Exercises the questions an overlay puts to the player: yes or no, held yes, typed amounts and
 * challenges from others. Callbacks write what they are told into the shared list of answers, so
 * its order shows which question was settled when. Questions wait in a queue with one on show, and
 * the tests let time pass before using keys, clicks or the clock on it. Keyboard focus is checked
 * along the way, since a question must take it and give it back.
 */
using Qel;
using Selvane;
using static Qel.QelOverlay;

namespace Tests.Overlay;

public class AskingTests
{
    readonly List<string> answers = [];

    /// <summary>
    /// Makes a callback that records its name with the answer, so Noting("join") called with false
    /// adds "join no".
    /// </summary>
    Action<bool> Noting(string what) => yes => answers.Add($"{what} {(yes ? "yes" : "no")}");

    [Fact]
    public void Questions_come_in_order_and_only_the_players_own_take_keys() => Visit.ToTheWorld(async visit =>
    {
        // Nobody answers this one: its 2 seconds run out during the waits of 0.5 and 2 seconds
        // below, which counts as no.
        Confirm("Join?", Noting("join"), countdownSeconds: 2);
        Confirm(new ConfirmSpec(), Noting("sell"));
        Question.Put(null, "Leave?", yes: () => answers.Add("leave yes"), no: () => answers.Add("leave no"));
        await visit.Game.Seconds(0.5);
        await visit.Game.Press(Key.Return);
        Assert.True(QelChatDock.IsOpen);
        QelChatDock.CloseDock();
        await visit.Game.Frames(2);
        // Return opened the chat instead of answering, because the question on show takes no keys.
        // The other two are counted as waiting.
        Assert.Equal((0, "+2 WAITING", false), (answers.Count, visit.Notice("ov_cnf_more"), QelSafeClient.UIHasFocus()));

        await visit.Game.Seconds(2);
        Assert.True(QelSafeClient.UIHasFocus());
        // With the first question expired, Return says yes to the second and Escape says no to the
        // third.
        await visit.Game.Press(Key.Return);
        await visit.Game.Press(Key.Escape);
        Assert.Equal(["join no", "sell yes", "leave no"], answers);
        Assert.False(IsAsking || QelSafeClient.UIHasFocus());
    });

    [Fact]
    public void A_yes_that_must_be_held_is_no_click() => Visit.ToTheWorld(async visit =>
    {
        Confirm(new ConfirmSpec { holdSeconds = 1.5f }, Noting("delete"));
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        await visit.Game.Seconds(2);
        // A click and a hold of 1 second both fall short of the 1.5 asked for. The pauses would
        // reveal an answer that came late, and the last hold of 1.7 seconds is long enough.
        await visit.Game.Hold(Key.Return, 1);
        await visit.Game.Seconds(2);
        Assert.Empty(answers);
        await visit.Game.Hold(Key.Return, 1.7);
        Assert.Equal(["delete yes"], answers);
    });

    /// <summary>
    /// The bounds are 10 and 50. A 3 stays in the field, since more digits may follow, but the
    /// button already offers 10. A 70 is too much whatever follows, so the field itself turns to
    /// 50.
    /// </summary>
    [Theory]
    [InlineData("3", "3", 10)]
    [InlineData("70", "50", 50)]
    [InlineData("25", "25", 25)]
    public void A_typed_amount_stays_within_its_bounds(string typed, string shown, int amount) => Visit.ToTheWorld(async visit =>
    {
        int? answer = null;
        AskAmount(new() { min = 10, max = 50, value = 20 }, chosen => answer = chosen);
        await visit.Game.Seconds(0.5);
        var field = (IntegerField)visit.Above("number");
        await visit.Game.Click(field);
        field.SelectAll();
        await visit.Game.Type(typed);
        Assert.Equal((shown, $"OK  {amount}"), (field.Value, visit.Notice("ov_cnf_yes_t")));
        await visit.Game.Press(Key.Return);
        Assert.Equal((amount, false), (answer, QelSafeClient.UIHasFocus()));
    });

    [Fact]
    public void Steps_follow_the_size_of_a_sum_and_quarters_round_to_even() => Visit.ToTheWorld(async visit =>
    {
        AskAmount(new() { max = 1_000_000, value = 99_000, magnitudeSteps = true, whole = 10 }, null);
        await visit.Game.Seconds(0.5);
        Assert.Equal(("–1K", "+10K"), (visit.Notice("less"), visit.Notice("more_ten")));
        // One step of 1K takes 99,000 to 100,000, where the small step becomes 10K and the large
        // one 100K.
        await visit.Game.Click(visit.Above("more"));
        Assert.Equal(("–10K", "+100K"), (visit.Notice("less"), visit.Notice("more_ten")));
        // This chip stands for a quarter of the whole 10. That is 2.5, which rounds to the even 2
        // and not to 3.
        await visit.Game.Click(visit.Above("chips").Children[1]);
        Assert.Equal("OK  2", visit.Notice("ov_cnf_yes_t"));
    });

    [Fact]
    public void A_challenge_that_is_withdrawn_while_it_waits_leaves_no_trace() => Visit.ToTheWorld(async visit =>
    {
        // Records the subject that was handed over with the question, so the list tells whose
        // question got which answer.
        void Hear(object? subject, bool yes) => Noting($"{subject}")(yes);
        var forwarder = CanvasConfirmationPanel.Instance;
        forwarder.ShowConfirmationBox("Discard?", "discard", Hear);
        forwarder.ShowConfirmationBox("Repair?", "repair", Hear);
        Assert.True(QelAsk.Ask("A duel?", "Ana", Hear) && QelAsk.Ask("A duel?", "Bo", Hear));
        // Both challenges share one callback. A withdrawal takes the latest first and answers it
        // no, so Bo goes before Ana, and the third call finds nothing and returns false.
        Assert.Equal((true, true, false), (QelAsk.Withdraw(Hear), QelAsk.Withdraw(Hear), QelAsk.Withdraw(Hear)));
        // Two calls settle only the waiting "Repair?" with no. "Discard?" is on show and stays
        // until it is clicked.
        forwarder.Hide();
        forwarder.Hide();
        await visit.Game.Seconds(0.5);
        Assert.Equal(("Discard?", null), (visit.Notice("ov_cnf_msg"), visit.Notice("ov_cnf_more")));
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        Assert.Equal(["Bo no", "Ana no", "repair no", "discard yes"], answers);
    });

    [Fact]
    public void A_challenger_who_leaves_takes_his_question_along_and_the_player_walks_after_his_own() => Visit.ToTheWorld(async visit =>
    {
        Confirm(new ConfirmSpec { message = "Sell?" }, Noting("sell"));
        // Ana's challenge comes through the realm and lines up behind the player's own question.
        // When she leaves, only hers disappears, and Return still answers "Sell?".
        visit.InRealm(world => world.Companion("Ana").Command("/duel", visit.Guest));
        await visit.Game.Until(() => visit.Notice("ov_cnf_more") == "+1 WAITING");
        visit.InRealm(world => world.FindPlayer("Ana")!.Leave());
        await visit.Game.Until(() => visit.Notice("ov_cnf_more") is null);
        await visit.Game.Press(Key.Return);
        Assert.Equal(("sell yes", false), (answers.Single(), IsAsking));

        // Walking proves that the keys reach the player again once the last question is gone.
        var stood = visit.Player.Position;
        await visit.Game.Hold(Key.W, 0.5);
        Assert.True(Vector3.Distance(stood, visit.Player.Position) > 0.5f);
    }, new() { Prepare = realm => realm.Companion("Ana") });

    [Fact]
    public void An_overlay_that_is_switched_off_gives_the_keys_back_and_one_that_goes_answers_no() => Visit.ToTheWorld(async visit =>
    {
        var overlay = Instance!.Object;
        Confirm(new ConfirmSpec { message = "Sell?" }, Noting("sell"));
        AskAmount(new() { max = 9 }, amount => answers.Add($"split {amount}"));
        // Switching off gives the focus back at once but answers nothing, so the same question
        // returns with its focus when the overlay is switched on.
        overlay.Active = false;
        Assert.False(QelSafeClient.UIHasFocus());
        overlay.Active = true;
        await visit.Game.Seconds(0.6);
        Assert.Equal(("Sell?", true), (visit.Notice("ov_cnf_msg"), QelSafeClient.UIHasFocus()));

        // Destroying the overlay settles what is open in order, an amount with 0. A question put
        // afterwards is answered no on the spot, so its caller is not left waiting.
        overlay.DestroyNow();
        Confirm("Late?", Noting("late"));
        Assert.Equal(["sell no", "split 0", "late no"], answers);
        Assert.False(QelSafeClient.UIHasFocus());
    });
}
