namespace Qel;

/// <summary>Missions, chest, calendar and wheel as the server saw them at one moment.</summary>
public sealed partial class DailiesSnapshot
{
    const int DaysInTheMask = 62;

    public bool missionsOn, calendarOn, spinOn;

    /// <summary>In Unix milliseconds.</summary>
    public long utc, nextResetEpoch, nextWeekResetEpoch;
    public int dayKey, weekKey, monthKey, resetHour, tzOffsetMin;

    public List<DailyMission> daily = [], weekly = [];
    public List<DailyChest> chests = [];
    public int weekPoints, rerollCurrency = 1, dailySlots = 5, weeklySlots = 5;
    public long rerollCost;
    public bool rerollUsed;

    public int calMonthKey, calDays = 30, calNextSlot = 1, calStreak, calBestStreak, calTotal;
    /// <summary>The days that are claimed, the first in the lowest bit.</summary>
    public long calMask;
    public bool calClaimedToday;

    public bool spinFreeAvailable;
    /// <summary>The token that a paid turn costs; below 1 it costs currency instead.</summary>
    public int spinPaidItem = -1;
    public int spinPaidCurrency, spinPityCount;
    /// <summary>The number of turns after which a great prize is certain; below 1 it never is.</summary>
    public int spinPityN;
    public int spinTotal, spinPrizeCount;
    public long spinPaidCost;

    public int badgeCount, minLevel, level;

    /// <summary>The time of its arrival, by <see cref="Clock.RealTime"/>.</summary>
    public double receivedAt;

    public bool CalClaimable => calendarOn && !calClaimedToday && calNextSlot <= calDays && !Slot(calNextSlot);

    /// <summary>Whether a day of the calendar is claimed.</summary>
    public bool Slot(int day) => day is >= 1 and <= DaysInTheMask && (calMask >> (day - 1) & 1) == 1;

    public double SecondsToReset() => SecondsTo(nextResetEpoch);
    public double SecondsToWeekReset() => SecondsTo(nextWeekResetEpoch);

    double SecondsTo(long instant) => Math.Max(0, ((double)instant - utc) / 1000 - (Clock.RealTime - receivedAt));
}
