/*
 * Paints the month's ladder, today's prize and the claim button from the snapshot, with the prizes
 * taken from MonthDays. Paint turns each day into a DayCard, the keyed list hands it to ShowDay,
 * and a press comes back through PressDay. Prizes arrive separately from the snapshot, so a day
 * may have none yet and each method that takes one has to cope with null or be called only when it
 * is there.
 */
using static Qel.DailiesWording;

namespace Qel;

/// <summary>The month's ladder: one day can be claimed on each day of the server.</summary>
sealed class MonthPage : DailiesPage
{
    const int MostCards = 62, DaysOfAWeek = 7;

    sealed record DayCard(int Day, CalendarSlot? Def, bool IsDone, bool IsToday, bool IsHero);

    readonly MonthDays month;
    readonly Action<Element, DailyReward> describe;
    readonly KeyedList<int, DayCard> dayCards;

    public MonthPage(Wiring wiring, Element root, DailiesDesk desk, MonthDays month, Action<Element, DailyReward> describe)
        : base(root, "month", desk)
    {
        this.month = month;
        this.describe = describe;
        dayCards = new(Parts["dl_month_grid"], "dailies/day", static card => card.Day, ShowDay) { SelectedClass = null, Clicked = PressDay };
        wiring.Tap(Parts["dl_month_claim"], month.ClaimCalendar);
        QelDragScroll.Enable(Parts.Get<ScrollView>("dl_month_scroll"));
    }

    public override string Subtitle => "THE THIRTY-DAY LADDER";
    public override string Ground => "shambala";

    public override bool IsOn(DailiesSnapshot snapshot) => snapshot.calendarOn;

    /// <summary>
    /// The arms are tried in order: the one with a streak must stand before the plain "Claimed
    /// today", which would match it too. In the last arm the day is capped, so a next day of 31 in
    /// a month of 30 reads "Day 30 of 30".
    /// </summary>
    public override (int Waiting, string Line) Standing(DailiesSnapshot snapshot) => snapshot switch
    {
        { CalClaimable: true } => (1, $"Day {snapshot.calNextSlot} is ready"),
        { calClaimedToday: true, calStreak: >= 2 } => (0, $"Claimed today  ·  {snapshot.calStreak} days running"),
        { calClaimedToday: true } => (0, "Claimed today"),
        _ => (0, $"Day {Math.Min(snapshot.calNextSlot, snapshot.calDays)} of {snapshot.calDays}"),
    };

    protected override void Paint(DailiesSnapshot snapshot)
    {
        var days = snapshot.calDays;
        var next = Math.Clamp(snapshot.calNextSlot, 1, snapshot.calDays);
        // One or two days beyond the last full week share a row.
        var lastPlain = days % DaysOfAWeek is 1 or 2 ? days - days % DaysOfAWeek : days;
        // Days after lastPlain become hero cards. With 30 days the remainder is 2, lastPlain is
        // 28, and 29 and 30 are heroes; with 31 the remainder is 3 and none is. No day counts as
        // today once today's claim is made.
        dayCards.Show(Enumerable.Range(1, Math.Min(days, MostCards)).Select(day =>
            new DayCard(day, month.Def(day), snapshot.Slot(day), !snapshot.Slot(day) && day == next && !snapshot.calClaimedToday, day > lastPlain)));

        // Counted from the cards just shown, so it has to come after Show.
        var claimed = dayCards.Items.Count(static card => card.IsDone);
        Parts.Set("dl_month_claimed", $"{claimed} / {days} claimed");
        Parts.Set("dl_month_count", $"{claimed} / {days}");
        Parts["dl_month_fill"].FillTo(claimed, days);
        // The last day's label goes before its reward text; without a prize for that day the line
        // is left empty.
        var top = month.Def(days) is { } last ? (last.label.Length > 0 ? last.label : RewardText(last)) : null;
        Parts.SetPlain("dl_month_ms_name", top is null ? "" : $"DAY {days}  ·  {top}");
        Stats("dl_month_stats",
            ($"{snapshot.calStreak}", snapshot.calStreak > 0), ($"{snapshot.calBestStreak}", false), ($"{snapshot.calTotal}", false));
        PaintToday(snapshot, next);
    }

    void PaintToday(DailiesSnapshot snapshot, int day)
    {
        var def = month.Def(day);
        var isTaken = snapshot.calClaimedToday;
        var claimable = snapshot.CalClaimable && !Desk.Locked;
        Parts["dl_month_today"].Classes.Set("mo__today--taken", isTaken);
        Parts["dl_month_today_ico"].Style.BackgroundImage = DayIcon(def, "reward_pouch");
        Parts.SetPlain("dl_month_today_name", isTaken ? "Claimed for today" : def is null ? $"Day {day}" : SlotName(def));
        Parts.Set("dl_month_today_qty", isTaken || def is null ? "" : SlotQuantity(def));
        var caption = isTaken ? "CLAIMED TODAY" : claimable ? $"CLAIM DAY {day}" : "NOTHING TO CLAIM";
        // While the claim is awaited the caption stays "CLAIM DAY", and only the button is
        // disabled.
        Offer("dl_month_claim", caption, claimable && !Desk.Awaited.Has(MonthDays.ClaimCalendarVerb));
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
        // IsDone is tested first because WasJustClaimed spends its mark. A paint between the
        // claim's result and the snapshot that marks the day as done would otherwise use up the
        // reveal unseen.
        if (day.IsDone && month.WasJustClaimed(day.Day)) QelDailiesFx.RewardReveal.Play(card.Need("reveal"));
    }

    void PressDay(DayCard day, Click click)
    {
        // Today's card claims only while a claim is open; otherwise a press describes the prize,
        // and a day without one does nothing.
        if (day.IsToday && Desk.Snap is { CalClaimable: true }) month.ClaimCalendar();
        else if (day.Def is { } def) describe(dayCards.RowOf(day.Day)!, DailyReward.Of(def));
    }

    string SlotName(CalendarSlot day) => day switch
    {
        { label.Length: > 0 } => day.label,
        { item: >= 1 } => Source.ItemName(day.item),
        { cur: >= 1 } => Source.CurrencyName(day.cur),
        _ => "Reward",
    };

    /// <summary>
    /// A currency with an amount shows that amount. Failing that, an item shows its count, at least
    /// "x1" even when the count is 0, and a day with neither shows nothing.
    /// </summary>
    static string SlotQuantity(CalendarSlot day) =>
        day is { cur: > 0, amt: > 0 } ? Amount(day.amt) : day.item < 1 ? "" : $"x{Math.Max(1, day.count)}";

    /// <summary>
    /// The pattern asks for at least one part, so a day without rewards gets the fixed words
    /// instead of an empty text.
    /// </summary>
    string RewardText(CalendarSlot day) => DailyReward.Of(day).Parts.ToArray() is [_, ..] parts
        ? string.Join(" + ", parts.Select(part => part.WordsIn(Source)))
        : "no reward row";

    Picture? DayIcon(CalendarSlot? day, string fallback)
    {
        if (day is null) return Kit(fallback);
        var art = day.item < 1 ? DailyReward.CurrencyArt(day.cur) : day.milestone ? "lotus_chest" : null;
        // The reward's own icon comes first. Without it, a currency day uses the currency's art, a
        // milestone item the chest, and any other item the caller's fallback.
        return DailyReward.Of(day).IconIn(Source) ?? Kit(art ?? fallback);
    }
}
