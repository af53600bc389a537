namespace Qel;

/// <summary>How the waiting screens write times.</summary>
static class WaitingTime
{
    /// <summary>65.7 seconds are "1:05".</summary>
    public static string AsClock(double seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:00}";
}
