/*
 * Presents the window's month as a QelAttendance.ILadder, through which the calendar is read, its
 * slots are requested and a day is claimed. Nothing is cached here: each reading asks w.Live()
 * anew, so a window that is no longer live gives false, zero, null or an empty name, and its
 * requests and claims do nothing.
 */
namespace Qel;

public sealed partial class QelDailiesWindow
{
    /// <summary>The window's month as the almanac sees it. A window that is gone knows nothing.</summary>
    sealed class MonthLadder(QelDailiesWindow w) : QelAttendance.ILadder
    {
        DailiesSnapshot? Snapshot => w.Live()?.desk.Snap;
        IDailiesSource? Source => w.Live()?.Source;

        public bool Known => Snapshot is not null;
        public bool Enabled => Snapshot is { calendarOn: true };
        public int Days => Snapshot?.calDays ?? 0;
        public int NextSlot => Snapshot?.calNextSlot ?? 0;
        public long Mask => Snapshot?.calMask ?? 0;
        public int Streak => Snapshot?.calStreak ?? 0;
        public int Best => Snapshot?.calBestStreak ?? 0;
        public int Total => Snapshot?.calTotal ?? 0;
        public bool ClaimedToday => Snapshot is { calClaimedToday: true };
        public IReadOnlyList<CalendarSlot>? Slots => w.Live()?.month.CalSlots;

        public void RequestSlots() => Source?.RequestCalendarSlots();
        public void Claim() => w.Live()?.month.ClaimCalendar();

        public string CurrencyName(int id) => Source?.CurrencyName(id) ?? "";
        public Picture? CurrencyIcon(int id) => Source?.CurrencyIcon(id);
        public string ItemName(int id) => Source?.ItemName(id) ?? "";
        public Picture? ItemIcon(int id) => Source?.ItemIcon(id);

        /// <summary>
        /// StopListening asks this before it clears QelAttendance.Month, so a ladder that belongs
        /// to another window stays in place.
        /// </summary>
        public bool Owns(QelDailiesWindow window) => window == w;
    }
}
