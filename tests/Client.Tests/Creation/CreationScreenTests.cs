/*
 * Plays through the creation screen with clicks, keys and drags, from the choice of tribe to the
 * character standing in the hall and entering the world. The screen passes through the stations
 * Tribe, Path, Visage and Name, and forging sends the request to a test realm. The tests then
 * compare three places that must agree: the screen's texts, the manager's state and the roster on
 * the stage. CreationVisit.With opens the screen first; the last test opens it by hand.
 */
using Brightfen.Selvane;
using Qel;
using Selvane;

namespace Tests.Creation;

public class CreationScreenTests
{
    /// <summary>
    /// Reduces a body to the names of its hair and first head model, so that the preview, the
    /// figure on the pedestal and the one in the world can be compared though they are different
    /// objects.
    /// </summary>
    static (string Hair, string Head) Visage(ModularCustomizationManager body) => (body.ActiveHair!.Name, body.ActiveHead![0].Name);

    [Fact]
    public void What_was_chosen_stands_in_the_hall_and_walks_into_the_town() => CreationVisit.With([], async creation =>
    {
        await creation.Click("tribeChoice_4");
        // Return moves on from the tribe as nextButton does at the later stations.
        await creation.Game.Press(Key.Return);
        await creation.Click("classChoice_3", "nextButton");
        var born = Visage(creation.Preview);
        await creation.Click("hairPrevButton", "faceNextButton", "nextButton");
        var chosen = Visage(creation.Preview);
        Assert.True(chosen.Hair != born.Hair && chosen.Head != born.Head);

        // The blanks are dropped from the name. The preview shows it in capitals, but the
        // character is stored as "Vinata".
        await creation.Game.Type(" Vinata ");
        Assert.Equal(("VINATA", "TRIBE  GARUDA   ·   JOB  VUDED"), (creation.Text("namePreview"), creation.Text("namePreviewMeta")));
        await creation.Forge();
        var stage = creation.Hall.Stage;
        await creation.Game.Until(() => stage.EntryFor(stage.FocusedAnchor) is not null);
        Assert.False(creation.Shows("screen"));
        Assert.Equal(["Vinata"], creation.Hall.Names);
        Assert.Equal("Characters/Garuda/Woman/Traveller", creation.Hall.Manager.SelectedEntry!.Text("model"));
        Assert.Equal(chosen, Visage(stage.ModelOn(stage.CharacterPedestals()[0])!.Get<ModularCustomizationManager>()!));

        var body = (await creation.EnterWorld(0)).Get<ModularCustomizationManager>()!;
        // The body may enter the world before its customisation has been applied, so the look is
        // awaited rather than checked at once.
        await creation.Game.Until(() => Visage(body) == chosen);
        var properties = ClientAPI.GetPlayerObject()!.Properties;
        Assert.Equal((4, 3), ((int)properties["race"], (int)properties["aspect"]));
    });

    [Fact]
    public void A_refused_name_leaves_the_choices_and_the_former_selection() => CreationVisit.With([new("Ana")], async creation =>
    {
        await creation.Click("tribeChoice_3");
        // Without its blanks this name has two characters, one too few. The button is disabled,
        // yet an attempt to forge must still explain why.
        await creation.Name(" Al ");
        Assert.False(creation.Find<Button>("forgeButton").Enabled);
        await creation.Forge();
        Assert.Equal("Name must contain at least 3 characters.", creation.Error);

        // Differs from the existing "Ana" only in case and is refused as taken. The length is
        // accepted, so this error comes only after forging.
        await creation.Name("ana");
        Assert.Null(creation.Error);
        await creation.Forge();
        Assert.Equal("The name is taken.", creation.Error);
        Assert.Equal(("Asura", "ana"), (creation.Text("ledgerTribeLabel"), creation.Find<TextField>("nameField").Value));

        await creation.Name("<b>Seventeen</b>!");
        // The name typed has 17 characters and the last is cut off, leaving 16. The tags appear as
        // plain text instead of being applied as formatting.
        Assert.Equal("<B>SEVENTEEN</B>", creation.Text("namePreview"));
        await creation.Click("cancelButton");
        Assert.Equal((StageMode.Overview, "Ana"), (creation.Hall.Stage.Mode, creation.Hall.Manager.SelectedEntry!.Text("characterName")));
        Assert.Null(creation.Hall.Manager.Character);
    });

    [Fact]
    public void The_tribe_and_path_of_the_last_visit_are_also_the_ones_that_are_forged() => CreationVisit.With([], async creation =>
    {
        await creation.Click("tribeChoice_7", "stationPath", "classChoice_6");
        await creation.Name("Hidimba");
        await creation.Click("cancelButton");
        await creation.Open();
        // Reopening returns to the first station with an empty name, while tribe and path are
        // kept. Forging without choosing again must send those kept values, not the defaults.
        Assert.Equal((CreationStation.Tribe, "—"), (creation.Screen.Station, creation.Text("ledgerNameLabel")));

        await creation.Name("Hidimbi");
        await creation.Forge();
        var forged = Assert.Single(creation.Hall.Account.Characters).Properties;
        Assert.Equal(("Rakshasa", "Ziroz", "Female"), (forged["race"], forged["aspect"], forged["gender"]));
    });

    [Fact]
    public void A_slow_answer_is_waited_for_and_asked_for_once() => CreationVisit.With([], async creation =>
    {
        await creation.Name("Patience");
        // Set after the name is typed, so that the answer is still outstanding while the keys and
        // the cancel button are tried.
        creation.Hall.Realm.Switches.Delay = TimeSpan.FromSeconds(1.5);
        await creation.Game.Press(Key.Return);
        await creation.Game.Press(Key.Return);
        await creation.Game.Press(Key.Escape);
        await creation.Game.Click(creation.Find<Button>("cancelButton"));
        Assert.True(creation.Hall.Manager.IsCreating && creation.Shows("screen"));

        // The hall may see the new roster a frame before the screen has heard its answer.
        await creation.Game.Until(() => creation.Hall.Stage.OccupiedCount == 1 && !creation.Shows("screen"));
        Assert.Equal("", creation.Hall.Manager.errorMessage);
    });

    [Fact]
    public void Quick_clicks_that_lead_back_to_a_written_name_forge_nobody() => CreationVisit.With([], async creation =>
    {
        await creation.Name("Hasty");
        await creation.Click("backButton");
        // The place is worked out once, before the clicks. The first click leads to the name
        // station, where forgeButton replaces nextButton, so the other two must not forge the name
        // already written.
        await creation.Game.ClickThrice(Visitor.PlaceOf(creation.Find<Button>("nextButton")));
        await creation.Game.Seconds(0.6);
        Assert.Equal(CreationStation.Name, creation.Screen.Station);
        Assert.True(creation.Shows("screen") && !creation.Hall.Manager.IsCreating);

        await creation.Click("forgeButton");
        await creation.Game.Until(() => creation.Hall.Stage.OccupiedCount == 1);
    });

    [Fact]
    public void The_stations_mark_what_is_done_and_each_step_can_be_taken_back() => CreationVisit.With([], async creation =>
    {
        string Done() => string.Join(' ', Enum.GetNames<CreationStation>()
            .Where(name => creation.Find<Button>("station" + name).Classes.Has("qel-cc-station--complete")));

        await creation.Click("stationName");
        // Jumping straight to the name leaves Visage unmarked, since it was passed over. It counts
        // as done once the player has been there.
        Assert.Equal(("Tribe Path", false, true), (Done(), creation.Shows("nextButton"), creation.Shows("forgeButton")));
        await creation.Click("backButton");
        Assert.Equal("Tribe Path Visage", Done());

        var born = Visage(creation.Preview);
        await creation.Click("faceNextButton", "facePrevButton", "hairNextButton", "hairPrevButton");
        Assert.Equal(born, Visage(creation.Preview));

        // With at most one step, randomising moves face and hair forward by one each, and a single
        // step back undoes it.
        creation.Screen.randomizeMaxSteps = 1;
        await creation.Click("randomizeButton", "facePrevButton", "hairPrevButton");
        Assert.Equal(born, Visage(creation.Preview));
    });

    [Fact]
    public void Dragging_beside_the_buttons_turns_the_body_until_its_face_is_chosen() => CreationVisit.With([], async creation =>
    {
        var point = creation.Hall.Manager.spawnPosition!;
        var before = point.Rotation.Angles.Y;
        var button = creation.Find<Button>("tribeChoice_2");
        var panel = button.Panel!;
        // Takes the shortest way round the circle, so passing 360 degrees does not distort the
        // result.
        float Turned() => Maths.DeltaAngle(before, point.Rotation.Angles.Y);

        await creation.Drag(panel.ToScreen(button.PanelArea.Centre), -10);
        Assert.Equal(0, Turned(), 0.01);
        // The points are in panel units and are converted because Drag works in screen pixels. A
        // drag of 100 units to the left turns the body by 45 degrees at whatever scale the panel
        // is shown.
        var (from, to) = (panel.ToScreen(new(900, 700)), panel.ToScreen(new(800, 700)));
        await creation.Drag(from, to.X - from.X);
        Assert.Equal(45, Turned(), 0.5);
        Assert.Equal(StageMode.Creating, creation.Hall.Stage.Mode);

        await creation.Click("stationVisage");
        Assert.Equal(0, Turned(), 0.01);
    });

    [Fact]
    public void Without_definitions_the_screen_says_so_and_can_be_left() => HallVisit.With([], async hall =>
    {
        // The definitions must be gone before the screen opens, so this test starts from HallVisit
        // and opens creation itself.
        SelvanePrefabManager.Instance!.GetRaceData().Clear();
        var creation = new CreationVisit(hall);
        await creation.Open();
        Assert.Equal("Character definitions are not available yet.", creation.Error);
        await creation.Name("Nobody");
        await creation.Forge();
        Assert.Equal("Character definitions are not available yet.", creation.Error);
        await hall.Game.Click(creation.Find<Button>("cancelButton"));
        Assert.Equal(StageMode.Overview, hall.Stage.Mode);
    });
}
