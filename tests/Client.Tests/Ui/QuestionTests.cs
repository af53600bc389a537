/*
 * Checks how a Question lives and ends: it can be answered, withdrawn, lose its owner or fail its
 * condition, and at most one answer may come of it. AddBox puts a plain list in place of the
 * overlay, so the tests can see which questions are open and answer them directly. The questions
 * come either from Question.Put or from the realm, when a companion sends an invitation.
 */
using Qel;

namespace Tests.Ui;

public class QuestionTests
{
    sealed class Box : Component, IQuestionBox
    {
        public List<Question> Questions { get; } = [];

        /// <summary>
        /// Keeps the questions in the order of their arrival and shows nothing; Remove is how a
        /// test learns that a question is over.
        /// </summary>
        public void Show(Question question) => Questions.Add(question);
        public void Remove(Question question) => Questions.Remove(question);
    }

    static Box AddBox()
    {
        // The overlay must be gone at once, not at the end of the frame, so that a question put
        // right after this call goes to the box.
        QelOverlay.Instance?.Object.DestroyNow();
        var box = new SceneObject("Box").Add<Box>();
        Doors.Add(box);
        return box;
    }

    /// <summary>
    /// Each of the three questions ends in its own way. "join" is withdrawn, "trade" goes with its
    /// owner, and "discard" is answered twice but counts once. Both callbacks write to answers, so
    /// a withdrawal that counted as a no would show up there.
    /// </summary>
    [Fact]
    public void Withdrawing_takes_one_question_away_and_answers_none() => Visit.ToTheWorld(async visit =>
    {
        var box = AddBox();
        var owner = new SceneObject("Trade").Add<Light>();
        var answers = new List<string>();
        Question Ask(Component? by, string what) =>
            Question.Put(by, what, yes: () => answers.Add($"yes {what}"), no: () => answers.Add($"no {what}"));
        var discard = Ask(null, "discard");
        var invitation = Ask(null, "join");
        _ = Ask(owner, "trade");
        invitation.Withdraw();
        invitation.Answer(true);
        owner.Destroy();
        // Destroying the owner takes effect only as frames pass, so the question cannot be
        // expected to be gone in the same instant.
        await visit.Game.Frames(2);
        Assert.Equal([discard], box.Questions);
        discard.Answer(true);
        discard.Answer(true);
        Assert.Equal(["yes discard"], answers);
    });

    /// <summary>
    /// The withdrawal must find the right one of Ana's two invitations: the trade leaves and the
    /// friendship stays, which the single friend after the answer confirms.
    /// </summary>
    [Fact]
    public void Without_the_overlay_an_invitation_waits_in_the_box_until_it_is_answered_or_withdrawn() => Visit.ToTheWorld(async visit =>
    {
        var box = AddBox();
        await visit.Try("as Ana befriend");
        await visit.Try("as Ana trade");
        Assert.Equal(["Ana has invited you to be a friend", "Ana has invited you to trade"], box.Questions.Select(question => question.Message));
        await visit.Try("as Ana withdraw trade");
        Assert.Single(box.Questions).Answer(true);
        await visit.Answered();
        Assert.Single(Selvane.SelvaneSocial.Instance!.Friends);
    }, new() { Prepare = realm => realm.Companion("Ana") });

    [Fact]
    public void A_yes_in_the_very_frame_in_which_its_condition_has_failed_does_nothing() => Visit.ToTheWorld(visit =>
    {
        var box = AddBox();
        var price = 100;
        // The condition reads the variable price, not its value at this point, so the assignment
        // below makes it fail.
        var question = Question.Put(null, "Buy for 100?", still: () => price == 100, yes: () => Log.Error($"Bought for {price}."));
        price = 900;
        // No frame passes between the change of price and the answer, so no regular check can have
        // removed the question. Answer itself has to test the condition, then close the question
        // without calling yes.
        question.Answer(true);
        Assert.Empty(box.Questions);
        return Task.CompletedTask;
    });
}
