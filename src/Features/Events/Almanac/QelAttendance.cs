namespace Qel;

/// <summary>Where the almanac finds the month's ladder of the dailies, so that both show and claim the same days.</summary>
public static class QelAttendance
{
    public interface ILadder
    {
        /// <summary>The server has reported; until then all numbers are 0.</summary>
        bool Known { get; }
        bool Enabled { get; }
        int Days { get; }
        int NextSlot { get; }
        /// <summary>The days that are claimed, the first in the lowest bit.</summary>
        long Mask { get; }
        int Streak { get; }
        int Best { get; }
        int Total { get; }
        bool ClaimedToday { get; }
        IReadOnlyList<CalendarSlot>? Slots { get; }

        void RequestSlots();
        void Claim();

        string CurrencyName(int id);
        Picture? CurrencyIcon(int id);
        string ItemName(int id);
        Picture? ItemIcon(int id);
    }

    /// <summary>No month is longer, and the mask has no room for many more.</summary>
    const int LastDay = 62;

    /// <summary>Set by the dailies for as long as they are there.</summary>
    public static ILadder? Month { get; set; }

    public static event Action? Changed;

    /// <summary>Whether a day is taken, by its number from 1 on.</summary>
    public static bool Taken(ILadder? ladder, int day) => ladder is not null && day is >= 1 and <= LastDay && (ladder.Mask >> (day - 1) & 1) != 0;

    /// <summary>The day that can be claimed now; 0 for none.</summary>
    public static int Today(ILadder? ladder) =>
        ladder is { Known: true, Enabled: true, ClaimedToday: false,
            NextSlot: > 0 and var next } && next <= ladder.Days && !Taken(ladder, next) ? next : 0;

    public static void Raise() => Changed?.Invoke();

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        Month = null;
        Changed = null;
    }
}
