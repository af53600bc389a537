using static Qel.QelOverlay;

namespace Qel;

/// <summary>A question in the overlay's queue, and who waits for its answer.</summary>
sealed class Ask(QuestionSpec spec)
{
    public QuestionSpec Spec => spec;
    public Action<bool>? Answer { get; init; }
    public Action<int>? AmountAnswer { get; init; }
    /// <summary>The question behind it, when it came through <see cref="IQuestionBox"/>.</summary>
    public Question? Question { get; init; }
    /// <summary>It holds the keyboard while it shows.</summary>
    public bool Keys { get; init; }

    /// <summary>The player brought it about, and nobody else waits for the answer.</summary>
    public bool IsOwn => Question is { } question ? question.IsOfWindow : Keys;

    public float Hold => spec is ConfirmSpec confirm ? confirm.holdSeconds : 0;
    public float Seconds => spec is ConfirmSpec confirm ? confirm.seconds : 0;

    /// <summary>An asker that fails keeps nobody else waiting.</summary>
    public void Tell(bool yes, int amount)
    {
        try
        {
            Answer?.Invoke(yes);
            if (!yes && spec is AmountSpec { cancelled: { } cancelled }) cancelled();
            else AmountAnswer?.Invoke(yes ? amount : 0);
        }
        catch (Exception failure)
        {
            Log.Error("[Qel Overlay] an answer failed", failure);
        }
    }
}
