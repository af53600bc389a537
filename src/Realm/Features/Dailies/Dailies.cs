/*
 * Joins missions, chests, calendar and wheel into one feature with common data, day keys and
 * payment. Show has each of them write its fields into one snapshot and return how many rewards
 * wait, from which the badge is summed. A claim asks Hindered, pays through Pay, is recorded if
 * IsGranted accepts the reason, and is then reported. The day, week and month keys all come from
 * Clock.Today, and the saved states compare themselves with these keys to see what has run out.
 */
using static Realm.TextRows;

namespace Realm;

/// <summary>Missions, weekly chests, the month's days and the wheel. From their snapshot a client also learns the time.</summary>
[Feature]
public sealed partial class Dailies : Feature
{
    const string Subtype = "sv.QEL_DAILY", Ok = "Ok", Mailed = "InventoryFullMailed";
    const string MissionsPage = "missions", CalendarPage = "calendar", SpinPage = "spin";

    readonly int minLevel;
    /// <summary>
    /// Held in memory and not saved, so a restart opens the pages again.
    /// </summary>
    readonly HashSet<string> closedPages = [];

    public Dailies(World world) : base(world)
    {
        minLevel = Data.Int("level");
        dailyMissions = [.. Data.Parts("daily").Select(ReadMission)];
        weeklyMissions = [.. Data.Parts("weekly").Select(ReadMission)];
        // The file must name exactly one price, or Single throws and the feature does not start.
        rerollPrice = Data.Goods("reroll").Single();
        chests = [.. Data.Parts("chests").Select(entry => new Chest(entry.Name, entry.Int("points"), new(entry, World.Book)))];
        days = [.. Data.Parts("days").Select(entry => new DailyGift(entry, World.Book))];
        prizes = [.. Data.Parts("prizes").Select(ReadPrize)];
        token = Data.Link("token", "items");
    }

    /// <summary>
    /// A running number of days, so yesterday is one less even across the end of a month.
    /// </summary>
    int DayKey => Clock.Today.DayNumber;
    /// <summary>
    /// The day number of the week's Monday, so seven more is the next weekly reset.
    /// </summary>
    int WeekKey => RealmClock.MondayOf(Clock.Today).DayNumber;
    /// <summary>
    /// Year and month in one number, as 200003 for March 2000. It serves to tell months apart; the
    /// difference of two keys is no count of months.
    /// </summary>
    int MonthKey => Clock.Today.Year * 100 + Clock.Today.Month;

    [Request(Subtype, "verb", "snapshot")]
    void Show(Player player)
    {
        var snapshot = new Properties
        {
            ["utc"] = UnixMs(Clock.Calendar), ["tzOffsetMin"] = 0, ["resetHour"] = 0,
            ["nextResetEpoch"] = StartOf(DayKey + 1), ["nextWeekResetEpoch"] = StartOf(WeekKey + 7),
            ["dayKey"] = DayKey, ["weekKey"] = WeekKey, ["monthKey"] = MonthKey, ["minLevel"] = minLevel, ["level"] = player.Level,
        };
        (string Page, int Waiting)[] pages =
        [
            (MissionsPage, WriteMissions(player, snapshot) + WriteChests(player, snapshot)),
            (CalendarPage, WriteCalendar(player, snapshot)),
            (SpinPage, WriteWheel(player, snapshot)),
        ];
        foreach (var (page, _) in pages) snapshot[$"{page}Enabled"] = Flag(!closedPages.Contains(page));
        // Closed or locked pages still have their fields written, but their rewards are left out
        // of the badge.
        snapshot["badgeCount"] = pages.Where(one => Hindered(player, one.Page) is null).Sum(static one => one.Waiting);
        player.Tell("qelDaily.snapshot", snapshot);
    }

    /// <summary>Or its countdowns would stand at zero until it asks again.</summary>
    [On] void Renew(DayTurned day) => Show(day.Player);

    [On]
    void Unlock(Levelled rise)
    {
        // Compares before and after the rise, so the snapshot goes out just when the level needed
        // is crossed. With 10 needed, 9 to 11 sends it and 11 to 12 does not.
        if (rise.Player.Level >= minLevel != rise.Player.Level - rise.Count >= minLevel) Show(rise.Player);
    }

    /// <summary>Switches "missions", "calendar" or "spin" off for everybody, and on again.</summary>
    [Practice("mission page")]
    void SwitchPage(Player player, string page)
    {
        if (page is not (MissionsPage or CalendarPage or SpinPage)) throw new Refusal("The pages are missions, calendar and spin.");
        // Remove returns false for a page that was open, so the same command closes and opens.
        if (!closedPages.Remove(page)) closedPages.Add(page);
        Show(player);
    }

    /// <summary>
    /// Null means that nothing stands in the way. Callers put their action behind ??, so it does
    /// not run when a reason comes back.
    /// </summary>
    string? Hindered(Player player, string page) => closedPages.Contains(page) ? "Disabled" : player.Level < minLevel ? "LevelLocked" : null;

    /// <summary>Closes a deal with a gift added to it, and gives the reason to answer with.</summary>
    string Pay(Player player, DailyGift gift, Deal? begun = null)
    {
        // A deal already begun brings its cost along, so that cost and gift close together.
        var deal = (begun ?? Ledger.Deal()).OrByMail();
        foreach (var (name, count) in gift.Goods) deal.Give(player, name, count);
        if (!deal.Close()) return deal.Hindrance.ToString();
        // Experience is no part of the deal and has to wait until it has closed, or a refused
        // claim would still give it.
        if (gift.Experience > 0) World.Get<Combat>().GiveExperience(player, gift.Experience);
        return deal.WasMailed ? Mailed : Ok;
    }

    /// <summary>
    /// A mailed gift counts as paid. Otherwise it could be claimed a second time.
    /// </summary>
    static bool IsGranted(string reason) => reason is Ok or Mailed;

    /// <summary>The client reads a reward from the snapshot before, so the answer goes first.</summary>
    void Answer(Player player, string verb, int slot, string reason)
    {
        player.Tell("qelDaily.result", new() { ["verb"] = verb, ["ok"] = Flag(IsGranted(reason)), ["reason"] = reason, ["slot"] = slot });
        Show(player);
    }

    /// <summary>
    /// Missing or unreadable data gives -1, a slot that no mission is dealt, so it ends as BadSlot.
    /// </summary>
    static int SlotIn(Properties request) => int.TryParse(request.Find<string>("data"), out var slot) ? slot : -1;
    static long StartOf(int day) => UnixMs(DateOnly.FromDayNumber(day).ToDateTime(TimeOnly.MinValue));
}
