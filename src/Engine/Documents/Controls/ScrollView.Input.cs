namespace Diya;

public partial class ScrollView
{
    /// <summary>How far a finger moves before it scrolls instead of pressing what lies below it.</summary>
    const float TouchSlop = 16;

    readonly ScrollMotion motion;
    int finger = -1;
    Vector2 fingerStart, fingerAt;

    /// <summary>How far the content moves with each line that the wheel turns.</summary>
    public float WheelStep { get; set; } = 18;

    public TouchScrolling TouchScrolling { get; set; } = TouchScrolling.Elastic;

    protected internal override void Respond(UiEvent happened)
    {
        switch (happened)
        {
            case WheelTurn wheel: Turn(wheel); break;
            case PointerDown { Device: not PointerDevice.Mouse } press when TouchScrolling != TouchScrolling.None && finger < 0: Touch(press); break;
            case PointerMove move when move.Pointer == finger: Pull(move); break;
            case PointerUp or PointerCancel or CaptureLost when ((PointerEvent)happened).Pointer == finger: LetGo(); break;
        }
    }

    void Turn(WheelTurn wheel)
    {
        var turned = wheel.Turned;
        // An upright wheel is all that most mice have.
        if (axes == ScrollAxes.Horizontal && turned.X == 0 || (wheel.Modifiers & Modifiers.Shift) != 0) turned = new(turned.Y, 0);
        // At the end, the turn goes on to what lies around this view.
        if (motion.Glide(turned * WheelStep)) wheel.Stop();
    }

    void Touch(PointerDown press)
    {
        finger = press.Pointer;
        fingerStart = fingerAt = press.Position;
        // A touch on a moving list only stops it.
        if (motion.Stop()) Capture(finger);
    }

    void Pull(PointerMove move)
    {
        if (!HasCapture(finger))
        {
            if (DocumentPointer.Get(finger).IsHeld)
            {
                finger = -1;
                return;
            }
            var way = move.Position - fingerStart;
            bool across = MathF.Abs(way.X) > MathF.Abs(way.Y), scrolls = across ? LargestOffset.X > 0 : LargestOffset.Y > 0;
            if (!scrolls || MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) < TouchSlop) return;
            Capture(finger);
            fingerAt = move.Position;
            return;
        }
        var moved = fingerAt - move.Position;
        // Only what can scroll gives way at its ends.
        motion.Follow(new(LargestOffset.X > 0 ? moved.X : 0, LargestOffset.Y > 0 ? moved.Y : 0));
        fingerAt = move.Position;
    }

    void LetGo()
    {
        if (HasCapture(finger)) motion.Release();
        finger = -1;
    }
}
