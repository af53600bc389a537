namespace Diya;

/// <summary>
/// A component that hears what the pointer does to a collider on its own object. What the user interface covers, the pointer does not
/// reach.
/// </summary>
public interface IPointerTarget
{
    /// <summary>In every frame in which the pointer is over the collider.</summary>
    void OnPointerOver() { }
    void OnPointerLeft() { }
    /// <summary>The button went down on it, or a finger has tapped it: one that strays only looks around, so this waits until it is lifted.</summary>
    void OnPointerPressed() { }
    /// <summary>The button came up again, wherever the pointer is by then.</summary>
    void OnPointerReleased() { }
}

/// <summary>Finds the collider under the pointer through the player's camera, once a frame.</summary>
static class PointerTargets
{
    static readonly Action<Component> over = static target => ((IPointerTarget)target).OnPointerOver(), left = static target =>
        ((IPointerTarget)target).OnPointerLeft(),
        pressed = static target => ((IPointerTarget)target).OnPointerPressed(), released = static target =>
            ((IPointerTarget)target).OnPointerReleased();
    static Collider? under;
    static Component[] targets = [], held = [];
    static bool isFinger;

    static void Update()
    {
        var now = Find();
        if (now != under)
        {
            Tell(targets, left);
            under = now;
            targets = now is null ? [] : [.. now.Object.GetAll<Component>().Where(static component => component is IPointerTarget)];
        }
        Tell(targets, over);
        if (Input.WasPressed(Key.Mouse0))
        {
            held = targets;
            isFinger = Input.LeadingFinger is not null;
            if (!isFinger) Tell(held, pressed);
        }
        if (held.Length == 0 || Input.IsHeld(Key.Mouse0)) return;
        if (isFinger && !Input.FingerStrays) Tell(held, pressed);
        Tell(held, released);
        held = [];
    }

    static Collider? Find()
    {
        if (Router.HasPointer(Input.LeadingFinger?.Pointer ?? 0) || Camera.Main is not { } camera || !camera.PixelArea.Contains(Input.Pointer)) return null;
        return Physics.Pointed(camera.ScreenRay(Input.Pointer), out var hit, camera.Far, camera.Mask & ~Layers.Mask(Layers.IgnoreRays))
            ? hit.Collider
            : null;
    }

    static void Tell(Component[] targets, Action<Component> what)
    {
        foreach (var target in targets)
            if (target.IsActive) target.Guard(what);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        under = null;
        targets = [];
        held = [];
        Engine.Each(FrameStep.WorldPointer, Update);
    }
}
