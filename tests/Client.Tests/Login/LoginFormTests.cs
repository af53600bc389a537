/*
 * Checks the login form against a Realm whose answers each test can set: logging in, refusals, the
 * queue, the choice of a world, remembered passwords and links. LoginVisit.ToTheForm opens the
 * form, and the tests then use keys and clicks as a player would. Welcome.Logins records the
 * logins that arrived, which shows whether a key press sent one too many. Waits between presses
 * matter, because a press that comes too soon may be taken for part of a double click.
 */
using Selvane;

namespace Tests.Logins;

public class LoginFormTests
{
    [Fact]
    public void A_newcomer_logs_in_with_one_press_of_Return() => LoginVisit.ToTheForm(async login =>
    {
        Assert.Equal("Traveller", login.Find<TextField>("loginUsernameTextField").Value);
        await login.Game.Press(Key.Return);
        // The progress text is awaited first, so that the next line proves no notice was up while
        // the login was still running.
        await login.Game.Until(() => login.Text("qel_statusText") == "RESOLVING WORLD…");
        Assert.Null(login.Message);
        await login.InTheHall();
        // The list must hold the name once; a repeated login would add a second entry.
        Assert.Equal(["Traveller"], login.Welcome.Logins);
    });

    [Theory]
    [InlineData(Realm.LoginStatus.InvalidPassword, "Invalid username or password.", "SOMETHING WENT WRONG")]
    [InlineData(Realm.LoginStatus.NoAccess, "Incorrect username. Please check your username and try again.", "SOMETHING WENT WRONG")]
    [InlineData(Realm.LoginStatus.Banned, "Your account has been banned.", "SOMETHING WENT WRONG")]
    [InlineData(Realm.LoginStatus.SubscriptionExpired, "Your account does not have an active subscription.", "NOTICE")]
    public void A_refusal_is_told_and_closing_it_sends_nothing_again(Realm.LoginStatus answer, string text, string heading) =>
        LoginVisit.ToTheForm(async login =>
        {
            var password = login.Find<TextField>("loginPasswordTextField");
            // Kept from before the refusal, to show later that the field was not emptied.
            var typed = password.Value;
            login.Realm.Master.Answer = answer;
            await login.Game.Press(Key.Return);
            await login.Told(text);
            Assert.Equal((heading, false), (login.Text("qel_noticeEyebrow"), login.Shows("qel_statusOverlay")));

            // The second Return closes the notice. It must not also reach the form behind, so the
            // count of logins stays at 1, and the password field gets the keyboard back.
            await login.Game.Seconds(1);
            await login.Game.Press(Key.Return);
            await login.Game.Seconds(1);
            Assert.Equal((null, typed, true, 1), (login.Message, password.Value, password.HasFocus, login.Welcome.Logins.Count));
        });

    [Fact]
    public void A_key_closes_a_notice_also_when_the_form_behind_it_has_taken_the_keyboard() => LoginVisit.ToTheForm(async login =>
    {
        login.Realm.Master.Answer = Realm.LoginStatus.Banned;
        await login.Game.Press(Key.Return);
        await login.Told("Your account has been banned.");
        await login.Game.Seconds(1);
        // Focus is moved away from the notice on purpose: Escape has to close it wherever the
        // keyboard is.
        login.Find<Element>("loginPasswordTextField").Focus();
        await login.Game.Seconds(0.1);
        await login.Game.Press(Key.Escape);
        await login.Game.Seconds(0.3);
        Assert.Null(login.Message);
    });

    [Fact]
    public void Return_does_nothing_that_the_pointer_could_not() => LoginVisit.ToTheForm(async login =>
    {
        var sent = 0;
        // Counts the button's clicks rather than logins, so that a press is noticed even if
        // nothing would come of it.
        login.Find<Button>("loginButton").Clicked += () => sent++;
        await login.Click("qel_termsToggle");
        // The default of 1 makes sure that the 0 was really stored and is not just a missing
        // entry.
        Assert.Equal((0, false), (Preferences.GetInt("qel_terms_agreed", 1), login.Find<Button>("googleLoginButton").Enabled));
        await login.Game.Press(Key.Return);
        // Sooner it would be the second of a double click.
        await login.Game.Seconds(0.4);
        await login.Click("qel_termsToggle");

        login.Checker.ShowMaintenance();
        await login.Game.Seconds(0.3);
        // With the maintenance notice up, Return is tried from the field and from the button
        // itself, since either could trigger the login.
        foreach (var name in new[] { "loginPasswordTextField", "loginButton" })
        {
            login.Find<Element>(name).Focus();
            await login.Game.Press(Key.Return);
        }
        // Covers both barriers at once: the terms not agreed to, and the maintenance notice.
        Assert.Equal(0, sent);

        login.Checker.HideAll();
        await login.Game.Seconds(0.3);
        // The same key works once both barriers are gone, so the zero above was not due to a dead
        // key.
        await login.Game.Press(Key.Return);
        Assert.Equal(1, sent);
    });

    [Fact]
    public void A_remembered_password_is_sealed_comes_back_and_is_forgotten_at_once() => LoginVisit.ToTheForm(async login =>
    {
        var password = login.Find<TextField>("loginPasswordTextField").Value;
        await login.Click("saveCredentialsToggle");
        await login.Click("loginButton");
        await login.InTheHall();
        // The stored credentials are written out whole, so the plain password would be found in
        // whichever field it stood.
        Assert.DoesNotContain(password, Json.Write(SelvaneSettings.Instance!.GetCredentials()));

        // Dropping the connection leads back to the form, where the field has to be filled from
        // the stored credentials.
        login.Realm.WorldLogin.Disconnect();
        await login.Told("The connection to the server was lost. Please try again.");
        await login.Unveiled();
        await login.Game.Press(Key.Escape);
        Assert.Equal(password, login.Find<TextField>("loginPasswordTextField").Value);
        // The second click turns saving off, and the stored strings must be empty right away,
        // without another login.
        await login.Click("saveCredentialsToggle");
        Assert.Equal(("", ""), (SelvaneSettings.Instance.GetCredentials().l, SelvaneSettings.Instance.GetCredentials().p));
    });

    [Fact]
    public void Who_leaves_the_queue_stays_out_of_it_and_can_log_in_again() => LoginVisit.ToTheForm(async login =>
    {
        // A queue of 30 keeps the player waiting long enough to leave it.
        login.Realm.Switches.Queue = 30;
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("queue-panel"));
        await login.Game.Seconds(0.5);
        Assert.StartsWith("The realm is full.", login.Text("qel_queueNote"));
        await login.Click("qel_queueLeave");
        // Long enough for a late answer to show itself: neither the queue nor a message may return
        // after leaving.
        await login.Game.Seconds(5);
        Assert.Equal((false, false, null), (login.Shows("queue-panel"), login.Shows("qel_statusOverlay"), login.Message));

        login.Realm.Switches.Queue = 0;
        await login.Click("loginButton");
        // Leaving must not block the next attempt, which finds the queue empty and goes through.
        await login.InTheHall();
    });

    [Fact]
    public void Leaving_a_world_that_is_waking_up_ends_the_login() => LoginVisit.ToTheForm(async login =>
    {
        SelvaneClient.Instance!.DefaultWorldId = "Vellumar";
        // The list is offered, yet with a default world set the player first waits for that world.
        // After leaving, the list must not open either.
        login.Realm.Resolve.ShowList = true;
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("queue-panel"));
        await login.Game.Seconds(0.5);
        Assert.StartsWith("The world is waking up.", login.Text("qel_queueNote"));
        await login.Click("qel_queueLeave");
        await login.Game.Seconds(5);
        Assert.Equal((false, false), (login.Shows("queue-panel"), login.Shows("server-list")));
    });

    [Fact]
    public void Of_several_worlds_the_player_picks_an_open_one() => LoginVisit.ToTheForm(async login =>
    {
        // Patala is closed by its status, while Naga is merely full and can still be chosen.
        login.Realm.World.Do(_ => login.Welcome.Worlds.AddRange([new("Patala") { Status = "Maintenance" }, new("Naga") { Load = 1200 }]));
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("server-button"));
        await login.Game.Frames(3);
        // Rows are looked up by their label, which includes a status such as "(Maintenance)". Two
        // worlds with the same label would make ToDictionary throw.
        var rows = login.Find<ListView>("server-list").FindAll<Button>().ToDictionary(row => row.Find<Label>("server-name")!.Text);
        await login.Game.Click(rows["Patala (Maintenance)"]);
        // A closed world can be selected, but the connect button stays disabled.
        Assert.False(login.Find<Button>("connect-button").Enabled);
        Assert.Equal("Full", rows["Naga"].Find<Label>("server-load")!.Text);
        await login.Game.Click(rows["Naga"]);
        await login.Click("connect-button");
        await login.InTheHall();
        Assert.Equal("Naga", SelvaneClient.Instance!.WorldId);
    });

    [Fact]
    public void Every_link_leads_to_a_page() => LoginVisit.ToTheForm(async login =>
    {
        var pages = new HashSet<string>();
        foreach (var link in new[] { "forgotPasswordButton", "qel_createAccountWeb", "qel_deleteAccount", "qel_termsLink", "qel_privacyLink" })
        {
            await login.Click(link);
            // Add returns false for an address already seen, so two links to the same page fail
            // here with the link's name as the message.
            Assert.True(pages.Add(Browser.LastOpened!), link);
            Assert.Equal(200, (await Web.Get(Browser.LastOpened!)).Status);
        }
    });
}
