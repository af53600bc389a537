using Selvane;

namespace Qel;

/// <summary>
/// Signs the player in with an account from elsewhere. The web site speaks with that provider in the browser; the game keeps asking the site
/// until it is given a name and a token, and logs in with the token in place of a password.
/// </summary>
public sealed class QelGoogleLogin : Component
{
    const float SecondTrySeconds = 1.5f, SecondsAfterSheet = 12;
    /// <summary>A refusal that still comes with the site's reason.</summary>
    const int Forbidden = 403;

    sealed class OAuthResponse
    {
        public bool ok { get; init; }
        public string message { get; init; } = "";
        public string state { get; init; } = "";
        public string auth_url { get; init; } = "";
        public string status { get; init; } = "";
        public string username { get; init; } = "";
        public string token { get; init; } = "";
        public string email { get; init; } = "";

        public string MessageOr(string otherwise) => message.Length > 0 ? message : otherwise;
    }

    public QelGameRegistration? registration;
    public SelvaneVersionChecker? versionChecker;
    public string provider = "google";
    public string startPath = "/wp-json/qel/v1/oauth-start", pollPath = "/wp-json/qel/v1/oauth-poll", registerPath = "/wp-json/qel/v1/oauth-register";
    /// <summary>In seconds.</summary>
    public int requestTimeout = 15;
    /// <summary>In seconds: from one question to the next, and how long the player may take in the browser.</summary>
    public float pollInterval = 2.5f, pollTimeout = 300;

    /// <summary>The site's key for this sign-in.</summary>
    string state = "";
    bool waiting, pickingName;
    double deadline, nextPollAt;
    Routine? polling;

    /// <summary>While the player is in the browser, the login screens keep quiet about refusals.</summary>
    public static bool SuppressLoginDialogs { get; private set; }

    public bool IsBusy => waiting || pickingName;
    public string ProviderLabel => provider switch { "apple" => "Apple", "facebook" => "Facebook", _ => "Google" };

    protected override void OnStarted()
    {
        registration ??= Get<QelGameRegistration>() ?? Scenes.FindComponent<QelGameRegistration>(inactive: true);
        versionChecker ??= Scenes.FindComponent<SelvaneVersionChecker>(inactive: true);
    }

    protected override void OnDestroyed()
    {
        // The lock outlives the screen, and would shut the next one.
        if (IsBusy) QelLoginUI.SetSocialBusy(false);
        SuppressLoginDialogs = false;
    }

    protected override void OnFocus(bool focused)
    {
        if (focused) PollSoon();
    }

    /// <summary>For a sign-in that is shown in a sheet of the game's own instead of the browser.</summary>
    public void OnSheetRedirected(string url) => PollSoon();

    public void OnSheetClosed()
    {
        PollSoon();
        deadline = Math.Min(deadline, Clock.UnscaledTime + SecondsAfterSheet);
    }

    void PollSoon() => nextPollAt = 0;

    public void BeginSignIn()
    {
        if (!IsBusy) StartRoutine(SignIn());
    }

    IEnumerable<Wait?> SignIn()
    {
        waiting = SuppressLoginDialogs = true;
        QelLoginUI.SetSocialBusy(true);
        Progress($"SIGNING IN WITH {ProviderLabel.ToUpperInvariant()}…");
        var start = Ask(startPath, ("provider", provider));
        yield return Wait.Task(start);
        if (start.Result is null)
        {
            yield return Wait.RealSeconds(SecondTrySeconds);
            yield return Wait.Task(start = Ask(startPath, ("provider", provider)));
        }

        if (start.Result is { ok: true, auth_url.Length: > 0 } begun && Browser.Open(begun.auth_url))
        {
            state = begun.state;
            // The browser may have been closed, of which nobody hears.
            Progress($"WAITING FOR {ProviderLabel.ToUpperInvariant()}…", CallOff);
            polling = StartRoutine(Poll());
        }
        else if (start.Result is { ok: false, message.Length: > 0 } refusal) Fail(refusal.message);
        else Fail($"{ProviderLabel} sign-in is unavailable right now. Please try again.");
    }

    IEnumerable<Wait?> Poll()
    {
        deadline = Clock.UnscaledTime + pollTimeout;
        nextPollAt = Clock.UnscaledTime + pollInterval;
        var due = Wait.Until(() => Clock.UnscaledTime >= Math.Min(nextPollAt, deadline));
        while (waiting)
        {
            yield return due;
            if (Clock.UnscaledTime >= deadline)
            {
                Fail($"{ProviderLabel} sign-in timed out. Please try again.");
                yield break;
            }
            nextPollAt = Clock.UnscaledTime + pollInterval;
            var poll = Ask(pollPath, ("state", state));
            yield return Wait.Task(poll);
            switch (poll.Result)
            {
                case { ok: false } refusal: Fail(refusal.MessageOr($"{ProviderLabel} sign-in failed.")); break;
                case { status: "ready" } ready: LoginWithToken(ready.username, ready.token); break;
                case { status: "needs_username" } newcomer: AskForName(newcomer.email); break;
            }
        }
    }

    void AskForName(string email)
    {
        waiting = SuppressLoginDialogs = false;
        QelLoginUI.HideOverlays();
        if (registration is null)
        {
            Fail("Could not open the name picker. Please try again.");
            return;
        }
        pickingName = true;
        registration.UsernamePicked = name => StartRoutine(RegisterName(registration, name));
        registration.PickerCancelled = End;
        registration.OpenUsernamePicker(email);
    }

    IEnumerable<Wait?> RegisterName(QelGameRegistration picker, string name)
    {
        var request = Ask(registerPath, ("state", state), ("username", name));
        yield return Wait.Task(request);
        if (request.Result is { ok: true } account)
        {
            picker.ForceClosePanel();
            LoginWithToken(account.username, account.token);
            yield break;
        }
        picker.ShowStatus(request.Result?.MessageOr("That name could not be used.") ?? QelGameRegistration.Unreachable);
        picker.SetBusy(false);
    }

    void LoginWithToken(string username, string token)
    {
        if (username.Length == 0 || token.Length == 0)
        {
            Fail($"{ProviderLabel} sign-in did not complete. Please try again.");
            return;
        }
        End();
        // A token is never remembered.
        var settings = SelvaneSettings.Instance?.GetGeneralSettings();
        var remembers = settings?.saveCredential ?? false;
        settings?.saveCredential = false;
        QelLoginUI.LoginWithToken(username, token);
        settings?.saveCredential = remembers;
    }

    void CallOff()
    {
        polling?.Stop();
        End();
    }

    void End()
    {
        state = "";
        waiting = pickingName = SuppressLoginDialogs = false;
        registration?.UsernamePicked = null;
        registration?.PickerCancelled = null;
        QelLoginUI.SetSocialBusy(false);
    }

    void Fail(string message)
    {
        End();
        QelLoginUI.HideOverlays();
        Log.Info($"[QEL{ProviderLabel}] {message}");
        UISelvaneDialogPopupManager.Instance?.ShowDialogPopup(message);
    }

    void Progress(string message, Action? callOff = null)
    {
        Log.Info($"[QEL{ProviderLabel}] {message}");
        QelLoginUI.ShowProgress(message, callOff);
    }

    /// <summary>Null when there is no answer that can be read.</summary>
    async Task<OAuthResponse?> Ask(string path, params (string, string)[] form)
    {
        var answer = await GameSite.Of(versionChecker).Post(path, requestTimeout, form);
        return (answer.Succeeded || answer.Status == Forbidden) && GameSite.TryRead<OAuthResponse>(answer, out var reply, out _) ? reply : null;
    }
}
