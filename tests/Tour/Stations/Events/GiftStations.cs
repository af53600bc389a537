/*
 * Walks through the almanac's gift, pass and attendance pages as a player would and saves a named
 * picture at each stop. Each station enters an inhabited world of its own, sets the player's state
 * with Arrange before opening the almanac, then turns to an entry by its title. Presses that the
 * realm has to answer are followed by Answered and a short pause, so the picture shows the settled
 * page and not the one before it.
 */
using Qel;

/// <summary>What the almanac gives: the gifts of events, the pass of the season, and the attendance.</summary>
static class GiftStations
{
    const string Daily = "Daily gifts";

    [Station]
    static async Task Gifts_of_seven_ten_and_fourteen_days(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 45");
        // Claimed by a direct call, without the almanac; the answer is awaited before "days 1" is
        // arranged, so the two cannot overtake each other.
        QelEvGift.Claim("1");
        await visit.Answered();
        await visit.Arrange("days 1");
        var almanac = await visit.OpenAlmanac();
        await almanac.TurnTo("Night of a Thousand Lamps");
        await tour.Save("gifts/waiting");
        await almanac.Press("CLAIM");
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("gifts/taken");
        // Each title is paired with the word for its picture, so "Ten Cups of Tea" is saved as
        // gifts/ten-days.
        foreach (var (name, picture) in ((string, string)[])[("Ten Cups of Tea", "ten"), ("The Pilgrim's Fortnight", "fourteen"),
            ("A Bowl for the Road", "one")])
        {
            await almanac.TurnTo(name, Daily);
            await tour.Save($"gifts/{picture}-days");
        }
    }

    [Station]
    static async Task The_pass_in_the_almanac(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 45", "pass points 4400", "kit pass");
        var almanac = await visit.OpenAlmanac();
        await almanac.TurnTo("The Last Lamp");
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("pass-tab/rewards");
        await almanac.Press("ew--ready", 0);
        await visit.Answered();
        await almanac.Press("ACTIVATE");
        await tour.Seconds(0.5);
        await tour.Save("pass-tab/use-your-pass");
        // Return accepts the question that ACTIVATE raised, which is why the question is pictured
        // before the key is pressed.
        await tour.Press(Key.Return);
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("pass-tab/active");
        await almanac.Press("DAILY TASKS");
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("pass-tab/tasks");
    }

    [Station]
    static async Task The_attendance_of_the_month(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        // The four days arranged here make the fifth the next to take; the words "TAKE DAY 5"
        // below must change with this number.
        await visit.Arrange("level 45", "mission days 4");
        var almanac = await visit.OpenAlmanac();
        await almanac.TurnTo("Attendance");
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("attendance/waiting");
        await almanac.Press("TAKE DAY 5");
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("attendance/taken");
    }
}
