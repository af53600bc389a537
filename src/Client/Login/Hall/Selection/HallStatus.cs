namespace Qel;

/// <summary>The line that says how a request of the player's goes.</summary>
/// <param name="screen">Ends a timed line with itself.</param>
sealed class HallStatus(Component screen) : HallPiece<HallStatus.BoundRoot>(static root => new(root))
{
    internal sealed class BoundRoot(Element screen)
    {
        public readonly Element? statusPanel = screen.Find("qel_cs_statusPill");
        public readonly Label? statusMessage = screen.Find<Label>("qel_cs_statusLabel");
        public readonly Element? statusSpin = screen.Find("qel_cs_statusSpinner");
    }

    /// <summary>Takes a timed status away again.</summary>
    Routine? statusTimer;
    string message = "", lasting = "";

    protected override void Bind(BoundRoot bound, Wiring toElements)
    {
        HallScreens.Spin(bound.statusSpin, 1.6f);
        bound.statusPanel?.Displayed = false;
        lasting = "";
    }

    /// <param name="isBusy">Something is under way: only then the spinner shows.</param>
    public void ShowStatus(string message, bool isBusy = false)
    {
        statusTimer?.Stop();
        this.message = message;
        var shown = message.Length > 0 ? message : lasting;
        foreach (var bound in boundRoots)
        {
            bound.statusMessage?.Text = RichText.Escape(shown);
            bound.statusSpin?.Displayed = isBusy;
            bound.statusPanel?.Displayed = shown.Length > 0;
        }
    }

    /// <summary>Says something whenever there is nothing else to say; empty for nothing.</summary>
    public void KeepSaying(string news)
    {
        if (news == lasting) return;
        lasting = news;
        if (message.Length == 0) ClearStatus();
    }

    /// <summary>Nothing when the player has left the hall meanwhile.</summary>
    public void ShowStatusFor(string message, float seconds)
    {
        if (!screen.IsActive) return;
        ShowStatus(message);
        statusTimer = screen.After(seconds, ClearStatus);
    }

    public void ClearStatus() => ShowStatus("");
}
