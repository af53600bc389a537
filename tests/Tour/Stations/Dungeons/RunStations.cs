/*
 * Plays dungeon runs and saves the run's display, its boss and its end cards. Most runs are real
 * ones in the practice realm, hurried along with commands and Slay, and polled until the client
 * has caught up. The last station ends instead with messages handed to the client, for states that
 * a short run would not reach. Fixed waits are tuned to animations, so a changed delay changes
 * which moment is pictured.
 */
using Qel;

static class RunStations
{
    [Station]
    static async Task A_run_from_the_gate_to_the_chest(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenHalls();
        await visit.JourneyTo("Qel_VudedDungeon", "at_dg_go");
        await visit.InTheHalls();
        await tour.Seconds(1.5);
        await tour.Save("run-begins");

        await visit.Slay(8);
        await visit.StandAt(0, 0, 60.5f);
        await tour.Click(visit.Hud.Need("hud_map"));
        await tour.Seconds(5);
        await tour.Save("run-dais");
        await tour.Press(Key.F);
        await tour.Seconds(0.6);
        await tour.Save("run-dais-routes");
        await visit.TakeRoute(900001);
        // Taking the route moves the player to the boss's hall, and x beyond 90 tells that the
        // move has happened; the next position is at x 96.
        await tour.Until(() => visit.Player.Position.X > 90);

        await visit.StandAt(96, 0, 40);
        await visit.Slay(4);
        // The four kills bring up the boss, and this wait picks the moment of its rising. It has
        // to have risen before the single Slay below can fell it.
        await tour.Seconds(1.9);
        await tour.Save("run-boss-rises");
        await tour.Seconds(2);
        await visit.Slay(1);
        await tour.Seconds(1.9);
        await tour.Save("run-boss-slain");

        // The end card comes some time after the boss falls, so it is polled for and the opening
        // is timed from its arrival.
        await tour.Until(() => visit.EndCard is not null);
        await tour.Seconds(0.8);
        // The dark around the victory hides how the boss's name goes out.
        tour.Meant(Flaw.Collision, "dgb_box");
        await tour.Save("run-victory-opening");
        await tour.Seconds(1.7);
        await tour.Save("run-victory");
        QelDungeonEndScreen.instance!.Close();
        await tour.Save("run-result");

        // After the end screen the player is taken back to the Yard; both the scene and the loaded
        // world are awaited before the atlas is opened.
        await tour.Until(() => Scenes.Active.Name == "Yard" && GameWindow.IsWorldReady);
        await visit.OpenAtlas();
        await tour.Save("run-chest-claimed");
    }

    [Station]
    static async Task A_run_against_the_clock(Tour tour)
    {
        // The companions are made while the realm is prepared, since the party command below names
        // them.
        var visit = await tour.EnterWorld(new() { Prepare = realm => Array.ForEach(["Chiro", "Devi"], name => realm.Companion(name)) });
        await visit.Try("admin 3");
        await visit.Try("level 112");
        await visit.Try("party Chiro Devi");
        visit.InRealm(realm => realm.Try(visit.Guest, "run halls zivu 1"));
        await visit.InTheHalls();
        // The clock is set low before the recall begins, so the warning and the cast bar share one
        // picture.
        await visit.Try("run clock 170");
        await visit.Try("recall");
        await tour.Seconds(4);
        await tour.Save("run-warned-under-a-cast");

        // Leaves the halls while the run goes on, which is what shows the way back that is clicked
        // below.
        await visit.GoTo("Yard");
        await visit.Try("run clock 50");
        await tour.Seconds(0.6);
        await tour.Save("run-away-hurry");
        await tour.Click(visit.Hud.Need("dgr_back"));
        await visit.InTheHalls();
        await tour.Click(visit.Hud.Need("dgr_gm"));
        await tour.Seconds(0.5);
        await tour.Save("run-slay-question");
        await tour.Click(QelOverlay.Instance!.Root.Need("ov_cnf_yes"));
        // Confirming the question slays the ordinary foes, and the plate reads BOSS once only the
        // boss is left.
        await tour.Until(() => visit.OnRunPlate("count") == "BOSS");
        await tour.Seconds(3.6);

        // The time runs out with the boss unbeaten, so the run ends in defeat.
        await visit.Try("run clock 0");
        await tour.Until(() => visit.EndCard is not null);
        await tour.Seconds(1.2);
        await tour.Save("run-defeat-by-time");
    }

    [Station(Touch = true)]
    static async Task A_run_under_the_fingers(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Touch = true });
        await visit.Descend();
        await visit.Try("admin 3");
        await tour.Seconds(1.5);
        await tour.Save("run-touch");
        QelChatDock.Toggle();
        await tour.Seconds(0.5);
        await tour.Save("run-touch-chat");
    }

    [Station]
    static async Task The_rarer_faces_of_a_run(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("give Verida 500");
        await visit.OpenAtlas();
        await visit.ClickInAtlas("at_tab_2", "at_pvc_5");
        await visit.JourneyTo("Qel_Ruzize", "at_pvd_go");
        await tour.Seconds(1.5);
        await tour.Save("run-hour");
        await visit.Try("run hour 280");
        await tour.Seconds(0.6);
        await tour.Save("run-hour-late");

        // From here the client is given messages of a run that the realm is not playing, one state
        // after another.
        await visit.Hear("qelDungeon.run", Run("RUNNING"));
        await tour.Seconds(0.6);
        await tour.Save("run-filling");
        await visit.Hear("qelDungeon.run", Run("ABANDONED"));
        await tour.Seconds(1.2);
        await tour.Save("run-defeat-by-leaving");

        await visit.Hear("qelDungeon.run", Run("CLEARED"));
        // The state has to be CLEARED before its details arrive; 247 seconds are 4 minutes and 7
        // seconds.
        await visit.Hear("qelDungeon.clear", new() { ["seconds"] = 247 });
        await tour.Seconds(1.2);
        await tour.Save("run-helped");
        QelDungeonEndScreen.DebugShow(won: true);
        await tour.Seconds(2.3);
        await tour.Save("run-rare-chest");

        // The messages differ in state alone. They share runId 5, so the client sees one run
        // changing state, with a single member in the p0 fields to match an n of 1.
        static Realm.Properties Run(string state) => new()
        {
            ["runId"] = 5, ["key"] = "ashram", ["name"] = "Halls of the Ashram", ["state"] = state, ["left"] = 1800, ["hasBoss"] = true,
            ["total"] = 12, ["expected"] = 20, ["n"] = 1, ["p0_name"] = "Ann", ["p0_here"] = true,
        };
    }
}
