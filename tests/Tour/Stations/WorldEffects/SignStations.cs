/*
 * Pictures the signs around a fight: marks on targets, areas of spells, flying loot, arrivals and
 * new levels. It also holds the frame that other effect stations use: ByDayAndNight enters once,
 * sets each hour in turn and runs the play, handing it a save that adds the light to the name.
 * Since it is one visit, creatures, levels and slots left from the day are still there by night.
 * Plays therefore dismiss what they summon or choose by what they find.
 */
using Qel;
using Selvane;

/// <summary>What tells the player what is targeted, where a spell will land and what was won: each by day, and again by night.</summary>
static class SignStations
{
    const int WayOfTheReed = 3, WayOfTheStorm = 6;

    /// <summary>
    /// The order counts: several plays tell their first run from their second by what the day has
    /// left behind.
    /// </summary>
    public static readonly (int Hour, string Light)[] Hours = [(12, "day"), (23, "night")];

    /// <summary>Plays something twice; its pictures get the time of day behind their names.</summary>
    public static async Task ByDayAndNight(Tour tour, Func<Visit, Func<string, Task>, Task> play)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        foreach (var (hour, light) in Hours)
        {
            await SetHour(visit, hour);
            // A play that saves "wolf" leaves "wolf-day" and "wolf-night".
            await play(visit, name => BlowStations.Still(tour, $"{name}-{light}"));
        }
    }

    /// <summary>The sky takes seconds to get there.</summary>
    public static async Task SetHour(Visit visit, int hour)
    {
        await visit.Try($"hour {hour}");
        await visit.Game.Seconds(4);
    }

    /// <summary>
    /// Both moments are counted from the call, so second must be the later one: 0.3 and 0.7 wait
    /// 0.3 seconds and then 0.4. The time spent on saving is not taken off.
    /// </summary>
    public static async Task AtTwoMoments(Tour tour, Func<string, Task> save, string name, double first, double second)
    {
        await tour.Seconds(first);
        await save(name + "-early");
        await tour.Seconds(second - first);
        await save(name + "-late");
    }

    [Station]
    static Task Targets_bear_three_marks(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        var townsman = await visit.Summon("Tollan", new(-2.5f, 0, 3));
        var small = await visit.Summon("Mire", new(2.4f, 0, 1));
        var tall = await visit.Summon("Stonewarden", new(1.6f, 0, 6.5f));
        await tour.Seconds(1.5);
        // The small foe is clicked last and so is still the target when the critical hit is
        // played.
        foreach (var (target, name) in ((SelvaneObjectNode, string)[])[(townsman, "townsman"), (tall, "tall-foe"), (small, "small-foe")])
        {
            await visit.ClickAt(Visit.OnScreen(target));
            await visit.Sees("FX_selector_");
            await tour.Seconds(1.1);
            await save("mark-" + name);
        }

        await visit.Try("crit");
        await visit.Sees("FX_mob_" + QelCritFx.Fx);
        await AtTwoMoments(tour, save, "critical-hit", 0.1, 0.3);
        await tour.Seconds(1);
        await save("mark-attacked");
        // Without this the night would begin with the day's three still standing on the same
        // spots.
        foreach (var body in (SelvaneObjectNode[])[townsman, small, tall]) await visit.Dismiss(body);
    });

    [Station]
    static Task Areas_show_where_they_will_land(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        await visit.Try("level 20");
        await visit.TakeUp(WayOfTheReed);
        await visit.Lay("Rain of Sparks", 0);
        // With no target left, the spell's place comes from the pointer alone.
        ClientAPI.ClearTarget();
        var place = Visit.OnScreen(visit.Player.Position + new Vector3(2, 0, 8));
        // The pointer is on the place before the key is pressed, so the area shows up there at
        // once. The click further down then casts it at the same point.
        await tour.Point(InputKind.PointerMove, place);
        await tour.Seconds(3);
        await tour.Press(Key.Alpha1);
        await tour.Seconds(0.2);
        await save("area-placed");
        await visit.ClickAt(place);
        await visit.Sees("FX_aoe_indicator");
        await tour.Seconds(0.7);
        await save("area-cast");
        await tour.Seconds(3);

        await visit.TakeUp(WayOfTheStorm);
        await visit.Lay("Whirl", 0);
        // Found once and used for moving, pressing and releasing, so that the pointer goes up
        // exactly where it went down. The area is pictured in between, while the slot is held.
        var press = Visit.On(visit.SlotOf("Whirl"));
        await tour.Point(InputKind.PointerMove, new(press.X, press.Y));
        await tour.Point(InputKind.PointerDown, new(press.X, press.Y));
        await visit.Sees("FX_aoe_indicator");
        await tour.Seconds(0.6);
        await save("area-held-around-the-player");
        await tour.Point(InputKind.PointerUp, new(press.X, press.Y));
        await tour.Seconds(2);

        var dummy = await visit.Summon("Practice dummy", new(-2, 0, 4));
        // Takes over the first slot from Whirl, which is why the first key casts it.
        await visit.Lay("Prabeja", 0);
        ClientAPI.SetTarget(dummy.Oid);
        await tour.Press(Key.Alpha1);
        await visit.Sees("FX_aoe_indicator");
        await tour.Seconds(0.7);
        await save("cone");
        await tour.Seconds(2);
        await visit.Dismiss(dummy);
    });

    [Station]
    static async Task An_area_is_whole_on_stairs_and_has_a_ring_to_stand_in(Tour tour)
    {
        const int RainOfSparks = 220562;
        var visit = await BlowStations.Enter(tour);
        // Walks the spot forward by half a unit until the ground 1.5 ahead is at least 0.3 higher
        // than at the start, or until the ray meets nothing. With a step 3.8 ahead it stops at
        // 2.5, just before the stairs, so that the area ahead of the player lies across them.
        var foot = visit.Player.Position;
        while (Physics.Ray(foot + new Vector3(0, 5, 1.5f), Vector3.Down, out var ground) && ground.Point.Y < foot.Y + 0.3f) foot.Z += 0.5f;
        visit.InRealm(world => world.SetDown(visit.Guest, new(foot.X, foot.Y, foot.Z)));
        visit.Controller.CameraYaw = 25;
        await SetHour(visit, 12);
        await tour.Seconds(2);
        // The switch is static and is set before each preview; the same spell is shown first with
        // indicators and then as a ring.
        foreach (var usesIndicators in (bool[])[true, false])
        {
            QelAoECircle.UseIndicators = usesIndicators;
            QelAoECircle.Preview(RainOfSparks);
            await tour.Seconds(0.6);
            await BlowStations.Still(tour, usesIndicators ? "area-on-stairs" : "area-as-a-ring");
        }
    }

    [Station]
    static Task Loot_flies_to_the_player(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        var place = visit.Player.Position + new Vector3(2.2f, 0, 2.5f);
        string[] items = ["Reedcutter", "Small Amrita", "Moon Iron Ore", "Lampwort", "River Hide"];
        var definitions = SelvanePrefabManager.Instance!.GetItemPrefabData();
        // First throws if a name has no definition, so the names above must match the game's items
        // exactly.
        QelLootFx.Burst(place,
            [new(0, 300), .. items.Select(name => new QelLootFx.Entry(definitions.First(item => item.name == name).templateId, 0))]);
        // The steps add up: the pictures fall at 0.2, 0.65 and 0.98 seconds after the burst, not
        // counting the saving.
        foreach (var (step, name) in ((double, string)[])[(0.2, "loot-pops"), (0.45, "loot-hangs"), (0.33, "loot-flies")])
        {
            await tour.Seconds(step);
            await save(name);
        }

        await visit.Scatter(new(-3, 0, 4), ("Small Amrita", 1), ("Moon Iron Ore", 2), ("Reedcutter", 1));
        await visit.Try("effect Auto Loot Detector");
        // The three must first be seen to lie there. Waiting for none at once would already be met
        // before they have arrived.
        await tour.Until(() => visit.Drops.Length == 3);
        await tour.Until(() => visit.Drops.Length == 0);
        await tour.Seconds(0.25);
        await save("drops-fly");
        await tour.Seconds(1);
    });

    [Station]
    static Task Players_arrive_and_rise_a_level(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        // The level chooses who comes. Starting at 9, Chiro arrives on the right by day, the rise
        // to 10 follows, and by night Devi arrives on the left.
        await visit.Bring(visit.Stat("level") < 10 ? "Chiro" : "Devi", new(visit.Stat("level") < 10 ? 2 : -2, 0, 2));
        await visit.Sees("FX_mob_" + QelPlayerSpawnFx.AppearFx);
        await AtTwoMoments(tour, save, "arrival", 0.25, 0.7);
        await tour.Seconds(1);
        // The level is read anew, so each run rises by one from wherever it stands.
        await visit.Try($"level {visit.Stat("level") + 1}");
        await visit.Sees("FX_levelup_");
        await AtTwoMoments(tour, save, "level-up", 0.35, 1.1);
    });
}
