using Qel;

namespace Selvane;

/// <summary>
/// The canvas form in which the player logs in, and the one that opens an account. It checks what was typed, hands it to the client, and
/// tells the outcome in the popup.
/// </summary>
public sealed partial class LoginController : ListeningComponent, ILoginForm
{
    const float ClickGap = 1;

    public SceneObject? loginPanel, registerPanel;
    /// <summary>Without it, the line takes every message.</summary>
    public CanvasDialogPopup? dialogPanel;
    public CanvasLabel? messageText;
    public CanvasField? userField, RichUserField, passField, RichPassField;
    public CanvasToggle? savePassToggle;
    /// <summary>The master server is given the password's MD5 in its place.</summary>
    public bool useMd5Encryption;
    public SceneObject? musicObject;
    public Picture? cursorOverride;

    string username = "", password = "";
    /// <summary>The earliest time of the next login.</summary>
    double loginclick;
    bool loaded;

    public LoginState loginState { get; private set; } = LoginState.Login;

    /// <summary>A filled form takes Return without a click into it.</summary>
    bool IsReady => username.Length > 0 && loginPanel?.GetInChildren<CanvasButton>() is { IsUsable: true };

    /// <summary>A message, the worlds, the queue or the settings lie on the form.</summary>
    bool IsCovered => dialogPanel is { Object.ActiveInTree: true }
        || GetInChildren<CanvasServerList>() is { panel.ActiveInTree: true }
        || GetInChildren<CanvasQueue>() is { queuePanel.ActiveInTree: true }
        || Door<IGameSettingsDoor>.Window is { IsOpen: true };

    public void ShowLoginPanel() => ShowPanel(LoginState.Login);
    public void ShowRegisterPanel() => ShowPanel(LoginState.Register);
    public void CancelRegistration() => ShowLoginPanel();

    public void Login()
    {
        SelvaneLogger.LogDebugMessage("Login pressed");
        if (username.Length == 0)
        {
            ShowDialogWithButton(Translations.Say("Please enter a username"));
            return;
        }
        if (loginclick > Clock.Time) return;
        loginclick = Clock.Time + ClickGap;
        RememberedLogin.Keep(username, password);
        SelvaneClient.Instance!.Login(username, ForServer(password), []);
    }

    public void ToggleSave()
    {
        if (savePassToggle is { } toggle) RememberedLogin.IsWanted = toggle.IsOn;
    }

    public void ShowSettings() => Door<IGameSettingsDoor>.Window?.Toggle();

    public void ShowDialogWithButton(string message) => ShowDialog(message, showButton: true);

    public void ShowDialog(string message, bool showButton)
    {
        dialogPanel?.Say(message, showButton);
        if (dialogPanel is null) messageText?.Text = message;
    }

    public void Fill(string name, string secret)
    {
        Write(name, secret);
        ShowLoginPanel();
    }

    void Write(string name, string secret)
    {
        foreach (var field in new[] { userField, RichUserField }) field?.SetSilently(name);
        foreach (var field in new[] { passField, RichPassField }) field?.SetSilently(secret);
        username = name;
        password = secret;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.LOGIN_RESPONSE, response => TellOfLogin(response.eventArgs.FirstOrDefault() ?? ""));
        wiring.Event(EVENTS.REGISTER_RESPONSE, response => TellOfRegistration(response.eventArgs.FirstOrDefault() ?? ""));
        wiring.Event(EVENTS.SETTINGS_LOADED, ShowRemembered);
        // What comes next must not wait until the player has closed the word of the step before.
        foreach (var step in new[] { EVENTS.SHOW_SERVER_LIST, EVENTS.LOGIN_QUEUE }) wiring.Event(step, () => dialogPanel?.Close());
        wiring.Return(0, TakeReturn);
        loaded = false;
        // An answer that came while nobody listened will not come again.
        asked = null;
    }

    protected override void OnStarted()
    {
        ShowLoginPanel();
        SoundSystem.LoadSoundSettings();
        if (musicObject?.Get<SoundSource>() is { } music) SoundSystem.PlayMusic(music);
        Cursor.Visible = Cursor.Confined = true;
        if (cursorOverride is not null) Cursor.Show(cursorOverride);
        if (LoginNews.Take() is { } news) ShowDialogWithButton(news);
    }

    protected override void OnFrame()
    {
        if (!loaded && SelvaneSettings.Instance is not null) ShowRemembered();
    }

    bool TakeReturn()
    {
        if (!IsReady || IsCovered) return false;
        Login();
        return true;
    }

    void ShowRemembered()
    {
        loaded = true;
        savePassToggle?.SetSilently(RememberedLogin.IsWanted);
        if (RememberedLogin.IsWanted) Write(RememberedLogin.Name, RememberedLogin.Secret);
    }

    void ShowPanel(LoginState state)
    {
        loginState = state;
        loginPanel?.Active = state == LoginState.Login;
        registerPanel?.Active = state == LoginState.Register;
    }

    string ForServer(string secret) => useMd5Encryption ? SelvaneEncryption.Md5Sum(secret) : secret;

    void TellOfLogin(string code)
    {
        // The server cannot be reached, and the next attempt follows: that has no words yet.
        if (code is AccountReplies.Success or "") return;
        if (QelGoogleLogin.SuppressLoginDialogs) Log.Info($"[QEL] Suppressed login dialog during Google sign-in: {code}");
        else if (code == "NoAccessFailure") ShowDialogWithButton("Incorrect username. Please check your username and try again.");
        else ShowDialogWithButton(AccountReplies.OfLogin(code));
    }
}
