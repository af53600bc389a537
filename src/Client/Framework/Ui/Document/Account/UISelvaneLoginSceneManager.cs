/*
 * Handles the login form from wiring to reply. Enabling finds the controls and subscribes to
 * events; disabling disposes both sets. Login checks the entries, remembers them and calls Send,
 * which starts the one-second block and passes the credentials to the client. The reply comes back
 * through OnEvent, which closes the popup or tells the outcome, and for a registration also fills
 * the login form. Remembered credentials are filled in once the settings exist.
 */
using Qel;

namespace Selvane;

/// <summary>
/// The form in which the player logs in, and beside it the one that opens an account. It checks what was typed, hands it to the client,
/// and tells the outcome in the popup.
/// </summary>
public partial class UISelvaneLoginSceneManager : Component, ILoginForm
{
    const float ClickBlockSeconds = 1;

    /// <summary>The master server is given the password's MD5 in its place.</summary>
    public bool useMd5Encryption;
    public Document? uiLoginSceneDocument;
    public string uiLoginPanelName = "panel_login", uiLoginButtonName = "loginButton", uiQuitButtonName = "quitButton";
    public string uiLoginUsernameTextFieldName = "loginUsernameTextField", uiLoginPasswordTextFieldName = "loginPasswordTextField";
    public string uiSaveCredentialsToggleName = "saveCredentialsToggle";

    /// <summary>
    /// Controls and client events are kept apart because each has its own overridable pair of
    /// register and unregister methods.
    /// </summary>
    readonly Wiring elements = new(), events = new();
    Element? loginPanel;
    TextField? username, password;
    Toggle? saveCredentials;
    Button? loginButton;
    LoginState loginState;
    bool isSettingsLoaded;
    double loginMultiClickBlockTime;

    protected override void OnEnabled()
    {
        registerUI();
        registerEvents();
        // Makes the next frame fill in the remembered login again, as the fields were just looked
        // up afresh.
        isSettingsLoaded = false;
    }

    protected override void OnStarted()
    {
        if (LoginNews.Take() is { } news) Tell(news);
    }

    protected override void OnDisabled()
    {
        unregiterEvents();
        unregisterUI();
    }

    /// <summary>
    /// Asks each frame until the settings are there, since they may have been loaded before this
    /// form began to listen for SETTINGS_LOADED.
    /// </summary>
    protected override void OnFrame()
    {
        if (!isSettingsLoaded && SelvaneSettings.Instance is not null) updateDataCredentials();
    }

    protected virtual void registerUI()
    {
        loginPanel = Find<Element>(uiLoginPanelName);
        username = Find<TextField>(uiLoginUsernameTextFieldName);
        password = Find<TextField>(uiLoginPasswordTextFieldName);
        saveCredentials = Find<Toggle>(uiSaveCredentialsToggleName);
        loginButton = Wire(uiLoginButtonName, onLoginButtonClicked);
        Wire(uiQuitButtonName, onQuitButtonClicked);
        if (saveCredentials is not null) elements.On<ValueChange<bool>>(saveCredentials, onSaveCredentialsButtonClicked);
        elements.Return(0, PressLogin);
        foreach (var field in new[] { username, password })
            if (field is not null) elements.Return(field, () => PressLogin());
        RegisterRegistrationForm();
    }

    protected virtual void unregisterUI() => elements.Dispose();

    protected virtual void registerEvents()
    {
        foreach (var name in new[] { EVENTS.LOGIN_RESPONSE, EVENTS.REGISTER_RESPONSE, EVENTS.SETTINGS_LOADED }) events.Event(name, OnEvent);
        // They take over from the last word on how the login goes.
        foreach (var name in new[] { EVENTS.SHOW_SERVER_LIST, EVENTS.LOGIN_QUEUE }) events.Event(name, HidePopup);
    }

    protected virtual void unregiterEvents() => events.Dispose();

    T? Find<T>(string name) where T : Element => uiLoginSceneDocument?.Root?.Find<T>(name);

    /// <summary>
    /// Gives null when the layout has no such button, and then nothing is wired. Callers pass the
    /// result on without a check.
    /// </summary>
    Button? Wire(string name, Action pressed)
    {
        var button = Find<Button>(name);
        if (button is not null) elements.Click(button, pressed);
        return button;
    }

    protected virtual void onLoginButtonClicked() => Login();
    protected virtual void onQuitButtonClicked() => ClientAPI.Instance!.Quit();

    /// <summary>
    /// While the registration form is shown the state is not Login, so this gives false without
    /// touching the login button.
    /// </summary>
    bool PressLogin() => loginState == LoginState.Login && loginButton.TakeReturn();

    public virtual void Login()
    {
        string name = username?.Value ?? "", secret = password?.Value ?? "";
        // Faults are told before the block is looked at, so a player who forgot a field gets the
        // message at once and starts no waiting time.
        if (AccountRules.LoginFault(name, secret) is { } fault)
        {
            Tell(Translations.Say(fault));
            return;
        }
        // After a login sent at 10.0 the block ends at 11.0: a press at 10.5 is dropped without a
        // message, one at 11.0 goes through.
        if (loginMultiClickBlockTime > Clock.Time) return;
        // Keeps the password as typed, not its hash, because the field is filled from it later and
        // Send converts it again.
        RememberedLogin.Keep(name, secret);
        Send(name, secret);
    }

    /// <summary>
    /// Logs in with a password, or with a token in its place. A second press of Return does not send what the form holds right behind it.
    /// </summary>
    public void Send(string name, string secret)
    {
        // Set here and not in Login, so that a direct call of Send also holds back the button.
        // Send itself does not check the block.
        loginMultiClickBlockTime = Clock.Time + ClickBlockSeconds;
        SelvaneClient.Instance!.Login(name, ForServer(secret), []);
    }

    string ForServer(string secret) => useMd5Encryption ? SelvaneEncryption.Md5Sum(secret) : secret;

    protected virtual void onSaveCredentialsButtonClicked(ValueChange<bool> change) => RememberedLogin.IsWanted = change.Value;

    void updateDataCredentials()
    {
        // Both OnFrame and the SETTINGS_LOADED event lead here. Without settings the flag stays
        // false and OnFrame tries again.
        if (SelvaneSettings.Instance is null) return;
        isSettingsLoaded = true;
        saveCredentials?.SetSilently(RememberedLogin.IsWanted);
        if (!RememberedLogin.IsWanted) return;
        // An empty remembered name or password leaves its field untouched instead of clearing it.
        if (RememberedLogin.Name is { Length: > 0 } name) username?.SetSilently(name);
        if (RememberedLogin.Secret is { Length: > 0 } secret) password?.SetSilently(secret);
    }

    protected virtual void OnEvent(SelvaneEventData eData)
    {
        // An event without arguments gives an empty code, which for a login matches neither case
        // below and so changes nothing.
        var code = eData.eventArgs.FirstOrDefault() ?? "";
        switch (eData.eventType)
        {
            case EVENTS.LOGIN_RESPONSE when code == AccountReplies.Success:
                HidePopup();
                break;
            // Without a code the server cannot be reached, and the next attempt follows.
            case EVENTS.LOGIN_RESPONSE when code.Length > 0:
                Tell(AccountReplies.OfLogin(code));
                break;
            case EVENTS.REGISTER_RESPONSE:
                // The order matters: the takeover reads asked, which is then cleared on success
                // and failure alike so that Register can send again.
                if (code == AccountReplies.Success) TakeOverNewAccount();
                asked = null;
                Tell(AccountReplies.OfRegistration(code));
                break;
            case EVENTS.SETTINGS_LOADED:
                updateDataCredentials();
                break;
        }
    }

    static void HidePopup()
    {
        // Touches the popup only while it is visible, so it can be called whether or not a message
        // is up.
        if (UISelvaneDialogPopupManager.Instance is { IsVisible: true } popup) popup.HideDialogPopup();
    }

    static void Tell(string message) => UISelvaneDialogPopupManager.Instance?.ShowDialogPopup(message);
}
