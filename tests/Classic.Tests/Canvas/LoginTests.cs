/*
 * Leads the login form from registering an account to the character selection, and checks what a
 * player is told on refusals, on a version mismatch and in the list of worlds.
 * CanvasLogin.ToTheForm brings each test to the form and hands it the form, the game and a realm
 * whose Switches can delay answers or change the version. Some tests click and type, while others
 * call the form directly or dispatch an event as if the server had answered. Since answers come
 * later, the tests wait with Told or Until before they go on.
 */
using Selvane;

namespace Tests.Canvases;

/// <summary>The way from the start to the characters, on the canvas.</summary>
public class LoginTests
{
    [Fact]
    public void An_account_is_opened_remembered_and_led_to_its_characters() => CanvasLogin.ToTheForm(async login =>
    {
        await login.Click("Create an account");
        await login.Write("Account name", "Anjali");
        await login.Write("Password", "lotusmoon");
        await login.Write("Repeat the password", "lotus");
        await login.Game.Press(Key.Return);
        await login.Told("Your passwords must match");
        // The first Return sent the form off. This one closes the message, so that the field can
        // be written again.
        await login.Game.Press(Key.Return);
        await login.Write("Repeat the password", "lotusmoon");
        foreach (var field in new[] { "E-mail", "Repeat the e-mail" }) await login.Write(field, "anjali@lake.test");
        // Half a second of delay leaves a gap between the request and its answer, in which the
        // name in the form is changed.
        login.Realm.Switches.Delay = TimeSpan.FromMilliseconds(500);
        await login.Click("Register");
        // The answer belongs to Anjali. The login further down types no name and still enters as
        // Anjali, so the form must go back to the name that was registered.
        login.Form.SetUserName("Meanwhile");
        await login.Told("Account created. You can now log in");
        login.Realm.Switches.Delay = default;
        Assert.Equal(LoginState.Login, login.Form.loginState);

        await login.Game.Press(Key.Escape);
        await login.Click("Remember");
        await login.Click("Enter");
        await login.Game.Until(() => Scenes.Active.Name == "CharacterSelection");
        Assert.Equal(("Anjali", "lotusmoon"), (RememberedLogin.Name, RememberedLogin.Secret));
        Assert.Contains("/wp-json/selvane/v1/log-player", string.Join(' ', login.Realm.Site.Asked));
    });

    [Fact]
    public void A_second_press_of_Register_waits_for_the_first_answer_whatever_that_is() => CanvasLogin.ToTheForm(async login =>
    {
        var answers = new List<string>();
        // Disposing the wiring at the end of the test ends the subscription, so the handler hears
        // nothing of later tests.
        using var wiring = new Wiring();
        wiring.Event(EVENTS.REGISTER_RESPONSE, answer => answers.Add(answer.eventArgs[0]!));
        login.Form.ShowRegisterPanel();
        foreach (var fill in (Action<string>[])[login.Form.SetPassword, login.Form.SetPassword2]) fill("lotusmoon");
        foreach (var fill in (Action<string>[])[login.Form.SetEmail, login.Form.SetEmail2]) fill("anjali@lake.test");
        // Traveller is taken and Anjali is free. Four presses in two rounds must bring two
        // answers, one of each kind.
        foreach (var name in (string[])["Traveller", "Anjali"])
        {
            login.Form.SetUserName(name);
            for (var press = 0; press < 2; press++) login.Form.Register();
            await login.Game.Until(() => login.Message is not null);
            await login.Game.Press(Key.Escape);
            // Leaves time for a surplus answer to arrive, which would then show up as an extra
            // entry in the list.
            await login.Game.Seconds(1);
        }
        Assert.Equal(["UsernameUsed", "Success"], answers);
    });

    [Fact]
    public void A_second_press_within_a_second_is_not_a_second_login() => CanvasLogin.ToTheForm(async login =>
    {
        login.Form.SetPassword("forgotten");
        // Measures how many answers one press brings and expects the same of two, so the test does
        // not depend on that number. The left call is finished before the right one begins.
        Assert.Equal(await Answers(presses: 1), await Answers(presses: 2));
        // An empty name is refused by the form itself: the message is there without any waiting.
        login.Form.SetUserName("");
        login.Form.Login();
        Assert.Equal("Please enter a username", login.Message);

        async Task<int> Answers(int presses)
        {
            var answers = 0;
            using var wiring = new Wiring();
            wiring.Event(EVENTS.LOGIN_RESPONSE, () => answers++);
            for (; presses > 0; presses--) login.Form.Login();
            await login.Told("Invalid username or password");
            // Lets late answers be counted, and also lets the second pass in which a further login
            // would be held back.
            await login.Game.Seconds(1);
            return answers;
        }
    });

    /// <summary>
    /// The last case has no wording of its own, so the code itself is shown.
    /// </summary>
    [Theory]
    [InlineData("NoAccessFailure", "Incorrect username. Please check your username and try again.")]
    [InlineData("ServerMaintanance", "The server is in maintenance mode, please try again later")]
    [InlineData("Unable to login", "Unable to login")]
    public void Refusals_are_told_in_words(string code, string words) => CanvasLogin.ToTheForm(async login =>
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.LOGIN_RESPONSE, code);
        await login.Told(words);
    });

    [Fact]
    public void A_server_of_another_version_is_told_in_the_popup() => CanvasLogin.ToTheForm(async login =>
    {
        login.Realm.Switches.DefinitionVersion = "10.14.0";
        SelvaneClient.Instance!.NetworkHelper!.GetPrefabs([], "GetVersion");
        await login.Told(Translations.Say("Server version mismatch"));
    });

    /// <summary>
    /// The lamp is an index into low, medium and high, and -1 stands for a hidden lamp. A load of
    /// 500 gives Medium and 1200 gives Full. The current world and one in maintenance cannot be
    /// chosen.
    /// </summary>
    [Theory]
    [InlineData("Naga", 500, "Online", "Naga", "Medium", 1, true)]
    [InlineData("Vellumar", 500, "Online", "Vellumar (current)", "Medium", 0, false)]
    [InlineData("Naga", 1200, "Online", "Naga", "Full", 2, true)]
    [InlineData("Naga", 0, "Maintenance", "Naga (Maintenance)", "Low", -1, false)]
    public void A_world_tells_how_full_it_is_and_whether_it_can_be_chosen(
        string world, int load, string status, string caption, string word, int lamp, bool canBeChosen) => CanvasLogin.ToTheForm(async login =>
    {
        SelvaneClient.Instance!.WorldId = "Vellumar";
        SelvaneClient.Instance.WorldServerMap[world] =
            new(new Dictionary<string, EncodedValue> { ["name"] = world, ["load"] = load, ["status"] = status });
        SelvaneEventSystem.DispatchEvent(EVENTS.SHOW_SERVER_LIST);
        await login.Game.Frames(2);
        // Compares just the beginning, since the caption may carry an addition such as
        // "(current)".
        var row = Scenes.FindComponents<CanvasServerListEntry>().Single(row => row.RichServerName!.Text.StartsWith(world, StringComparison.Ordinal));
        Assert.Equal((caption, word), (row.RichServerName!.Text, row.RichServerLoad!.Text));
        Picture?[] lamps = [row.serverPopulationLow, row.serverPopulationMedium, row.serverPopulationHigh];
        Assert.Equal(lamp, row.serverPopulationImage!.Enabled ? Array.IndexOf(lamps, row.serverPopulationImage.Picture) : -1);
        await login.Game.Click(row);
        Assert.Equal(canBeChosen, Scenes.FindComponent<CanvasServerList>()!.connectButton!.Interactable);
    });
}
