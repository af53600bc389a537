namespace Diya;

public partial class Element
{
    static readonly List<Element> path = [];
    Listeners? listeners;

    /// <summary>
    /// Calls an action for every event of a type that reaches this element: on its way up from the target, or already on its way down.
    /// At the target itself those for the way down come first.
    /// </summary>
    public void On<T>(Action<T> action, Way way = Way.Up) where T : UiEvent => (listeners ??= new()).Add(action, way);

    /// <summary>Ends what <see cref="On{T}"/> began with the same action and the same way.</summary>
    public void Off<T>(Action<T> action, Way way = Way.Up) where T : UiEvent => listeners?.Remove(action, way);

    /// <summary>Its listeners and its repeating jobs, for whoever looks for some that are never taken back.</summary>
    internal virtual int WiredCount => (listeners?.Count ?? 0) + (schedule?.RepeatingCount ?? 0);

    /// <summary>Whether anybody listens to this very element for a type of event.</summary>
    internal bool IsHeard<T>(Way? way = null) where T : UiEvent => listeners?.Any<T>(way) ?? false;

    /// <summary>
    /// The element's own reaction to an event, after its listeners: on the target first, then on the elements above it. Not called when a listener
    /// stopped the event on the way down, or prevented it.
    /// </summary>
    protected internal virtual void Respond(UiEvent happened) { }

    /// <summary>
    /// Lets something happen to this element, or to the event's target when it has one. False when a listener kept the elements from
    /// responding.
    /// </summary>
    public bool Send(UiEvent happened)
    {
        if (happened.Sending) throw new InvalidOperationException($"{happened.GetType().Name} is being sent already.");
        var target = happened.Target ??= this;
        var first = path.Count;
        happened.Sending = true;
        happened.Ended = happened.Cut = false;
        try
        {
            for (var element = target; element is not null; element = element.Parent) path.Add(element);
            return Travel(happened, first, path.Count);
        }
        finally
        {
            path.RemoveRange(first, path.Count - first);
            happened.Sending = false;
            happened.Current = null;
            happened.GiveBack();
        }
    }

    /// <summary>Leads an event along a part of the path, whose first element is the target.</summary>
    static bool Travel(UiEvent happened, int target, int end)
    {
        if (happened.GoesDown)
            for (var i = end - 1; i > target && !happened.Ended; i--) path[i].Hear(happened, Way.Down);
        if (happened.Ended) return false;

        path[target].Hear(happened, Way.Down);
        var responds = !happened.Ended;
        if (!happened.Cut) path[target].Hear(happened, Way.Up);
        if (responds && !happened.Cut) path[target].Answer(happened);

        if (happened.GoesUp)
            for (var i = target + 1; i < end && !happened.Ended; i++)
            {
                path[i].Hear(happened, Way.Up);
                if (!happened.Cut) path[i].Answer(happened);
            }
        return responds && !happened.Prevented;
    }

    void Hear(UiEvent happened, Way way)
    {
        if (listeners is null || happened.NeedsEnabled && IsDisabled) return;
        happened.Current = this;
        happened.Way = way;
        listeners.Tell(happened, way);
    }

    void Answer(UiEvent happened)
    {
        if (happened.Prevented || happened.NeedsEnabled && IsDisabled) return;
        happened.Current = this;
        try
        {
            Respond(happened);
        }
        catch (Exception exception)
        {
            Log.Error($"{this} failed to respond to {happened.GetType().Name}", exception);
        }
    }
}
