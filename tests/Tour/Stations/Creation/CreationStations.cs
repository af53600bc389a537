/*
 * Walks through the making of a character and pictures each step, from the tribe to the first
 * moments in the town. Every station starts with Arrive, which leads through the hall to the open
 * creation screen. The first makes a whole character, including a refused name and a slow answer;
 * the second goes over the tribes; the third damages the shared race definitions and looks at what
 * is drawn without them.
 */
using Qel;
using Selvane;

/// <summary>Making a character, with pointer and keys.</summary>
static class CreationStations
{
    [Station(1)]
    static async Task Forging_a_soul(Tour tour)
    {
        // The world is peopled before the guest arrives, because this station ends with a walk
        // into it.
        GameServers.OwnRealm!.World.Do(world => world.Inhabit());
        var creation = await Arrive(tour);
        await tour.Save("creation-tribe");
        await creation.Click("tribeChoice_4", "nextButton", "classChoice_3");
        await tour.Save("creation-path");
        await creation.Click("nextButton", "hairNextButton", "hairNextButton", "facePrevButton", "facePrevButton");
        await tour.Save("creation-visage");
        await creation.Click("nextButton");
        await tour.Seconds(0.6);
        await tour.Save("creation-unnamed");

        await tour.Type("Ishara");
        await creation.Forge();
        await tour.Save("creation-refused");
        await creation.Name("Mahamayuravardha");
        // A delay of one minute keeps the answer away long enough for the waiting picture. It is
        // set only after the name is entered and goes back to zero right after the picture, so
        // that later requests are not held up.
        creation.Hall.Realm.Switches.Delay = TimeSpan.FromMinutes(1);
        await creation.Click("forgeButton");
        await tour.Save("creation-waiting");
        creation.Hall.Realm.Switches.Delay = TimeSpan.Zero;

        // The new character is picked only once the hall counts two occupied places.
        await tour.Until(() => creation.Hall.Stage.OccupiedCount == 2);
        await tour.Seconds(1.5);
        await tour.Save("creation-done");
        await creation.Hall.Pick(1);
        await tour.Seconds(2);
        await tour.Save("creation-in-the-hall");
        await tour.Press(Key.Escape);
        await creation.EnterWorld(1);
        await tour.Seconds(3);
        await tour.Save("creation-in-the-town");
    }

    [Station(2)]
    static async Task The_tribes_and_their_paths(Tour tour)
    {
        var creation = await Arrive(tour);
        foreach (var (id, race) in SelvanePrefabManager.Instance!.GetRaceData().Where(static entry => entry.Key > 1))
        {
            // The path varies with the tribe: id 3 takes the class at index 0, id 4 the one at 1
            // and id 5 the one at 2. ElementAt throws if a tribe has too few classes for its
            // index.
            await creation.Click("stationTribe", $"tribeChoice_{id}", "stationPath", $"classChoice_{race.classList.Keys.ElementAt(id % 3)}");
            await tour.Save($"creation-{race.name.ToLowerInvariant()}");
        }
        // Starts at 30% of the width and half the height and drags by a tenth of the width, so on
        // a screen 1920 wide it goes 192 from x = 576.
        await creation.Drag(new(Screen.Width * 0.3f, Screen.Height * 0.5f), Screen.Width * 0.1f);
        await tour.Save("creation-turned");
    }

    [Station(3)]
    static async Task Creation_with_missing_definitions(Tour tour)
    {
        var creation = await Arrive(tour);
        var races = SelvanePrefabManager.Instance!.GetRaceData();
        // The icon, its path and its data are all emptied, so that none of them can supply a
        // picture when tribe 3 is clicked.
        races[3].icon = null;
        races[3].iconPath = "";
        races[3].iconData = "";
        await creation.Click("tribeChoice_3");
        await tour.Save("creation-no-icon");
        await creation.Click("cancelButton");
        // The screen is closed before the races are cleared and opened again afterwards, so it
        // builds itself from the empty table.
        races.Clear();
        await creation.Open();
        await tour.Seconds(0.8);
        await tour.Save("creation-no-definitions");
    }

    static async Task<CreationVisit> Arrive(Tour tour)
    {
        var creation = new CreationVisit(await HallVisit.Begin(tour, []));
        await creation.Hall.Landed();
        await creation.Open();
        await tour.Seconds(0.8);
        return creation;
    }
}
