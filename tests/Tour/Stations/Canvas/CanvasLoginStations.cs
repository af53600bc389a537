/*
 * Leads from the start of the client through login, worlds, queue, version gates and the hall of
 * characters to the making of a new one. Each station goes through CanvasLogin.Begin, whose result
 * presses buttons by caption and also holds the realm's side, such as Welcome.Gate and
 * Switches.Queue. What the realm is to answer has to be set before the step that makes the client
 * ask for it.
 */
using Qel;
using Realm;
using Selvane;

static class CanvasLoginStations
{
    [Station(1, Ui = "canvas")]
    static async Task The_login_on_the_canvas(Tour tour)
    {
        await tour.Seconds(0.6);
        // The boot screen is pictured before Begin goes on to the login.
        Scenes.FindComponent<CanvasLoadingPrefabData>()!.Skip();
        await tour.Seconds(0.2);
        await tour.Save("canvas-boot");
        var login = await CanvasLogin.Begin(tour);
        await tour.Seconds(0.5);
        await tour.Save("canvas-login");
        await login.Write("Password", "forgotten");
        await tour.Save("canvas-login-typing");
        await tour.Press(Key.Return);
        // The picture waits for the refusal itself, as the answer comes some time after the key.
        await login.Told("Invalid username or password");
        await tour.Save("canvas-login-refused");
        await login.Click("OK");
        // Sent straight to the client's error event, so the realm need not refuse anything. With
        // 500 wide letters at size 200, the picture shows how the message box bears text far too
        // big for it.
        SelvaneClient.SendLoginErrorEvent($"<size=200>{new string('W', 500)}</size>");
        await tour.Seconds(0.3);
        await tour.Save("canvas-login-nonsense");
        await tour.Press(Key.Escape);
        await login.Click("Create an account");
        await tour.Seconds(0.5);
        await tour.Save("canvas-register");
    }

    [Station(2, Ui = "canvas")]
    static async Task Worlds_and_queue_on_the_canvas(Tour tour)
    {
        var login = await CanvasLogin.Begin(tour);
        // The other worlds and the queue are in place before Enter and Connect are pressed, so
        // both screens have something to show.
        login.Realm.World.Do(_ => login.Welcome.Worlds.AddRange(LoginVisit.OtherWorlds));
        login.Realm.Switches.Queue = 340;
        await login.Click("Enter");
        await tour.Until(() => login.Shows("Worlds"));
        await tour.Frames(3);
        await login.Click("Naga");
        await tour.Save("canvas-worlds");
        await login.Click("Connect");
        await tour.Until(() => login.Shows("Queue"));
        await tour.Seconds(0.5);
        await tour.Save("canvas-queue");
    }

    [Station(3, Ui = "canvas")]
    static async Task The_gates_on_the_canvas(Tour tour)
    {
        var login = await CanvasLogin.Begin(tour);
        foreach (var gate in new VersionGate[]
        {
            new("maintenance", "The ferry rests until dawn while we mend the causeway."), new("update_required", Latest: "1.2"),
        })
        {
            // Set before the check starts, since the check is to find this gate. Waiting until it
            // has run keeps the next gate from overtaking it.
            login.Welcome.Gate = gate;
            var check = Scenes.FindComponent<SelvaneVersionChecker>()!.CheckVersionStatus();
            await tour.Until(() => !check.IsRunning);
            await tour.Seconds(0.3);
            // The kind names the picture, so update_required is saved as canvas-update-required.
            await tour.Save("canvas-" + gate.Kind.Replace('_', '-'));
        }
    }

    [Station(4, Ui = "canvas")]
    static async Task The_characters_on_the_canvas(Tour tour)
    {
        var login = await CanvasLogin.Begin(tour);
        foreach (var soul in new Soul[]
        {
            new("Ana"), new("Kesh", 102, "Asura", "Druka", "Man/Guard"), new("Mirava", 47, "Garuda", "Vuded", "Woman/Traveller"),
        })
        {
            // Race and class are given by name, and their ids are looked up in the client's own
            // data. Single throws if a name is missing or occurs twice, so Tribe must match one
            // race and Job one class within it. Ana gives only a name and relies on the defaults
            // for both.
            var race = SelvanePrefabManager.Instance!.GetRaceData().Values.Single(race => race.name == soul.Tribe);
            soul.Oddities["raceId"] = race.id;
            soul.Oddities["aspectId"] = race.classList.Values.Single(path => path.name == soul.Job).id;
            // Each soul joins with its ids already set, and all of them join before the hall is
            // entered.
            soul.Join(login.Realm);
        }
        await login.InTheHall();
        await tour.Seconds(2);
        await tour.Save("canvas-characters");
        await login.Click("Delete");
        await tour.Save("canvas-characters-delete");
        await login.Click("No");
        // Set only after the hall is reached, so that the queue holds the player up at Enter world
        // and not earlier.
        login.Realm.Switches.Queue = 214;
        await login.Click("Enter world");
        await tour.Until(() => login.Shows("Queue"));
        await tour.Seconds(0.3);
        await tour.Save("canvas-characters-queue");
    }

    [Station(5, Ui = "canvas")]
    static async Task Making_a_character_on_the_canvas(Tour tour)
    {
        var login = await CanvasLogin.Begin(tour);
        // No soul has joined the realm here, so the next click can already be one of the creation
        // screen.
        await login.InTheHall();
        await login.Click("Female");
        await tour.Seconds(2);
        await tour.Save("canvas-creation");
        await login.Click("Choose a portrait");
        await tour.Seconds(0.5);
        await tour.Save("canvas-creation-portraits");
        await login.Click("Back");
        await login.Click("Mix");
        await tour.Seconds(0.3);
        await tour.Save("canvas-creation-mixing");
        await login.Click("Face");
        await tour.Seconds(0.3);
        await tour.Save("canvas-creation-face");
        await login.Click("Dyes");
        Scenes.FindComponent<SelvaneColorPicker>()!.toggleUi();
        // The red is given to the picker directly, so it does not depend on where a click would
        // land.
        Scenes.FindComponent<SelvaneColorPicker>()!.Paint(new(0.8f, 0.1f, 0.1f));
        await tour.Seconds(0.3);
        await tour.Save("canvas-creation-dyes");
    }
}
