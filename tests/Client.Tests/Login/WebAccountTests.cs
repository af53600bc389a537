/*
 * Drives the login screen against a practice web site that can be told to fail, to garble its
 * answers or to raise a gate. Most tests start at the login form through LoginVisit, act by clicks
 * and keys, and wait for a status text or for the hall. Counts of the requests the site has
 * received show what was really sent and what the client refused by itself. The last test needs no
 * client and talks to a practice realm directly.
 */
using System.Net;
using System.Text.RegularExpressions;
using Qel;
using Selvane;

namespace Tests.Logins;

/// <summary>What the login screen does with the web site: gates, new accounts, and sign-ins.</summary>
public class WebAccountTests
{
    /// <summary>
    /// Sets the gate that the site will report, runs one version check to its end and then waits
    /// 0.6 seconds, so that an overlay has come or gone before the caller looks.
    /// </summary>
    static async Task Check(LoginVisit login, string gate, string message = "", string latest = "")
    {
        login.Welcome.Gate = new(gate, message, latest);
        var check = login.Checker.CheckVersionStatus();
        await login.Game.Until(() => !check.IsRunning);
        await login.Game.Seconds(0.6);
    }

    /// <summary>
    /// Compares only the beginning, because a status may go on after the expected words. The text
    /// is also handed over as the name of what is awaited.
    /// </summary>
    static Task Status(LoginVisit login, string line, string text) => login.Game.Until(() => login.Text(line).StartsWith(text), what: text);

    [Fact]
    public void An_update_is_offered_once_but_demanded_every_time() => LoginVisit.ToTheForm(async login =>
    {
        await Check(login, "update_available", latest: "1.2");
        Assert.Equal(("UPDATE AVAILABLE", "v1.2"), (login.Text("qel_updateTitle"), login.Text("qel_updateLatest")));
        await login.Click("qel_updateLater");
        // The same gate again, after Later was chosen: the offer must not come back.
        await Check(login, "update_available");
        Assert.False(login.Shows("qel_updateOverlay"));

        // A required update ignores the earlier Later. It leaves only the way to the store, with
        // no button to put it off.
        await Check(login, "update_required");
        Assert.Equal((true, false, false), (login.Shows("qel_updateStore"), login.Shows("qel_updateLater"), login.Shows("qel_updateArrow")));
        // The message comes from the site, so its tags must be shown as plain characters and not
        // be read as markup. Maintenance also takes the place of the update overlay.
        await Check(login, "maintenance", "Back <b>soon</b>");
        Assert.Equal(("Back <b>soon</b>", false), (login.Find<Label>("qel_maintBody").ShownText, login.Shows("qel_updateOverlay")));
        await Check(login, "none");
        Assert.False(login.Shows("qel_maintOverlay"));
    });

    [Fact]
    public void A_site_that_fails_is_asked_ever_less_often_until_it_has_answered() => LoginVisit.ToTheForm(async login =>
    {
        // The trouble has to be set before the new checker is added, or its first request could
        // already succeed.
        login.Realm.Site.Troubles.FailsWith = HttpStatusCode.ServiceUnavailable;
        login.Welcome.Gate = new("maintenance");
        // The login scene may have asked before, so later counts are relative to this one.
        var before = login.Asked("check-version");
        var start = Clock.Time;
        // The extra slashes at the end of the address must not keep the requests from arriving.
        new SceneObject("Checker").Add<SelvaneVersionChecker>(checker => checker.siteUrl = login.Realm.Site.Address + "//");
        await login.Game.Until(() => login.Asked("check-version") == before + 2);
        // A request is counted before its answer has been dealt with. The second lets the failure
        // reach the checker before the kind of trouble changes.
        await login.Game.Seconds(1);
        login.Realm.Site.Troubles.FailsWith = null;
        // An answer that can't be read has to count as a failure too, and lengthen the wait like
        // the two before it.
        login.Realm.Site.Troubles.Garbled = true;
        await login.Game.Until(() => login.Asked("check-version") == before + 3);
        await login.Game.Seconds(1);
        login.Realm.Site.Troubles.Garbled = false;
        await login.Game.Until(() => login.Shows("qel_maintOverlay"));
        // Three failures are followed by waits of 3, 6 and 12 seconds, so the fourth request can't
        // come before 21 seconds have passed.
        Assert.True(Clock.Time - start >= 3 + 6 + 12);
        // Longer than the 24 seconds that a further doubling would give, so a checker that still
        // went on asking would be caught.
        await login.Game.Seconds(35);
        Assert.Equal(before + 4, login.Asked("check-version"));
    });

    [Fact]
    public void A_registration_outlasts_a_taken_name_and_a_failing_site_and_then_logs_in() => LoginVisit.ToTheForm(async login =>
    {
        // Shortens the wait for a text in the status line of the registration.
        Task Told(string text) => Status(login, "qel_registerStatus", text);
        await login.FillRegistration("Traveller");
        await login.Game.Press(Key.Return);
        await Told("That name is already taken.");
        Assert.True(login.Find<Label>("qel_registerStatus").Classes.Has("qel-reg-status--error"));

        // The spaces around the name must be gone by the time of the login, as the last assertion
        // shows. The other fields keep what FillRegistration wrote.
        await login.Write("registerUsername", " Anjali ");
        login.Realm.Site.Troubles.FailsWith = HttpStatusCode.InternalServerError;
        await login.Click("qel_registerSubmit");
        await Told("Could not reach the server.");
        login.Realm.Site.Troubles.FailsWith = null;
        // The form is sent again untouched, which shows that a failed attempt neither empties nor
        // locks it.
        await login.Click("qel_registerSubmit");
        await login.InTheHall();
        Assert.Equal("Anjali", SelvaneClient.Instance!.LoginSettings.username);
    });

    [Fact]
    public void An_account_that_waits_for_its_code_opens_only_with_it() => LoginVisit.ToTheForm(async login =>
    {
        login.Welcome.AsksForCode = true;
        await login.FillRegistration("Anjali");
        await login.Game.Press(Key.Return);
        await Status(login, "qel_registerStatus", "Enter the 6-digit code sent to anjali@lake.test.");
        await login.Game.Frames(2);
        Assert.Equal(("VERIFY", false), (login.Text("qel_registerSubmit"), login.Shows("registerPassword")));
        // Typed without a click first, so the code field must have taken the focus by itself.
        await login.Game.Type("12345");
        await login.Game.Press(Key.Return);
        // Five digits are refused on the spot: the site has counted no verify-code request.
        Assert.Equal(("Enter the 6-digit code from the email", 0), (login.Text("qel_registerStatus"), login.Asked("verify-code")));
        // Adds to the five digits already there, which makes 123456, a full code that is sent and
        // turned down.
        await login.Game.Type("6");
        await login.Game.Press(Key.Return);
        await Status(login, "qel_registerStatus", "Incorrect code.");
        // A wrong code must not have created the account.
        Assert.Null(login.Realm.Accounts.Find("Anjali"));

        // The practice status text carries the right code, so the six digits are picked out of it.
        await login.Write("qel_registerCode", Regex.Match(login.Text("qel_registerStatus"), @"\d{6}").Value);
        await login.Game.Press(Key.Return);
        await login.InTheHall();
    });

    [Fact]
    public void A_first_sign_in_asks_for_a_name_and_the_next_goes_straight_in() => LoginVisit.ToTheForm(async login =>
    {
        await login.Click("saveCredentialsToggle");
        await login.Click("appleLoginButton");
        // The ordinary login is locked while the browser sign-in is under way.
        Assert.False(login.Find<Button>("loginButton").Enabled);
        await login.SignInInTheBrowser("anjali@lake.test");
        await login.Game.Until(() => login.Shows("qel_pickerField"));
        // Lets the name picker settle before keys are typed into it without a click.
        await login.Game.Seconds(0.6);
        await login.Game.Type("Traveller");
        await login.Game.Press(Key.Return);
        await Status(login, "qel_pickerStatus", "That name is already taken.");
        // An offer that comes now leads back to the name.
        await Check(login, "update_available");
        await login.Click("qel_updateLater");
        await Check(login, "none");
        await login.Write("qel_pickerField", "Anjali");
        await login.Game.Press(Key.Return);
        // A second Return straight after the first must not send the name twice.
        await login.Game.Press(Key.Return);
        await login.InTheHall();
        // Two requests: one for the taken name and one for Anjali. No password is stored, although
        // the wish to save credentials is kept, as the next line checks.
        Assert.Equal((2, ""), (login.Asked("oauth-register"), SelvaneSettings.Instance!.GetCredentials().p));
        Assert.True(SelvaneSettings.Instance.GetGeneralSettings().saveCredential);

        SelvaneClient.Instance!.ProcessServerLogout(connectToLoginServer: false);
        await login.Unveiled();
        await login.Click("appleLoginButton");
        // With the wrong phrase the browser never finishes the sign-in, so the client is still
        // waiting after six seconds.
        await login.SignInInTheBrowser("anjali@lake.test", "another phrase");
        await login.Game.Seconds(6);
        Assert.Equal("WAITING FOR APPLE…", login.Text("qel_statusText"));
        // Whoever has closed the browser need not wait for minutes.
        await login.Click("qel_statusCancel");
        await login.Game.Frames(2);
        Assert.Equal((true, false), (login.Find<Button>("loginButton").Enabled, login.Shows("qel_statusOverlay")));
        await login.Click("appleLoginButton");
        // The name picker isn't answered this time: the account is known and leads straight into
        // the hall.
        await login.SignInInTheBrowser("anjali@lake.test");
        await login.InTheHall();
        Assert.Equal("Anjali", SelvaneClient.Instance.LoginSettings.username);
        // The shop asks for a password, and its player has never had one.
        var token = SelvaneEncryption.Md5Sum(PracticeAccount.PasswordOf("anjali"));
        Assert.Equal(Realm.LoginStatus.Success, login.Realm.Accounts.Login("Anjali", token, out _));
    });

    [Fact]
    public void A_sign_in_that_fails_says_why_and_gives_the_buttons_back() => LoginVisit.ToTheForm(async login =>
    {
        var google = Scenes.FindComponent<QelGoogleLogin>()!;
        // Runs one failing sign-in and dismisses its dialog. The buttons must be free, and the
        // dialogs no longer suppressed, before the message is confirmed.
        async Task Fails(string message)
        {
            await login.Click("googleLoginButton");
            await login.Told(message);
            Assert.Equal((true, false), (login.Find<Button>("loginButton").Enabled, QelGoogleLogin.SuppressLoginDialogs));
            await login.Click("confirmButton");
        }

        login.Realm.Site.Troubles.Garbled = true;
        await Fails("Google sign-in is unavailable right now. Please try again.");
        // A garbled start is tried once more before the player is told.
        Assert.Equal(2, login.Asked("oauth-start"));
        login.Realm.Site.Troubles.Garbled = false;
        // Nobody signs in within the browser here, so a short limit brings the timeout within the
        // test.
        google.pollTimeout = 6;
        await Fails("Google sign-in timed out. Please try again.");
        // A provider the site doesn't know gets a message of its own, not the general one.
        google.provider = "pigeon";
        await Fails("That way of signing in is not offered here.");
    });

    [Fact]
    public void The_password_that_nobody_has_typed_is_known_when_it_is_asked_for_again() => LoginVisit.ToTheForm(async login =>
    {
        // The practice login fills the field by itself after a while. What stands there must be
        // what PasswordOf gives for traveller, while Anjali, not registered in this test, has
        // none.
        var field = login.Find<TextField>("loginPasswordTextField");
        await login.Game.Until(() => field.Value.Length > 0);
        Assert.Equal((field.Value, ""), (PracticeAccount.PasswordOf("traveller"), PracticeAccount.PasswordOf("Anjali")));
    });

    [Fact]
    public void The_first_account_holds_the_veteran_and_only_its_newest_password_opens_it()
    {
        // An inhabited realm without a client. The admin level set here is expected again on the
        // character below.
        using var realm = new Realm.PracticeRealm(TestRealm.Options() with { Inhabited = true, AdminLevel = 5 });
        var welcome = realm.World.Get<Realm.Welcome>();
        // The pair is evaluated from left to right, so the second renewal is the newer one and
        // makes the first password invalid.
        var (first, second) = (welcome.RenewFirstAccount(), welcome.RenewFirstAccount());
        Assert.Equal(Realm.LoginStatus.InvalidPassword, realm.Accounts.Login(first.Name, SelvaneEncryption.Md5Sum(first.Password), out _));
        Assert.Equal(Realm.LoginStatus.Success, realm.Accounts.Login(second.Name, SelvaneEncryption.Md5Sum(second.Password), out var account));
        Assert.Equal([("Ishara", 120, 5, true)], account!.Characters.Select(one => (one.Name, one.Level, one.AdminLevel, one.IsVeteran)));
    }
}
