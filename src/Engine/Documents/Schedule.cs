namespace Diya;

/// <summary>
/// Work that an element does at times of its own. It runs only while the element is in a panel, keeps its place meanwhile, and goes on when the element is back.
/// Times are milliseconds of unscaled time.
/// </summary>
public sealed class Schedule
{
    readonly Element element;

    internal Schedule(Element element) => this.element = element;

    /// <summary>Runs once after so many milliseconds; 0 is the next update.</summary>
    public ScheduledJob Once(Action work, float afterMs = 0) => new(element, work, afterMs, null);

    /// <summary>Runs at the next update, or after a first wait, and then again and again.</summary>
    public ScheduledJob Every(float ms, Action work, float firstAfterMs = 0) => new(element, work, firstAfterMs, ms);
}
