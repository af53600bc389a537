/*
 * Shows the month's rewards as one card a day and claims today's. The snapshot tells which days
 * are done and which is next, while calSlots holds the rewards, which FollowMonth requests when
 * the month changes and OnCalendarSlots receives. The snapshot can be painted before the rewards
 * are there, so Def's callers handle null. PaintMonth joins both into DayCards, ShowDay draws
 * them, and the button or a press on today's card leads to ClaimCalendar.
 */
using static Qel.DailiesWording;

namespace Qel;

// The month's ladder: one day can be claimed on each day of the server.
public sealed partial class QelDailiesWindow
{
    const string ClaimCalendarVerb = "claimCalendar";
    const int MostCards = 62, DaysOfAWeek = 7;

    sealed record DayCard(int Day, CalendarSlot? Def, bool IsDone, bool IsToday, bool IsHero);

    List<CalendarSlot> calSlots = [];
    KeyedList<int, DayCard> dayCards = null!;
    /// <summary>
    /// The month whose rewards were last followed, and the day whose reveal is to play once its
    /// card shows as claimed; -1 for none in both.
    /// </summary>
    int prizesMonthKey = -1, pendingRevealSlot = -1;

    CalendarSlot? Def(int day) => calSlots.Find(slot => slot.slot == day);

    void BuildMonth(Wiring wiring)
    {
        dayCards = new(Need("dl_month_grid"), "dailies/day", static card => card.Day, ShowDay) { SelectedClass = null, Clicked = PressDay };
        wiring.Tap(Need("dl_month_claim"), ClaimCalendar);
        QelDragScroll.Enable(Need<ScrollView>("dl_month_scroll"));
    }

    /// <summary>Days that are held belong to the month before, also while the window is closed.</summary>
    void FollowMonth(DailiesSnapshot snapshot)
    {
        // The key is stored before anything is requested, so further snapshots of the same month
        // do not ask again.
        if (!snapshot.calendarOn || snapshot.monthKey == prizesMonthKey) return;
        prizesMonthKey = snapshot.monthKey;
        if (IsUp || calSlots.Count > 0) source.RequestCalendarSlots();
    }

    void OnCalendarSlots(List<CalendarSlot> days)
    {
        calSlots = days;
        QelAttendance.Raise();
        PaintSoon();
    }

    void PaintMonth(DailiesSnapshot snapshot)
    {
        var days = snapshot.calDays;
        // The server's next day is held within the month, so that one card can be today's. calDays
        // has to be at least 1, as Math.Clamp throws when its upper bound is below the lower.
        var next = Math.Clamp(snapshot.calNextSlot, 1, snapshot.calDays);
        // One or two days beyond the last full week share a row.
        var lastPlain = days % DaysOfAWeek is 1 or 2 ? days - days % DaysOfAWeek : days;
        // With 30 days lastPlain is 28, so days 29 and 30 become hero cards; with 31 three days
        // are left over and none does. Today's card exists only until the day's claim is made.
        dayCards.Show(Enumerable.Range(1, Math.Min(days, MostCards)).Select(day =>
            new DayCard(day, Def(day), snapshot.Slot(day), !snapshot.Slot(day) && day == next && !snapshot.calClaimedToday, day > lastPlain)));

        // Counted from the list's own items, so Show has to come first.
        var claimed = dayCards.Items.Count(static card => card.IsDone);
        Set("dl_month_claimed", $"{claimed} / {days} claimed");
        Set("dl_month_count", $"{claimed} / {days}");
        Need("dl_month_fill").FillTo(claimed, days);
        // The last day stands for the month's top prize, by its label or else by its rewards. The
        // line stays empty until that day's entry is known.
        var top = Def(days) is { } last ? (last.label.Length > 0 ? last.label : RewardText(last)) : null;
        SetPlain("dl_month_ms_name", top is null ? "" : $"DAY {days}  ·  {top}");
        Stats("dl_month_stats",
            ($"{snapshot.calStreak}", snapshot.calStreak > 0), ($"{snapshot.calBestStreak}", false), ($"{snapshot.calTotal}", false));
        PaintToday(snapshot, next);
    }

    void PaintToday(DailiesSnapshot snapshot, int day)
    {
        var def = Def(day);
        var isTaken = snapshot.calClaimedToday;
        var claimable = snapshot.CalClaimable && !Locked;
        Need("dl_month_today").Classes.Set("mo__today--taken", isTaken);
        Need("dl_month_today_ico").Style.BackgroundImage = DayIcon(def, "reward_pouch");
        SetPlain("dl_month_today_name", isTaken ? "Claimed for today" : def is null ? $"Day {day}" : SlotName(def));
        Set("dl_month_today_qty", isTaken || def is null ? "" : SlotQuantity(def));
        var caption = isTaken ? "CLAIMED TODAY" : claimable ? $"CLAIM DAY {day}" : "NOTHING TO CLAIM";
        // The calendar's claim has no slot of its own and is kept under 0, so one entry blocks the
        // button whichever day is next.
        Offer("dl_month_claim", caption, claimable && !awaited.Has(ClaimCalendarVerb));
    }

    void ShowDay(Element card, DayCard day)
    {
        var def = day.Def;
        var isAhead = !day.IsDone && !day.IsToday;
        card.Name = $"dl_mo_{day.Day}";
        card.Tooltip = def is null ? "" : $"Day {day.Day}: {RewardText(def)}";
        card.Classes.Set("rc--hero", day.IsHero);
        card.Classes.Set("rc--ms", def is { milestone: true });
        card.Classes.Set("rc--done", day.IsDone);
        card.Classes.Set("rc--today", day.IsToday);
        card.Classes.Set("rc--lock", isAhead);
        card.Need("icon").Style.BackgroundImage = DayIcon(def, def is { milestone: true } ? "lotus_chest" : "reward_pouch");
        card.Need<Label>("day").Text = $"DAY {day.Day}";
        card.Need<Label>("name").Plain = def is null ? "—" : QelLocalize.T(SlotName(def));
        card.Need<Label>("quantity").Text = def is null ? "" : SlotQuantity(def);
        // The reveal waits for a paint that shows the day as done, and resetting the field keeps
        // later paints from playing it again.
        if (day.Day != pendingRevealSlot || !day.IsDone) return;
        pendingRevealSlot = -1;
        QelDailiesFx.RewardReveal.Play(card.Need("reveal"));
    }

    void PressDay(DayCard day, Click click)
    {
        // Today's card claims while the snapshot allows it. Any other card explains its reward, or
        // does nothing while its entry is unknown.
        if (day.IsToday && snap is { CalClaimable: true }) ClaimCalendar();
        else if (day.Def is { } def) Describe(dayCards.RowOf(day.Day)!, DailyReward.Of(def));
    }

    void ClaimCalendar()
    {
        if (snap is not { CalClaimable: true }) return;
        // A claim without an answer for 8 seconds is dropped first; otherwise Begin would still
        // find it and refuse the new try.
        awaited.DropOverdue();
        if (awaited.Begin(ClaimCalendarVerb)) source.ClaimCalendar();
        PaintSoon();
    }

    string SlotName(CalendarSlot day) => day switch
    {
        { label.Length: > 0 } => day.label,
        { item: >= 1 } => source.ItemName(day.item),
        { cur: >= 1 } => source.CurrencyName(day.cur),
        _ => "Reward",
    };

    /// <summary>
    /// Currency shows its bare amount, as the name stands beside it. An item shows at least "x1",
    /// even with a count of 0, and a day with neither shows nothing.
    /// </summary>
    static string SlotQuantity(CalendarSlot day) =>
        day is { cur: > 0, amt: > 0 } ? Amount(day.amt) : day.item < 1 ? "" : $"x{Math.Max(1, day.count)}";

    /// <summary>
    /// Several parts are joined, as in "Small Amrita x3 + 500" followed by the currency's name.
    /// </summary>
    string RewardText(CalendarSlot day) => DailyReward.Of(day).Parts.ToArray() is [_, ..] parts
        ? string.Join(" + ", parts.Select(Words))
        : "no reward row";

    string Words(DailyReward part) =>
        part.HasCurrency ? $"{Amount(part.Amt)} {source.CurrencyName(part.Cur)}" : Counted(source.ItemName(part.Item), part.Count);

    Picture? DayIcon(CalendarSlot? day, string fallback)
    {
        if (day is null) return Kit(fallback);
        // Used only when the reward has no icon of its own: currency gets its own art, a milestone
        // item the chest, and the rest the caller's fallback.
        var art = day.item < 1 ? DailyReward.CurrencyArt(day.cur) : day.milestone ? "lotus_chest" : null;
        return DailyReward.Of(day).IconIn(source) ?? Kit(art ?? fallback);
    }
}
