namespace Diya;

/// <summary>
/// Work that an element does at times of its own. It runs only while the element is in a panel, keeps its place meanwhile, and goes on when
/// the element is back. Times are milliseconds of unscaled time.
/// </summary>
public sealed class Schedule
{
    readonly Element element;
    readonly List<ScheduledJob> jobs = [];

    internal Schedule(Element element) => this.element = element;

    /// <summary>Runs once after so many milliseconds; 0 is the next update, before its layout.</summary>
    public ScheduledJob Once(Action work, float afterMs = 0) => new(this, work, afterMs, null);

    /// <summary>Runs at the next update, or after a first wait, and then again and again.</summary>
    public ScheduledJob Every(float ms, Action work, float firstAfterMs = 0) => new(this, work, firstAfterMs, ms);

    /// <summary>
    /// Runs once when the element and all around it have the places and sizes that follow from what was set until now. What it changes is
    /// laid out before anybody sees it.
    /// </summary>
    public void AfterLayout(Action work)
    {
        if (IsAwake) Panel.AfterLayout(element, work);
        else Once(() => Panel.AfterLayout(element, work));
    }

    internal string Owner => element.ToString();
    internal int RepeatingCount => jobs.Count(static job => job.Repeats);
    internal bool IsAwake => element.Panel is not null;

    internal void Add(ScheduledJob job) => jobs.Add(job);
    internal void Remove(ScheduledJob job) => jobs.Remove(job);

    internal void Rest()
    {
        foreach (var job in jobs) job.Rest();
    }

    internal void GoOn()
    {
        foreach (var job in jobs) job.GoOn();
    }
}
