/*
 * Plays through the character hall: picking, stepping, cards, realms and the way into the world
 * with its queue and failures. Most tests enter through HallVisit.With, which fills the account
 * with the given souls, then click as a player would and compare labels, stage mode and bodies.
 * Failures are caused on the realm's side, by taking a character away, setting its switches or
 * cutting the line, so the hall still believes in what it showed before. Several tests end by
 * entering the world, to prove that the hall still works after the trouble.
 */
using Brightfen.Selvane;
using Qel;
using Selvane;

namespace Tests.Halls;

/// <summary>The hall as a player uses it, against the realm.</summary>
public class HallTests
{
    /// <summary>
    /// Shared by the tests below. A test that needs an odd variant makes a copy using with, which
    /// leaves these as they are.
    /// </summary>
    static readonly Soul ana = new("Ana"), kesh = new("Kesh", 102, "Asura", "Banar", "Man/Guard"), mira = new("Mira", 47);

    [Fact]
    public void The_veteran_stands_in_her_gear_and_enters_the_world() => Play(async game =>
    {
        GameServers.OwnRealm!.World.Do(world => world.Inhabit<Realm.Welcome>());
        var hall = await HallVisit.Begin(game, []);
        await game.Seconds(4);
        var body = hall.Stage.ModelOn(hall.Stage.CharacterPedestals()[0])!;
        // Four seconds in, the opening is still running: the body must not stand yet, and the
        // button for a new character stays hidden.
        Assert.Equal((false, Visibility.Hidden), (body.Active, hall.Find<Button>("createButton").Resolved.Visibility));
        await hall.Landed();
        Assert.True(body.Active);
        Assert.Contains(body.Tree(), part => part.MadeFrom is { } gear && gear == Resources.Load<Template>("Gear/Staff"));

        await hall.Pick(0);
        Assert.Equal(("RIDEZ 21  ·  DEVA  ·  SAMABAT", "Temple Town"), (hall.Text("idLineLabel"), hall.Text("locationLabel")));
        // With a single character there is nothing to step to.
        Assert.False(hall.Shows("nextButton"));
        await game.Click(hall.Find<Button>("enterButton"));
        // The click has already begun the entry, so a second start must be turned down.
        Assert.False(hall.Manager.Play());
        await game.Until(() => SelvaneClient.Instance!.WorldManager.Player is { Name: "Ishara" });
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    [Fact]
    public void Stepping_goes_round_shows_one_body_and_is_remembered() => HallVisit.With([ana, kesh, mira], async hall =>
    {
        var pedestals = hall.Stage.CharacterPedestals();
        // Tells for the first three pedestals whether the body on them is shown.
        bool[] Standing() => [.. pedestals.Take(3).Select(pedestal => hall.Stage.ModelOn(pedestal)!.Active)];
        await hall.Hover(pedestals[1]);
        Assert.Equal(("Kesh", "RIDEZ 3  ·  BANAR"), (hall.Text("hoverName"), hall.Text("hoverMeta")));

        await hall.Pick(0);
        // Going back from place 0 leads round to place 2, the last. Only Mira's body may stay, and
        // 2 is what gets remembered.
        await hall.Click("prevButton");
        Assert.Equal("Mira", hall.Text("characterNameLabel"));
        Assert.Equal([false, false, true], Standing());
        Assert.Equal(2, Preferences.GetInt(CharacterSelectionCreationManager.LastSelectedPref));
        Assert.False(hall.Shows("hoverTag") || hall.Shows("locationLabel") || hall.Shows("createButton"));

        // Escape closes the card before it leaves the character.
        await hall.Click("quitButton");
        await hall.Game.Press(Key.Escape);
        Assert.Equal((false, StageMode.Focused), (hall.Shows("dialogCard"), hall.Stage.Mode));
        await hall.Game.Press(Key.Escape);
        Assert.Equal([true, true, true], Standing());
    });

    [Fact]
    public void A_double_click_on_a_characters_feet_picks_it_and_enters_no_world() =>
        HallVisit.With([.. "ABCDEF".Select(letter => new Soul($"Soul{letter}"))], async hall =>
        {
            foreach (var pedestal in hall.Stage.CharacterPedestals())
            {
                // Worked out anew for each pedestal, as the camera moves when a character is
                // picked and when Escape leaves it.
                var feet = Camera.Main!.WorldToScreen(pedestal.Object.Position);
                await hall.Game.ClickThrice(feet);
                // The pedestal is in focus, and no status has appeared that an attempted entry
                // could have caused.
                Assert.Equal((pedestal, null), (hall.Stage.FocusedAnchor, hall.Status));
                await hall.Game.Press(Key.Escape);
                // Lets the view travel back before the next feet are looked up on the screen.
                await hall.Game.Seconds(1.6);
            }
        });

    [Theory]
    [InlineData("quitButton", "dialogCancelButton", false), InlineData("quitButton", "dialogCancelButton", true)]
    [InlineData("realmPill", "realmsBackButton", false), InlineData("realmPill", "realmsBackButton", true)]
    public void A_double_click_that_closes_a_card_picks_nobody_behind_it(string opens, string closes, bool byFinger) =>
        HallVisit.With([.. "ABCDEF".Select(letter => new Soul($"Soul{letter}"))], async hall =>
        {
            await hall.Click(opens);
            // Taken while the card is open, because the second click must hit the same spot after
            // the button has gone.
            var at = Visitor.PlaceOf(hall.Find<Button>(closes));
            // Wherever the card has its button, somebody stands behind it.
            var stands = hall.Stage.CharacterPedestals()[0].Object;
            var eye = Camera.Main!;
            // Moves the first pedestal onto the line of sight through the button, as far from the
            // eye as before. One unit lower, it is the body and not the feet that stands behind
            // the button.
            stands.Position = eye.ScreenRay(at).At(Vector3.Distance(eye.Object.Position, stands.Position)) + Vector3.Down;
            // The first click closes the card, and the second lands where the button was. The
            // events are fed singly so that the same path can be tried by mouse and by finger.
            for (var clicks = 0; clicks < 2; clicks++)
            {
                foreach (var what in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
                {
                    Input.Feed(new(what) { Device = byFinger ? PointerDevice.Touch : PointerDevice.Mouse, Pointer = byFinger ? 1 : 0, Position = at });
                    await hall.Game.Frames(2);
                }
            }
            await hall.Game.Seconds(0.5);
            Assert.Equal((false, StageMode.Overview), (hall.Shows(closes), hall.Stage.Mode));
        });

    [Fact]
    public void A_press_that_began_on_a_button_picks_nobody_and_a_full_hall_makes_nobody() =>
        HallVisit.With([.. "ABCDEF".Select(letter => new Soul($"Soul{letter}"))], async hall =>
        {
            var pill = hall.Find<Button>("realmPill");
            // The press goes down on the realm button and is let go over a character. What counts
            // is where it began, so the stage must stay in overview.
            await hall.Game.Point(InputKind.PointerDown, pill.Panel!.ToScreen(pill.PanelArea.Centre));
            await hall.Hover(hall.Stage.CharacterPedestals()[0]);
            await hall.LetGo();
            Assert.Equal(StageMode.Overview, hall.Stage.Mode);

            var refusals = 0;
            hall.Stage.rosterFullFeedback += () => refusals++;
            // Six characters fill the hall, so picking the pedestal for a new one must raise the
            // refusal once and change nothing else.
            await hall.Pick(hall.Stage.CreatePedestal!);
            Assert.Equal((1, StageMode.Overview), (refusals, hall.Stage.Mode));
            Assert.Equal(("EVERY PEDESTAL IS TAKEN", "ALL SLOTS FILLED"), (hall.Text("hoverName"), hall.Text("createLabel")));
            Assert.False(hall.Find<Button>("createButton").Enabled);
        });

    [Fact]
    public void A_character_of_nonsense_gets_a_stand_in_and_the_others_their_own_looks()
    {
        var name = "<size=400><b>" + new string('W', 500);
        // None of these values can be used: the path leads out of the characters' folder, and the
        // level and id are not numbers. The hall must still put a body there.
        var odd = ana with { Name = name, Oddities = new() { ["model"] = "../../secret.prefab", ["level"] = "x7", ["characterId"] = "none" } };
        var styled = kesh with { Oddities = new() { ["HairModel"] = 2, ["model"] = "Assets/Game/Resources/Characters/Asura/Man/Guard.prefab" } };
        HallVisit.With([odd, styled], async hall =>
        {
            var pedestals = hall.Stage.CharacterPedestals();
            Assert.Equal(2, hall.Stage.ModelOn(pedestals[1])!.Get<ModularCustomizationManager>()!.ActiveHairId);
            // The unusable model gives way to the example character, while the neighbour keeps the
            // hair that was asked for.
            Assert.Equal(Resources.Load<Template>(Looks.ExampleCharacter), hall.Stage.ModelOn(pedestals[0])!.MadeFrom);
            await hall.Pick(0);
            // The name is kept whole, markup and all, and appears as plain text.
            Assert.Equal(name, hall.Text("characterNameLabel"));
            await hall.Click("enterButton");
            Assert.Equal("Unable to enter the world.", hall.Text("worldErrorDetailLabel"));
        });
    }

    [Fact]
    public void The_queue_comes_to_rest_and_gives_way_to_a_refusal() => HallVisit.With([ana, kesh], async hall =>
    {
        await hall.Pick(0);
        // Ana is gone from the realm while the hall still lists her. The queue holds back the
        // refusal until it is lifted below, so both cards are seen in turn.
        hall.Lose("Ana");
        hall.Realm.Switches.Queue = 100;
        await hall.Click("enterButton");
        // Full opacity shows that the card has finished fading in.
        await hall.Game.Until(() => hall.Shows("queueCard") && hall.Find<Element>("queueCard").Resolved.Opacity == 1);
        var place = hall.Text("queuePositionLabel");
        // Waits for the place in the queue to move. The card must keep its class meanwhile and not
        // come in afresh with each new number.
        await hall.Game.Until(() => hall.Text("queuePositionLabel") != place);
        Assert.True(hall.Find<Element>("queueCard").Classes.Has("qel-in"));
        Assert.Equal("The world is full. A place is being held for you.", hall.Text("queueDetailLabel"));

        // Lifting the queue lets the entry go on to the refusal, whose card must replace the
        // queue's.
        hall.Realm.Switches.Queue = 0;
        await hall.Game.Until(() => hall.Shows("worldErrorDetailLabel"));
        Assert.Equal(("This character does not exist.", false), (hall.Text("worldErrorDetailLabel"), hall.Shows("queueCard")));

        await hall.Game.Seconds(0.5);
        // Return closes the refusal. Kesh still exists, so stepping to her and entering must
        // succeed.
        await hall.Game.Press(Key.Return);
        await hall.Click("nextButton");
        await hall.Game.Click(hall.Find<Button>("enterButton"));
        await hall.Game.Until(() => SelvaneClient.Instance!.WorldManager.Player is { Name: "Kesh" });
    });

    [Fact]
    public void A_world_that_cannot_be_reached_is_told_and_can_be_tried_again() => HallVisit.With([ana], async hall =>
    {
        hall.Game.Expect("World Connect Status");
        await hall.Pick(0);
        // Set before the attempt: over TCP a refused connection is reported to the client.
        SelvaneClient.Instance!.NetworkHelper!.UseTCP = true;
        hall.Realm.Switches.RefuseConnections = true;
        await hall.Click("enterButton");
        await hall.Game.Until(() => hall.Shows("worldErrorDetailLabel"));
        // The reason stands in the card, and the status line stays empty.
        Assert.Equal(("Unable to connect to server", null), (hall.Text("worldErrorDetailLabel"), hall.Status));

        hall.Realm.Switches.RefuseConnections = false;
        await hall.Game.Seconds(0.7);
        await hall.Click("dialogCancelButton");
        await hall.Game.Click(hall.Find<Button>("enterButton"));
        await hall.Game.Until(() => SelvaneClient.Instance.WorldManager.Player is { Name: "Ana" });
    });

    [Fact]
    public void Whoever_is_sent_away_in_the_moment_of_his_entry_stands_in_the_hall_again() => HallVisit.With([ana], async hall =>
    {
        await hall.Game.Seconds(1);
        await hall.Pick(0);
        await hall.Game.Click(hall.Find<Button>("enterButton"));
        // The condition acts as well as asks: it looks again and again for a player who is no
        // companion, and logs that one out as soon as there is one. This catches the moment of
        // entry more closely than a wait could.
        await hall.Game.Until(() => hall.Realm.World.Do(static world =>
        {
            var guest = world.Players.FirstOrDefault(static player => player is not Realm.Companion);
            guest?.LogOut();
            return guest is not null;
        }));
        // Gives the entry time to run its course, so that the hall is judged after it and not
        // before.
        await hall.Game.Seconds(4);
        await hall.Game.Until(() => hall.Stage is { IntroLanded: true, OccupiedCount: > 0 });
        // The cover over the change of scene must be open again, or the hall would be back but out
        // of sight.
        Assert.Equal(("CharacterSelection", false), (Scenes.Active.Name, SceneCover.IsClosed));
    });

    [Fact]
    public void A_lost_line_leads_back_to_the_login_with_a_word_and_frees_the_sky() => HallVisit.With([ana], async hall =>
    {
        await hall.Pick(0);
        // The realm drops the line, so the client has to notice the loss by itself. That can take
        // long, hence the 60 seconds.
        hall.Realm.WorldLogin.Disconnect();
        await hall.Game.Until(() => Scenes.Active.Name == "Login", seconds: 60);
        var login = await LoginVisit.Begin(hall.Game);
        await login.Told("The connection to the server was lost. Please try again.");
        // The hall's sun direction is a global shader value, which would outlive the hall and
        // colour later scenes.
        Assert.False(Shader.Globals.Has("_OndaraSunDir"));
    });

    /// <summary>
    /// Mira is selected at place 2. Without Ana, and with Newt added, the list is Kesh, Mira, Newt:
    /// Mira is found at place 1, though place 2 is now Newt's. Without Mira the list is Ana, Kesh,
    /// and place 2 is past its end, so the last one, Kesh, is taken.
    /// </summary>
    [Theory]
    [InlineData("Ana", "Mira")]
    [InlineData("Mira", "Kesh")]
    public void In_another_realm_the_same_character_is_selected_or_else_the_one_at_its_place(string missing, string selected) =>
        HallVisit.With([ana, kesh, mira], async hall =>
        {
            await hall.Pick(2);
            await hall.Click("realmPill");
            // A realm has to be chosen from the list before one can connect.
            Assert.False(hall.Find<Button>("realmsConnectButton").Enabled);
            await hall.Click("realmRow_0");
            Assert.Equal("3 CHARACTERS · POP 913 · QUEUE 0 · HIGH", hall.Text("realmRowMeta_0"));
            hall.Lose(missing);
            if (missing == "Ana") hall.Add(new("Newt"));
            await hall.Click("realmsConnectButton");
            await hall.Says("Connected to Naga.");
            await hall.Game.Seconds(0.3);

            Assert.DoesNotContain(missing, hall.Names);
            Assert.Equal((selected, "Naga"), (hall.Manager.SelectedEntry!.Text("characterName"), hall.Text("realmNameLabel")));
            // The selected entry must be one of the new realm's list. An old entry of the same
            // name would look right but belong to the realm that was left.
            Assert.Contains(hall.Manager.CharacterEntries!, entry => ReferenceEquals(entry, hall.Manager.SelectedEntry));
        }, new Realm.WorldListing("Naga") { Load = 801, Population = 913 });
}
