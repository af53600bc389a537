using Selvane;

namespace Qel;

/// <summary>The stick of the older HUD. It comes to wherever a finger lands in its zone, and goes home when that is lifted.</summary>
sealed class QelHudJoystickModule(Element hud) : QelHudModule
{
    const float Range = 71;

    readonly Element zone = hud.Need("native-joystick-zone"), stick = hud.Need("native-joystick"), knob = hud.Need("knob");
    VirtualAxis? across, ahead;
    SelvaneInputSystemManager? keys;
    /// <summary>The finger that holds it; others are not heard.</summary>
    int? pointer;
    Vector2 centre;

    protected override void Attach(Wiring wiring)
    {
        // With a keyboard it would only keep clicks from the ground.
        zone.Displayed = stick.Displayed = !QelDesktopMode.On;
        if (QelDesktopMode.On) return;
        across = VirtualAxis.Register("Horizontal", wiring);
        ahead = VirtualAxis.Register("Vertical", wiring);
        keys = SelvaneInputSystemManager.Instance;
        keys.RegisterVirtualJoystick();
        wiring.On<PointerDown>(zone, Grab);
        wiring.On<PointerMove>(zone, move =>
        {
            if (move.Pointer == pointer) Drive(hud.ToLocal(move.Position) - centre);
        });
        wiring.On<PointerUp>(zone, LetGo);
        wiring.On<PointerCancel>(zone, LetGo);
        wiring.On<CaptureLost>(zone, LetGo);
        wiring.AtEnd(Release);
    }

    void Grab(PointerDown press)
    {
        press.Stop();
        if (pointer is not null) return;
        pointer = press.Pointer;
        zone.Capture(press.Pointer);
        centre = hud.ToLocal(press.Position);
        stick.Style.Left = centre.X - stick.Box.Width / 2;
        stick.Style.Top = centre.Y - stick.Box.Height / 2;
        stick.Style.Bottom = Length.Auto;
        stick.Classes.Add("older-stick--held");
    }

    /// <param name="push">From the middle of the stick to the finger.</param>
    void Drive(Vector2 push)
    {
        if (push.Length > Range) push = push.Normalised * Range;
        knob.Style.Translate = push;
        across!.Value = push.X / Range;
        ahead!.Value = -push.Y / Range;
        keys.Live()?.SetValueVirtualJoystick(across.Value, ahead.Value);
    }

    void LetGo(PointerEvent end)
    {
        if (end.Pointer == pointer) Release();
    }

    void Release()
    {
        if (pointer is not { } held) return;
        pointer = null;
        zone.ReleaseCapture(held);
        Drive(Vector2.Zero);
        stick.Style.Left = stick.Style.Top = stick.Style.Bottom = null;
        stick.Classes.Remove("older-stick--held");
    }
}
