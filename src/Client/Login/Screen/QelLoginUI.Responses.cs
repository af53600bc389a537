using Selvane;

namespace Qel;

// What the player sees of the client's reports on a login.
public sealed partial class QelLoginUI
{
    const float SwallowMs = 4000;

    /// <summary>The next refusal is only the echo of leaving.</summary>
    static bool leavingQueue;

    static UISelvaneDialogPopupManager? Popup => UISelvaneDialogPopupManager.Instance;

    void OnEvent(SelvaneEventData eData)
    {
        var status = eData.eventArgs.FirstOrDefault() ?? "";
        // The framework's form has just said it in its own words.
        if (Popup is { IsVisible: true } popup) popup.HideDialogPopup();
        if (status == AccountReplies.Success)
        {
            leavingQueue = false;
            HideOverlays();
            PlayExit();
        }
        else if (IsLoginStatusChatter(status))
        {
            ShowProgress(BeautifyStatus(status));
        }
        else if (leavingQueue)
        {
            leavingQueue = false;
            HideOverlays();
            Log.Info($"[QEL] Login response after leaving the queue, swallowed: {status}");
        }
        else if (QelGoogleLogin.SuppressLoginDialogs)
        {
            Log.Info($"[QEL] Suppressed login dialog during social sign-in: {status}");
        }
        else if (status == AccountReplies.Maintenance)
        {
            ShowGate(MaintenanceOverlay);
        }
        else
        {
            HideOverlays();
            Popup?.ShowDialogPopup(Refusal(status));
        }
    }

    static string Refusal(string status) => status switch
    {
        "LoginFailure" => "Invalid username or password.",
        "NoAccessFailure" => "Incorrect username. Please check your username and try again.",
        "BannedFailure" => "Your account has been banned.",
        "SubscriptionExpiredFailure" => "Your account does not have an active subscription.",
        _ => status,
    };

    /// <summary>Whether a report only says that the login goes on.</summary>
    public static bool IsLoginStatusChatter(string text) =>
        text.ToLowerInvariant() is var lower
        && (lower is "" or "checking" || lower.Contains("resolving") || lower.Contains("logging in") || lower.Contains("connecting"));

    public static string BeautifyStatus(string text) =>
        text.Trim().TrimEnd('.').TrimEnd('_').Trim() is { Length: > 0 } words ? words.ToUpperInvariant() + "…" : "WORKING…";

    public static void LeaveQueue()
    {
        leavingQueue = true;
        GiveUpLogin();
        instance?.root.Schedule.Once(static () => leavingQueue = false, SwallowMs);
    }

    /// <summary>Ends the login that is under way, and leaves the form as it was before.</summary>
    public static void GiveUpLogin()
    {
        try
        {
            SelvaneClient.Instance!.CancelLogin();
        }
        catch (Exception exception)
        {
            Log.Warning("[QEL] LeaveQueue failed", exception);
        }
        Scenes.FindComponent<UISelvaneCharacterServerSelection>()?.Hide();
        HideOverlays();
        SetSocialBusy(false);
    }
}
