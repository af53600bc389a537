/*
 * Shows the countdown of a pending logout and offers to cancel it. The panel keeps no state of its
 * own about the logout: OnFrame reads QelLogout.Countdown and shows, hides and updates the box to
 * match. The button and Escape only cancel there, and the box closes once the countdown is null.
 */
using Qel;

namespace Selvane;

/// <summary>Counts the seconds until the server lets the player go, who can still change their mind.</summary>
public sealed class UISelvaneLogoutPanel : ListeningComponent
{
    Element rootElement = null!;
    Label logoutTimerText = null!;

    public bool isShow() => rootElement.Displayed;

    public void CancelLogout() => QelLogout.Cancel();

    protected override void Listen(Wiring wiring)
    {
        rootElement = Get<Document>()!.Root!.Need("Screen");
        logoutTimerText = rootElement.Need<Label>("timer");
        wiring.Click(rootElement.Need<Button>("button-cancel"), CancelLogout);
        wiring.Escape(DocumentUi.LogoutBox, () =>
        {
            // Read before the cancelling, which may change it. The result tells whether Escape had
            // a logout to cancel.
            var isPending = QelLogout.IsPending;
            CancelLogout();
            return isPending;
        });
        rootElement.Displayed = false;
    }

    protected override void OnFrame()
    {
        var seconds = QelLogout.Countdown;
        // Set runs only when the state changes, so the window is reported as opened or closed once
        // and not in each frame.
        if (isShow() != (seconds is not null)) Set(seconds is not null);
        if (seconds is not null) logoutTimerText.Text = $"{seconds}s";
    }

    void Set(bool shown)
    {
        rootElement.Displayed = shown;
        if (shown) SelvaneSettings.Instance?.OpenWindow(this);
        else SelvaneSettings.Instance?.CloseWindow(this);
    }

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/logout", DocumentUi.LogoutBox);
        owner.Add<UISelvaneLogoutPanel>();
    }
}
