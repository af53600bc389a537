/*
 * Goes through the screens that come before play: login and registration, character creation and
 * selection, the choice of world with its queue, and loading. Each station begins a LoginVisit,
 * which fills in, clicks and checks elements by name, while the tour gives the keys, waits and
 * pictures. Moves between scenes are awaited by a named element or the active scene, often
 * together with the cover being gone. Settings of the realm that a station needs are made before
 * it logs in.
 */
using Qel;
using Selvane;

/// <summary>The way into the world in the framework's documents: login, a new account, characters, a new one, and the loading screen.</summary>
static class DocumentRoadStations
{
    /// <summary>
    /// A scene's elements can already be shown while the cover still lies over them, so waits
    /// before a picture or a click also ask for this to be false.
    /// </summary>
    static bool IsCovered => SceneCover.IsShown;

    [Station(71, Ui = "documents")]
    static async Task The_documents_login(Tour tour)
    {
        var visit = await LoginVisit.Begin(tour);
        await tour.Save("document-road/login");
        await visit.Write("loginPasswordTextField", "wrong");
        await visit.Click("loginButton");
        await visit.Told("Invalid username or password");
        await tour.Save("document-road/login-refused");
        // The refusal has to be confirmed away before the registration can be filled in.
        await visit.Click("confirmButton");
        await visit.FillRegistration("Lantern");
        await tour.Save("document-road/register");
        // The notice is called up directly on the checker, so no differing version is needed to
        // picture it.
        Scenes.FindComponent<SelvaneVersionChecker>()!.ShowUpdateRequired();
        await tour.Seconds(0.3);
        await tour.Save("document-road/gate");
    }

    [Station(72, Ui = "documents")]
    static async Task The_documents_road_into_the_world(Tour tour)
    {
        var visit = await LoginVisit.Begin(tour);
        await visit.FillRegistration("Lantern");
        await visit.Click("registerCreateButton");
        await visit.Told("Account created. You can now log in");
        await visit.Click("confirmButton");
        // No name or password is written here, so the login relies on the fields being filled
        // after the registration.
        await visit.Click("loginButton");
        await tour.Until(() => visit.Shows("LoaderRoot"));
        await tour.Seconds(1);
        await tour.Save("document-road/loading");
        // Both parts are needed: the panel alone could be shown beneath the cover, and the cover
        // alone says nothing of which scene has come.
        await tour.Until(() => visit.Shows("customizer-panel") && !IsCovered);
        await tour.Seconds(3);
        await tour.Save("document-road/creation");

        await visit.Click("Item 2");
        await tour.Seconds(3);
        await tour.Save("document-road/creation-head");
        await visit.Click("avatar");
        await tour.Seconds(1);
        await tour.Save("document-road/creation-portraits");
        await visit.Click("avatar-close");
        // Two letters are one short of the least allowed, so the request is refused. "Vasanti",
        // with seven, passes below.
        await visit.Write("characterNameTextField", "Ai");
        await visit.Click("createCharacterButton");
        await visit.Told("The name has to have 3 to 16 letters.");
        await tour.Save("document-road/creation-refused");
        await visit.Click("confirmButton");
        await visit.Write("characterNameTextField", "Vasanti");
        await visit.Click("createCharacterButton");
        await tour.Until(() => visit.Shows("worldEnterButton"));
        await tour.Seconds(4);
        await tour.Save("document-road/characters");

        await visit.Click("deleteCharacterButton");
        await tour.Seconds(0.6);
        await tour.Save("document-road/delete");
        // The deletion is cancelled because the same character enters the world next.
        await visit.Click("cancelButton");
        await tour.Seconds(0.6);
        await visit.Click("worldEnterButton");
        await tour.Until(() => visit.Shows("ContinueButton"));
        await tour.Save("document-road/entering");
        await visit.Click("ContinueButton");
        // The player must exist and the cover must be gone; either alone could give a picture of
        // an unfinished arrival.
        await tour.Until(() => QelSafeClient.HasPlayer && !IsCovered);
        await tour.Seconds(2);
        await tour.Save("document-road/arrived");
    }

    [Station(73, Ui = "documents")]
    static async Task The_documents_worlds(Tour tour)
    {
        var visit = await LoginVisit.Begin(tour);
        // The other worlds and the queue of 3 are set before Return logs in, so that the server
        // list and the queue panel have something to show.
        visit.Realm.World.Do(_ => visit.Welcome.Worlds.AddRange(LoginVisit.OtherWorlds));
        visit.Realm.Switches.Queue = 3;
        await tour.Press(Key.Return);
        await tour.Until(() => visit.Shows("server-button"));
        await tour.Frames(3);
        await visit.Click("server-button");
        await tour.Save("document-road/worlds");
        await visit.Click("connect-button");
        await tour.Until(() => visit.Shows("queue-panel"));
        await tour.Seconds(0.5);
        await tour.Save("document-road/queue");
        // The account has no character yet, so the way leads to creation first, and one is made to
        // reach the hall with its server button.
        await tour.Until(() => visit.Shows("customizer-panel") && !IsCovered);
        await visit.Write("characterNameTextField", "Vasanti");
        await visit.Click("createCharacterButton");
        await tour.Until(() => visit.Shows("worldEnterButton"));

        await visit.Click("selectServerButton");
        await tour.Until(() => visit.Shows("server-list"));
        await tour.Seconds(0.5);
        await tour.Save("document-road/worlds-in-the-hall");
        // Rows that cannot be chosen are skipped. The first enabled one has to lead to Naga, since
        // the wait below ends only on that title.
        await tour.Click(visit.Find<ListView>("server-list").FindAll<Button>().First(static row => row.EnabledInTree));
        await visit.Click("connect-button");
        await tour.Until(() => UISelvaneCharacterSelectionSceneManager.Instance!.uiDocument!.Root!.Need<Label>("Window-title").ShownText == "Naga");
        await tour.Save("document-road/another-world");
    }

    [Station(74, Ui = "documents")]
    static async Task The_documents_characters(Tour tour)
    {
        var visit = await LoginVisit.Begin(tour);
        visit.Realm.World.Do(static world => world.Inhabit());
        await tour.Press(Key.Return);
        await tour.Until(() => Scenes.Active.Name == "CharacterSelection" && !IsCovered);
        // Race and aspect are keys into the race data used below. The longest name has 15 letters,
        // just within the limit of 16.
        foreach (var (name, race, aspect) in new[] { ("Vasanti", 2, 3), ("Hemanta", 3, 5), ("Dharmendravarma", 6, 2),
            ("Kalyani", 7, 4), ("Mira", 5, 1), ("Sumati", 1, 8) })
        {
            // Sorting the keys makes the pick repeatable. The name's length chooses between the
            // first two: "Vasanti" has 7 letters, so 7 % 2 gives the second, while "Mira" with 4
            // gives the first. An odd length needs at least two genders in the data.
            var genders = SelvanePrefabManager.Instance!.GetRaceData()[race].classList[aspect].genderList.Keys.Order().ToArray();
            // The request goes straight to the network API, past the creation screen. Awaiting it
            // keeps the characters in the order of the list.
            await NetworkAPI.CreateCharacterAsync(new NewCharacter(name, race, aspect, genders[name.Length % 2]).Request()!);
        }
        // The characters were made without the selection screen's part, so it is told to return
        // before it is pictured.
        UISelvaneCharacterSelectionSceneManager.Instance!.Return();
        await tour.Seconds(3);
        await tour.Save("document-road/characters-full");
        UISelvaneCharacterSelectionSceneManager.Instance.ZoomHead();
        await tour.Seconds(4);
        await tour.Save("document-road/characters-face");
    }
}
