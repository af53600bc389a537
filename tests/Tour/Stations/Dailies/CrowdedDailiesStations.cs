/*
 * Feeds the dailies and ledger windows with extreme messages and pictures how they hold up. The
 * windows are opened first, and the messages are then told to the client directly, so the realm
 * needs no such missions or prizes. Snapshot and Prizes build the tables from the same long name
 * and great number, and the local Picture turns to a page and saves it.
 */
using Qel;

/// <summary>The dailies and the ledger when the server sends long names, great numbers, and too many prizes or too few.</summary>
static class CrowdedDailiesStations
{
    /// <summary>
    /// Just under the largest int, 2,147,483,647: it fits by itself, but adding two of them as int
    /// would overflow.
    /// </summary>
    const int Huge = 2_000_000_000;

    /// <summary>
    /// Eight times 25 characters gives 200, and the tags show whether a name from the server is
    /// taken as markup.
    /// </summary>
    static readonly string LongName = string.Concat(Enumerable.Repeat("Lamp of <b>the</b> Ford, ", 8));

    [Station]
    static async Task Long_names_and_forty_prizes(Tour tour)
    {
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        await visit.Try("level 62");
        var dailies = await visit.OpenDailies();
        await visit.BeTold("qelDaily.snapshot", Snapshot());
        await tour.Save("crowded/missions");
        await Picture(dailies, "dl_nav_chest", "chest");

        await visit.BeTold("qelDaily.calendarSlots", new() { ["numSlots"] = 1, ["s0Slot"] = 1, ["s0Label"] = LongName, ["s0Item"] = 999 });
        await Picture(dailies, "dl_nav_month", "month");
        await visit.BeTold("qelDaily.spinPrizes", Prizes(1));
        await Picture(dailies, "dl_nav_spin", "one-prize");
        await visit.BeTold("qelDaily.spinPrizes", Prizes(40));
        // Reduced motion must be on before the result is told. The card is then up after 0.8
        // seconds, while a wheel in full motion is still turning at 1.2.
        CalmMotion.IsOn = true;
        // Index 0 is the legendary prize with the long name, the hardest one for the card to fit.
        await visit.BeTold("qelDaily.spinResult", new() { ["ok"] = 1, ["reason"] = "Ok", ["prizeIndex"] = 0 });
        await tour.Seconds(0.8);
        await tour.Save("crowded/obtained");
        // Lets the card go away, so that it does not cover the wheel with its forty prizes.
        await tour.Seconds(2.6);
        await tour.Save("crowded/forty-prizes");
        await Picture(dailies, "dl_pool_btn", "chances");
        QelDailiesWindow.Close();

        var ledger = await visit.OpenLedger();
        // The value is one short of the maximum, 1,999,999,999 of 2,000,000,000, so the deed is as
        // near to done as it can be without being done.
        await visit.BeTold("sv.ACHIEVEMENTS_UPDATE", new()
        {
            ["num"] = 1, ["id0"] = 77, ["name0"] = LongName, ["desc0"] = LongName, ["value0"] = Huge - 1, ["max0"] = Huge, ["active0"] = false,
        });
        await Picture(ledger, "lg_ch_4", "ledger");

        async Task Picture(Counter window, string control, string name)
        {
            await window.Click(control);
            await tour.Seconds(0.6);
            await tour.Save($"crowded/{name}");
        }
    }

    /// <summary>
    /// The keys carry the row in their name, m0 for the first mission and c0 for the first chest,
    /// and numMissions and numChests must agree with the rows given.
    /// </summary>
    static Realm.Properties Snapshot() => new()
    {
        ["missionsEnabled"] = 1, ["calendarEnabled"] = 1, ["spinEnabled"] = 1, ["weekPoints"] = Huge, ["calDays"] = 62,
        ["calStreak"] = Huge, ["spinTotal"] = Huge, ["spinPityN"] = Huge, ["spinPaidCurrency"] = 999, ["spinPaidCost"] = (long)Huge,
        ["numMissions"] = 1, ["m0Name"] = LongName, ["m0Desc"] = LongName, ["m0Progress"] = Huge, ["m0Target"] = Huge, ["m0Points"] = Huge,
        ["m0Cur"] = 999, ["m0Amt"] = (long)Huge, ["m0Exp"] = Huge, ["m0Item"] = 999, ["m0ItemCount"] = Huge,
        ["numChests"] = 1, ["c0Name"] = LongName, ["c0Tier"] = Huge, ["c0Exp"] = Huge,
    };

    /// <summary>The first is the legendary one.</summary>
    static Realm.Properties Prizes(int count)
    {
        var table = new Realm.Properties { ["numPrizes"] = count, ["p0Name"] = LongName, ["p0Tier"] = "legendary" };
        for (var row = 0; row < count; row++)
        {
            table[$"p{row}Id"] = row + 1;
            // Whole-number division shares out 10,000 evenly: one prize gets 10,000 and each of
            // forty gets 250. A count that does not divide loses the rest, so three get 3,333
            // each. With a count of zero the loop does not run, and nothing is divided.
            table[$"p{row}OddsBp"] = 10_000 / count;
            table[$"p{row}Cur"] = row % 2 == 0 ? DailyReward.Coins : DailyReward.Tokens;
            table[$"p{row}Amt"] = 100L * (row + 1);
        }
        return table;
    }
}
