/*
 * Plays one long station in stages that each build on the last: account, character, errand,
 * quests, a skill, shopping, a dungeon and its boss. The story quests run through Finish, which
 * travels by the tracker and hands over to Fight, where automatic play does the killing. Finish
 * and Fight give up after a limit, and several waits name what they wait for, so a stalled evening
 * ends in a timeout that tells where. The static visit is shared by the helpers after the
 * character is made, so the stages cannot be reordered or run alone.
 */
using Qel;
using Selvane;

/// <summary>
/// A stranger's first evening in one go, from a new account to the end of the story's first act and a cleared dungeon. Pointer and keys
/// do all of it: nobody is called near, nothing is given, and every way is walked.
/// </summary>
static class FirstEveningStations
{
    /// <summary>
    /// Filled only when the character is in the world; Register and MakeACharacter run before that
    /// and must not use it.
    /// </summary>
    static Visit visit = null!;

    [Station(IsLong = true)]
    static async Task A_stranger_plays_the_first_act_and_a_dungeon(Tour tour)
    {
        // As for players. The tour's other stations begin in the small yard.
        GameServers.OwnRealm!.World.Do(world =>
        {
            world.Inhabit();
            // Has to be set before the account is made, since the new character arrives at the
            // realm's home.
            world.Home = world.PublicInstance("Qel_MainWorld")!;
        });
        await Register(tour);
        await MakeACharacter(tour);
        visit = Visit.Of(tour);

        await TakeMaivesErrand(tour);
        await tour.Press(Key.Alpha1);
        await visit.PressTrackerVerb("Something in the Reeds");
        await Finish(tour, "Something in the Reeds");
        await LearnASkill(tour);
        await Finish(tour, "What Burns in the Wet");
        await Finish(tour, "Six Wicks");
        await HandInMaivesErrand(tour);
        await BuyAndWear(tour);
        await Finish(tour, "The Lions Have Left");
        await ClearTheHalls(tour);
    }

    static async Task Register(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        await login.FillRegistration("Stranger");
        await tour.Save("newcomer/register");
        await tour.Press(Key.Return);
        await login.InTheHall();
    }

    /// <summary>With the keyboard alone.</summary>
    static async Task MakeACharacter(Tour tour)
    {
        var stage = Scenes.FindComponent<QelCharacterStage>()!;
        // Return is pressed only once the intro has landed and settled for half a second; it then
        // opens the creation screen.
        await tour.Until(() => stage.IntroLanded);
        await tour.Seconds(0.5);
        await tour.Press(Key.Return);
        await tour.Until(() => stage.Mode == StageMode.Creating);
        var screen = Scenes.FindComponent<QelCharacterCreationUI>()!.Object.GetInChildren<Document>()!.Root!;
        await tour.Seconds(1);
        await tour.Click(screen.Need("qel_cc_stationName"));
        await tour.Seconds(0.6);
        await tour.Type("Sonam");
        await tour.Press(Key.Return);
        await tour.Until(() => stage is { OccupiedCount: 1, Mode: StageMode.Focused });
        await tour.Seconds(1.6);
        await tour.Save("newcomer/forged");
        await tour.Press(Key.Return);
        // All three are needed: the world may be ready while the cover still hides it or the
        // player has no scene object yet, and the next steps need a body and a clear view.
        await tour.Until(() => GameWindow.IsWorldReady && !SceneCover.IsShown && ClientAPI.GetPlayerObject()?.SceneObject is not null, seconds: 60);
        await tour.Seconds(3);
        await tour.Save("newcomer/arrival");
    }

    static SelvaneObjectNode Person(string name) => visit.World.GetMobNodes().Find(node => node.Name == name)!;

    /// <summary>Two clicks on somebody in sight.</summary>
    static async Task SpeakWith(Tour tour, string name)
    {
        // The place on screen is worked out anew for the second click, as the person or the view
        // may have moved after the first.
        for (var i = 0; i < 2; i++) await visit.ClickAt(Visit.OnScreen(Person(name)));
        await tour.Until(() => QelDialogueWindow.IsOpen, what: $"{name} speaks");
        await visit.DialogueAtRest();
    }

    static async Task TakeMaivesErrand(Tour tour)
    {
        await SpeakWith(tour, "Maive");
        await tour.Press(Key.Alpha1);
        await visit.DialogueAtRest();
        await tour.Save("newcomer/errand");
        await tour.Press(Key.Return);
        // The log was empty before, so one entry means that the errand is taken; the hand-in waits
        // for zero again.
        await tour.Until(() => Quests.Instance!.questLogEntries.Count == 1);
    }

    /// <summary>
    /// GO leads there, the button with the two arrows fights, and F picks up what the story wants. Whoever has got elsewhere after a minute presses
    /// GO again.
    /// </summary>
    static async Task Finish(Tour tour, string title)
    {
        const double Patience = 60;
        var quest = Visit.Quest(title);
        // Ready means that only the handing in is left; Done covers a quest that needs none.
        bool IsFought() => QelQuestBook.StateOf(quest) is QelQuestBook.State.Ready or QelQuestBook.State.Done;
        for (var tries = 0; !IsFought(); tries++)
        {
            // Tries 0 to 7 are allowed, each with a way and about a minute of fighting.
            if (tries == 8) throw new TimeoutException($"\"{title}\" does not end.");
            await visit.PressTrackerVerb(title);
            // Asked only of the first try: later ones may start where the quest already is, with
            // no way to go.
            if (tries == 0) await tour.Until(() => Journeys.Follower!.IsTravelling, what: $"\"{title}\" has a way");
            await tour.Seconds(0.5);
            await tour.Until(() => !Journeys.Follower!.IsTravelling, seconds: 90, what: $"the way of \"{title}\" ends");
            var end = Clock.UnscaledTime + Patience;
            await Fight(tour, () => IsFought() || Clock.UnscaledTime > end);
        }
        await tour.Save($"newcomer/{quest.order}-done");
        if (QelQuestBook.StateOf(quest) == QelQuestBook.State.Ready) await visit.PressTrackerVerb(title);
        await tour.Until(() => QelQuestBook.StateOf(quest) == QelQuestBook.State.Done, what: $"\"{title}\" is handed in");
    }

    /// <summary>Automatic play goes on after it, until the next way is taken.</summary>
    static async Task Fight(Tour tour, Func<bool> isWon)
    {
        // Counted in unscaled time, so a changed game speed does not stretch it. Finish stops
        // after about 60 seconds, so this limit bears on the dungeon's fights.
        var end = Clock.UnscaledTime + 240;
        while (!isWon())
        {
            // Whoever goes for a drop further off has ended it by that.
            if (!AutoPlayHandler.AnyActive && Journeys.Latest is not { IsOn: true }) await tour.Click(visit.Hud.Need("btn_auto"));
            if (Clock.UnscaledTime > end) throw new TimeoutException("The fight does not end.");
            await tour.Seconds(4);
            await tour.Press(Key.F);
        }
    }

    static async Task LearnASkill(Tour tour)
    {
        await tour.Press(Key.K);
        await tour.Until(() => QelDisciplineWindow.IsOpen);
        await tour.Seconds(0.6);
        // Takes the first node shown that is ready but not learned, so the skill depends on the
        // character and not on a fixed name.
        var skill = visit.SkillTree.Root.FindAll<Button>("dc-nd").First(node =>
            node.IsShown && node.Classes.Has("dc-nd--ready") && !node.Classes.Has("dc-nd--learned")).Need<Label>("name").Text;
        await visit.LearnSkill(skill);
        await visit.ClickInTree("dc_equip", "slot_3");
        // A title that the fight has earned is announced when it is over, and that may be now.
        await tour.Until(() => !LargeWords.AreShown);
        await tour.Save("newcomer/skill");
        await tour.Press(Key.Escape);
        await tour.Seconds(1);
    }

    static async Task HandInMaivesErrand(Tour tour)
    {
        await tour.Press(Key.M);
        await visit.WalkTo("People", "Maive");
        await tour.Until(() => !Journeys.Follower!.IsTravelling, seconds: 60);
        await SpeakWith(tour, "Maive");
        await tour.Press(Key.Alpha1);
        await visit.DialogueAtRest();
        await tour.Press(Key.Return);
        await visit.DialogueAtRest();
        await tour.Click(visit.Dialogue.FindByClass("pick")!);
        await tour.Save("newcomer/reward");
        await tour.Press(Key.Return);
        await tour.Until(() => Quests.Instance!.questLogEntries.Count == 0);
    }

    static async Task BuyAndWear(Tour tour)
    {
        await visit.WalkTo("People", "Barro");
        await tour.Until(() => !Journeys.Follower!.IsTravelling, seconds: 60);
        await tour.Press(Key.F);
        await tour.Until(() => QelDialogueWindow.IsOpen);
        await visit.Reply("Show me");
        var shop = await visit.Opened<QelMerchantWindow>();
        // Each click puts one piece on the bill, so the ware named three times is bought three
        // times.
        foreach (var ware in (string[])["Small Amrita", "Small Amrita", "Small Amrita", "Marsh Trousers", "Boots of the Long Road"])
            await shop.Click(shop.Row("ct_shelf", ware));
        await shop.Click("ct_pay");
        await tour.Seconds(0.6);
        await tour.Press(Key.Return);
        await shop.Says("ct_say", "Pleasure");
        await tour.Press(Key.Escape);
        await visit.OpenBags();
        foreach (var piece in (string[])["Marsh Trousers", "Boots of the Long Road"])
        {
            // The grid shows translated names, so the English one goes through T before it is
            // compared.
            await tour.Until(() => visit.NamesInTheGrid.Contains(QelLocalize.T(piece)), what: $"{piece} in the bags");
            await visit.DoubleClick(visit.Cell(piece));
        }
        await visit.Choose(visit.Cell("Small Amrita"), "HP SLOT");
        await tour.Seconds(1);
        await tour.Save("newcomer/dressed");
        await tour.Press(Key.I);
    }

    static async Task ClearTheHalls(Tour tour)
    {
        await visit.OpenHalls();
        await visit.JourneyTo("Qel_VudedDungeon", "at_dg_go");
        await visit.InTheHalls();
        await tour.Seconds(2);
        await tour.Save("newcomer/halls");
        // The space after the 8 keeps a count such as 80 from passing.
        await Fight(tour, () => visit.OnRunPlate("count").StartsWith("8 ", StringComparison.Ordinal));
        await tour.Save("newcomer/quiet-halls");

        await RunTo(tour, QelPortal.All.MinBy(dais => Vector3.Distance(dais.Object.Position, visit.Player.Position))!.Object.Position);
        await tour.Press(Key.F);
        await tour.Until(() => QelPortalWindow.IsShowing);
        await tour.Seconds(0.6);
        await visit.TakeRoute(900001);
        // Passing x 90 shows that the player has been carried to the other side.
        await tour.Until(() => visit.Player.Position.X > 90, what: "the dais leads on");
        SelvaneObjectNode? Boss() => visit.World.GetMobNodes().Find(static node => node.Name == "Vuded Colossus");
        // Any loss of health is enough: 999 of 1000 ends automatic play's share. While no boss is
        // found the answer is no, and the fight goes on.
        await Fight(tour, () => Boss() is { } boss && QelSafeClient.Stat(boss, "health") < QelSafeClient.Stat(boss, "health-max"));
        // Automatic play stands still where its great blows fall.
        await tour.Click(visit.Hud.Need("btn_auto"));
        await visit.FightByHand(Boss()!);
        await tour.Until(() => visit.EndCard is not null, what: "the halls are cleared");
        await tour.Seconds(3);
        await tour.Save("newcomer/victory");
        await tour.Until(() => Scenes.Active.Name == "Qel_MainWorld" && GameWindow.IsWorldReady, seconds: 60);
        await tour.Seconds(1.5);
        await tour.Save("newcomer/home-again");
    }

    /// <summary>Looks towards a place, and clicks the ground there until the player has come.</summary>
    static async Task RunTo(Tour tour, Vector3 place)
    {
        // Eleven tries at most, each followed by three seconds of walking; within 2 counts as
        // there.
        for (var tries = 0; Vector3.Distance(visit.Player.Position, place) > 2; tries++)
        {
            if (tries > 10) throw new TimeoutException($"No way leads to {place}.");
            // 0.95 is the cosine of about 18 degrees. Heights are flattened out, so only the
            // compass direction counts, and the place has to be in view before OnScreen can give a
            // spot to click.
            while (Vector3.Dot(Camera.Main!.Object.Forward.Flat.Normalised, (place - visit.Player.Position).Flat.Normalised) < 0.95f)
                await visit.TurnView(new(30, 0));
            await visit.ClickAt(Visit.OnScreen(place));
            await tour.Seconds(3);
        }
    }
}
