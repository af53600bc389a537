/*
 * Shows and refreshes the waiting card in every bound document. ShowQueue may be called over and
 * over: it rewrites the texts each time, but plays the entrance only where the panel was hidden.
 * HideQueue hides the panel again, which also readies the entrance for the next wait.
 */
namespace Qel;

/// <summary>The card that shows the player's place in the queue before a full realm.</summary>
sealed class HallQueue(HallStatus status) : HallPiece<HallQueue.BoundRoot>(static root => new(root))
{
    internal sealed class BoundRoot(Element screen)
    {
        public readonly Element? queuePanel = screen.Find("qel_cs_queueOverlay");
        public readonly Element? queueCard = screen.Find("qel_cs_queueCard");
        public readonly Element? queueSpin = screen.Find("qel_cs_queueSpin");
        public readonly Label? queueCount = screen.Find<Label>("qel_cs_queuePositionLabel");
        public readonly Label? queueMessage = screen.Find<Label>("qel_cs_queueDetailLabel");
        public readonly Label? queueEta = screen.Find<Label>("qel_cs_queueEtaLabel");
        public readonly Button? queueCancelButton = screen.Find<Button>("qel_cs_queueCancelButton");
    }

    public bool IsShown => boundRoots.Exists(static bound => bound.queuePanel is { Displayed: true });

    protected override void Bind(BoundRoot bound, Wiring toElements)
    {
        HallScreens.Spin(bound.queueSpin, 0.6f);
        bound.queuePanel?.Displayed = false;
        // The button is switched off at binding and nothing here wires a click to it; the tooltip
        // tells the player why.
        bound.queueCancelButton?.Enabled = false;
        bound.queueCancelButton?.Tooltip = "Queue cancellation is not available.";
    }

    /// <summary>Called several times a second while the player waits, so the card enters only once.</summary>
    public void ShowQueue(string count, string message)
    {
        status.ClearStatus();
        foreach (var bound in boundRoots)
        {
            bound.queueCount?.Plain = count;
            // An empty message, or one with "queue" in it in any case, becomes the fixed sentence:
            // "Queue position 5" is replaced, while "Restarting soon" passes through. Translation
            // comes after that choice.
            bound.queueMessage?.Plain = QelLocalize.T(QueueWords(message));
            bound.queueEta?.Text = "";
            // Goes on only where a panel exists and is hidden. A missing panel, or one already
            // displayed, is skipped, so the second and later calls do not restart the entrance.
            if (bound.queuePanel is not { Displayed: false } overlay) continue;
            overlay.Displayed = true;
            HallScreens.Reveal(bound.queueCard);
        }
    }

    /// <summary>The server's word for it would tell the player nothing.</summary>
    static string QueueWords(string message) => message.Length == 0 || message.Contains("queue", StringComparison.OrdinalIgnoreCase)
        ? "The world is full. A place is being held for you."
        : message;

    public void HideQueue()
    {
        foreach (var bound in boundRoots) bound.queuePanel?.Displayed = false;
    }
}
