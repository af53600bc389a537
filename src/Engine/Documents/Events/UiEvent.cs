namespace Diya;

/// <summary>The two ways past a listener: from the root down to the target, and up again.</summary>
public enum Way { Down, Up }

/// <summary>
/// Something that happens to an element. It passes the elements above its target on the way down, then the target, then the same elements
/// on the way up. An event is good only while it is sent; keep what it says, not the event itself.
/// </summary>
public abstract class UiEvent
{
    Stack<UiEvent>? pool;
    internal bool Sending, Ended, Cut;

    protected UiEvent() => Begin();

    /// <summary>The element it happens to.</summary>
    public Element? Target { get; set; }

    /// <summary>The element whose listener is being called.</summary>
    public Element? Current { get; internal set; }

    public Way Way { get; internal set; }

    /// <summary>Whether elements above the target get it before the target.</summary>
    public bool GoesDown { get; protected set; }
    /// <summary>Whether elements above the target get it after the target.</summary>
    public bool GoesUp { get; protected set; }

    /// <summary>Whether a listener keeps the elements from what they do by themselves.</summary>
    public bool Prevented { get; private set; }

    /// <summary>Whether disabled elements do not notice it.</summary>
    internal virtual bool NeedsEnabled => false;

    /// <summary>
    /// No further element gets it; the other listeners of this one still do. Stopped on the way down, it also keeps the elements from what
    /// they do by themselves.
    /// </summary>
    public void Stop() => Ended = true;

    /// <summary>Nobody gets it any more, not even the other listeners of this element.</summary>
    public void StopAtOnce() => Ended = Cut = true;

    /// <summary>
    /// Everybody gets it, but the elements it reaches from now on do not do what they do by themselves: a field writes nothing, a press
    /// moves no keyboard and makes no click.
    /// </summary>
    public void Prevent() => Prevented = true;

    /// <summary>Sets the event up, at its construction and again each time it is taken from the pool.</summary>
    protected virtual void Begin() => GoesDown = GoesUp = true;

    /// <summary>An event of this type to fill in and send; it goes back to the pool when it has been sent.</summary>
    public static T Take<T>() where T : UiEvent, new()
    {
        var taken = Pool<T>.Free.TryPop(out var free) ? (T)free : new();
        taken.pool = Pool<T>.Free;
        taken.Target = taken.Current = null;
        taken.Ended = taken.Cut = taken.Prevented = false;
        taken.Begin();
        return taken;
    }

    internal void GiveBack()
    {
        var home = pool;
        pool = null;
        home?.Push(this);
    }

    static class Pool<T>
    {
        public static readonly Stack<UiEvent> Free = [];
    }
}
