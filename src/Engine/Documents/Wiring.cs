namespace Diya;

/// <summary>
/// What a component wires to elements that outlive it. A component that is switched off while its document stays ends its wiring, and the next time starts with a new one, so that nothing is wired twice.
/// </summary>
public sealed class Wiring : IDisposable
{
    readonly List<Action> ends = [];

    public void On<T>(Element element, Action<T> action, Way way = Way.Up) where T : UiEvent
    {
        element.On(action, way);
        ends.Add(() => element.Off(action, way));
    }

    public ScheduledJob Once(Element element, Action work, float afterMs = 0) => Add(element.Schedule.Once(work, afterMs));
    public ScheduledJob Every(Element element, float ms, Action work, float firstAfterMs = 0) => Add(element.Schedule.Every(ms, work, firstAfterMs));

    public void PaintStep(Element element, Action<Brush> step)
    {
        element.AddPaintStep(step);
        ends.Add(() => element.RemovePaintStep(step));
    }

    /// <summary>For anything else that must be taken back.</summary>
    public void AtEnd(Action end) => ends.Add(end);

    ScheduledJob Add(ScheduledJob job)
    {
        ends.Add(job.Pause);
        return job;
    }

    /// <summary>Takes back everything.</summary>
    public void Dispose()
    {
        foreach (var end in ends) end();
        ends.Clear();
    }
}
