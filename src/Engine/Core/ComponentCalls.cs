/*
 * Keeps the per-frame bookkeeping for components: which callbacks each type overrides, which
 * running components are due a call, and what is to be destroyed. Component.Refresh adds and
 * removes components here as they start and stop running. A new one waits in a starting list until
 * Start moves it to the call lists that its ComponentKind asks for. Engine then runs those lists
 * at their steps of the frame and carries out the removals in a step of their own. All of this is
 * static state without locks, and Engine.Stop empties the lists.
 */
using System.Reflection;

namespace Diya;

/// <summary>A component type's callbacks, as far as it overrides them, and its order.</summary>
sealed class ComponentKind
{
    /// <summary>
    /// Reflection runs once per type; the result does not depend on a run, so ComponentCalls.Clear
    /// leaves it alone.
    /// </summary>
    static readonly Dictionary<Type, ComponentKind> kinds = [];

    public readonly bool HasCreated, HasEnabled, HasDisabled, HasStarted, HasFixedStep, HasFrame, HasLateFrame;
    public readonly ComponentStep Step;
    public readonly Type[] Needs;

    ComponentKind(Type type)
    {
        // GetMethod finds the most derived version, so an override in a class between this type
        // and Component counts too. The empty parameter list limits this to callbacks without
        // arguments.
        bool Overrides(string name) =>
            type.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
        HasCreated = Overrides(nameof(Component.OnCreated));
        HasEnabled = Overrides(nameof(Component.OnEnabled));
        HasDisabled = Overrides(nameof(Component.OnDisabled));
        HasStarted = Overrides(nameof(Component.OnStarted));
        HasFixedStep = Overrides(nameof(Component.OnFixedStep));
        HasFrame = Overrides(nameof(Component.OnFrame));
        HasLateFrame = Overrides(nameof(Component.OnLateFrame));
        // Both attributes are inherited: a subclass without an order of its own takes its base's,
        // and needs add up along the chain.
        Step = type.GetCustomAttribute<OrderAttribute>()?.Step ?? ComponentStep.Usual;
        Needs = [.. type.GetCustomAttributes<NeedsAttribute>().SelectMany(needs => needs.Types)];
    }

    public static ComponentKind Of(Type type) => kinds.TryGetValue(type, out var kind) ? kind : kinds[type] = new(type);
}

/// <summary>The running components, listed by the callbacks they want each frame.</summary>
static class ComponentCalls
{
    static readonly List<Component> starting = [];
    static readonly CallList fixedSteps = new(), frames = new(), lateFrames = new();

    public static void Add(Component component)
    {
        // A component that was started before goes straight back to its lists, so OnStarted does
        // not run again. One with none of these four callbacks is listed nowhere, and its Started
        // stays false.
        if (component.Started) Enlist(component);
        else if (component.Kind.HasStarted || component.Kind.HasFixedStep || component.Kind.HasFrame || component.Kind.HasLateFrame)
            starting.Add(component);
    }

    public static void Remove(Component component)
    {
        if (!component.Started) starting.Remove(component);
        if (component.Kind.HasFixedStep) fixedSteps.Remove(component);
        if (component.Kind.HasFrame) frames.Remove(component);
        if (component.Kind.HasLateFrame) lateFrames.Remove(component);
    }

    static void Enlist(Component component)
    {
        if (component.Kind.HasFixedStep) fixedSteps.Add(component);
        if (component.Kind.HasFrame) frames.Add(component);
        if (component.Kind.HasLateFrame) lateFrames.Add(component);
    }

    /// <summary>First frames, also of components that another one's first frame adds.</summary>
    public static void Start()
    {
        while (starting.Count > 0)
        {
            // OrderBy is stable, so within a step whoever came first stays first. The copy lets
            // OnStarted add to the list, which the outer loop then picks up.
            var batch = starting.OrderBy(component => component.Kind.Step).ToArray();
            starting.Clear();
            foreach (var component in batch)
            {
                // Switched off and on again by one that started before it, it waits twice.
                if (!component.Running || component.Started) continue;
                // Both come before OnStarted: if that callback disables the component, Remove
                // already finds it in the call lists and takes it out.
                component.Started = true;
                Enlist(component);
                if (component.Kind.HasStarted) component.Guard(static c => c.OnStarted());
            }
        }
    }

    public static void FixedStep() => fixedSteps.Run(static c => c.OnFixedStep());
    public static void Frame() => frames.Run(static c => c.OnFrame());
    public static void LateFrame() => lateFrames.Run(static c => c.OnLateFrame());

    public static void Clear()
    {
        starting.Clear();
        fixedSteps.Clear();
        frames.Clear();
        lateFrames.Clear();
    }

    /// <summary>Components by step, then by when they came; safe to change while it runs. Who is added during a run waits for the next.</summary>
    sealed class CallList
    {
        readonly List<Component?> members = [];
        readonly List<Component> added = [];
        bool running, gaps;

        public void Add(Component component)
        {
            if (running)
            {
                added.Add(component);
                return;
            }
            // Searches from the back and stops at an equal step: a Usual one added to First,
            // Usual, Last lands at index 2, behind the other Usual.
            var place = members.Count;
            while (place > 0 && members[place - 1]!.Kind.Step > component.Kind.Step) place--;
            members.Insert(place, component);
        }

        public void Remove(Component component)
        {
            if (!running)
            {
                members.Remove(component);
                return;
            }
            if (added.Remove(component)) return;
            var place = members.IndexOf(component);
            if (place < 0) return;
            // A gap instead of a removal keeps the indexes still, so Run skips nobody, and the
            // removed component is not called later in this run.
            members[place] = null;
            gaps = true;
        }

        public void Run(Action<Component> call)
        {
            running = true;
            // Guard catches what a callback throws, so the lines below are reached and the list
            // does not stay marked as running.
            for (var i = 0; i < members.Count; i++) members[i]?.Guard(call);
            running = false;
            if (gaps) members.RemoveAll(static member => member is null);
            gaps = false;
            foreach (var component in added) Add(component);
            added.Clear();
        }

        public void Clear()
        {
            members.Clear();
            added.Clear();
        }
    }
}

/// <summary>Objects that are to be destroyed at the end of the frame, or after a time.</summary>
static class Removals
{
    static readonly List<EngineObject> waiting = [];
    static readonly List<(double At, SceneObject Object)> timed = [];

    public static void AtEndOfFrame(EngineObject thing)
    {
        if (!thing.Destroyed) waiting.Add(thing);
    }

    /// <summary>
    /// The time is on the scale of Clock.Time, so a Scale of 0 holds these removals back.
    /// </summary>
    public static void At(double time, SceneObject thing) => timed.Add((time, thing));

    public static void Run()
    {
        // Backwards, so that RemoveAt shifts only entries already looked at. An entry whose time
        // equals Clock.Time is due.
        for (var i = timed.Count - 1; i >= 0; i--)
        {
            if (timed[i].At > Clock.Time) continue;
            waiting.Add(timed[i].Object);
            timed.RemoveAt(i);
        }
        // A destroy callback may ask for more removals; they belong to this frame too.
        for (var i = 0; i < waiting.Count; i++)
        {
            // Anything else in the list must be a Component, or the cast throws. A component
            // listed twice does no harm, as its second DestroyNow returns at once.
            if (waiting[i] is SceneObject scene) scene.DestroyNow();
            else ((Component)waiting[i]).DestroyNow();
        }
        waiting.Clear();
    }

    public static void Clear()
    {
        waiting.Clear();
        timed.Clear();
    }
}
