namespace Qel;

/// <summary>
/// Counts the requests on one channel, whose replies come in order but do not say what they answer.
/// Only the reply to the latest request is of use, and it belongs to what that request was about.
/// </summary>
sealed class OpenQuestions<T> where T : struct
{
    int open;

    public T? Latest { get; private set; }

    public void Asked(T about)
    {
        open += 1;
        Latest = about;
    }

    /// <summary>Counts a reply. False while a later request is still open.</summary>
    public bool TakeReply() => (open = Math.Max(0, open - 1)) == 0;

    /// <summary>Waits for none of them after a time-out: lost ones must not swallow the replies to come.</summary>
    public void GiveUp() => open = 0;
}
