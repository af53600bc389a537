namespace Qel;

// What any feature may ask the player. One question shows at a time; the others wait in the order of asking.
public sealed partial class QelOverlay : IQuestionBox
{
    public static bool IsAsking => Instance?.dialog.Asking is not null;

    /// <summary>A question in words alone, such as an invitation. It leaves the keys to the game.</summary>
    public static void Confirm(string? message, Action<bool>? answer, float countdownSeconds = 0, bool danger = false) =>
        Confirm(message, answer, null, null, null, danger, countdownSeconds);

    public static void Confirm(
        string? message, Action<bool>? answer, string? title, string? yesLabel, string? noLabel, bool danger = false, float countdownSeconds = 0)
    {
        var spec = new ConfirmSpec { message = message, title = title, yes = yesLabel, no = noLabel, danger = danger, seconds = countdownSeconds };
        Put(new(spec) { Answer = answer });
    }

    /// <summary>A question that the player brought about. It holds the keyboard: Return is yes, Escape is no.</summary>
    public static void Confirm(ConfirmSpec? spec, Action<bool>? answer)
    {
        if (spec is null) answer?.Invoke(false);
        else Put(new(spec) { Answer = answer, Keys = true });
    }

    /// <summary>Asks how many. The answer to a no is 0.</summary>
    public static void AskAmount(AmountSpec? spec, Action<int>? answer)
    {
        if (spec is null)
        {
            answer?.Invoke(0);
            return;
        }
        spec.max = Math.Max(spec.max, spec.min);
        spec.value = Math.Clamp(spec.value, spec.min, spec.max);
        Put(new(spec) { AmountAnswer = answer, Keys = true });
    }

    /// <summary>Withdraws the yes-or-no question that has this callback, which hears no.</summary>
    public static void Cancel(Action<bool>? answer)
    {
        if (answer is not null) Instance?.dialog.Withdraw(ask => ask.Answer == answer);
    }

    /// <summary>Withdraws the question for an amount that has this callback, which hears 0.</summary>
    public static void CancelAmount(Action<int>? answer)
    {
        if (answer is not null) Instance?.dialog.Withdraw(ask => ask.AmountAnswer == answer);
    }

    /// <summary>Puts away what the player was about to decide, unanswered. Invitations and the like stay.</summary>
    public static void DeclineOwn() => Instance?.dialog.DeclineOwn();

    void IQuestionBox.Show(Question question)
    {
        var spec = new ConfirmSpec
        {
            message = question.Message, title = question.Title, yes = question.Verb, no = question.WayOut,
            danger = question.Danger, seconds = question.Seconds,
        };
        dialog.Add(new(spec) { Answer = question.Answer, Question = question, Keys = true });
    }

    void IQuestionBox.Remove(Question question) => dialog.Withdraw(ask => ask.Question == question);

    static void Put(Ask ask)
    {
        if (Instance is { } overlay) overlay.dialog.Add(ask);
        else ask.Tell(false, 0);
    }
}
