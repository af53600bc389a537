/*
 * Holds a card's pieces and turns pointer input into scrolling or closing. Press notes where the
 * pointer and the body were and captures the pointer, Drag scrolls from there, and Release closes
 * the card if it was a tap. All three need a body from AddBody and do nothing before a press is
 * noted.
 */
namespace Qel;

/// <summary>The sheet that a card is written on. Only a sticky one takes the pointer: its body is dragged, and a tap closes it.</summary>
sealed class Card : Element
{
    const float TapSlop = 20, DragSlop = 12, WheelStep = 18;

    ScrollView? body;
    (Vector2 At, float Offset)? press;
    bool dragged;

    public Card(Action close)
    {
        Close = close;
        Classes.Add("qel-tt__card");
        Displayed = false;
        Sticky = false;
        On<PointerDown>(Press, Way.Down);
        On<PointerMove>(Drag, Way.Down);
        On<PointerUp>(Release, Way.Down);
        // Losing the capture ends the press, so later moves do not scroll.
        On<CaptureLost>(lost => press = lost.Target == this ? null : press);
        On<WheelTurn>(turn => ScrollTo((body?.Offset.Y ?? 0) + turn.Turned.Y * WheelStep));
    }

    public Action Close { get; }

    public bool Sticky
    {
        get => !IgnoresPointer;
        set
        {
            IgnoresPointer = !value;
            IsInert = !value;
            press = null;
        }
    }

    /// <summary>The part that scrolls, into which the sections go.</summary>
    public Element AddBody()
    {
        Add(body = new() { Classes = { "qel-tt__body" }, TouchScrolling = TouchScrolling.Clamped });
        body.HorizontalScrollerVisibility = ScrollerVisibility.Hidden;
        // Presses pass through the body to the card, whose own handlers do the dragging.
        body.IgnoresPointer = body.Viewport.IgnoresPointer = body.Content.IgnoresPointer = true;
        QelScrollFade.Attach(body);
        return body.Content;
    }

    public void Put(Vector2 corner, float scale)
    {
        Style.Left = corner.X;
        Style.Top = corner.Y;
        Style.Scale = scale < 1 ? new Vector2(scale, scale) : null;
    }

    void Press(PointerDown down)
    {
        if (down.Button != 0 || body is null || down.Target!.SelfAndAncestors.Any(one => one is Button or Scroller)) return;
        press = (down.Position, body.Offset.Y);
        dragged = false;
        Capture(down.Pointer);
    }

    void Drag(PointerMove move)
    {
        if (press is not var (at, offset)) return;
        var way = move.Position.Y - at.Y;
        // Once dragged, it stays so: coming back to the starting point does not make it a tap.
        dragged |= Math.Abs(way) >= DragSlop;
        if (dragged) ScrollTo(offset - way);
    }

    void Release(PointerUp up)
    {
        if (press is not var (at, _)) return;
        press = null;
        ReleaseCapture(up.Pointer);
        // Moving 15 sideways still counts as a tap, while 15 up or down has become a drag.
        if (!dragged && Vector2.Distance(at, up.Position) <= TapSlop) Close();
    }

    /// <summary>
    /// The inner Max matters when the content is shorter than the view: Math.Clamp throws if its
    /// upper limit lies below the lower.
    /// </summary>
    void ScrollTo(float offset) => body?.Offset = new(body.Offset.X, Math.Clamp(offset, 0, Math.Max(body.LargestOffset.Y, 0)));
}
