/*
 * Takes a new account from the form to the login. SubmitRegistration checks the fields and
 * Register posts them; the reply leads either straight to AutoLoginAfterRegister or to code entry,
 * where SubmitCode posts the code and then logs in. Both requests run through Ask, which holds
 * IsBusy while it waits, and the public entry points turn away calls made meanwhile. The name and
 * password are kept in pendingUser and pendingPass between the two steps. Status and locks go to
 * the view, or to the name picker while usingPicker is set.
 */
using Selvane;

namespace Qel;

/// <summary>Opens an account at the web site, has its address confirmed by a code where the site asks for that, and logs it in.</summary>
public sealed partial class QelGameRegistration : Component
{
    public const string Unreachable = "Could not reach the server. Please try again.";

    public enum PanelMode
    {
        Register = 0,
        VerifyCode = 1,
        PickUsername = 2,
    }

    /// <summary>The form, as far as the registration cares.</summary>
    public interface IRegisterView
    {
        string User { get; }
        string Email { get; }
        string EmailConfirm { get; }
        string Pass { get; }
        string Confirm { get; }
        string Code { get; }

        void Clear();
        void SetMode(PanelMode mode, string? email);
        void SetStatus(string message);
        void SetBusy(bool busy);
        void Show();
        void Hide();
    }

    /// <summary>
    /// ok starts as false, so a reply counts as granted only when the site says so.
    /// </summary>
    sealed class RegisterResponse
    {
        public bool ok { get; init; }
        public string message { get; init; } = "";
        public string verify { get; init; } = "";
    }

    public SelvaneVersionChecker? versionChecker;
    public string registerPath = "/wp-json/qel/v1/register", verifyPath = "/wp-json/qel/v1/verify-code";
    /// <summary>When not empty, in place of the checker's.</summary>
    public string siteUrlOverride = "", secretTokenOverride = "";
    /// <summary>In seconds.</summary>
    public int requestTimeout = 15;
    /// <summary>Opened in the browser where the screen has no form.</summary>
    public string fallbackRegisterUrl = QelLoginUI.AccountUrl;

    /// <summary>Kept for the login that follows the code.</summary>
    string pendingUser = "", pendingPass = "";

    public IRegisterView? View { get; set; }
    public bool HasView => View is not null;
    public bool IsBusy { get; private set; }

    /// <summary>
    /// Put together anew for each request, so changed settings count from the next one on. Address
    /// and token are chosen separately: an override for one leaves the other to the checker.
    /// </summary>
    GameSite Site
    {
        get
        {
            var site = GameSite.Of(versionChecker);
            return new(Or(siteUrlOverride, site.Address), Or(secretTokenOverride, site.Token));
        }
    }

    /// <summary>
    /// A checker that is already assigned is kept. If none is found either, GameSite.Of falls back
    /// to the game's own site.
    /// </summary>
    protected override void OnStarted() => versionChecker ??= Scenes.FindComponent<SelvaneVersionChecker>(inactive: true);

    public void OpenRegisterPanel()
    {
        if (IsBusy) return;
        if (View is null)
        {
            QelWebLink.Open(fallbackRegisterUrl);
            return;
        }
        View.Clear();
        View.SetMode(PanelMode.Register, null);
        View.Show();
    }

    public void ClosePanel()
    {
        if (!IsBusy) View?.Hide();
    }

    /// <summary>Closes the picker or the form, also while a request is under way.</summary>
    public void ForceClosePanel()
    {
        // Must come before usingPicker is cleared, because that flag decides whether the picker or
        // the form is unlocked.
        SetBusy(false);
        if (usingPicker) QelLoginUI.ClosePicker();
        else View?.Hide();
        usingPicker = false;
    }

    public void SubmitRegistration()
    {
        if (IsBusy) return;
        // Without a view there is nothing to read, so this ends in the browser page that
        // OpenRegisterPanel opens.
        if (View is null) OpenRegisterPanel();
        else if (AccountRules.WebRegistrationFault(new(View.User, View.Pass, View.Confirm, View.Email, View.EmailConfirm)) is { } fault)
            ShowStatus(fault);
        else Register(View.User.Trim(), View.Email.Trim(), View.Pass);
    }

    void Register(string user, string email, string pass)
    {
        // Stored before the request, since SubmitCode needs them later. A refusal leaves them in
        // place until the next registration overwrites them. The name and email arrive trimmed,
        // the password exactly as typed.
        pendingUser = user;
        pendingPass = pass;
        (string, string)[] form = [("username", user), ("email", email), ("password", pass), ("device_id", Device.Id)];
        StartRoutine(Ask(registerPath, form, "Creating account...", "Registration failed. Please try again.", reply =>
        {
            // Only this exact word leads to the code step; any other value in a granted reply logs
            // in at once.
            if (reply.verify == "required")
            {
                EnterVerifyMode(email);
                return;
            }
            ShowStatus("Account created! Logging in...");
            AutoLoginAfterRegister(user, pass);
        }));
    }

    public void SubmitCode()
    {
        // Without a view the pattern gets null and the method returns. An empty field still gives
        // a string and goes on to the check below.
        if (IsBusy || View?.Code.Trim() is not { } code) return;
        if (!AccountRules.IsCode(code))
        {
            ShowStatus("Enter the 6-digit code from the email");
            return;
        }
        StartRoutine(Ask(verifyPath, [("username", pendingUser), ("code", code)], "Checking code...", "Incorrect code.", _ =>
        {
            ExitVerifyMode();
            AutoLoginAfterRegister(pendingUser, pendingPass);
        }));
    }

    /// <summary>Posts a form. Whatever goes wrong ends in the status line.</summary>
    IEnumerable<Wait?> Ask(string path, (string, string)[] form, string meanwhile, string refusal, Action<RegisterResponse> granted)
    {
        // The lock is set before the request is posted and lifted before the outcome is handled,
        // so granted runs with the form usable again. Outcomes are tried in order: no success,
        // unreadable text, granted, refused. A refusal with an empty message shows the caller's
        // own words, such as "Incorrect code." for the code step.
        SetBusy(true);
        ShowStatus(meanwhile);
        var request = Site.Post(path, requestTimeout, form);
        yield return Wait.Task(request);
        SetBusy(false);
        if (!request.Result.Succeeded) ShowStatus(Unreachable);
        else if (!GameSite.TryRead<RegisterResponse>(request.Result, out var reply, out _))
            ShowStatus("Unexpected server response. Please try again.");
        else if (reply.ok) granted(reply);
        else ShowStatus(Or(reply.message, refusal));
    }

    void EnterVerifyMode(string email)
    {
        View?.SetMode(PanelMode.VerifyCode, email);
        // StatusLine knows an instruction by its opening words "Enter the 6-digit"; worded
        // otherwise, this would be shown as an error.
        ShowStatus($"Enter the 6-digit code sent to {email}. No code? Press CANCEL and REGISTER again to resend.");
    }

    void ExitVerifyMode()
    {
        View?.SetMode(PanelMode.Register, null);
        ShowStatus("");
    }

    void AutoLoginAfterRegister(string user, string pass)
    {
        // The kept password is dropped as soon as it has served. The parameters still hold both
        // values for the login below, also when the caller passed these very fields.
        pendingUser = pendingPass = "";
        View?.Clear();
        View?.Hide();
        QelLoginUI.FillAndSubmitLogin(user, pass);
    }

    public void ShowStatus(string message)
    {
        // The receiver is chosen at each call, so usingPicker must be right before a message is
        // sent. An empty message clears the line and is not logged.
        if (usingPicker) QelLoginUI.PickerStatus(message);
        else View?.SetStatus(message);
        if (message.Length > 0) Log.Info($"[QelRegistration] {message}");
    }

    public void SetBusy(bool value)
    {
        // Set whether or not anything is on screen, because the entry points check this and not
        // the state of the buttons.
        IsBusy = value;
        if (usingPicker) QelLoginUI.PickerBusy(value);
        else View?.SetBusy(value);
    }

    static string Or(string text, string otherwise) => text.Length > 0 ? text : otherwise;
}
