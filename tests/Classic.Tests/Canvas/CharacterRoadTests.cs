/*
 * Plays the road from the login form through character selection and creation into the world, and
 * checks the screens against the manager and the new body. InTheHall lets the given souls join the
 * realm before the login goes on, so they are in the list when it appears; with none, the tests
 * find themselves in the creation at once. Manager and Body are looked up at each use, so they
 * follow whatever instance is current. Clicks go by the words on the buttons, and answers from the
 * realm are awaited with Until.
 */
using Brightfen.Selvane;
using Qel;
using Selvane;

namespace Tests.Canvases;

/// <summary>The account's characters on the canvas, the making of new ones, and a newcomer's first evening.</summary>
public class CharacterRoadTests
{
    /// <summary>
    /// The quest's title as it stands among the answers in Maive's talk; it is chosen once to
    /// accept the quest and once to hand it in.
    /// </summary>
    const string Ford = "A Light for the Ford";

    static CharacterSelectionCreationManager Manager => CharacterSelectionCreationManager.Instance!;
    static ModularCustomizationManager Body => Manager.Character!.Get<ModularCustomizationManager>()!;

    /// <summary>
    /// The order matters: souls that joined after login.InTheHall would be missing from the list
    /// already shown.
    /// </summary>
    static void InTheHall(Func<CanvasLogin, Task> body, params Soul[] souls) => CanvasLogin.ToTheForm(async login =>
    {
        foreach (var soul in souls) soul.Join(login.Realm);
        await login.InTheHall();
        await body(login);
    });

    [Fact]
    public void A_newcomer_makes_a_character_takes_a_quest_fights_by_automatic_play_and_hands_it_in() => CanvasLogin.ToTheForm(async login =>
    {
        login.Realm.World.Do(static world => world.Inhabit());
        await login.InTheHall();
        await login.Click("Asura");
        await login.Click("Female");
        await login.Click("Choose a portrait");
        // The third portrait, index 2, is taken rather than the first, so that a default picture
        // cannot pass for the choice when the selection is checked against icons[2].
        await login.Game.Click(Scenes.FindComponents<CanvasAvatarSlot>()[2]);
        await login.Write("Name", "Anjali");
        await login.Click("Create");
        // The realm has to accept the character first; the return to the selection is the sign
        // that it did.
        await login.Game.Until(() => Manager.State == LoginState.CharacterSelect);
        await login.Game.Frames(2);
        Assert.Equal(CanvasAvatarList.Instance!.icons[2], Scenes.FindComponent<CanvasCharacterSelectSlot>()!.portrait!.Picture);
        await login.Click("Enter world");
        await login.Game.Until(() => login.Shows("continue"));
        await login.Click("Continue");
        // After Continue the world still has to be made ready, and until then there may be no
        // player object to ask for a name.
        await login.Game.Until(() => GameWindow.IsWorldReady);
        Assert.Equal("Anjali", ClientAPI.GetPlayerObject()!.Name);

        // From here on a Visit works the same running game; the login is kept for its clicks and
        // waits.
        var visit = Visit.Of(login.Game);
        await visit.Accost("Maive");
        await visit.Answer(Ford);
        await visit.ClickBelowTheTalk("Accept");
        await visit.GoTo("Qel_MainWorld", "Shore");
        await visit.Settle();
        await visit.Receive("Lampwort", 6);
        // Places three foes side by side in front: i = 0, 1, 2 gives x = 4, 0, -4 and z = 6, 7, 8.
        for (var i = 0; i < 3; i++) await visit.Summon("Mire", new(4 - 4 * i, 0, 6 + i));
        // The same button starts and stops the automatic play. It runs until the first quest in
        // the log is complete, with 90 seconds as the limit, and is switched off before the talk.
        await login.Click("Fight on");
        await login.Game.Until(() => Quests.Instance!.questLogEntries[0].Complete, seconds: 90);
        await login.Click("Fight on");

        await visit.Accost("Maive");
        await visit.Answer(Ford);
        await visit.ClickBelowTheTalk("Continue");
        // A reward must be picked before Complete; the first one on offer is the pair of gloves
        // looked for below.
        await login.Game.Click(Visit.Talk.questConcludePanel.rewards!.chooseRewards[0]);
        await visit.ClickBelowTheTalk("Complete");
        Assert.Contains(visit.Inventory.CarriedItems, item => item.name == "Traveller's Gloves");
    });

    [Fact]
    public void Double_clicks_on_portraits_and_on_Mix_change_nothing_else() => InTheHall(async login =>
    {
        // From here each click of the test comes twice. The second one may hit whatever has
        // appeared under the pointer, which is what the comparisons with the first choices would
        // reveal.
        login.Game.ClickAllTwice();
        var before = Choices();
        // The portraits are hidden while they are counted, hence the inactive ones too; inside the
        // loop the list is open and the active ones suffice.
        for (var face = 0; face < Scenes.FindComponents<CanvasAvatarSlot>(inactive: true).Count; face++)
        {
            await login.Click("Choose a portrait");
            await login.Game.Click(Scenes.FindComponents<CanvasAvatarSlot>()[face]);
            Assert.Equal((before, face), (Choices(), Manager.portrait));
        }
        await login.Click("Choose a portrait");
        await login.Click("Back");
        await login.Click("Mix");
        // The picker must still be there: a second click that closed it again would leave Mix
        // without effect.
        Assert.Equal((before, true), (Choices(), Scenes.FindComponent<SelvanePicker>() is not null));

        // Puts race, class, gender and the value of each slider, hidden ones included, into one
        // string, so that a change to any of them shows.
        static string Choices() => $"{Manager.Wishes.RaceId} {Manager.Wishes.ClassId} {Manager.Wishes.GenderId} "
            + string.Join(' ', Scenes.FindComponents<ModularCharacterSlider>(inactive: true).Select(static one => one.slider.Value));
    });

    [Fact]
    public void Whoever_is_selected_is_shown_by_name_and_deleted_only_after_a_yes() => InTheHall(async login =>
    {
        await login.Game.Click(Scenes.FindComponents<CanvasCharacterSelectSlot>()[1].GetInChildren<CanvasButton>()!);
        Assert.Equal("Kesh", Manager.SelectedEntry!.Text("characterName"));
        // The name is visible on the selected row alone, here the second.
        Assert.Equal([false, true], Scenes.FindComponents<CanvasCharacterSelectSlot>().Select(slot => slot.RichName!.IsActive));

        await login.Click("Delete");
        await login.Told("Do you want to delete character: Kesh");
        await login.Click("No");
        Assert.Equal(2, Manager.CharacterEntries!.Count);
        await login.Click("Delete");
        await login.Click("Yes");
        // The deletion is done by the realm, so the list shrinks later; the selection then passes
        // to Ana, who is left.
        await login.Game.Until(() => Manager.CharacterEntries!.Count == 1);
        Assert.Equal("Ana", Manager.SelectedEntry!.Text("characterName"));
    }, new("Ana"), new("Kesh"));

    [Fact]
    public void In_another_world_its_own_characters_are_shown() => CanvasLogin.ToTheForm(async login =>
    {
        // The first world is made the default before a second is added, so that the login has a
        // world to go to and the test can change from it.
        SelvaneClient.Instance!.DefaultWorldId = login.Welcome.Worlds[0].Name;
        login.Realm.World.Do(_ => login.Welcome.Worlds.Add(new("Naga")));
        await login.InTheHall();
        await login.Click("Cancel");
        // Kesh joins after the first list was read, so he can appear only through the list fetched
        // on connecting to Naga.
        new Soul("Kesh").Join(login.Realm);
        await login.Click("Change the world");
        await login.Click("Naga");
        await login.Click("Connect");
        await login.Game.Until(() => Manager.CharacterEntries!.Count == 1);
        await login.Game.Frames(2);
        Assert.Equal(("Naga", "Kesh"),
            (Scenes.FindComponent<CanvasCharacterSelection>()!.RichServerNameText!.Text, Manager.SelectedEntry!.Text("characterName")));
    });

    [Fact]
    public void A_world_that_cannot_be_reached_leads_back_to_the_login_in_words() => InTheHall(async login =>
    {
        login.Realm.World.Do(_ => login.Welcome.Worlds.Add(new("Naga")));
        // Naga was added after the login, so the client has to ask for the worlds again before it
        // can offer it.
        SelvaneClient.Instance!.GetGameServerList();
        await login.Click("Change the world");
        await login.Click("Naga");
        // Refusing starts just before Connect; any earlier and the steps leading there might fail
        // instead.
        login.Realm.Switches.RefuseConnections = true;
        await login.Click("Connect");
        await login.Game.Until(() => Scenes.Active.Name != "CharacterSelection");
        await login.Told("The connection to the server was lost. Please try again.");
    }, new Soul("Ana"));

    [Fact]
    public void A_name_that_is_taken_is_refused_in_words_and_the_creation_stays() => InTheHall(async login =>
    {
        await login.Click("New soul");
        await login.Write("Name", "Ana");
        await login.Game.Press(Key.Return);
        // The first message merely asks to wait. The loop passes over it, and over no message at
        // all, until the real answer is shown.
        await login.Game.Until(() => login.Message is { } message && !message.StartsWith("Please wait", StringComparison.Ordinal));
        // The typed name is kept along with the screen, so the player can alter it instead of
        // beginning anew.
        Assert.Equal((LoginState.CharacterCreate, "Ana"), (Manager.State, Manager.characterName));
        await login.Click("OK");
        await login.Click("Cancel");
        Assert.Equal("Ana", Manager.SelectedEntry!.Text("characterName"));
    }, new Soul("Ana"));

    [Fact]
    public void Sliders_colours_and_dyes_change_the_new_body() => InTheHall(async login =>
    {
        var chest = Scenes.FindComponents<ModularCharacterSlider>().Single(slider => slider.dna == "Torso");
        chest.slider.Value = 2;
        // Slider value 2 stands for the model with index 2, and Single also demands that no other
        // torso is still active.
        Assert.Equal(Body.torsoModels[2].Name, Body.ActiveTorso!.Single().Name);

        var skin = Scenes.FindComponents<ModularCharacterColor>().Single(panel => panel.dna == "SkinColor");
        // There are as many swatches lit as there are colours to show, limited by the swatches
        // present: 5 colours on 8 swatches would light 5.
        Assert.Equal(Math.Min(Body.skinColors.Length, skin.colors.Count), skin.colors.Count(swatch => swatch.IsActive));
        await login.Game.Click(skin.colors[3]);
        Assert.Equal(Body.skinColors[3], Body.ActiveBodyColor);

        await login.Click("Dyes");
        await login.Game.Frames(2);
        var dyes = Scenes.FindComponent<SelvaneColorPicker>()!;
        dyes.toggleUi();
        var hair = Body.ActiveHairColor;
        // One toggle has led from the hair to the eyebrows. Painting with a blue of 1 is described
        // as "0,0,255,255", each part times 255, while the hair keeps its colour.
        dyes.Paint(new(0, 0, 1));
        Assert.Equal((hair, "0,0,255,255"), (Body.ActiveHairColor, (string)Manager.DescribeNewCharacter()!["custom:EyeBrowColor"]!));
        // The eyebrows need a material of their own; sharing the hair's would dye both at once.
        Assert.NotSame(Body.internalHairMat, Body.ActiveEyebrow!.GetAllInChildren<Renderer>()[0].Materials[0]);
        await login.Click("Face");
        await login.Game.Frames(2);
        var mixer = Scenes.FindComponents<ModularCharacterColor>().Single(panel => panel.dna == "HairColor").picker!;
        // Sets the colour without applying it, so that the change of the hair can come from Mix
        // alone. The eyebrows stay blue.
        mixer.SetSilently(new(0, 1, 0));
        mixer.Mix();
        Assert.Equal((new ByteColour(0, 255, 0), new ByteColour(0, 0, 255)), (Body.ActiveHairColor, Body.ActiveEyebrowColor));
        // Eight more steps lead from the eyebrows to the page of the body parts, where one more
        // toggle chooses the chest; the paint then has to turn up under the torso's colour.
        for (var i = 0; i < 8; i++) dyes.toggleUi();
        dyes.togglebodyPart();
        Assert.Equal((true, false, "Chest"), (dyes.primaryCanvas!.Active, dyes.eyeCanvas!.Active, dyes.bodyPartRichText!.Text));
        dyes.Paint(new(0, 1, 0));
        Assert.Contains("0,255,0", (string)Manager.DescribeNewCharacter()!["custom:TorsoColor"]!);
    });
}
