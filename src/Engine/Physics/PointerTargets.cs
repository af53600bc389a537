namespace Diya;

/// <summary>A component that hears what the pointer does to a collider on its own object. What the user interface covers, the pointer does not reach.</summary>
public interface IPointerTarget
{
    /// <summary>In every frame in which the pointer is over the collider.</summary>
    void OnPointerOver() { }
    void OnPointerLeft() { }
    void OnPointerPressed() { }
    /// <summary>The button came up again, wherever the pointer is by then.</summary>
    void OnPointerReleased() { }
}

/// <summary>Finds the collider under the pointer through the player's camera, once a frame.</summary>
static class PointerTargets
{
    static Collider? over, pressed;

    static void Update()
    {
        var now = Find();
        if (over is not null && over != now) Tell(over, static target => target.OnPointerLeft());
        over = now;
        if (now is not null) Tell(now, static target => target.OnPointerOver());
        if (Input.WasPressed(Key.Mouse0) && now is not null)
        {
            pressed = now;
            Tell(now, static target => target.OnPointerPressed());
        }
        if (pressed is not null && !Input.IsHeld(Key.Mouse0))
        {
            Tell(pressed, static target => target.OnPointerReleased());
            pressed = null;
        }
    }

    static Collider? Find()
    {
        if (Router.HasPointer(0) || Camera.Main is not { } camera || !camera.PixelArea.Contains(Input.Pointer)) return null;
        return Physics.Ray(camera.ScreenRay(Input.Pointer), out var hit, camera.Far, camera.Mask & ~Layers.Mask(Layers.IgnoreRays)) ? hit.Collider : null;
    }

    static void Tell(Collider collider, Action<IPointerTarget> what)
    {
        if (collider.Destroyed) return;
        foreach (var target in collider.Object.GetAll<IPointerTarget>().ToArray())
            if (target is Component { Destroyed: false } component) component.Guard(_ => what(target));
    }

    // After the user interface has had the pointer.
    [OnLoad(LoadPhase.Reset, -700)]
    static void Reset()
    {
        (over, pressed) = (null, null);
        Engine.Each(FrameMoment.UiEvents, Update);
    }
}
