namespace Selvane;

/// <summary>The calendar of the game's world: years without leap days.</summary>
struct WorldClock(int year, int month, int day, int hour, int minute, float second)
{
    public int Year = year, Month = month, Day = day, Hour = hour, Minute = minute;
    public float Second = second;

    /// <summary>Whole seconds as they are shown.</summary>
    public readonly int ShownSecond => Math.Max(0, (int)MathF.Round(Second));

    /// <summary>
    /// How many seconds this clock is ahead of another, by months of 30 days. In double precision: a float counts only every fourth minute
    /// after two thousand years.
    /// </summary>
    public readonly double Since(WorldClock other) => Total - other.Total;

    readonly double Total => (((Year * 12.0 + Month) * 30 + Day) * 24 + Hour) * 3600 + Minute * 60 + Second;

    /// <summary>Lets time pass. The minute turns when its seconds would be shown as 60.</summary>
    public void Advance(float seconds)
    {
        Second += seconds;
        var minutes = (int)MathF.Round(Second) / 60;
        Second -= minutes * 60;
        Minute += minutes;
        Hour += Minute / 60;
        Minute %= 60;
        Day += Hour / 24;
        Hour %= 24;
        while (true)
        {
            Year += (Month - 1) / 12;
            Month = (Month - 1) % 12 + 1;
            if (Day <= DaysOf(Month)) return;
            Day -= DaysOf(Month++);
        }
    }

    static int DaysOf(int month) => month switch { 2 => 28, 4 or 6 or 9 or 11 => 30, _ => 31 };

    /// <summary>Servers leave out what they do not count.</summary>
    public void Complete()
    {
        Year = Math.Max(1, Year);
        Month = Math.Max(1, Month);
        Day = Math.Max(1, Day);
        Hour = Math.Max(0, Hour);
        Minute = Math.Max(0, Minute);
        Second = Math.Max(0, Second);
    }
}
