namespace Diya;

/// <summary>A component that hears when something moving enters or leaves a region: its own collider's, or one that it walks into itself.</summary>
public interface IRegionVisitor
{
    /// <summary>The other side: for the region who came, for the visitor the region.</summary>
    void OnEntered(Collider other) { }
    void OnLeft(Collider other) { }
}

/// <summary>
/// Keeps watch over who is in which trigger, in each fixed step. Of the two at least one must move: a mover, a body, or a trigger that one
/// of them carries.
/// </summary>
static class Regions
{
    static readonly Dictionary<Collider, HashSet<Collider>> inside = [];
    static readonly List<Collider> triggers = [], now = [], visitors = [], gone = [];

    public static void Watch(Collider trigger, bool on)
    {
        triggers.Remove(trigger);
        if (on) triggers.Add(trigger);
    }

    public static bool Moves(Collider collider) =>
        collider is Mover || collider.Body is not null || collider.IsTrigger && collider.GetInParents<Mover>() is { IsActive: true };

    public static void Update()
    {
        if (triggers.Count == 0 && inside.Count == 0) return;
        visitors.Clear();
        for (var i = 0; i < Mover.All.Count; i++) visitors.Add(Mover.All[i]);
        for (var i = 0; i < Body.All.Count; i++) visitors.AddRange(Body.All[i].Colliders);
        foreach (var trigger in triggers)
            if (trigger.Body is null && Moves(trigger)) visitors.Add(trigger);
        foreach (var visitor in visitors) Update(visitor);
        // Who was switched off or destroyed has left.
        foreach (var visitor in inside.Keys)
            if (!visitor.IsActive || !Moves(visitor)) gone.Add(visitor);
        foreach (var visitor in gone)
        {
            inside.Remove(visitor, out var left);
            foreach (var region in left!) Tell(visitor, region, entered: false);
        }
        gone.Clear();
    }

    static void Update(Collider visitor)
    {
        now.Clear();
        if (visitor.IsActive) Physics.Touching(visitor, now);
        if (!inside.TryGetValue(visitor, out var before))
        {
            if (now.Count == 0) return;
            inside[visitor] = before = [];
        }
        if (now.Count == before.Count && IsIn(before)) return;
        foreach (var region in before.Where(region => !now.Contains(region)).ToArray())
        {
            before.Remove(region);
            Tell(visitor, region, entered: false);
        }
        foreach (var region in now.ToArray())
            if (before.Add(region)) Tell(visitor, region, entered: true);
    }

    static bool IsIn(HashSet<Collider> before)
    {
        foreach (var region in now)
            if (!before.Contains(region)) return false;
        return true;
    }

    static void Tell(Collider visitor, Collider region, bool entered)
    {
        Tell(region, visitor, entered);
        Tell(visitor, region, entered);

        static void Tell(Collider listener, Collider other, bool entered)
        {
            if (listener.Destroyed) return;
            foreach (var component in listener.Object.GetAll<Component>().ToArray())
                if (component is IRegionVisitor { } heard && !component.Destroyed)
                    component.Guard(_ => { if (entered) heard.OnEntered(other); else heard.OnLeft(other); });
        }
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        inside.Clear();
        triggers.Clear();
    }
}
