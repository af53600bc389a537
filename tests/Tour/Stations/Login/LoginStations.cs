/*
 * Walks through the login screen with clicks, typing and keys, and saves a picture of each state.
 * All but the last station start with LoginVisit.Begin and steer what the realm and the welcome
 * service answer by setting values on the visit before the step that asks for them. They then wait
 * for a message, an element or a short time before saving. The last enters the world and shows the
 * beta notice there.
 */
using Qel;
using Realm;
using Selvane;

/// <summary>The login screen in all its states, reached with pointer and keys.</summary>
static class LoginStations
{
    [Station]
    static async Task The_login_form(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        await tour.Save("login");
        await login.Click("qel_termsToggle");
        await tour.Seconds(0.3);
        await tour.Save("login-terms-off");
        // The second click puts the terms back as they were before the form is sent.
        await login.Click("qel_termsToggle");

        await login.Write("loginPasswordTextField", "forgotten");
        await tour.Press(Key.Return);
        await login.Told("Invalid username or password.");
        await tour.Save("login-refused");
        await tour.Press(Key.Return);

        // The answer is changed before the next Return, so the same form now brings a different
        // message without anything being typed again.
        login.Realm.Master.Answer = Realm.LoginStatus.SubscriptionExpired;
        await tour.Seconds(1);
        await tour.Press(Key.Return);
        await login.Told("Your account does not have an active subscription.");
        await tour.Save("login-notice");
        await tour.Press(Key.Escape);

        await tour.Seconds(0.2);
        // The error is raised directly, without a login. Five hundred letters in a size tag show
        // what the window does with text far too long and too large for it.
        SelvaneClient.SendLoginErrorEvent($"<size=200>{new string('W', 500)}</size>");
        await tour.Seconds(0.6);
        await tour.Save("login-nonsense");
    }

    [Station]
    static async Task A_login_that_succeeds(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        // The hall is kept from coming, so that the exit can be seen.
        SelvaneClient.Instance!.LoadLevelAsync = _ => { };
        // A delay of a minute holds the login in progress long enough for its picture; setting it
        // to zero afterwards lets it go on.
        login.Realm.Switches.Delay = TimeSpan.FromMinutes(1);
        await tour.Press(Key.Return);
        await tour.Seconds(0.5);
        await tour.Save("login-progress");
        login.Realm.Switches.Delay = TimeSpan.Zero;
        // The login button being disabled is the sign that the exit has begun, and two frames
        // later the picture is taken.
        await tour.Until(() => !login.Find<Button>("loginButton").Enabled);
        await tour.Frames(2);
        await tour.Save("login-exit");
    }

    [Station]
    static async Task The_gates_of_the_login(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        // Gates are shown one after another on the same login screen. Underscores become hyphens
        // in the picture's name: "update_required" is saved as "login-update-required".
        foreach (var gate in new VersionGate[]
        {
            new("maintenance", "The ferry rests until dawn while we mend the causeway. We expect to be back at 06:00 UTC."),
            new("update_required", Latest: "1.2"),
            new("update_available", Latest: "1.2"),
        })
        {
            login.Welcome.Gate = gate;
            // The check is started by hand for each gate, after the gate is set, and must have
            // ended before its outcome can be seen.
            var check = login.Checker.CheckVersionStatus();
            await tour.Until(() => !check.IsRunning);
            await tour.Seconds(0.8);
            await tour.Save("login-" + gate.Kind.Replace('_', '-'));
        }
    }

    [Station]
    static async Task Registering_at_the_login(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        // Set before the form is sent, so that registering stops at the field for the code.
        login.Welcome.AsksForCode = true;
        await login.FillRegistration("Anjali");
        // The first Return comes while the confirmation is only "lotus", which gives the first
        // picture. Typing "moon" then completes it to "lotusmoon", and the second Return leads on
        // to the code.
        await login.Write("registerPasswordConfirm", "lotus");
        await tour.Press(Key.Return);
        await tour.Save("register");
        await tour.Type("moon");
        await tour.Press(Key.Return);
        await tour.Until(() => login.Shows("qel_registerCode"));
        await tour.Seconds(0.3);
        await tour.Save("register-code");
    }

    [Station]
    static async Task Signing_in_at_the_login(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        await login.Click("googleLoginButton");
        await tour.Seconds(0.8);
        await tour.Save("sign-in-waiting");
        await login.SignInInTheBrowser("anjali@lake.test");
        await tour.Until(() => login.Shows("qel_pickerField"));
        await tour.Seconds(0.8);
        // Return is pressed once on "An" for the picture of the name field; "jali" then completes
        // the name to "Anjali".
        await tour.Type("An");
        await tour.Press(Key.Return);
        await tour.Save("sign-in-name");
        // With a second of delay the creating state is still there when the picture is taken right
        // after Return.
        login.Realm.Site.Troubles.Delay = TimeSpan.FromSeconds(1);
        await tour.Type("jali");
        await tour.Press(Key.Return);
        await tour.Save("sign-in-creating");
    }

    [Station]
    static async Task Worlds_and_queue_at_the_login(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        login.Realm.World.Do(_ => login.Welcome.Worlds.AddRange(LoginVisit.OtherWorlds));
        // The queue and the additional worlds are set before Return logs in, so that both are
        // there when the worlds are shown and one is joined.
        login.Realm.Switches.Queue = 340;
        await tour.Press(Key.Return);
        await tour.Until(() => login.Shows("server-button"));
        await tour.Frames(3);
        await login.Click("server-button");
        await tour.Save("login-worlds");
        await login.Click("connect-button");
        // Waiting for the panel alone is not enough: the picture needs the estimate too, which is
        // there once its text begins with "ABOUT" in capitals.
        await tour.Until(() => login.Shows("queue-panel") && login.Text("qel_queueEta").StartsWith("ABOUT", StringComparison.Ordinal));
        await tour.Save("login-queue");
    }

    [Station]
    static async Task The_beta_notice(Tour tour)
    {
        await tour.EnterWorld();
        // The calendar is set 3 days, 4 hours, 5 minutes and 30 seconds before the end, so the
        // notice does not depend on the day of the run. The 30 seconds keep the minute from
        // changing during the short wait. It has to be set before the notice is spawned.
        Clock.SetCalendar(QelBetaNotice.PolishEndsUtc - new TimeSpan(3, 4, 5, 30));
        QelBetaNotice.Spawn();
        await tour.Seconds(0.3);
        await tour.Save("beta-notice");
    }
}
