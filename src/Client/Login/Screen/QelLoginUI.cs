using Selvane;

namespace Qel;

/// <summary>
/// Makes the game's login screen of the framework's form, on the same document: it follows the login, shows gates and the name picker,
/// and moves. Elements are looked for when they are needed, and what is missing is passed over.
/// </summary>
public sealed partial class QelLoginUI : Component
{
    const string TermsKey = "qel_terms_agreed";
    static readonly string[] LoginButtons = ["googleLoginButton", "appleLoginButton", "loginButton"];

    static bool socialBusy;

    readonly Wiring wiring = new();
    Element root = null!;

    /// <summary>The screen that started last.</summary>
    static QelLoginUI? instance { get => field.Live(); set; }

    /// <summary>The parent of everything on the screen.</summary>
    Element Host => root.Find("Screen") ?? root;

    static UISelvaneLoginSceneManager? Form => Scenes.FindComponent<UISelvaneLoginSceneManager>(inactive: true);

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap()
    {
        if (Setup.Current != Setups.Game) return;
        Scenes.SceneLoaded += static (_, _) => AttachToLoginDocuments();
        AttachToLoginDocuments();
    }

    static void AttachToLoginDocuments()
    {
        foreach (var document in Scenes.FindComponents<Document>())
            if (document.Root?.Find("panel_login") is not null && document.Get<QelLoginUI>() is null) document.Add<QelLoginUI>();
    }

    protected override void OnStarted()
    {
        if (Get<Document>()?.Root is not { } shown) return;
        instance = this;
        root = shown;
        WireForm();
        PlaceOverlays();
        WireSocialButtons();
        WirePicker();
        WireSettingsButton();
        WireAccountLinks();
        WireVersionGate();
        WireTerms();
        StartMotion();
        // After the framework's form, which listens from the moment it is enabled: what the player sees is this screen's word.
        wiring.Event(EVENTS.LOGIN_RESPONSE, OnEvent);
    }

    protected override void OnDestroyed() => wiring.Dispose();

    static T? Find<T>(string name) where T : Element => instance?.root.Find<T>(name);

    void OnPress(string button, Action action)
    {
        if (root.Find<Button>(button) is { } found) wiring.Click(found, action);
    }

    void WireForm()
    {
        root.Find<Toggle>("saveCredentialsToggle")?.OnChange(_ => root.Schedule.Once(ForceSaveSettings, 50));
        OnPress("loginButton", () =>
        {
            root.Schedule.Once(ForceSaveSettings, 150);
            AwakenSeal();
            TrackLoginAttempt();
        });
    }

    /// <summary>Saves the settings now, so that a login is remembered even if the game never ends in good order.</summary>
    public static void ForceSaveSettings() => SelvaneSettings.Instance?.Save();

    void TrackLoginAttempt()
    {
        if (root.Find<TextField>("loginUsernameTextField") is { } name)
            Scenes.FindComponent<SelvaneVersionChecker>(inactive: true)?.TrackLoginAttempt(name.Value);
    }

    void WireSocialButtons()
    {
        var providers = Scenes.FindComponents<QelGoogleLogin>(inactive: true);
        if (providers.Count == 0) Log.Warning("[QEL] No QelGoogleLogin providers found in scene; social buttons inert.");
        foreach (var signIn in providers)
            OnPress(signIn.provider.Contains("apple", StringComparison.OrdinalIgnoreCase) ? "appleLoginButton" : "googleLoginButton",
                signIn.BeginSignIn);
    }

    void WireTerms()
    {
        var terms = root.Find<Toggle>("qel_termsToggle");
        terms?.SetSilently(Preferences.GetInt(TermsKey, 1) == 1);
        terms?.OnChange(agreed =>
        {
            Preferences.Set(TermsKey, agreed ? 1 : 0);
            Preferences.Save();
            ApplyLoginGate();
        });
        ApplyLoginGate();
    }

    public static void SetSocialBusy(bool busy)
    {
        socialBusy = busy;
        ApplyLoginGate();
    }

    /// <summary>Switches the login's button: nobody logs in without the terms, nor while a sign-in is under way.</summary>
    public static void ApplyLoginGate()
    {
        if (instance is not { IsLeaving: false }) return;
        var agreed = Find<Toggle>("qel_termsToggle")?.Value ?? true;
        foreach (var name in LoginButtons) Find<Button>(name)?.Enabled = agreed && !socialBusy;
    }

    /// <summary>Logs in with the token of a sign-in in place of a password. Nothing is stored on the device.</summary>
    public static void LoginWithToken(string userName, string token)
    {
        if (instance is not { } screen || Form is not { } form) return;
        PracticeAccount.NoteSignIn(userName, token);
        Find<TextField>("loginUsernameTextField")?.Value = userName;
        ShowProgress($"SIGNING IN AS {userName.ToUpperInvariant()}…");
        screen.AwakenSeal();
        form.Send(userName, token);
    }

    /// <summary>Logs in an account that has just been made. Without the terms the form is only filled.</summary>
    public static void FillAndSubmitLogin(string userName, string password)
    {
        if (instance is not { } screen) return;
        if (Form is not { } form)
        {
            Log.Warning("[QelLoginUI] No UISelvaneLoginSceneManager — cannot auto-login after registration.");
            return;
        }
        form.Fill(userName, password);
        screen.SwapTo("panel_login");
        if (Find<Button>("loginButton")?.Enabled ?? true) screen.root.Schedule.Once(form.Login, 50);
    }
}
