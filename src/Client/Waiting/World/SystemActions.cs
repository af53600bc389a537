/*
 * Passes logout requests and cancellations to QelLogout, and ends the program once the preferences
 * are saved.
 */
using Qel;

namespace Selvane;

/// <summary>Leaving, for the buttons of a scene.</summary>
public sealed class SystemActions : Component
{
    public void Logout()
    {
        // The request goes out before the panel asks, so a refusal has to take it back in
        // OnLogoutPanelResponse; acceptance needs no further call.
        QelLogout.Request();
        if (Door<ILogoutPanelDoor>.Window is { } panel)
            panel.ShowConfirmationBox(Translations.Say("Logging out will occur in"), OnLogoutPanelResponse);
        else Log.Warning("[SystemActions] CanvasLogoutPanel.Instance is null — server logout fired but no countdown UI will appear. Put the logout panel back into the scene.", this);
    }

    public void CancelLogout() => QelLogout.Cancel();

    public void ExitGame()
    {
        Preferences.Save();
        Engine.Quit();
    }

    void OnLogoutPanelResponse(bool accepted)
    {
        if (!accepted) CancelLogout();
    }
}
