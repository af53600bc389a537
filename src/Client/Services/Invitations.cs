using Qel;

namespace Selvane;

/// <summary>
/// The questions of one kind that other players have put and that still wait. Each gets exactly one answer, or none when it is withdrawn.
/// </summary>
/// <param name="verb">The caption of the yes.</param>
sealed class Invitations(Component service, string title, string verb, Action<OID, bool> answer)
{
    const string WayOut = "DECLINE";

    /// <summary>By inviter, how the question is taken off the screen.</summary>
    readonly PerCharacter<Dictionary<OID, Action>> waiting = new();

    public bool AnyWaits => waiting.Value.Count > 0;

    /// <summary>Where nothing can show the question it stays unanswered: a no would be given unseen, in the player's name.</summary>
    /// <param name="words">What stands behind the inviter's name.</param>
    /// <param name="term">Stands there in the older boxes, translated, where those have other words.</param>
    public void Ask(OID inviter, string name, string words, int seconds, string? term = null)
    {
        Withdraw(inviter);
        Action? takeBack = null;
        void Answer(object? _, bool yes)
        {
            // The overlay says no for a question that is taken back, or that outlasts the stay.
            if (waiting.Value.GetValueOrDefault(inviter) == takeBack && waiting.Value.Remove(inviter)) answer(inviter, yes);
        }

        var who = RichText.Escape(name);
        if (QelAsk.Ask($"{who} {words}", inviter, Answer, seconds, title, verb, WayOut))
        {
            waiting.Value[inviter] = takeBack = () => QelAsk.Withdraw(Answer);
        }
        else if (Door<IQuestionBox>.Window is not null)
        {
            var question = new Question
            {
                Message = $"{who} {Translations.Say(term ?? words)}",
                Title = title, Verb = verb, WayOut = WayOut, Seconds = seconds,
                Yes = () => Answer(inviter, true),
                No = () => Answer(inviter, false),
            };
            waiting.Value[inviter] = takeBack = question.Withdraw;
            question.Put(service);
        }
    }

    public void Withdraw(OID inviter)
    {
        if (waiting.Value.Remove(inviter, out var takeBack)) takeBack();
    }

    public void WithdrawAll()
    {
        foreach (var inviter in waiting.Value.Keys.ToArray()) Withdraw(inviter);
    }
}
