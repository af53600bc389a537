using Qel;

namespace Selvane;

/// <summary>Counts the seconds until the server lets the player go, who can still change their mind.</summary>
public sealed class CanvasLogoutPanel : CanvasWindowBase, ILogoutPanelDoor
{
    readonly LogoutCount count = new();

    public CanvasLabel? logoutTimerText, RichLogoutTimerText, confirmationText, RichConfirmationText;

    Action<bool>? confirmationResponse;

    public void ShowConfirmationBox(string message, Action<bool> answered)
    {
        Show();
        (confirmationText, RichConfirmationText).Write(message);
        confirmationResponse = answered;
    }

    /// <summary>However the box is closed while the player still waits to be let go, it means that they stay.</summary>
    public void CancelLogout() => Hide();

    protected override void Listen(Wiring wiring) { }

    protected override void OnFrame()
    {
        var seconds = count.Next();
        if (seconds is null)
        {
            if (IsOpen) Hide();
            return;
        }
        if (!IsOpen) ShowConfirmationBox(Translations.Say("Logging out will occur in"), static _ => { });
        (logoutTimerText, RichLogoutTimerText).Write($"{seconds}s");
    }

    protected override void Hidden()
    {
        var response = confirmationResponse;
        confirmationResponse = null;
        if (!QelLogout.IsPending) return;
        QelLogout.Cancel();
        response?.Invoke(false);
    }
}
