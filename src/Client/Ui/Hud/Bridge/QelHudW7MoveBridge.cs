using Selvane;

namespace Qel;

/// <summary>Hands the push of the stick on the screen to the axes that the player's movement reads.</summary>
public sealed class QelHudW7MoveBridge : ListeningComponent
{
    QelHudW7Driver? drv;
    VirtualAxis? hAxis, vAxis;
    SelvaneInputSystemManager? keys;
    Vector2 last;

    protected override void Listen(Wiring wiring)
    {
        drv = Get<QelHudW7Driver>();
        hAxis = VirtualAxis.Register("Horizontal", wiring);
        vAxis = VirtualAxis.Register("Vertical", wiring);
        keys = SelvaneInputSystemManager.Instance;
        keys.RegisterVirtualJoystick();
        wiring.AtEnd(() => Write(Vector2.Zero));
    }

    protected override void OnFrame()
    {
        // A stick at rest writes nothing, so that it does not overrule another one on the same axes.
        if (drv is not null && (drv.Move != Vector2.Zero || last != Vector2.Zero)) Write(drv.Move);
    }

    void Write(Vector2 push)
    {
        last = push;
        hAxis?.Value = push.X;
        vAxis?.Value = push.Y;
        keys.Live()?.SetValueVirtualJoystick(push.X, push.Y);
    }
}
