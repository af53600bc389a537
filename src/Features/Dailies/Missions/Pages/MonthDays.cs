namespace Qel;

/// <summary>The month's days and the claim of today's. The almanac shows and claims them as well, also while the window is closed.</summary>
sealed class MonthDays
{
    public const string ClaimCalendarVerb = "claimCalendar";

    readonly DailiesDesk desk;
    int prizesMonthKey = -1, pendingRevealSlot = -1;

    public MonthDays(DailiesDesk desk)
    {
        this.desk = desk;
        desk.Renewed += FollowMonth;
    }

    public List<CalendarSlot> CalSlots { get; private set; } = [];

    public CalendarSlot? Def(int day) => CalSlots.Find(slot => slot.slot == day);

    /// <summary>Days that are held belong to the month before, also while the window is closed.</summary>
    void FollowMonth(DailiesSnapshot snapshot)
    {
        if (!snapshot.calendarOn || snapshot.monthKey == prizesMonthKey) return;
        prizesMonthKey = snapshot.monthKey;
        if (desk.IsOpen || CalSlots.Count > 0) desk.Source.RequestCalendarSlots();
    }

    public void OnCalendarSlots(List<CalendarSlot> days)
    {
        CalSlots = days;
        QelAttendance.Raise();
        desk.PaintSoon();
    }

    public void ClaimCalendar()
    {
        if (desk.Snap is not { CalClaimable: true }) return;
        desk.Awaited.DropOverdue();
        if (desk.Awaited.Begin(ClaimCalendarVerb)) desk.Source.ClaimCalendar();
        desk.PaintSoon();
    }

    public void OnResult(DailiesResult result)
    {
        if (result.ok && result.verb == ClaimCalendarVerb) pendingRevealSlot = result.slot;
    }

    /// <summary>True once.</summary>
    public bool WasJustClaimed(int day)
    {
        if (day != pendingRevealSlot) return false;
        pendingRevealSlot = -1;
        return true;
    }
}
