/*
 * Asks for confirmation before a character switch or an exit. The field asking says which question
 * is open, and AskConfirm sets it and repaints, so the row and the state stay in step. A switch
 * keeps the row open as a countdown while QelLogout is pending.
 */
namespace Qel;

// Switching the character and leaving the game. Both ask first, in a row that takes the footer's place.
public sealed partial class QelMainMenu
{
    enum Asking { Nothing, Switch, Exit }

    Asking asking;

    /// <summary>
    /// Gives the menu a main button just while a question is open.
    /// </summary>
    protected override Element? MainButton => asking != Asking.Nothing ? Need("mnu_confirm_yes") : null;

    void WireFooter(Wiring wiring)
    {
        wiring.Tap(Need<Button>("mnu_switch"), () => AskConfirm(Asking.Switch));
        wiring.Tap(Need<Button>("mnu_exit"), () => AskConfirm(Asking.Exit));
        wiring.Tap(Need<Button>("mnu_confirm_yes"), ConfirmYes);
        wiring.Tap(Need<Button>("mnu_confirm_no"), ConfirmNo);
    }

    void AskConfirm(Asking kind)
    {
        asking = kind;
        PaintFooter();
    }

    void ConfirmYes()
    {
        if (asking == Asking.Exit)
        {
            Preferences.Save();
            Engine.Quit();
        }
        else if (asking == Asking.Switch)
        {
            QelLogout.Request();
            // The row stays for the countdown if the logout is now pending, and closes if it is
            // not.
            AskConfirm(QelLogout.IsPending ? Asking.Switch : Asking.Nothing);
        }
    }

    void ConfirmNo()
    {
        // Also runs when the question was about exiting, where no logout has been asked for here.
        QelLogout.Cancel();
        AskConfirm(Asking.Nothing);
    }

    void PaintFooter()
    {
        var isLeaving = asking == Asking.Switch && QelLogout.IsPending;
        Need("mnu_foot").Displayed = asking == Asking.Nothing;
        Need("mnu_confirm").Classes.Set("mnu__confirm--on", asking != Asking.Nothing);
        // The seconds are those at the time of painting, so PaintFooter has to run again for the
        // countdown to move.
        Need<Label>("mnu_confirm_t").Text = isLeaving ? Countdown(QelLogout.SecondsLeft)
            : asking == Asking.Exit ? "Exit the game?"
            : "Switch character? You will be logged out.";
        Need<Label>("mnu_confirm_yes_t").Text = asking == Asking.Exit ? "YES, EXIT" : "YES, LOG OUT";
        Need<Label>("mnu_confirm_no_t").Text = isLeaving ? "CANCEL" : "NO, STAY";
        // Disabled during the countdown, so that a second press cannot request the logout again.
        Need<Button>("mnu_confirm_yes").Enabled = !isLeaving;
    }

    /// <summary>
    /// Null means that the time left is not known, which is different from 0, when it has run out.
    /// </summary>
    static string Countdown(int? seconds) => seconds switch
    {
        null => "Logging out. The server releases you in a few seconds.",
        0 => "Logging out...",
        _ => $"Logging out in {seconds}s. Moving cancels nothing — press CANCEL to stay.",
    };
}
