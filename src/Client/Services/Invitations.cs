using Qel;

namespace Selvane;

/// <summary>
/// The questions of one kind that other players have put and that still wait. Each gets exactly one answer, or none when it is withdrawn.
/// </summary>
/// <param name="verb">The caption of the yes.</param>
sealed class Invitations(Component service, string title, string verb, Action<OID, bool> answer)
{
    const string WayOut = "DECLINE";

    /// <param name="TakeBack">Takes the question off the screen.</param>
    sealed record Asked(Action TakeBack, bool IsInOverlay);

    /// <summary>By inviter.</summary>
    readonly PerCharacter<Dictionary<OID, Asked>> waiting = new();

    /// <summary>Whether one waits in the overlay. The older boxes count as windows themselves, for as long as they show it.</summary>
    public bool AnyInOverlay => waiting.Value.Values.Any(static asked => asked.IsInOverlay);

    /// <summary>Where nothing can show the question it stays unanswered: a no would be given unseen, in the player's name.</summary>
    /// <param name="words">What stands behind the inviter's name.</param>
    /// <param name="term">Stands there in the older boxes, translated, where those have other words.</param>
    public void Ask(OID inviter, string name, string words, int seconds, string? term = null)
    {
        Withdraw(inviter);
        Asked? asked = null;
        void Answer(object? _, bool yes)
        {
            // The overlay says no for a question that is taken back, or that outlasts the stay.
            if (waiting.Value.GetValueOrDefault(inviter) == asked && waiting.Value.Remove(inviter)) answer(inviter, yes);
        }

        var who = RichText.Escape(name);
        if (QelAsk.Ask($"{who} {words}", inviter, Answer, seconds, title, verb, WayOut))
        {
            waiting.Value[inviter] = asked = new(() => QelAsk.Withdraw(Answer), IsInOverlay: true);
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
            waiting.Value[inviter] = asked = new(question.Withdraw, IsInOverlay: false);
            question.Put(service);
        }
    }

    public void Withdraw(OID inviter)
    {
        if (waiting.Value.Remove(inviter, out var asked)) asked.TakeBack();
    }

    public void WithdrawAll()
    {
        foreach (var inviter in waiting.Value.Keys.ToArray()) Withdraw(inviter);
    }
}
