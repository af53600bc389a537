using Qel;

namespace Selvane;

/// <summary>The way out: to the settings, to the characters, to the desktop. Escape opens it when there is nothing left to close.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneGameMenuManager() : UISelvaneWindowBase("framework/game-menu"), IMainMenuDoor
{
    bool _keyChange;

    static Key OwnKey => SelvaneSettings.Instance?.openGameSettingsKey ?? Key.Escape;

    /// <summary>Escape is not polled: it goes to whatever lies in front.</summary>
    protected override bool KeyWasPressed => OwnKey != Key.Escape && !_keyChange && QelSafeClient.Target is null
        && (IsVisible || SelvaneSettings.Instance?.IsAnyOpenedWindowEscKey() is not true) && Router.Take(OwnKey);

    public void ShowSettings()
    {
        Hide();
        Door<IGameSettingsDoor>.Window?.Open();
    }

    public void Logout()
    {
        Hide();
        QelLogout.Request();
    }

    public override void Show()
    {
        base.Show();
        UITools.SetShown(uiScreen!.Need("settings-button"), Door<IGameSettingsDoor>.Window is not null);
        uiScreen.FindByClass("k-dialog")?.PlayIn("k-in");
        HoldPlayer(true);
    }

    public override void Hide()
    {
        var wasOpen = IsVisible;
        base.Hide();
        if (wasOpen) HoldPlayer(false);
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiScreen is not { } screen) return false;
        Wiring.Click(screen.Need<Button>("resume-button"), Hide);
        Wiring.Click(screen.Need<Button>("logout-button"), Logout);
        Wiring.Click(screen.Need<Button>("settings-button"), ShowSettings);
        Wiring.Click(screen.Need<Button>("quit-button"), static () => Engine.Quit());
        Wiring.Event("CHANGE_KEY", change => _keyChange = change.eventArgs is ["T", ..]);
        Wiring.Escape(float.NegativeInfinity, () =>
        {
            // A player who chooses a key for something means nothing else by it.
            if (OwnKey != Key.Escape || _keyChange) return false;
            Show();
            return true;
        });
        return true;
    }

    static void HoldPlayer(bool stands) => Camera.Main?.Object.Send("NoMove", stands);
}
