/*
 * Covers the way from the login form through registration, queue, choice of world and making of a
 * character until the player stands in the world. Most tests start either at the form or, by way
 * of AtTheCreation, at the creation panel that greets an account without characters. Switches on
 * the realm bring about delays, queues and refused connections, and the screens are told apart by
 * which named elements are shown. Since answers arrive later, steps wait for a screen or message;
 * fixed pauses stand where something must not happen.
 */
using Qel;
using Realm;
using Selvane;

namespace Tests.Documents;

/// <summary>From the login into the world, in the framework's documents.</summary>
public class RoadTests
{
    static UISelvaneCharacterSelectionSceneManager Selection => UISelvaneCharacterSelectionSceneManager.Instance!;

    /// <summary>An account without characters begins with making one.</summary>
    static void AtTheCreation(Func<LoginVisit, Task> body) => LoginVisit.ToTheForm(async login =>
    {
        // Return sends off the form as it is filled in. The body starts once the panel is there
        // and the cover has gone, so its clicks meet a screen that is ready.
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("customizer-panel") && !SceneCover.IsShown);
        await body(login);
    }, ui: "documents");

    /// <summary>
    /// The realm's own record of the account, which lets a test compare it with the client's list
    /// or change it behind the client's back.
    /// </summary>
    static Account AccountOf(LoginVisit login) => login.Realm.World.Accounts.Find("Traveller")!;

    /// <summary>
    /// Does not wait for an answer, so it also serves for names that will be refused.
    /// </summary>
    static async Task Create(LoginVisit login, string name)
    {
        await login.Write("characterNameTextField", name);
        await login.Click("createCharacterButton");
    }

    /// <summary>
    /// For names that will be accepted: it returns once the button for entering the world shows
    /// that the selection is back.
    /// </summary>
    static async Task CreateAndReturn(LoginVisit login, string name)
    {
        await Create(login, name);
        await login.Game.Until(() => login.Shows("worldEnterButton"));
    }

    [Fact]
    public void A_double_click_on_Create_opens_one_account_and_tells_of_it_once() => LoginVisit.ToTheForm(async login =>
    {
        var answers = new List<string>();
        using var wiring = new Wiring();
        wiring.Event(EVENTS.REGISTER_RESPONSE, answer => answers.Add(answer.eventArgs[0]!));
        await login.FillRegistration("Traveller");
        // With answers held back for 300 ms, the second press can fall while the first is still
        // unanswered.
        login.Realm.Switches.Delay = TimeSpan.FromMilliseconds(300);
        // The first name is taken and the second is free, so both kinds of answer go through the
        // double press.
        foreach (var name in (string[])["Traveller", "Anjali"])
        {
            await login.Write("registerUsername", name);
            for (var press = 0; press < 2; press++) await login.Click("registerCreateButton");
            await login.Game.Until(() => login.Message is not null);
            await login.Click("confirmButton");
            // Leaves time for a late second answer, which would then make the list longer than the
            // two entries expected.
            await login.Game.Seconds(1);
        }
        Assert.Equal(["UsernameUsed", "Success"], answers);
    }, ui: "documents");

    [Fact]
    public void Whoever_was_shaped_walks_into_the_world() => AtTheCreation(async login =>
    {
        // There is nobody to go back to, but there may be other worlds.
        await login.Click("cancelButton");
        await login.Game.Until(() => login.Shows("server-list"));
        await login.Click("cancel-button");
        Assert.True(login.Shows("customizer-panel"));

        await login.Click("Item 2");
        var hair = Find("Hair");
        // The value 3 is followed from here on: into the character's entry, onto the model in the
        // selection and onto the body in the world. Notify makes the slider report the change as
        // if a player had moved it.
        hair.SetValue(3, notify: true);
        // Two letters are one too few. The refusal leaves the creation open, so the next name can
        // be entered in the same panel.
        await Create(login, "Ai");
        await login.Told("The name has to have 3 to 16 letters.");
        await login.Click("confirmButton");
        Assert.Equal("", login.Text("message-label"));
        await CreateAndReturn(login, "Vasanti");
        Assert.Equal("Vasanti", login.Text("characterNameLabel"));
        var entry = ClientAPI.GetCharacterEntries().Single();
        Assert.Equal(3, entry["HairModel"].ToInt());
        Assert.Equal(entry.Text("HairModel"), Shown(Selection.CharacterModel!));

        // The first Return leads from the selection to the page with ContinueButton, the second
        // from there into the world.
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("ContinueButton"));
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => QelSafeClient.HasPlayer && !SceneCover.IsShown);
        Assert.Equal("3", Shown(QelSafeClient.Player!.SceneObject!));

        static string Shown(SceneObject body) => $"{body.Get<Brightfen.Selvane.ModularCustomizationManager>()!.ActiveHairId}";
        // Single makes the test fail if a part has no slider or more than one.
        UICustomizerSliderPropertyController Find(string part) => login.Find<Element>("customizer-panel").Descendants
            .OfType<UICustomizerSliderPropertyController>().Single(slider => slider.PropertyName == part);
    });

    [Fact]
    public void Double_clicks_in_the_portraits_change_nothing_else() => AtTheCreation(async login =>
    {
        // Every click below is doubled. Opening the portraits must not close them at once, and
        // choosing one must not hit whatever lies beneath the closed container.
        login.Game.ClickAllTwice();
        await login.Click("avatar");
        Assert.True(login.Shows("container-avatars"));
        await login.Click("avatar-close");
        Assert.False(login.Shows("container-avatars"));
        var chosen = Choice();
        // Copied to an array first, because the container is opened and closed within the loop.
        foreach (var portrait in login.Find<Element>("container-avatars").Children.Where(static one => one.Displayed).ToArray())
        {
            await login.Click("avatar");
            await login.Game.Click(portrait);
            Assert.Equal((chosen, false), (Choice(), login.Shows("container-avatars")));
        }

        // Race, class and model in one text, so that a change in any of them shows up.
        string Choice() => $"{login.Text("race-name-label")} {login.Text("class-name-label")} {Selection.CharacterModel}";
    });

    [Fact]
    public void A_creation_that_is_called_off_leads_back_and_a_yes_deletes_whom_the_question_named() => AtTheCreation(async login =>
    {
        await CreateAndReturn(login, "Vasanti");
        await login.Click("createCharacterButton");
        await login.Game.Until(() => login.Shows("customizer-panel"));
        // Here cancel leads back to the selection, since there is a character to return to; with
        // an empty account it opens the list of worlds instead.
        await login.Click("cancelButton");
        await login.Game.Until(() => login.Shows("worldEnterButton"));
        Assert.Equal("Vasanti", login.Text("characterNameLabel"));
        await login.Click("createCharacterButton");
        // Differs from the existing name in case alone and still counts as taken.
        await Create(login, "VASANTI");
        await login.Told("The name is taken.");
        await login.Click("confirmButton");
        await CreateAndReturn(login, "Hemanta");
        Assert.Equal("Hemanta", login.Text("characterNameLabel"));

        await login.Click("deleteCharacterButton");
        await login.Told("Do you want to delete character: Hemanta");
        // Selects Vasanti while the question about Hemanta is open. The yes must delete Hemanta,
        // which the name left at the end confirms.
        Selection.SelectCharacterItemSlot(0);
        await login.Click("confirmButton");
        // The realm deletes first and the client's list follows, hence two waits before the label
        // is read.
        await login.Game.Until(() => AccountOf(login).Characters.Count == 1);
        await login.Game.Until(() => ClientAPI.GetCharacterEntries().Count == 1);
        await login.Game.Frames(2);
        Assert.Equal("Vasanti", login.Text("characterNameLabel"));
        // With the last of them gone, the player makes another.
        await login.Click("deleteCharacterButton");
        await login.Told("Do you want to delete character: Vasanti");
        await login.Click("confirmButton");
        await login.Game.Until(() => login.Shows("customizer-panel"));
    });

    [Fact]
    public void Another_world_shows_its_own_characters() => AtTheCreation(async login =>
    {
        await CreateAndReturn(login, "Vasanti");
        login.Realm.World.Do(_ => login.Welcome.Worlds.Add(new("Naga")));
        // The client has to ask again to learn of the world that was just added.
        SelvaneClient.Instance!.GetGameServerList();
        // Empties the account, so that arriving in Naga has to end at the creation. Vasanti
        // appearing there would be left over from the world before.
        AccountOf(login).Characters.Clear();
        await login.Click("selectServerButton");
        await login.Game.Frames(2);
        // The first press chooses the only one that is not this world, the next goes there.
        await login.Game.Press(Key.Return);
        Assert.True(login.Shows("connect-button"));
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("customizer-panel"));
        // The change of world must succeed without leaving a message open.
        Assert.Equal(("Naga", false), (SelvaneClient.Instance.WorldId, UISelvaneDialogPopupManager.Instance!.IsVisible));
        Assert.Null(ClientAPI.GetCharacterEntries().FirstOrDefault());
    });

    [Fact]
    public void Whoever_does_not_want_to_queue_is_back_at_the_form() => LoginVisit.ToTheForm(async login =>
    {
        // A queue this long keeps the player waiting until the test ends it.
        login.Realm.Switches.Queue = 1000;
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("queue-panel"));
        await login.Click("server-list-button");
        await login.Game.Until(() => login.Shows("server-list"));
        await login.Game.Press(Key.Escape);
        // Two seconds without the queue coming back show that leaving it holds, and the login
        // below then works from the same form.
        await login.Game.Seconds(2);
        Assert.Equal((false, false), (login.Shows("queue-panel"), login.Shows("server-list")));

        login.Realm.Switches.Queue = 0;
        await login.Click("loginButton");
        await login.Game.Until(() => login.Shows("customizer-panel"));
    }, ui: "documents");

    [Fact]
    public void A_world_that_cannot_be_reached_leads_back_to_the_login() => AtTheCreation(async login =>
    {
        await CreateAndReturn(login, "Vasanti");
        login.Realm.World.Do(_ => login.Welcome.Worlds.Add(new("Naga")));
        SelvaneClient.Instance!.GetGameServerList();
        await login.Click("selectServerButton");
        await login.Game.Frames(2);
        // Naga was added last, so its button is the last one in the list.
        await login.Game.Click(login.Find<ListView>("server-list").Descendants.OfType<Button>().Last());
        // Set after the list has come, so that it is the connection to the chosen world that
        // fails.
        login.Realm.Switches.RefuseConnections = true;
        await login.Click("connect-button");
        await login.Game.Until(() => login.Shows("loginButton") && !SceneCover.IsShown);
    });

    [Fact]
    public void What_the_server_leaves_out_or_makes_up_costs_no_more_than_its_place() => AtTheCreation(async login =>
    {
        await CreateAndReturn(login, "Vasanti");
        // Entries are added to the client's own list, as if the server had sent them. UpdateData
        // then has to make the selection take them in.
        var entries = ClientAPI.GetCharacterEntries();
        // The first entry has no properties at all. The second has a race that does not exist, a
        // level that is no number, a portrait path leading out of its folder and a negative hair.
        entries.Add(new(new Dictionary<string, EncodedValue>()));
        entries.Add(new(new Dictionary<string, EncodedValue>
        {
            ["characterName"] = "<b>Nobody</b>", ["raceId"] = 99, ["level"] = "many", ["portrait"] = "../../secret",
            ["BodyColor"] = "1,2,3", ["HairModel"] = -7,
        }));
        Selection.UpdateData();
        for (var place = 0; place < entries.Count; place++)
        {
            Selection.SelectCharacterItemSlot(place);
            await login.Game.Frames(2);
            // A model has to stand there for each entry, however little of it can be used.
            Assert.NotNull(Selection.CharacterModel);
        }
        // The loop ended on the made-up entry, whose tags must be shown as typed and not act as
        // formatting.
        Assert.Equal("<b>Nobody</b>", login.Find<Label>("characterNameLabel").ShownText);
        await login.Click("worldEnterButton");
        await login.Game.Seconds(1);
        // Entering with a character that the realm does not know leads nowhere, and the selection
        // stays usable.
        Assert.True(login.Shows("worldEnterButton"));
    });

    [Fact]
    public void Nobody_gets_past_a_closed_gate() => LoginVisit.ToTheForm(async login =>
    {
        var site = Scenes.FindComponent<SelvaneVersionChecker>()!;
        // Both elements are required, so a half-shown gate does not count as closed.
        bool IsClosed() => login.Shows("quit") && login.Shows("go");
        Assert.False(IsClosed());
        site.ShowMaintenance();
        await login.Game.Frames(2);
        Assert.Equal((true, "The server is in maintenance mode, please try again later"), (IsClosed(), login.Text("words")));
        // The key that logs in elsewhere must do nothing here. After HideAll the same key works
        // again, so it was the gate that held it.
        await login.Game.Press(Key.Return);
        await login.Game.Seconds(2);
        Assert.True(IsClosed() && login.Shows("loginButton"));
        site.HideAll();
        await login.Game.Press(Key.Return);
        await login.Game.Until(() => login.Shows("customizer-panel"));
    }, ui: "documents");

    [Fact]
    public void The_wheel_of_the_queue_turns_on_and_never_whirls_back() => LoginVisit.ToTheForm(async login =>
    {
        // Slack forgives a tiny step backwards. Twenty degrees in 0.05 seconds is the fastest turn
        // allowed.
        const float Slack = 0.5f, MostInAFrame = 20;
        // The queue is announced by an event alone, so the login itself plays no part.
        SelvaneEventSystem.DispatchEvent(EVENTS.LOGIN_QUEUE, "3", "");
        await login.Game.Until(() => login.Shows("anim"));
        var wheel = login.Find<Element>("anim");
        var last = 0f;
        var turned = 0f;
        // 500 degrees are more than one full turn, so the passage from 360 to 0, where a wheel
        // might whirl back, is surely included.
        while (turned < 500)
        {
            await login.Game.Seconds(0.05);
            // Measures the step across the end of the circle. From 355 to 5: 5 - 355 + 0.5 =
            // -349.5, which Repeat makes 10.5, and less the slack it is 10. A slip back by 0.2
            // gives -0.2 and passes, while one by 5 comes out as 355 and fails.
            var step = Maths.Repeat(wheel.Resolved.Rotate - last + Slack, 360) - Slack;
            Assert.InRange(step, -Slack, MostInAFrame);
            last = wheel.Resolved.Rotate;
            turned += step;
        }
    }, ui: "documents");
}
