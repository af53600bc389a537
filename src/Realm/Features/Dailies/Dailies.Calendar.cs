/*
 * Pays one gift a day from a monthly list and keeps count for the account. State is reached
 * through AttendanceOf, which first starts a new month or ends a broken streak, so no timer has to
 * do it. WriteCalendar adds the count to the common snapshot, ListDays sends the gifts, and
 * ClaimDay answers with what TakeDay decides. Gifts go by the number taken and not by the date, so
 * a missed day delays the next gift instead of skipping it.
 */
namespace Realm;

// The month's days, which an account takes one after another, one a day.
public sealed partial class Dailies
{
    [Saved("attendance")]
    sealed record Attendance
    {
        public int Month { get; set; }
        /// <summary>How many days of that month.</summary>
        public int Taken { get; set; }
        public int LastDay { get; set; }
        public int Streak { get; set; }
        public int BestStreak { get; set; }
        public int Total { get; set; }
    }

    readonly DailyGift[] days;

    /// <summary>The player's calendar as it is today.</summary>
    Attendance AttendanceOf(Player player)
    {
        var attendance = player.Account.State<Attendance>();
        if (attendance.Month != MonthKey) (attendance.Month, attendance.Taken) = (MonthKey, 0);
        // A last claim of today or yesterday keeps the streak. If today is day 100, then 99 keeps
        // it and 98 ends it. A new month alone does not touch it.
        if (attendance.LastDay < DayKey - 1) attendance.Streak = 0;
        return attendance;
    }

    /// <inheritdoc cref="WriteMissions"/>
    int WriteCalendar(Player player, Properties snapshot)
    {
        var mine = AttendanceOf(player);
        snapshot["calMonthKey"] = mine.Month;
        snapshot["calDays"] = days.Length;
        snapshot["calNextSlot"] = mine.Taken + 1;
        snapshot["calStreak"] = mine.Streak;
        snapshot["calBestStreak"] = mine.BestStreak;
        snapshot["calTotal"] = mine.Total;
        // One bit for each day taken, from the lowest up: three days give binary 111, which is 7.
        snapshot["calMask"] = (1L << mine.Taken) - 1;
        snapshot["calClaimedToday"] = Flag(mine.LastDay == DayKey);
        return Flag(mine.LastDay != DayKey && mine.Taken < days.Length);
    }

    [Request(Subtype, "verb", "calendarSlots")]
    void ListDays(Player player)
    {
        var list = new Properties { ["numSlots"] = days.Length };
        foreach (var (row, gift) in days.Index())
        {
            var day = row + 1;
            list[$"s{row}Slot"] = day;
            list[$"s{row}Label"] = "";
            // Marks each seventh day and the last two. A list of 30 marks 7, 14, 21, 28, 29 and
            // 30.
            list[$"s{row}Milestone"] = Flag(day % 7 == 0 || day >= days.Length - 1);
            gift.WriteTo(list, $"s{row}", "Count");
        }
        player.Tell("qelDaily.calendarSlots", list);
    }

    /// <summary>
    /// The slot is worked out before TakeDay raises the count, so the answer names the day that was
    /// tried: 5 when four are taken.
    /// </summary>
    [Request(Subtype, "verb", "claimCalendar")]
    void ClaimDay(Player player) =>
        Answer(player, "claimCalendar", AttendanceOf(player).Taken + 1, Hindered(player, CalendarPage) ?? TakeDay(player));

    string TakeDay(Player player)
    {
        var mine = AttendanceOf(player);
        if (mine.LastDay == DayKey) return "NotToday";
        if (mine.Taken >= days.Length) return "AlreadyClaimed";
        var reason = Pay(player, days[mine.Taken]);
        // Nothing is recorded for a gift that was not paid, so it can be claimed again the same
        // day.
        if (!IsGranted(reason)) return reason;
        mine.LastDay = DayKey;
        mine.Taken += 1;
        mine.Total += 1;
        // The streak rises first, so that the best one includes today.
        mine.BestStreak = Math.Max(mine.BestStreak, ++mine.Streak);
        return reason;
    }

    /// <summary>Sets the calendar as if so many days had been claimed in a row, up to yesterday.</summary>
    [Practice("mission days")]
    void SetDays(Player player, int count)
    {
        var mine = AttendanceOf(player);
        mine.Taken = mine.Streak = Math.Clamp(count, 0, days.Length);
        // Yesterday, so that the streak holds and today's gift is still open.
        mine.LastDay = DayKey - 1;
        mine.BestStreak = Math.Max(mine.BestStreak, mine.Streak);
        mine.Total = Math.Max(mine.Total, mine.Taken);
        Show(player);
    }
}
