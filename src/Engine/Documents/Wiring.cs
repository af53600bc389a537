namespace Diya;

/// <summary>
/// The listeners of a component on elements that outlive it. A component that is switched off while its document stays ends its wiring, and the next
/// time starts with a new one, so that nothing is wired twice.
/// </summary>
public sealed class Wiring : IDisposable
{
    readonly List<Action> ends = [];

    public void On<T>(Element element, Action<T> action, Way way = Way.Up) where T : UiEvent
    {
        element.On(action, way);
        ends.Add(() => element.Off(action, way));
    }

    /// <summary>Acts when a button is pressed by pointer or key, or any other element is clicked.</summary>
    public void Click(Element element, Action action)
    {
        if (element is not Button button)
        {
            On<Click>(element, _ => action());
            return;
        }
        button.Clicked += action;
        ends.Add(() => button.Clicked -= action);
    }

    /// <summary>Like <see cref="Click"/>, but a second one right behind it does nothing. For what switches, or vanishes with the click.</summary>
    public void ClickOnce(Element element, Action action) => Click(element, () =>
    {
        Router.CountOnce();
        action();
    });

    /// <summary>Acts when Return is pressed in a field, but not again while it is held.</summary>
    public void Return(TextField field, Action action) => On<KeyDown>(field, key =>
    {
        if (key is { Key: Key.Return or Key.KeypadEnter, Repeated: false }) action();
    }, Way.Down);

    /// <summary>Stands in line for the Escape key: see <see cref="Router.OnEscape"/>.</summary>
    public void Escape(float order, Func<bool> close)
    {
        Router.OnEscape(order, close);
        ends.Add(() => Router.OffEscape(close));
    }

    /// <summary>Stands in line for the Return key: see <see cref="Router.OnReturn"/> and <see cref="Pressing.TakeReturn"/>.</summary>
    public void Return(float order, Func<bool> press)
    {
        Router.OnReturn(order, press);
        ends.Add(() => Router.OffReturn(press));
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

    /// <summary>Takes back everything, the last first.</summary>
    public void Dispose()
    {
        while (ends is [.., var end])
        {
            ends.RemoveAt(ends.Count - 1);
            end();
        }
    }
}
