using Qel;

namespace Selvane;

/// <summary>Counts the seconds until the server lets the player go, who can still change their mind.</summary>
public sealed class CanvasLogoutPanel : CanvasWindowBase, ILogoutPanelDoor
{
    public CanvasLabel? logoutTimerText, RichLogoutTimerText, confirmationText, RichConfirmationText;

    Action<bool>? confirmationResponse;

    public void ShowConfirmationBox(string message, Action<bool> answered)
    {
        Show();
        (confirmationText, RichConfirmationText).Write(message);
        confirmationResponse = answered;
    }

    public void CancelLogout() => Dismiss();

    /// <summary>The countdown goes on, and the next place shows it again.</summary>
    public override void TravelOn() => Hide();

    protected override void Listen(Wiring wiring) { }

    protected override void OnFrame()
    {
        var seconds = QelLogout.Countdown;
        if (seconds is null)
        {
            if (IsOpen) Hide();
            return;
        }
        if (!IsOpen) ShowConfirmationBox(Translations.Say("Logging out will occur in"), static _ => { });
        (logoutTimerText, RichLogoutTimerText).Write($"{seconds}s");
    }

    protected override void Dismiss()
    {
        var response = confirmationResponse;
        QelLogout.Cancel();
        base.Dismiss();
        response?.Invoke(false);
    }

    protected override void Hidden() => confirmationResponse = null;
}
