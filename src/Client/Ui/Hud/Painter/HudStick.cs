/*
 * Turns one finger on the ring into Move, a vector no longer than 1 that the painter hands on.
 * Wire ties the pointer events to Grab, Drag and Rest; the field pointer holds the finger in
 * charge, and other fingers are passed over until it is null again. Drag sets both Move and the
 * look of the wedge, and Rest goes through it with a zero push.
 */
namespace Qel;

/// <summary>The stick on the screen. While it is pushed a wedge turns towards the finger, and glows the more the further it goes.</summary>
sealed class HudStick
{
    /// <summary>In radii of the ring: a thumb does not look where it lands.</summary>
    const float Reach = 1.388f;
    const float TensionDeadZone = 0.1f, TensionMax = 0.62f, CoreMin = 0.31f, CoreMax = 0.95f;

    static readonly Colour TensionHue = Colour.FromBytes(255, 150, 58);

    readonly Element ring, knob, zone, aim, core;
    int? pointer;

    public HudStick(Element root)
    {
        ring = root.Need("hud_joy");
        knob = root.Need("hud_knob");
        aim = root.Need("hud_joy_aim");
        core = root.Need("hud_joy_core");
        zone = root.Find("hud_joy_zone") ?? ring;
        QelHudFx.AttachSealRing(ring, Ember, points: 0, reach: 14, ticks: 36).SendToBack();
        QelHudFx.AttachSealRing(knob, Ember, points: 0, reach: 9, ticks: 8).SendToBack();

        static Colour Ember() => QelHudFx.EmberDrift(1.4f, 0.62f);
    }

    public Vector2 Move { get; private set; }

    public void Wire(Wiring wiring)
    {
        wiring.On<PointerDown>(zone, Grab, Way.Down);
        wiring.On<PointerMove>(zone, move =>
        {
            if (move.Pointer == pointer) Drag(PushAt(move));
        });
        wiring.On<PointerUp>(zone, LetGo);
        wiring.On<PointerCancel>(zone, LetGo);
        wiring.On<CaptureLost>(zone, LetGo);
        wiring.AtEnd(Rest);
        Rest();
    }

    /// <summary>From the middle of the ring, in its radii.</summary>
    Vector2 PushAt(PointerEvent touch) =>
        ring.Box.Width > 0 ? (ring.ToLocal(touch.Position) - ring.Box.Size / 2) / (ring.Box.Width / 2) : default;

    void Grab(PointerDown press)
    {
        // A ring of radius 100 takes a press up to 138.8 from its middle; Drag then cuts the push
        // to 1.
        if (pointer is not null || PushAt(press).Length > Reach) return;
        pointer = press.Pointer;
        ring.Style.Opacity = 0.87f;
        knob.Style.Opacity = 0;
        zone.Capture(press.Pointer);
        press.Stop();
        Drag(PushAt(press));
    }

    void Drag(Vector2 push)
    {
        if (push.Length > 1) push = push.Normalised;
        // Y grows downwards on the screen but upwards in Move.
        Move = new(push.X, -push.Y);
        // A push of 0.1 or less gives no tension; 0.55 gives 0.5, so the wedge gets an alpha of
        // 0.31 and the core a scale of 0.63.
        var tension = MathF.Max(0, (push.Length - TensionDeadZone) / (1 - TensionDeadZone));
        // At rest the angle is left as it was, since a zero push has no direction.
        if (tension > 0) aim.Style.Rotate = core.Style.Rotate = MathF.Atan2(push.Y, push.X) / Maths.Radians;
        aim.Style.Tint = TensionHue.WithAlpha(tension * TensionMax);
        core.Style.Tint = TensionHue.WithAlpha(tension * TensionMax * 0.85f);
        core.Style.Scale = Vector2.One * (CoreMin + (CoreMax - CoreMin) * tension);
    }

    void LetGo(PointerEvent end)
    {
        if (end.Pointer == pointer) Rest();
    }

    void Rest()
    {
        var held = pointer;
        // Cleared before the capture is released, so that a CaptureLost this may bring finds no
        // finger held and does not call Rest again.
        pointer = null;
        if (held is not null) zone.ReleaseCapture(held.Value);
        ring.Style.Opacity = knob.Style.Opacity = null;
        Drag(Vector2.Zero);
    }
}
