/// <summary>Taking what was found, and telling the world of it.</summary>
static class FindsStations
{
    [Station]
    static async Task A_corpse_is_looted(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Sent ahead of the search, so that the command has reached the realm before the corpse is
        // opened.
        await visit.Try("luck win");
        var window = await visit.SearchCorpse();
        await tour.Seconds(1);
        await tour.Save("overlay/loot");
        await tour.Click(window.Need("lt_all"));
        // The click merely sends the wish to take all; the picture must wait for the realm's
        // answer to show the emptied window.
        await visit.Answered();
        await tour.Seconds(0.6);
        await tour.Save("overlay/loot-emptied");
    }

    [Station]
    static async Task A_post_is_written(Tour tour)
    {
        var visit = await tour.EnterWorld();
        (await visit.Receive("Electronic Bulletin Board", 3)).Activate();
        await tour.Seconds(0.5);
        await tour.Type("Moon Iron Ore, 40 Verida apiece");
        await tour.Save("overlay/board-composer");
        await tour.Click(visit.Above("ov_board_post"));
        await tour.Seconds(6);
        await tour.Save("overlay/board-post");
    }

    [Station]
    static async Task A_node_is_harvested_while_the_party_rolls(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var window = await visit.Harvest();
        await tour.Seconds(0.6);
        await tour.Save("overlay/gathering");
        // The pattern fails both while no such row exists and while one exists unshown, so this
        // wait covers both.
        await tour.Until(() => window.Root.FindByClass("lrow") is { IsShown: true }, what: "the yield comes");
        await tour.Seconds(0.6);
        await tour.PointAt(window.Root.FindByClass("lrow")!);
        await tour.Seconds(0.8);
        await tour.Save("overlay/yield-read");
        // Moves the pointer off the row, without a click, before the dice come up.
        await tour.PointAt(window.Need("gl_all"));
        await visit.Try("dice Moth Dagger");
        await tour.Seconds(2);
        await tour.Save("overlay/gathered-and-dice");
        // The dice window is there because of the command two seconds earlier; without it,
        // Instance would be null here.
        await tour.Click(Qel.QelLootDice.Instance!.Get<Document>()!.Root!.Need("loot_roll"));
        await tour.Seconds(9);
        await tour.Save("overlay/dice-rolled");
    }
}
