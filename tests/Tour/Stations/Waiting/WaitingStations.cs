/*
 * Plays the screens of waiting by driving what they listen to: events with counts for the
 * definitions, and real or previewed loads for the scenes. The second station goes through a whole
 * entry and logout; the others begin at the login screen. Loader gives the stations the game's
 * live loading screen, while the last two make loaders of their own from templates. Most waits are
 * on a state of the screen and not on time, so that slow machines get the same pictures.
 */
using Qel;
using Selvane;
using Stage = Qel.QelSceneLoaderUI.Stage;

/// <summary>The screens on which a player waits: for the game's definitions, and for a scene.</summary>
static class WaitingStations
{
    /// <summary>
    /// Looked up anew at each use. A pattern such as "Loader is { ... }" simply fails while there
    /// is none, whereas reading a member directly, as in Loader.IsVisible, needs one to be there.
    /// </summary>
    static QelSceneLoaderUI Loader => QelSceneLoaderUI.Live!;

    [Station(1)]
    static async Task Waiting_for_definitions(Tour tour)
    {
        var visit = await LoginVisit.Begin(tour);
        await tour.Save("login-with-beasts");
        // The timeout and the preference are set before the event that shows the screen, so that
        // it starts out with them.
        Scenes.FindComponent<QelPrefabLoadingUI>()!.skipTimeout = 25;
        Preferences.Set("qel_vellumar_ready", 0);
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_SHOW);
        await tour.Seconds(1);
        await tour.Save("definitions-asking");
        // Counts from 4000 to 4480 in 25 steps of half a second, about 12.5 seconds in all. Then
        // the updates stop well short of 11448, and the station waits until the silence has
        // enabled the skip button.
        for (var loaded = 4000; loaded < 4500; loaded += 20)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_UPDATE, $"{loaded}", "11448");
            await tour.Seconds(0.5);
        }
        await tour.Save("definitions-counting");
        await tour.Until(() => visit.Find<Button>("qel_prefabSkip").Enabled);
        await tour.Save("definitions-stalled");
        await visit.Click("qel_prefabSkip");
        await visit.Unveiled();

        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_SHOW);
        // With loaded equal to the total, the screen goes straight to its finished state.
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_UPDATE, "11448", "11448");
        await tour.Seconds(1.9);
        await tour.Save("definitions-verified");
    }

    [Station(2)]
    static async Task The_way_into_the_world_and_back(Tour tour)
    {
        // The entry is not awaited here, because the pictures have to be taken while it is
        // running. It is awaited further down, once the loader has reported that it is done.
        var entering = tour.EnterWorld(new() { WithLoadingScreen = true });
        await tour.Until(() => Loader is { CurrentStage: Stage.Enter, ShownProgress: > 0.6f });
        await tour.Save("loading-entering");
        // The shown progress is a float that glides to its end, so 0.999 counts as full.
        await tour.Until(() => Loader is { CurrentStage: Stage.Done, ShownProgress: >= 0.999f });
        await tour.Save("loading-ready");
        await entering;
        await tour.Save("loading-lifted");
        NetworkAPI.SendLogoutMessage();
        // Waiting for the art as well keeps a half-drawn screen out of the picture.
        await tour.Until(() => Loader is { ArtReady: true, CurrentStage: Stage.Enter });
        await tour.Save("loading-returning");
        await tour.Until(() => !Loader.IsVisible);
    }

    [Station(3)]
    static async Task A_scene_that_cannot_be_loaded(Tour tour)
    {
        // The scene that is going to fail is announced before it is asked for.
        tour.Expect("Qel_SunkenShrine");
        var visit = await LoginVisit.Begin(tour);
        SelvaneClient.Instance!.LoadLevel("Qel_SunkenShrine");
        await tour.Seconds(1.5);
        await tour.Save("loading-failed");
        await visit.Click("ld_leave");
        await tour.Until(() => !Loader.IsVisible);
        await visit.Unveiled();
    }

    [Station(4)]
    static async Task Slow_loads(Tour tour)
    {
        await LoginVisit.Begin(tour);
        // A tenth of the width at two sides and a twentieth of the height: on 1920 by 1080 that is
        // 192, 0, 192 and 54. The value is static, so it is put back before the next preview.
        QelSceneLoaderUI.SimulateInsets = new(Screen.Width / 10f, 0, Screen.Width / 10f, Screen.Height / 20f);
        // The progress and the download are separate figures: 0.19 is given as progress, while
        // 1,048,576 of 3,500,000 is about 30 percent.
        Loader.Preview("Qel_TheCavernsBelowOldZurorud", Stage.Load, 0.19f, downloaded: 1_048_576, total: 3_500_000);
        await tour.Seconds(1);
        await tour.Save("loading-download-with-insets");
        QelSceneLoaderUI.SimulateInsets = default;
        Loader.Preview("Login", Stage.Prepare, 0.86f, "Still preparing the world. Your place is safe.");
        await tour.Seconds(1);
        await tour.Save("loading-stalled");
    }

    [Station(5)]
    static async Task The_loading_screen_of_the_framework(Tour tour)
    {
        var visit = await LoginVisit.Begin(tour);
        var loader = Resources.Load<Template>("UI/DocumentSceneLoader")!.Make().Get<UISelvaneSceneLoader>()!;
        loader.LoadLevel("Yard");
        await tour.Until(() => visit.Shows("ContinueButton"));
        await tour.Save("framework-loading-button");
        await visit.Click("ContinueButton");
        await tour.Until(() => !visit.Shows("LoaderRoot"));
        // The same loader is used again, so the way to continue is changed only after its first
        // load has gone, and before the second begins.
        loader.SkipType = SceneSkipType.AnyKey;
        loader.LoadLevel("Yard");
        await tour.Seconds(0.8);
        await tour.Save("framework-loading");
        await tour.Until(() => visit.Shows("SkipKeyText"));
        await tour.Save("framework-loading-key");
    }

    [Station(6)]
    static async Task The_loading_screens_of_the_canvas(Tour tour)
    {
        await LoginVisit.Begin(tour);
        var loader = Resources.Load<Template>("canvas/loading/scene-loader")!.Make().Get<VySceneLoader>()!;
        // Kept, the loader outlasts the change of scene that it brings about, and so it has to be
        // destroyed by hand at the end.
        loader.Object.Keep();
        loader.LoadingTextFormat = "{0}%";
        await tour.Frames(2);
        loader.LoadLevel("Yard");
        await tour.Until(() => loader.ContinueUI!.ActiveInTree);
        await tour.Save("canvas-loading-button");
        await tour.Click(loader.ContinueUI!.Box!);
        await tour.Until(() => !loader.IsWorldUiBlocked);
        loader.Object.Destroy();

        Resources.Load<Template>("canvas/loading/definitions")!.Make();
        await tour.Frames(2);
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_SHOW);
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_UPDATE, "4100", "11448");
        // After the single update nothing more is heard for 31 seconds, and the picture shows the
        // screen after that silence.
        await tour.Seconds(31);
        await tour.Save("canvas-definitions");
    }
}
