/*
 * Turns server replies, read by key through a ReplyReader, into the plain objects of the dailies:
 * the snapshot, the answers to claims and spins, and the lists for the calendar and the wheel. A
 * list travels as a count and numbered keys; ReadList walks the rows and hands a prefix such as m2
 * to a row reader, which adds its own suffixes. Values are kept nearly as sent, so the meaning of
 * a −1 or an empty text is settled by the classes and pages that use them. The methods share no
 * state, but Parse reads the clock and so belongs at the moment of arrival.
 */
using Selvane;

namespace Qel;

// The five replies. None can fail: what is missing or unreadable has its default.
public sealed partial class DailiesSnapshot
{
    /// <summary>
    /// The defaults given here win over the initial values of the fields, because an object
    /// initializer runs after those. receivedAt is what lets the countdowns run without a new
    /// reply: with a reset 60,000 ms after utc, SecondsToReset gives 60 on arrival and 50 ten
    /// seconds later. calDays is held at 1 or more, whatever the server sends.
    /// </summary>
    public static DailiesSnapshot Parse(ReplyReader reply) => new()
    {
        receivedAt = Clock.RealTime,
        missionsOn = reply.Flag("missionsEnabled"),
        calendarOn = reply.Flag("calendarEnabled"),
        spinOn = reply.Flag("spinEnabled"),

        utc = reply.Long("utc"),
        nextResetEpoch = reply.Long("nextResetEpoch"),
        nextWeekResetEpoch = reply.Long("nextWeekResetEpoch"),
        dayKey = reply.Int("dayKey"),
        weekKey = reply.Int("weekKey"),
        monthKey = reply.Int("monthKey"),
        resetHour = reply.Int("resetHour"),
        tzOffsetMin = reply.Int("tzOffsetMin"),

        daily = ReadList(reply, "numMissions", "m", ReadMission),
        weekly = ReadList(reply, "numWeekly", "w", ReadMission),
        chests = ReadList(reply, "numChests", "c", ReadChest),
        weekPoints = reply.Int("weekPoints"),
        rerollCurrency = reply.Int("rerollCurrency"),
        dailySlots = reply.Int("dailySlots", 5),
        weeklySlots = reply.Int("weeklySlots", 5),
        rerollCost = reply.Long("rerollCost"),
        rerollUsed = reply.Flag("rerollUsed"),

        calMonthKey = reply.Int("calMonthKey"),
        calDays = Math.Max(1, reply.Int("calDays", 30)),
        calNextSlot = reply.Int("calNextSlot", 1),
        calStreak = reply.Int("calStreak"),
        calBestStreak = reply.Int("calBestStreak"),
        calTotal = reply.Int("calTotal"),
        calMask = reply.Long("calMask"),
        calClaimedToday = reply.Flag("calClaimedToday"),

        spinFreeAvailable = reply.Flag("spinFreeAvailable"),
        spinPaidItem = reply.Int("spinPaidItem", -1),
        spinPaidCurrency = reply.Int("spinPaidCurrency"),
        spinPityCount = reply.Int("spinPityCount"),
        spinPityN = reply.Int("spinPityN"),
        spinTotal = reply.Int("spinTotal"),
        spinPrizeCount = reply.Int("spinPrizeCount"),
        spinPaidCost = reply.Long("spinPaidCost"),

        badgeCount = reply.Int("badgeCount"),
        minLevel = reply.Int("minLevel"),
        level = reply.Int("level"),
    };

    /// <summary>
    /// A missing slot becomes −1, so that it can be told from slot 0.
    /// </summary>
    public static DailiesResult ParseResult(ReplyReader reply) => new()
    {
        verb = reply.Text("verb"),
        ok = reply.Flag("ok"),
        reason = reply.Text("reason"),
        slot = reply.Int("slot", -1),
    };

    /// <summary>
    /// The index falls back to −1, which the wheel treats as outside its table: SpinTo then
    /// finishes at once without turning, and SetHighlight puts the light out.
    /// </summary>
    public static SpinResult ParseSpin(ReplyReader reply) => new()
    {
        ok = reply.Flag("ok"),
        paid = reply.Flag("paid"),
        pityHit = reply.Flag("pityHit"),
        prizeId = reply.Int("prizeId", -1),
        prizeIndex = reply.Int("prizeIndex", -1),
        pityCount = reply.Int("pityCount"),
        prizeName = reply.Text("prizeName"),
        prizeTier = reply.Text("prizeTier"),
        reason = reply.Text("reason"),
    };

    /// <summary>
    /// For row index 3 the prefix is s3, and ReadDay asks for s3Slot, s3Item and so on.
    /// </summary>
    public static List<CalendarSlot> ParseCalendarSlots(ReplyReader reply) => ReadList(reply, "numSlots", "s", ReadDay);
    /// <summary>
    /// The order of the rows is the order of the sectors, and a spin's prizeIndex points into it,
    /// so the list must not be sorted or filtered.
    /// </summary>
    public static List<SpinPrize> ParseSpinPrizes(ReplyReader reply) => ReadList(reply, "numPrizes", "p", ReadPrize);

    /// <summary>
    /// Serves daily and weekly missions alike; only the prefix differs, and DailyMission.Weekly
    /// tells them apart by slot. An absent target counts as 1, in step with Complete, which also
    /// needs at least one step of progress.
    /// </summary>
    public static DailyMission ReadMission(ReplyReader reply, string prefix) => new()
    {
        slot = reply.Int(prefix + "Slot"),
        id = reply.Int(prefix + "Id"),
        name = reply.Text(prefix + "Name"),
        desc = reply.Text(prefix + "Desc"),
        type = reply.Text(prefix + "Type"),
        progress = reply.Int(prefix + "Progress"),
        target = reply.Int(prefix + "Target", 1),
        points = reply.Int(prefix + "Points"),
        cur = reply.Int(prefix + "Cur"),
        amt = reply.Long(prefix + "Amt"),
        exp = reply.Int(prefix + "Exp"),
        item = reply.Int(prefix + "Item", -1),
        itemCount = reply.Int(prefix + "ItemCount"),
        claimed = reply.Flag(prefix + "Claimed"),
        icon = reply.Text(prefix + "Icon"),
    };

    static DailyChest ReadChest(ReplyReader reply, string prefix) => new()
    {
        tier = reply.Int(prefix + "Tier"),
        name = reply.Text(prefix + "Name"),
        cur = reply.Int(prefix + "Cur"),
        amt = reply.Long(prefix + "Amt"),
        exp = reply.Int(prefix + "Exp"),
        item = reply.Int(prefix + "Item"),
        itemCount = reply.Int(prefix + "ItemCount"),
        claimed = reply.Flag(prefix + "Claimed"),
    };

    /// <summary>
    /// The slot counts from 1 and matches the claim mask through DailiesSnapshot.Slot: day 1 is bit
    /// 0, day 31 is bit 30.
    /// </summary>
    static CalendarSlot ReadDay(ReplyReader reply, string prefix) => new()
    {
        slot = reply.Int(prefix + "Slot"),
        item = reply.Int(prefix + "Item", -1),
        count = reply.Int(prefix + "Count"),
        cur = reply.Int(prefix + "Cur"),
        amt = reply.Long(prefix + "Amt"),
        milestone = reply.Flag(prefix + "Milestone"),
        label = reply.Text(prefix + "Label"),
    };

    /// <summary>
    /// The tier is stored as sent, in any case or spelling; readers pass it through
    /// QelDailiesWheel.Tier before they compare it.
    /// </summary>
    static SpinPrize ReadPrize(ReplyReader reply, string prefix) => new()
    {
        id = reply.Int(prefix + "Id"),
        name = reply.Text(prefix + "Name"),
        item = reply.Int(prefix + "Item", -1),
        count = reply.Int(prefix + "Count"),
        cur = reply.Int(prefix + "Cur"),
        amt = reply.Long(prefix + "Amt"),
        oddsBp = reply.Int(prefix + "OddsBp"),
        tier = reply.Text(prefix + "Tier"),
    };

    /// <summary>
    /// The spread runs the query at once, so the reply is read in full before the list is returned,
    /// and the rows keep the order in which Rows gives them.
    /// </summary>
    static List<T> ReadList<T>(ReplyReader reply, string countKey, string letter, Func<ReplyReader, string, T> read) =>
        [.. reply.Rows(countKey).Select(index => read(reply, $"{letter}{index}"))];
}
