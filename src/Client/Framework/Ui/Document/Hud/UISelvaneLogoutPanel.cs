using Qel;

namespace Selvane;

/// <summary>Counts the seconds until the server lets the player go, who can still change their mind.</summary>
public sealed class UISelvaneLogoutPanel : ListeningComponent
{
    /// <summary>Shown as long as the server has named no time, which it may never do.</summary>
    const float UsualSeconds = 10;

    Element rootElement = null!;
    Label logoutTimerText = null!;
    double endTime;

    public bool isShow() => rootElement.Displayed;

    public void CancelLogout() => QelLogout.Cancel();

    protected override void Listen(Wiring wiring)
    {
        rootElement = Get<Document>()!.Root!.Need("Screen");
        logoutTimerText = rootElement.Need<Label>("timer");
        wiring.Click(rootElement.Need<Button>("button-cancel"), CancelLogout);
        wiring.Escape(DocumentUi.LogoutBox, () =>
        {
            var isPending = QelLogout.IsPending;
            CancelLogout();
            return isPending;
        });
        rootElement.Displayed = false;
    }

    protected override void OnFrame()
    {
        if (isShow() != QelLogout.IsPending) Set(QelLogout.IsPending);
        if (!isShow()) return;
        if (QelLogout.SecondsLeft is null && Clock.Time >= endTime) CancelLogout();
        logoutTimerText.Text = $"{QelLogout.SecondsLeft ?? (int)(endTime - Clock.Time)}s";
    }

    void Set(bool shown)
    {
        endTime = Clock.Time + UsualSeconds;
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
