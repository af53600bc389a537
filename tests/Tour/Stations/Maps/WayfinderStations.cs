/*
 * Uses the minimap, the wayfinder window and the waygate as a player would, and saves what they
 * show. Each station enters the world with the options it needs, sets out to a place or scene, and
 * then clicks, searches or zooms. Where pictures depend on the people and creatures of the main
 * world, UntilAllAreMarked first waits until their markers are there.
 */
using Qel;
using Selvane;

static class WayfinderStations
{
    [Station]
    static async Task The_minimap(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.SetOut();
        await UntilAllAreMarked(tour);
        await tour.Save("minimap-village");

        QelMinimap.Instance!.Zoom(-1);
        // The hold on the minimap starts the journey that the next picture shows.
        await visit.HoldOnMinimap(new(-70, 150));
        await tour.Seconds(2);
        await tour.Save("minimap-journey");
        // One step was taken off before, so two steps end one step wider than at the start.
        QelMinimap.Instance.Zoom(2);
        await tour.Seconds(0.3);
        await tour.Save("minimap-widest");
    }

    [Station]
    static async Task The_minimap_turned_at_the_edge_of_the_battlefield(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.SetOut(scene: "Qel_Vedid");
        QelMinimap.Instance!.Zoom(1);
        Journeys.WalkTo(new(7, 2, 7));
        await tour.Seconds(1.5);
        await tour.Save("minimap-turned");
        await visit.OpenWayfinder();
        await tour.Save("wayfinder-battlefield");
    }

    /// <summary>The keyboard form keeps windows at 16:9; here a squarer screen stacks the list above the details.</summary>
    [Station(Touch = true)]
    static async Task The_wayfinder_under_the_fingers(Tour tour)
    {
        // Touch is asked for twice: by the station's attribute, and here for the world that is
        // entered.
        var visit = await tour.EnterWorld(new() { Touch = true });
        await visit.SetOut();
        await visit.OpenWayfinder();
        await tour.Save("wayfinder-touch");
        await visit.LookUp("Places", "the");
        await tour.Click(visit.Wayfinder.Need("Btn_Focus"));
        await tour.Seconds(0.5);
        // The frame cuts through names as it does through the land.
        tour.Meant(Flaw.CutText, "Pins");
        await tour.Save("wayfinder-touch-place");
    }

    [Station]
    static async Task Veins_on_the_minimap(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.SetOut("Fields");
        var here = visit.Player.Position;
        // The veins lie about 23, 58 and 78 units from the player, so the ore is the nearest. Each
        // is of another kind, so one picture shows all three.
        var orchard = Orchard.Plant(
            new(1, here + new Vector3(22, 0, -8), VeinKind.Ore, VeinVariant.Rich) { Family = new("Moon Iron", "#9CC4F0") },
            new(2, here + new Vector3(-50, 0, 30), VeinKind.Herb) { Family = new("Lampwort", "#8CCB7E"), PlantName = "Lampwort" },
            new(3, here + new Vector3(60, 0, 50), VeinKind.Tree) { Family = new("Mango", "#F0A050"), PlantName = "Mango" });
        await tour.Seconds(0.4);
        await tour.Save("minimap-nearest-vein");
        await tour.Click(visit.Minimap.Need("mm_vein"));
        await tour.Seconds(1);
        await tour.Save("minimap-veins");
        // The veins are taken away in the running world, and the minimap has 0.4 seconds to notice
        // before the last picture.
        orchard.Veins.Clear();
        orchard.InRuzize = true;
        await tour.Seconds(0.4);
        await tour.Save("minimap-no-vein");
    }

    [Station]
    static async Task The_wayfinder(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.SetOut();
        await UntilAllAreMarked(tour);
        await visit.OpenWayfinder();
        await tour.Save("wayfinder");

        // An empty search leaves the list unfiltered by text. The click below takes the fourth
        // row, so at least four must be listed.
        await visit.LookUp("Creatures", "");
        await tour.Click(visit.Wayfinder.FindAllByClass("wf-row")[3]);
        await tour.Seconds(1);
        await tour.Save("wayfinder-creature");

        await visit.LookUp("People", "s");
        await tour.Click(visit.Wayfinder.Need("Btn_Focus"));
        await tour.Click(visit.Wayfinder.Need("Btn_ZoomIn"));
        await tour.Click(visit.Wayfinder.Need("Btn_ZoomIn"));
        await tour.Seconds(1);
        await tour.Save("wayfinder-person");

        await visit.LookUp("Places", "court");
        await tour.Click(visit.Wayfinder.Need("Btn_Go"));
        await tour.Seconds(1);
        // The wayfinder is opened again after Btn_Go has started the journey. Another place is
        // then looked up and the map clicked, so that the picture shows the map with a journey in
        // progress.
        await visit.OpenWayfinder();
        await visit.LookUp("Places", "dragon");
        await tour.Click(visit.Wayfinder.Need("Map"));
        await tour.Seconds(0.3);
        await tour.Save("wayfinder-journey");
    }

    [Station]
    static async Task The_waygate(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.SetOut("Waygate");
        // The key needs something to act on, so the waygate must have become the target first.
        await tour.Until(() => InteractWithObject.Instance!.HasTarget);
        await tour.Press(Key.F);
        await tour.Seconds(0.7);
        await tour.Save("waygate");
    }

    /// <summary>Bodies come into the world one by one.</summary>
    static async Task UntilAllAreMarked(Tour tour)
    {
        // Spawns and markers are matched by name alone, so one marker is enough for several spawns
        // of the same name. An empty list of spawns passes at once.
        await tour.Until(() => Visit.MainWorld.Spawns.All(spawn => OndaraMapMarker.Active.Any(marker => marker.Label == spawn.Name)));
        await tour.Seconds(0.3);
    }
}
