/// <summary>
/// Loads the login and the character selection in turn, and pictures each once its load is done and
/// a short wait has passed.
/// </summary>
static class StartStations
{
    [Station(200)]
    static async Task Login_and_characters(Tour tour)
    {
        foreach (var scene in new[] { "Login", "CharacterSelection" })
        {
            var load = Scenes.Load(scene);
            await tour.Until(() => load.IsDone);
            // The login comes out from under its veil.
            await tour.Seconds(scene == "Login" ? 3 : 0.5);
            await tour.Save("scene-" + scene);
        }
    }
}
