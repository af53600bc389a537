using Qel;

static class GuildStations
{
    [Station]
    static async Task The_gate_without_an_ashram(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.OpenAshram();
        await tour.Save("guild/register");

        await visit.Press(visit.House("THE CLOSED HAND").Need("act"));
        await visit.FillIn(visit.Ashram.Need("gl_askf"), "I carry my own lamp, and I am never late.");
        await tour.Save("guild/petition");
        await visit.AgreeInAshram();
        await visit.Press(visit.House("REED AND HERON").Need("act"));
        await visit.AgreeInAshram();
        await tour.Seconds(3);
        await visit.Press(visit.Ashram.Need("gl_tab1"));
        await tour.Save("guild/petitions-sent");

        await visit.Press(visit.Ashram.Need("gl_tab2"));
        await tour.Save("guild/founding-empty");
        await visit.FillIn(visit.Ashram.Need("gl_name"), "Night Herons");
        await visit.Press(visit.Ashram.Need("gl_munopen"));
        await tour.Seconds(1);
        await tour.Save("guild/designer");
    }

    [Station]
    static async Task The_hall_of_Lotus(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 1");
        await visit.OpenAshram();
        await tour.Save("guild/roster");
        foreach (var (room, picture) in new[]
            { ("QUESTS", "exams"), ("DUNGEON", "dungeon"), ("TREASURY", "treasury"), ("STORES", "stores"), ("PETITIONS", "petitions"), ("FORTRESS WAR", "war") })
        {
            await visit.ChooseRoom(room);
            await visit.Answered();
            await tour.Seconds(3);
            await tour.Save($"guild/{picture}");
        }
    }
}
