using Qel;

namespace Selvane;

/// <summary>The way out: to the settings, to the characters, to the desktop. Its key opens it when there is nothing else to close.</summary>
public sealed class CanvasGameMenu : CanvasWindowBase, IMainMenuDoor
{
    bool _keyChange;

    static Key OwnKey => SelvaneSettings.Instance?.openGameSettingsKey ?? Key.Escape;

    /// <summary>Escape is not polled: it goes to whatever lies on top.</summary>
    protected override bool KeyWasPressed => OwnKey != Key.Escape && !_keyChange && QelSafeClient.Target is null && Router.Take(OwnKey);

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

    public void Quit()
    {
        Preferences.Save();
        Engine.Quit();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("LOGOUT_STARTED", reply => Log.Info($"Got Logout: {reply.Int("status")}"));
        wiring.Event("CHANGE_KEY", change => _keyChange = change.eventArgs is ["T", ..]);
        wiring.Escape(float.NegativeInfinity, () =>
        {
            // A player who chooses a key for something means nothing else by it.
            if (OwnKey != Key.Escape || _keyChange) return false;
            Show();
            return true;
        });
    }

    protected override void Shown() => HoldPlayer(true);
    protected override void Hidden() => HoldPlayer(false);

    static void HoldPlayer(bool stands) => Camera.Main?.Object.Send("NoMove", stands);
}
