using static System.FormattableString;

namespace Qel;

/// <summary>A length of time as a clock shows it, in whole seconds that have run out.</summary>
public static class ClockText
{
    /// <summary>"4:07", and from an hour on "1:04:07".</summary>
    public static string Of(double seconds) => Whole(seconds) switch
    {
        < 3600 and var all => Invariant($"{all / 60}:{all % 60:00}"),
        var all => Invariant($"{all / 3600}:{all / 60 % 60:00}:{all % 60:00}"),
    };

    /// <summary>"04:07"; the minutes have no upper end.</summary>
    public static string Minutes(double seconds)
    {
        var all = Whole(seconds);
        return Invariant($"{all / 60:00}:{all % 60:00}");
    }

    static long Whole(double seconds) => double.IsFinite(seconds) ? (long)Math.Max(0, seconds) : 0;
}
