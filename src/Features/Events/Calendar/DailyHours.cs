namespace Qel;

/// <summary>
/// The hours of every day at which something is open, in minutes after midnight. They may cross it, and two equal ends are the whole day.
/// </summary>
public readonly record struct DailyHours(int Start, int End)
{
    public const int Day = 24 * 60;

    public bool Holds(int minute) => Start < End ? Start <= minute && minute < End : minute >= Start || minute < End;

    /// <summary>They are over for today. Hours that cross midnight never are.</summary>
    public bool IsOver(int minute) => Start < End && minute >= End;

    public int UntilOpen(int minute) => Holds(minute) ? 0 : Until(Start, minute);
    public int UntilClose(int minute) => Holds(minute) ? Until(End, minute) : 0;

    public static int MinuteOf(DateTime now) => now.Hour * 60 + now.Minute;

    /// <summary>"20:00-22:30"; null for anything else.</summary>
    public static DailyHours? Read(string text) =>
        text.Split('-') is [var start, var end] && Minutes(start) is { } from && Minutes(end) is { } until ? new(from, until) : null;

    static int? Minutes(string time) =>
        time.Split(':') is [var hour, var minute] && int.TryParse(hour, out var hours) && int.TryParse(minute, out var minutes)
            ? hours * 60 + minutes : null;

    /// <summary>To the next moment when the clock shows it: a whole day from the present one.</summary>
    static int Until(int minute, int now) => (minute % Day - now) is var left && left > 0 ? left : left + Day;
}
