using Selvane;

static class QualityStations
{
    /// <summary>With <c>--quality</c> any other station shows its place at that level.</summary>
    [Station(Scene = "Yard")]
    static async Task From_the_plainest_picture_to_the_finest(Tour tour)
    {
        BodyStations.Place("Bodies/Man/Guard", "Stand", 0, new(0, 0, -6), 0);
        await tour.Seconds(1);
        foreach (var level in Resources.Load<GeneralSettings>("Settings/GeneralSettings")!._defaultQualitySettings)
        {
            if (level.name is not ("Very Low" or "Medium" or "Ultra")) continue;
            level.Apply();
            await tour.Save($"quality-{level.name.Replace(' ', '-').ToLowerInvariant()}");
        }
    }

    /// <summary>Put one after another, these show whether a shadow flickers, crawls or leaves its feet.</summary>
    [Station(Scene = "Yard")]
    static async Task Shadows_under_a_moving_camera(Tour tour)
    {
        Resources.Load<GeneralSettings>("Settings/GeneralSettings")!._defaultQualitySettings.Find(static level => level.name == "High")!.Apply();
        Quality.ImagePasses = false;
        BodyStations.Place("Bodies/Man/Guard", "Stand", 0, new(0, 0, -6), 0);
        await tour.Seconds(1);
        for (var step = 0; step < 4; step++)
            await tour.SaveFrom($"quality-moving-{step}", new(1.5f - step * 0.05f, 2.2f, -10.5f + step * 0.05f), new(0, 0.6f, -5));
    }
}
