namespace Selvane;

// Whoever has asked the server for something waits for its answer, and not for the next frame as well.
public partial class MessageDispatcher
{
    volatile bool isAsked, isAnswered;
    int askedIn = -1;

    /// <summary>The player has asked for something: the next message of a feature counts as the answer.</summary>
    public void AwaitAnswer() => (isAsked, askedIn) = (true, Clock.Frame);

    /// <summary>Whether an answer has come since this was last called.</summary>
    /// <param name="patience">In milliseconds: how long to wait for the answer to a question of this very frame.</param>
    public bool TakeAnswer(int patience = 0)
    {
        if (patience > 0 && isAsked && askedIn == Clock.Frame) SpinWait.SpinUntil(() => isAnswered, patience);
        if (!isAnswered) return false;
        isAnswered = false;
        return true;
    }

    /// <summary>Movements and the like come all the time, unasked, and are in no hurry.</summary>
    void WakeFor(BaseWorldMessage message)
    {
        if (!isAsked || message is not ExtensionMessage) return;
        (isAsked, isAnswered) = (false, true);
        Engine.Wake();
    }
}
