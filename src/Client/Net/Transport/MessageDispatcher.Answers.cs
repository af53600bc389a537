namespace Selvane;

// Whoever has asked the server for something waits for its answer, and not for the next frame as well.
public partial class MessageDispatcher
{
    readonly ManualResetEventSlim answered = new(false, spinCount: 0);
    volatile bool isAsked;
    int askedIn = -1, heldIn = -1;

    /// <summary>The player has asked for something: the next message of a feature counts as the answer.</summary>
    public void AwaitAnswer()
    {
        isAsked = true;
        askedIn = Clock.Frame;
    }

    /// <summary>A window opens in this frame, or with the answer. It should not come up empty, so the picture may wait for what it asked.</summary>
    public void HoldPicture() => heldIn = Clock.Frame;

    /// <summary>Whether an answer has come since this was last called.</summary>
    /// <param name="patience">In milliseconds: how long a picture that is held waits.</param>
    public bool TakeAnswer(int patience = 0)
    {
        if (patience > 0 && isAsked && askedIn == Clock.Frame && heldIn == Clock.Frame) answered.Wait(patience);
        if (!answered.IsSet) return false;
        answered.Reset();
        return true;
    }

    /// <summary>Movements and the like come all the time, unasked, and are in no hurry.</summary>
    void WakeFor(BaseWorldMessage message)
    {
        if (!isAsked || message is not ExtensionMessage) return;
        isAsked = false;
        answered.Set();
        Engine.Wake();
    }
}
