/*
 * Photographs herbs, trees and wild growth, the first two once with the mouse and once with touch
 * through the shared Gather. There the plants are grown to order: a companion called Devi grows a
 * bed and two fruit trees around the player through realm commands, and the ones the player works
 * are grown beside him afterwards. A held camera frames the close views until the last part, where
 * the player's own view returns.
 */
using Qel;

static class GatheringStations
{
    [Station]
    static Task Picking_herbs_and_shaking_trees(Tour tour) => Gather(tour, "desk");

    [Station(Touch = true)]
    static Task Picking_herbs_and_shaking_trees_with_fingers(Tour tour) => Gather(tour, "touch");

    [Station]
    static async Task What_grows_wild(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = static realm => realm.Inhabit<Realm.Mining>() });
        await visit.Try("hour 11");
        await visit.SetOut("Shore");
        // Both libraries must be loaded before the picture, or the wild growth might still be
        // missing.
        await tour.Until(() => QelGatherLibrary.Loaded is not null && QelMineLibrary.Loaded is not null);
        await visit.LookAlong(Vector3.Back);
        await tour.Seconds(1);
        await tour.Save("wild-veins");
        await visit.StandAt(Visit.MainWorld.Places["Fields"] + new Vector3(-3, 0, -9));
        await visit.LookAlong(Vector3.Forward);
        await tour.Seconds(1);
        await tour.Save("wild-orchard");
    }

    /// <summary>
    /// The form is desk or touch: it picks the input, the hour of the day and the start of each
    /// picture's name.
    /// </summary>
    static async Task Gather(Tour tour, string form)
    {
        var visit = await tour.EnterWorld(new() { Touch = form == "touch" });
        await visit.Try(form == "desk" ? "hour 11" : "hour 16");
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Settle();
        var here = visit.Player.Position;
        visit.InRealm(world =>
        {
            var gardener = world.Companion("Devi");
            string[] bed = ["tulsi", "babuna", "shata", "rishi", "jivanti", "brahmi"];
            // Six herbs in a row, 1.8 apart and 5.5 ahead: place 0 lands at x -4.5, place 5 at
            // 4.5.
            foreach (var (place, plant) in bed.Index()) Plant(plant, place * 1.8f - 4.5f, 5.5f);
            Plant("cherry", -9, 14);
            Plant("pear", 9, 14);
            // Sent home afterwards, so that no gardener stands in the pictures.
            world.TakeTo(gardener, world.Home);

            void Plant(string plant, float x, float z)
            {
                world.TakeTo(gardener, visit.Guest.Instance, new(here.X + x, here.Y, here.Z + z - 2.2f));
                gardener.Turn = Realm.Turn.Facing(0);
                world.Try(gardener, $"mine grow {plant}");
            }
        });
        await visit.Grow("jivanti sacred");
        await tour.Save($"{form}-herbs");
        var view = HeldView.Hold(here + new Vector3(4, 1.8f, -0.5f), here + new Vector3(0, 0.6f, 1.4f));
        await visit.StartWork();
        await tour.Seconds(1.9);
        await tour.Save($"{form}-gathering");
        await visit.FinishWork();
        await tour.Seconds(0.3);
        await tour.Save($"{form}-gathered");

        // Only the fruit of somebody else's tree falls: one's own flies to the player.
        var cherry = QelMineNet.Nodes.Values.First(static node => node.fam == "cherry");
        view.From = cherry.pos + new Vector3(6, 2, -7);
        view.At = cherry.pos + Vector3.Up * 2.6f;
        visit.InRealm(world =>
        {
            var gardener = world.Companion("Devi");
            world.TakeTo(gardener, visit.Guest.Instance, new(cherry.pos.X, cherry.pos.Y, cherry.pos.Z - 1.7f));
            gardener.Ask(QelMineNet.Subtype, new() { ["verb"] = "start", ["node"] = cherry.id });
            // Moves the realm on three seconds, for the companion's work to bear fruit.
            world.Pass(TimeSpan.FromSeconds(3));
        });
        await tour.Until(() => Scenes.FindComponent<QelGatherFall>() is not null);
        await tour.Seconds(0.6);
        await tour.Save($"{form}-fruit-falling");
        // Given up before the player moves on; a held view would keep showing the cherry tree.
        view.DestroyNow();

        await visit.StandAt(here + new Vector3(-9, 0, -6));
        await visit.Grow("apple");
        await visit.TurnWheel(-6);
        await tour.Save($"{form}-tree");
        await visit.StartWork();
        await tour.Seconds(2.2);
        await tour.Save($"{form}-shaking");
        await visit.FinishWork();
        await tour.Seconds(1.05);
        await tour.Save($"{form}-shaken");
    }
}
