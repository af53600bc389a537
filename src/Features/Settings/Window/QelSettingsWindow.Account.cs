/*
 * Wires the account rows once, when the window is built, and repaints their labels whenever the
 * window paints. The sign-out button has two meanings, decided by QelLogout.IsPending at the
 * press: it asks for a new request or cancels the one under way. Its label is also repainted on a
 * timer that Opened starts, so the countdown moves without any input.
 */
using Selvane;

namespace Qel;

// Who is signed in, the language, and the ways out.
public sealed partial class QelSettingsWindow
{
    const float CountdownMs = 200;

    void WireAccount()
    {
        rows.Chips("lang", QelLocalize.Languages.Select(language => language.Display), () => QelLocalize.CurrentIndex, QelLocalize.SetLanguage);
        rows.Action("reset", () => Confirm("RESET TO DEFAULTS",
            "Graphics, audio, nameplates, language and the auto-play numbers go back to the shipped values. "
            + "Key bindings and chat tabs are not touched.", danger: true, Reset));
        rows.Action("signout", AskToSignOut);
        rows.Action("quit", () => Confirm("QUIT THE GAME", "The client closes. Settings are saved first.", danger: true, Quit));
    }

    void PaintIdentity()
    {
        Need<Label>("cx_who").Plain = QelSafeClient.Player?.Name ?? "—";
        Need<Label>("cx_who_s").Text = QelSafeClient.HasPlayer ? "Signed in on this device." : "The world is not up yet.";
        Need<Label>("cx_client").Plain = Engine.Options.Version;
        Need<Label>("cx_platform").Plain = Device.Platform.ToString();
    }

    /// <summary>
    /// Pending with 3 seconds left reads "CANCEL  (3)". At zero, or with no count known, the number
    /// is dropped but the button still cancels.
    /// </summary>
    void PaintSignOut() => Need<Label>("act_signout_t").Text =
        !QelLogout.IsPending ? "SIGN OUT" : QelLogout.SecondsLeft is > 0 and var seconds ? $"CANCEL  ({seconds})" : "CANCEL";

    void AskToSignOut()
    {
        if (!QelLogout.IsPending)
        {
            Confirm("SIGN OUT",
                "The server is asked to end the session. It holds your character for a few seconds first — press this again in that time to cancel.",
                danger: false, SignOut);
            return;
        }
        QelLogout.Cancel();
        PaintSignOut();
        Say("Sign out cancelled");
    }

    void SignOut()
    {
        if (!QelSafeClient.HasPlayer) Say("The world is not up yet");
        QelLogout.Request();
        PaintSignOut();
    }

    static void Quit()
    {
        // The question on the card promises this save, so it must stay ahead of the quit.
        SelvaneSettings.SaveAll();
        Engine.Quit();
    }
}
