namespace Qel;

/// <summary>The window in which goods change hands, as its pages see it.</summary>
interface ICounter
{
    bool IsOpen { get; }
    bool IsInSight { get; }

    void PaintSoon();

    void Say(string line);

    /// <summary>Asks on the overlay. The question goes when the window closes, and no second one queues up behind it.</summary>
    void Confirm(QelOverlay.ConfirmSpec question, Action yes);

    /// <summary>The same for a question of how many. A no answers nothing.</summary>
    void AskAmount(QelOverlay.AmountSpec question, Action<int> answer);
}
