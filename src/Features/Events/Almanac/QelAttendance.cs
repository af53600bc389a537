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

    public static ILadder? Month { get; set; }

    public static event Action? Changed;

    public static void Raise() => Changed?.Invoke();
}
