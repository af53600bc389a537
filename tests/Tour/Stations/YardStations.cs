static class YardStations
{
    [Station(10)]
    static async Task Yard_by_night(Tour tour)
    {
        await tour.Seconds(1);
        await tour.Save("yard-night");
    }

    [Station(11)]
    static async Task Walk_to_the_temple_stairs(Tour tour)
    {
        var player = Scenes.Find("Player")!;
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        await tour.Until(() => player.Position.Z > 8);
        await tour.Save("yard-walking");
        await tour.Until(() => player.Position.Y > 2.4f);
        Input.Feed(new(InputKind.KeyUp) { Key = Key.W });
        await tour.Seconds(0.6);
        await tour.Save("yard-temple");
    }

    [Station(12)]
    static async Task Seen_from_the_lake(Tour tour)
    {
        var camera = Camera.Main!;
        var player = Scenes.Find("Player")!;
        player.Active = false;
        camera.Object.SetPlace(new(17, 2.2f, 6), Quaternion.Look(new Vector3(0, 11, 60) - new Vector3(14, 2.2f, 6)));
        await tour.Save("yard-lake");
        player.Active = true;
    }
}
