namespace Diya;

/// <summary>Components that this one cannot do without; they are added with it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
}

/// <summary>
/// Behaviour and data on a <see cref="SceneObject"/>. Override the callbacks it needs; the others cost nothing.
/// An exception in one of them is logged and ends only that call.
/// </summary>
public abstract class Component : EngineObject
{
    bool enabled = true;
    internal ComponentKind Kind = null!;
    internal bool Created, Running, Started;
    List<Routine>? routines;

    public SceneObject Object { get; private set; } = null!;

    public override string Name
    {
        get => Object?.Name ?? "";
        set => Object.Name = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Enabled, and on an object that is active with all its parents.</summary>
    public bool IsActive => enabled && !Destroyed && Object is { ActiveInTree: true };

    // The callbacks, in the order of a component's life and of a frame.

    /// <summary>Once, when its object is active for the first time; every field of its tree is set by then.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    /// <summary>Once, before its first frame.</summary>
    protected internal virtual void OnStarted() { }
    /// <summary>Every <see cref="Clock.FixedStep"/> of game time, before the frame's other callbacks.</summary>
    protected internal virtual void OnFixedStep() { }
    protected internal virtual void OnFrame() { }
    /// <summary>After all routines and animation: for cameras and whatever follows something.</summary>
    protected internal virtual void OnLateFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    /// <summary>The window got or lost the keyboard.</summary>
    protected internal virtual void OnFocus(bool focused) { }
    /// <summary>The game was sent to the background, or came back.</summary>
    protected internal virtual void OnPause(bool paused) { }
    /// <summary>The game is about to end; the destroy callbacks follow.</summary>
    protected internal virtual void OnQuit() { }

    /// <summary>Called on a copy right after the original's public fields and properties were copied to it.</summary>
    protected internal virtual void OnCopied(Component original) { }

    /// <summary>Whether its class says that it needs a component such as this one beside it.</summary>
    public bool Needs(Component other) => Array.Exists(Kind.Needs, needed => needed.IsInstanceOfType(other));

    public T? Get<T>() where T : class => Object.Get<T>();
    public T Add<T>(Action<T>? set = null) where T : Component, new() => Object.Add(set);
    public T? GetInChildren<T>(bool inactive = false) where T : class => Object.GetInChildren<T>(inactive);
    public T? GetInParents<T>() where T : class => Object.GetInParents<T>();

    /// <summary>
    /// Runs a routine over several frames; its first part runs now. It ends with its object, and when the object becomes inactive, but not
    /// when only this component is disabled.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait?> steps)
    {
        var routine = new Routine(this, steps);
        if (Object is not { ActiveInTree: true })
        {
            Log.Warning($"A routine cannot start on \"{Name}\" ({GetType().Name}): the object is not active.", this);
            routine.Stop();
            return routine;
        }
        (routines ??= []).Add(routine);
        routine.Launch();
        return routine;
    }

    public Routine StartRoutine(IEnumerable<Wait?> steps) => StartRoutine(steps.GetEnumerator());

    public void StopRoutines()
    {
        if (routines is null) return;
        var running = routines;
        routines = null;
        foreach (var routine in running) routine.Stop();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);

    /// <summary>Calls an action after so many seconds of game time, unless the component is gone by then.</summary>
    public Routine After(float seconds, Action action) => StartRoutine(Delayed(seconds, action));

    /// <summary>Calls an action again and again, the first time after a wait of its own.</summary>
    public Routine Every(float seconds, Action action, float first = 0) => StartRoutine(Repeated(seconds, action, first));

    static IEnumerator<Wait?> Delayed(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    static IEnumerator<Wait?> Repeated(float seconds, Action action, float first)
    {
        if (first > 0) yield return Wait.Seconds(first);
        var between = Wait.Seconds(seconds);
        while (true)
        {
            action();
            yield return between;
        }
    }

    /// <summary>Takes the component off its object at the end of the frame.</summary>
    public override void Destroy() => Removals.AtEndOfFrame(this);

    /// <summary>Takes the component off its object now.</summary>
    public void DestroyNow()
    {
        if (Destroyed) return;
        Object.Detach(this);
        Leave();
    }

    internal void Attach(SceneObject to)
    {
        Object = to;
        Kind = ComponentKind.Of(GetType());
        Attached();
    }

    /// <summary>For those of the engine that must know their object even while it sleeps.</summary>
    private protected virtual void Attached() { }

    /// <summary>Runs the callbacks that follow from whether the component is active now.</summary>
    internal void Refresh()
    {
        if (!Created || Destroyed) return;
        var active = IsActive;
        if (active == Running) return;
        Running = active;
        if (active)
        {
            ComponentCalls.Add(this);
            if (Kind.HasEnabled) Guard(static c => c.OnEnabled());
        }
        else
        {
            ComponentCalls.Remove(this);
            if (Kind.HasDisabled) Guard(static c => c.OnDisabled());
        }
    }

    internal void Wake()
    {
        if (Created || Destroyed) return;
        Created = true;
        if (Kind.HasCreated) Guard(static c => c.OnCreated());
    }

    internal void Leave()
    {
        if (Destroyed) return;
        StopRoutines();
        if (Running)
        {
            Running = false;
            ComponentCalls.Remove(this);
            if (Kind.HasDisabled) Guard(static c => c.OnDisabled());
        }
        if (Created) Guard(static c => c.OnDestroyed());
        Destroyed = true;
        OnRelease();
    }

    internal void Guard(Action<Component> call)
    {
        try
        {
            call(this);
        }
        catch (Exception exception)
        {
            Log.Error($"{GetType().Name} on \"{Name}\" failed", exception, this);
        }
    }

    public override string ToString() =>
        $"{GetType().Name} on {(Object is null ? "nothing" : $"\"{Object.Path}\"")}{(Destroyed ? " (destroyed)" : "")}";
}
