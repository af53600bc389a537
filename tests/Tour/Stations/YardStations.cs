static class YardStations
{
    [Station(10)]
    static async Task Yard_by_night(Tour tour)
    {
        await tour.Seconds(1);
        await tour.Save("yard-night");
    }
}
