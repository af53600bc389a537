/*
 * Fires two guild celebrations in turn, picturing each 0.3 seconds after it starts and waiting 1.2
 * seconds more so that their lights do not mix.
 */
using Qel;

static class CelebrationStations
{
    [Station]
    static async Task Bursts_of_light_for_what_the_guild_reaches(Tour tour)
    {
        await tour.EnterWorld();
        foreach (var (kind, name) in new[] { ("GuildDungeonCleared", "largest"), ("GuildRecipeCrafted", "smallest") })
        {
            QelGuildFX.Fire(kind);
            await tour.Seconds(0.3);
            await tour.Save($"guild/burst-{name}");
            await tour.Seconds(1.2);
        }
    }
}
