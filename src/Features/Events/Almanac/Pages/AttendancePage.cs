/*
 * Paints the attendance page: a note and two ladders of days. PaintAttendance reads the month's
 * ladder from QelAttendance, asks once for its slots if they are missing, and refills the body.
 * Ladder draws both: a lit one has figures, a foot with the claim button and its rewards, while a
 * dark one has a reason and bare days. Call Open when the page is opened, so that the slots may be
 * asked for again; PaintAttendance may run as often as needed.
 */
using static Qel.KitElements;

namespace Qel;

/// <summary>The attendance: the month's ladder of the dailies, and a short one that no server has yet.</summary>
sealed class AttendancePage(Element page)
{
    /// <summary>More than a page should list.</summary>
    const int MostDays = 62;
    /// <summary>
    /// The number of days drawn until the server has named its own.
    /// </summary>
    const int UsualDays = 30;

    /// <summary>
    /// Set before the request goes out and cleared by Open, so repeated paints ask no more than
    /// once per opening.
    /// </summary>
    bool hasAsked;

    /// <summary>A server whose calendar lists no days would be asked again after each answer.</summary>
    public void Open() => hasAsked = false;

    public void PaintAttendance()
    {
        page.Need<Label>("al_roomnote").Text = "Attendance is simply being here. "
            + "The thirty-day ladder is the server's own, the same one the DAILIES window keeps: one row, one claim, two doors. "
            + "Nothing here can be taken twice.";
        var month = QelAttendance.Month;
        // Asks only when the server has answered that the ladder is on but its slots are null or
        // empty.
        if (month is { Known: true, Enabled: true, Slots: null or { Count: 0 } } && !hasAsked)
        {
            hasAsked = true;
            month.RequestSlots();
        }
        // A ladder of 28 days draws 28 and one of 90 is cut to 62; with no ladder, or 0 days, 30
        // are drawn. The second ladder is given null, so it stays dark.
        page.Need("al_body").Refill(
            Ladder(month, "THIRTY DAYS", month is { Days: > 0 } ? Math.Min(month.Days, MostDays) : UsualDays,
                "The month's attendance. Miss a day and the streak starts again; the days you already took stay taken.",
                month is null ? "The daily-tasks window is not in this scene, so its ladder cannot be read from here."
                : month.Known ? "The server has the monthly ladder switched off." : "Waiting for the server's answer."),
            Ladder(null, "SEVEN DAYS", 7, "A short ladder for a new name and for one coming back, taken one day at a time.",
                "No seven-day ladder is on any wire yet. The days are drawn empty on purpose: not one of them carries a reward, "
                + "because nobody has promised one."));
    }

    /// <param name="why">Said where the server has no such ladder, or has not told of it.</param>
    static Element Ladder(QelAttendance.ILadder? ladder, string title, int days, string sub, string why)
    {
        // Anything but a known and enabled ladder counts as none. All that follows reads lit, so a
        // switched-off ladder shows no figures, rewards or claim.
        var lit = ladder is { Known: true, Enabled: true } ? ladder : null;
        var today = QelAttendance.Today(lit);
        return Group("k-card ld",
            Group("ld__h",
                Group("ld__id", Words(title, "t-h2"), Words(sub, "t-small")),
                lit is null
                    ? null
                    : Group("ld__stats", Stat(lit.Streak, "STREAK"), Stat(lit.Best, "BEST"), Stat(lit.Total, "TAKEN IN ALL"))),
            lit is null ? Words(why, "ld__dark") : Foot(lit, today),
            Group("ld__days", Enumerable.Range(1, days).Select(day => Day(lit, day, today)))).With("ld--dark", lit is null);
    }

    static Element Stat(int value, string key) => Group("ld__stat", Words(QelNum.N(value), "ld__statv num"), Words(key, "ld__statk"));

    /// <summary>
    /// Called with a lit ladder only. A day that waits comes before "taken today", so the button
    /// offers it whenever today is above 0.
    /// </summary>
    static Element Foot(QelAttendance.ILadder ladder, int today)
    {
        var (note, verb) = today > 0 ? ($"Day {today} is waiting for you.", $"TAKE DAY {today}")
            : ladder.ClaimedToday ? ("Today is taken. The next day opens when the server's day turns.", "TAKEN TODAY")
            : ("Nothing is waiting on this ladder.", "NOTHING TO TAKE");
        // With nothing to take the button stays in its place, but has no action.
        var button = Verb(verb, "k-b ld__claim", today > 0 ? Take : null).With("k-b--go", today > 0);
        return Group("ld__foot", Words(note, "t-body"), Spacer(), button);

        void Take()
        {
            // The day may have turned since it was painted.
            if (QelAttendance.Today(ladder) == 0) return;
            QelUIAudio.Confirm();
            ladder.Claim();
        }
    }

    static Element Day(QelAttendance.ILadder? ladder, int day, int today)
    {
        // Slots are found by their own number, not by their place in the list, so gaps and another
        // order do no harm. A day without one gives null.
        var slot = ladder?.Slots?.FirstOrDefault(slot => slot.slot == day);
        var isTaken = QelAttendance.Taken(ladder, day);
        var icon = Group("k-ico dy__i");
        // A slot can only come from a ladder, hence the "ladder!" here and below. An item goes
        // before a currency if both are set.
        if (slot is not null) LateIcon.Show(icon, () => slot.item > 0 ? ladder!.ItemIcon(slot.item) : ladder!.CurrencyIcon(slot.cur));
        // The slot's label wins, then the item's name, then the currency's; with none of them the
        // line stays empty.
        var name = slot is null
            ? ""
            : Either(slot.label, slot.item > 0 ? ladder!.ItemName(slot.item) : slot.cur > 0 ? ladder!.CurrencyName(slot.cur) : "");
        // "Taken" goes before "today" in the heading, and a day already taken is not marked as the
        // current one.
        return Group("dy",
            Words(isTaken ? QelLocalize.T("TAKEN", "Reward") : day == today ? "TODAY" : $"DAY {day}", "dy__n num"),
            Group("k-well dy__w", icon, Words(AmountOf(ladder, slot), "k-count num"), isTaken ? EventWells.TakenMark() : null),
            Words(name, "dy__lbl"))
            .With("dy--mile", slot is { milestone: true }).With("dy--taken", isTaken).With("dy--now", day == today && !isTaken);
    }

    /// <summary>
    /// A dark ladder shows nothing, while a lit one shows a dash for a day it does not list. A
    /// single item shows no number, five show "x5", and a currency shows its shortened amount.
    /// </summary>
    static string AmountOf(QelAttendance.ILadder? ladder, CalendarSlot? slot) =>
        slot is null ? ladder is null ? "" : "—"
        : slot.item > 0 ? slot.count > 1 ? $"x{QelNum.N(slot.count)}" : ""
        : slot.cur > 0 ? AlmanacTexts.Short(slot.amt) : "";
}
