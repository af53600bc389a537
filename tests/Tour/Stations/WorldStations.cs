/*
 * Shows other beings in the world: the yard's people as the player walks, creatures that the realm
 * adds and then changes, and a companion who follows. EnterWorld returns once those already around
 * have bodies, so a station that adds more afterwards must wait for them itself.
 */
using Qel;

static class WorldStations
{
    [Station(210, IsDrawn = true)]
    static async Task Among_the_people_of_the_yard(Tour tour)
    {
        var world = (await tour.EnterWorld(new() { Inhabited = true })).World;
        await tour.Seconds(1);
        await tour.Save("world-yard");

        // The key stays down until after the picture, which therefore shows the player in
        // mid-walk.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        await tour.Until(() => world.Player!.Position.Z > 16);
        await tour.Save("world-walking");
        Input.Feed(new(InputKind.KeyUp) { Key = Key.W });
    }

    [Station(211)]
    static async Task What_the_server_lets_people_see(Tour tour)
    {
        var world = (await tour.EnterWorld()).World;
        var realm = GameServers.OwnRealm!.World;
        var place = world.Player!.Position + new Vector3(0, 0, 2.5f);
        // All stand in a row 2.5 along Z from the player; with the player at X 4, Tollan stands at
        // 2.1.
        Realm.Creature Make(long id, string name, string model, float side) =>
            new(id, name, model) { Place = new(place.X + side, 0, place.Z), Properties = new() { ["level"] = 10 } };
        Realm.Creature[] all = [Make(900, "Tollan", "Bodies/Man/Guard", -1.9f), Make(901, "Temple lion", "Creatures/Lion", 1.1f),
            Make(902, "Ysme", "Bodies/Woman/Elder", 2.7f)];
        realm.Do(_ => Array.ForEach(all, realm.Home.Add));
        // The count must be exactly 4, the three made here and one already present; a node may
        // still lack its body, hence the next wait.
        await tour.Until(() => world.GetMobNodes().Count == 1 + all.Length);
        await tour.Until(() => world.GetObjectNode(902) is { CreatedGo: true });
        await tour.Seconds(0.4);
        await tour.Save("world-arrival");
        realm.Do(_ =>
        {
            all[0].Set("level", 11);
            all[1].Set("lootable", true);
            all[2].Show("Blessing", 1);
        });
        await tour.Seconds(0.7);
        await tour.Save("world-effects");
    }

    [Station(212, IsDrawn = true)]
    static async Task A_companion_runs_after_the_player(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = realm => realm.Companion("Ana") });
        await visit.Try("as Ana follow");
        // Moving the player away after the order to follow gives Ana a distance to run.
        await visit.Try("go Yard Shore");
        await tour.Seconds(1);
        await tour.Save("world-companion-running");
        await tour.Seconds(2);
        await tour.Save("world-companion-arrived");
    }
}
