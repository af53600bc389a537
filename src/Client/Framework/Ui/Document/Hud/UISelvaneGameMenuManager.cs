using Qel;

namespace Selvane;

/// <summary>The way out: to the settings, to the characters, to the desktop. Escape opens it when there is nothing left to close.</summary>
public sealed class UISelvaneGameMenuManager : ListeningComponent
{
    Element rootElement = null!;
    bool showing, _keyChange;

    static Key OwnKey => SelvaneSettings.Instance?.openGameSettingsKey ?? Key.Escape;

    public void Show() => Set(true);
    public void Hide() => Set(false);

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

    protected override void Listen(Wiring wiring)
    {
        rootElement = Get<Document>()!.Root!.Need("Screen");
        wiring.Click(rootElement.Need<Button>("resume-button"), Hide);
        wiring.Click(rootElement.Need<Button>("logout-button"), Logout);
        wiring.Click(rootElement.Need<Button>("settings-button"), ShowSettings);
        wiring.Click(rootElement.Need<Button>("quit-button"), () => Engine.Quit());
        wiring.Event("CHANGE_KEY", change => _keyChange = change.eventArgs is ["T", ..]);
        // Open, it is closed before the target is let go; it opens only when everybody else has passed.
        wiring.AtEnd(() => Router.OffEscape(TakeEscape));
        wiring.Escape(float.NegativeInfinity, () => OwnKey == Key.Escape && TakeKey());
        rootElement.Displayed = false;
    }

    protected override void OnDisabled()
    {
        if (showing) Hide();
        base.OnDisabled();
    }

    protected override void OnFrame()
    {
        if (OwnKey != Key.Escape && QelSafeClient.Target is null
            && SelvaneSettings.Instance?.IsAnyOpenedWindowEscKey() is not true && Router.Take(OwnKey))
            TakeKey();
    }

    /// <summary>A window that has been opened since lies before it.</summary>
    bool TakeEscape() => showing && SelvaneSettings.Instance?.WindowOnTop is not { IsVisible: true } && TakeKey();

    bool TakeKey()
    {
        // A player who chooses a key for something means nothing else by it.
        if (_keyChange) return false;
        Set(!showing);
        return true;
    }

    void Set(bool shown)
    {
        if (shown) SelvaneSettings.Instance?.OpenWindow(this);
        else SelvaneSettings.Instance?.CloseWindow(this);
        UITools.SetShown(rootElement.Need("settings-button"), Door<IGameSettingsDoor>.Window is not null);
        rootElement.Displayed = showing = shown;
        if (shown) ComeToFront();
        else Router.OffEscape(TakeEscape);
        Camera.Main?.Object.Send("NoMove", shown);
    }

    void ComeToFront()
    {
        // From now on no window is the one in front, so that the next one comes before the menu.
        SelvaneSettings.Instance?.WindowOnTop = null;
        Get<Document>()!.BringToFront();
        Router.OnEscape(UISelvaneWindowBase.Front, TakeEscape);
        rootElement.FindByClass("k-dialog")?.PlayIn("k-in");
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/game-menu", UISelvaneWindowBase.Front);
        owner.Add<UISelvaneGameMenuManager>();
    }
}
