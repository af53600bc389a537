/*
 * Photographs people and creatures moving, fighting and dying. Stations come in through Enter, aim
 * the camera with Look and meet the bodies they need at places counted from the player. Changes go
 * in as properties of a node or as calls on its controller, and a short wait lets the animation
 * reach the wanted pose. The reins give a station the player's direction, so he runs for as long
 * as Way is set.
 */
using Qel;
using Selvane;

/// <summary>How people and creatures get about, and what they do on the spot.</summary>
static class MobStations
{
    const string Man = "Bodies/Man/Traveller", Woman = "Bodies/Woman/Traveller";

    /// <summary>
    /// Places the main camera once; it does not follow, so a moving subject needs a new call.
    /// </summary>
    static void Look(Vector3 from, Vector3 at) => Camera.Main!.Object.SetPlace(from, Quaternion.Look(at - from));

    static async Task<(Visit, Reins)> Enter(Tour tour, bool inhabited = false)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = inhabited });
        return (visit, await visit.TakeReins());
    }

    [Station]
    static async Task The_ring_with_its_dummy_and_the_three_target_rings(Tour tour)
    {
        var (visit, _) = await Enter(tour, inhabited: true);
        Look(new(-3.6f, 2.5f, 33.6f), new(1.4f, 0.9f, 38.5f));
        await tour.Seconds(2);
        foreach (var (name, picture) in new[] { ("Practice dummy", "neutral"), ("Rukh", "friend"), ("Stonewarden", "foe") })
        {
            var target = visit.World.GetObjectNode(name)!;
            // Stonewarden turns foe only here, and before it is targeted, so the ring is right
            // from the start.
            if (picture == "foe") await visit.Change(target, ("aggressive", true));
            ClientAPI.SetTarget(target.Oid);
            target.MobController!.PlayMeleeRecoilAnimation("hit");
            await tour.Seconds(0.2);
            await tour.Save("mobs-target-" + picture);
        }
    }

    [Station]
    static async Task A_running_jump(Tour tour)
    {
        var (visit, reins) = await Enter(tour);
        reins.Way = Vector3.Forward;
        await tour.Seconds(0.3);
        visit.Player.SceneObject!.Send("StartJump");
        foreach (var (moment, after) in new[] { ("up", 2.1f), ("top", 3.5f), ("down", 4.9f) })
        {
            // Waits on distance rather than time, so each picture shows about the same phase of
            // the jump at any frame rate.
            await tour.Until(() => visit.Player.Position.Z > after);
            Look(new(3.7f, 1.5f, after + 0.8f), new(0, 1.5f, after));
            await tour.Save("mobs-jump-" + moment);
        }
    }

    [Station]
    static async Task A_ride_on_the_lion(Tour tour)
    {
        var (visit, reins) = await Enter(tour);
        Look(new(3.6f, 1.9f, 3.2f), new(0, 1.2f, 0.6f));
        await visit.Try("ride");
        await tour.Seconds(2);
        await tour.Save("mobs-ride-standing");
        reins.Way = Vector3.Forward;
        await tour.Seconds(0.9);
        // By now the lion has left the spot set up for the standing picture, so the camera is
        // placed anew beside the player.
        Look(visit.Player.Position + new Vector3(3.9f, 1.6f, 1.5f), visit.Player.Position + Vector3.Up * 1.2f);
        await tour.Save("mobs-ride-running");
        reins.Way = Vector3.Zero;
        await visit.Try("ride");
        await tour.Seconds(0.5);
        await tour.Save("mobs-ride-over");
    }

    [Station]
    static async Task Sitting_waving_swimming_dying_and_walking_on_as_a_spirit(Tour tour)
    {
        var (visit, _) = await Enter(tour);
        Look(new(0, 1.9f, 0.6f), new(0, 0.7f, 6));
        await visit.Meet(Woman, new(-2.9f, 0, 6), 160, ("sitState", 1));
        await visit.Meet(Man, new(-1.4f, 0, 6), 120, ("deadstate", true));
        var swimmer = await visit.Meet(Man, new(0.4f, 0, 6), 200, ("waterHeight", 1.2f));
        // Starts dead like the other body and is made a spirit only after the two seconds below.
        var spirit = await visit.Meet(Woman, new(2.8f, 0, 9), 180, ("deadstate", true));
        var greeter = await visit.Meet(Woman, new(1.6f, 0, 6), 190);
        await tour.Seconds(2);
        await visit.Change(spirit, ("state", "spirit"));
        await visit.Change(greeter, ("emoteAnim", "t:Wave"));
        await visit.SendAlong(swimmer, 2.5f, swimmer.Position + new Vector3(-0.4f, 0, -2));
        await tour.Seconds(0.6);
        await tour.Save("mobs-states");
    }

    [Station]
    static async Task Every_weapon_on_guard_drawn_back_and_landing(Tour tour)
    {
        var (visit, _) = await Enter(tour);
        (string, string)[][] arms =
        [
            [], [("One Hand Sword", "Sword"), ("Shield", "Shield")], [("Dagger", "Dagger"), ("Dagger", "Dagger")],
            [("Spear", "Spear")], [("Bow", "Bow")], [("One Hand Staff", "Staff")],
        ];
        // Standing back at z -8 keeps the player out of the picture. Meet counts from him, so 12
        // puts the fighters at z 4, where the camera looks.
        visit.Player.SceneObject!.Position = new(0, 0, -8);
        Look(new(0, 1.6f, -0.9f), new(0, 1.1f, 4));
        var drivers = new List<SelvaneClipMixerDriver>();
        foreach (var (i, weapons) in arms.Index())
        {
            var fighter = await visit.Meet(i % 2 == 0 ? Man : Woman, new(i * 1.2f - 2.9f, 0, 12), 115, ("attack_speed", 1000));
            await visit.Arm(fighter, weapons);
            drivers.Add(fighter.SceneObject!.Get<SelvaneClipMixerDriver>()!);
        }
        await tour.Seconds(2);
        await tour.Save("mobs-weapons-guard");
        // Shares of the moment at which the slash appears: with a spawn time of 0.5, drawn is
        // posed at 0.3 and landing at 0.525.
        foreach (var (picture, share) in new[] { ("drawn", 0.6f), ("landing", 1.05f) })
        {
            foreach (var driver in drivers)
            {
                // The swing is the first hit of the combo for the weapon in hand, and its name
                // leads to the slash placement. Each weapon type used here needs both entries, or
                // the lookup fails.
                var swing = driver.attacks.Find(combo => combo.weaponType == driver.ActiveWeapon)!.hits[0]!;
                driver.SetCalibratePlayback(true);
                // Playing is false, so the driver holds that pose and each fighter is saved at the
                // same share of his own swing.
                driver.CalibrateShow(swing, playing: false, 0, driver.slashPlacements!.Find(swing.Name)!.spawnTime * share);
            }
            await tour.Frames(2);
            await tour.Save("mobs-weapons-" + picture);
        }
    }

    [Station]
    static async Task A_column_of_armed_people_near_and_far(Tour tour)
    {
        var (visit, _) = await Enter(tour);
        Look(new(-2.5f, 2.4f, 0.6f), new(1, 1, 12));
        visit.Me.mobLoadFrameSkip = 1;
        (string, string)[][] arms = [[("One Hand Sword", "Sword"), ("Shield", "Shield")], [("Spear", "Spear")], [("Bow", "Bow")]];
        var column = new List<SelvaneObjectNode>();
        for (var i = 0; i < 18; i++)
        {
            // Two files at x -0.6 and 1.8, with 1.3 in depth from one to the next, from 7 ahead to
            // 29.1 for the last of the 18.
            column.Add(await visit.Meet(i % 2 == 0 ? Man : Woman, new(i % 2 * 2.4f - 0.6f, 0, 7 + i * 1.3f), 180));
            await visit.Arm(column[i], arms[i % arms.Length]);
        }
        await tour.Seconds(1.5);
        foreach (var marcher in column) await visit.SendAlong(marcher, 1.7f, marcher.Position + Vector3.Back * 9);
        await tour.Save("mobs-column");
    }

    [Station(Touch = true)]
    static async Task Trying_a_size_on_a_kind_of_creature(Tour tour)
    {
        var (visit, _) = await Enter(tour);
        Look(new(-1, 2, 0.6f), new(-1, 0.9f, 7));
        // Registered before Meet asks for it by name. The template holds only a loader whose model
        // is the Mire, so the body arrives as a delivered model instead of being the prefab
        // itself.
        Resources.Add("Delivered", new Template("Delivered", root =>
            root.Add<GetDownloadableModel>(model => model.directPrefab = Resources.Load<Template>("Creatures/Mire"))));
        var mire = await visit.Meet("Delivered", new(1, 0, 6), 190);
        await visit.Try("admin 5");
        await tour.Seconds(2);
        await tour.Press(Key.F10);
        await tour.Frames(2);
        await tour.Click(Panel.TopDown[0].Root.Find<Toggle>()!);
        for (var clicks = 0; clicks < 4; clicks++)
        {
            await tour.Frames(2);
            await tour.Click(Panel.TopDown[0].Root.FindAll<Button>().Single(button => button.Text == "+10%"));
        }
        // Four steps of ten percent multiply: 1.1 to the fourth is 1.4641, just over 1.46. Adding
        // them up would give 1.4 and fail.
        await tour.Until(() => mire.SceneObject!.GetInChildren<VATPlayer>()!.Object.Scale.X > 1.46f, 1);
        await tour.Save("mobs-sizes");
    }

    [Station]
    static async Task Creatures_strike_fall_and_sink(Tour tour)
    {
        var (visit, _) = await Enter(tour);
        Look(new(0, 2.2f, 0.6f), new(0, 0.9f, 7));
        SelvaneObjectNode[] creatures =
        [
            await visit.Meet("Creatures/Mire", new(-2.4f, 0, 6), 150),
            await visit.Meet("Creatures/Stonewarden", new(-0.2f, 0, 8), 170),
            await visit.Meet("Creatures/Lion", new(2.2f, 0, 6.5f), 215, ("lootable", true)),
        ];
        await tour.Seconds(2);
        foreach (var creature in creatures) creature.MobController!.PlayMeleeAttackAnimation("normal", "hit");
        await tour.Seconds(0.45);
        await tour.Save("mobs-creatures-strike");
        foreach (var creature in creatures) await visit.Change(creature, ("deadstate", true));
        await tour.Seconds(3);
        await tour.Save("mobs-creatures-dead");
        // Twelve seconds after death in all, when the bodies are going down into the ground.
        await tour.Seconds(9);
        await tour.Save("mobs-creatures-sinking");
    }
}
