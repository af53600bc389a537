/*
 * Turns the drag of a handle into two axis values between -1 and 1. Grab captures the pointer and
 * remembers where it went down; each move hands its distance from there to Push, which shifts the
 * handle and sets the axes. Lifting the finger only releases the capture, and the loss of the
 * capture then centres the stick.
 */
using Qel;

namespace Selvane;

/// <summary>A stick on the screen. It feeds the two axes by which the player walks.</summary>
public sealed class UISelvaneJoystick : ListeningComponent
{
    /// <summary>
    /// Read when Listen registers the axes; a later change does not rename them.
    /// </summary>
    public string horizontalAxisName = "Horizontal", verticalAxisName = "Vertical";

    Element m_JoystickBack = null!, m_JoystickHandle = null!;
    VirtualAxis across = null!, ahead = null!;
    Vector2 m_JoystickPointerDownPosition;

    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!;
        m_JoystickBack = root.Need("JoystickBackground");
        m_JoystickHandle = root.Need("JoystickHandle");
        across = VirtualAxis.Register(horizontalAxisName, wiring);
        ahead = VirtualAxis.Register(verticalAxisName, wiring);
        wiring.On<PointerDown>(m_JoystickHandle, Grab);
        wiring.On<PointerMove>(m_JoystickHandle, move =>
        {
            // Without the capture, a pointer that merely passes over the handle would push it,
            // measured from an old press.
            if (m_JoystickHandle.HasCapture(move.Pointer)) Push(move.Position - m_JoystickPointerDownPosition);
        });
        wiring.On<PointerUp>(m_JoystickHandle, up => m_JoystickHandle.ReleaseCapture(up.Pointer));
        // However it ends: also when the window has lost the finger.
        wiring.On<CaptureLost>(m_JoystickHandle, _ => Push(default));
        wiring.AtEnd(() => Push(default));
    }

    void Grab(PointerDown press)
    {
        // Keeps the moves coming after the finger has left the handle.
        m_JoystickHandle.Capture(press.Pointer);
        m_JoystickPointerDownPosition = press.Position;
        if (SelvaneSettings.Instance is { dragJoystickStopAutoAttack: true } && ClientAPI.GetTargetOid() is > 0 and var target)
            NetworkAPI.SendAttackMessage(target, "strike", false);
    }

    void Push(Vector2 way)
    {
        // The handle may travel half the difference in size: a back of 200 and a handle of 80
        // leave 60 each way.
        var room = (m_JoystickBack.Box.Size - m_JoystickHandle.Box.Size) / 2;
        // Put as a negation so that NaN is turned away too; the divisions below need a room above
        // 0.
        if (!(room.X > 0 && room.Y > 0)) return;
        // Each direction is limited on its own, so a corner gives the full value on both axes.
        var offset = new Vector2(Math.Clamp(way.X, -room.X, room.X), Math.Clamp(way.Y, -room.Y, room.Y));
        m_JoystickHandle.Style.Translate = offset;
        across.Value = offset.X / room.X;
        // Screen Y grows downwards: an offset of -30 in a room of 60 gives 0.5 ahead.
        ahead.Value = -offset.Y / room.Y;
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        if (!FingerPlay.IsOn) return;
        DocumentUi.Show(owner, "framework/joystick", DocumentUi.Hud);
        owner.Add<UISelvaneJoystick>();
        owner.Add<UISelvaneAutoRun>();
    }
}
