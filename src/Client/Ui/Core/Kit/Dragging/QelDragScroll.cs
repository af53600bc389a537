namespace Qel;

/// <summary>Lets the mouse drag a list as a finger would. Once for each scroll view.</summary>
public static class QelDragScroll
{
    /// <summary>After so many units of travel a press is a drag, and its release clicks nothing.</summary>
    const float ClickSlop = 10;

    public static void Enable(ScrollView? scrollView)
    {
        if (scrollView is null) return;
        scrollView.TouchScrolling = Device.IsMobile ? TouchScrolling.Elastic : TouchScrolling.Clamped;
        if (scrollView.VerticalScrollerVisibility == ScrollerVisibility.Hidden) scrollView.VerticalScrollerVisibility = ScrollerVisibility.Auto;
        new Drag(scrollView, horizontal: false).Listen();
    }

    public static void EnableHorizontal(ScrollView? scrollView)
    {
        if (scrollView is null) return;
        scrollView.TouchScrolling = TouchScrolling.Elastic;
        scrollView.HorizontalScrollerVisibility = ScrollerVisibility.Hidden;
        new Drag(scrollView, horizontal: true).Listen();
    }

    public static float MaxY(ScrollView scrollView) => scrollView.LargestOffset.Y;
    public static float MaxX(ScrollView scrollView) => scrollView.LargestOffset.X;

    sealed class Drag(ScrollView scroll, bool horizontal)
    {
        bool dragging;
        Vector2 last;
        float travel;

        public void Listen()
        {
            scroll.Viewport.On<PointerDown>(Begin, Way.Down);
            scroll.Viewport.On<PointerMove>(Move, Way.Down);
            scroll.Viewport.On<PointerUp>(End, Way.Down);
            scroll.Viewport.On<PointerCancel>(End, Way.Down);
            scroll.Viewport.On<PointerLeave>(_ => dragging = false);
        }

        void Begin(PointerDown press)
        {
            if (press is { Button: 0, Device: PointerDevice.Mouse })
            {
                dragging = true;
                last = press.Position;
                travel = 0;
            }
        }

        void Move(PointerMove move)
        {
            if (!dragging || move.Device != PointerDevice.Mouse) return;
            var step = horizontal ? move.Position.X - last.X : move.Position.Y - last.Y;
            last = move.Position;
            // A slider or a carried item that holds the pointer keeps it; and in a list that cannot move, a shaky click is still a click.
            if (move.Target!.HasCapture(move.Pointer) || (horizontal ? MaxX(scroll) : MaxY(scroll)) <= 0) return;
            scroll.Offset -= horizontal ? new Vector2(step, 0) : new Vector2(0, step);
            var wasClick = travel <= ClickSlop;
            travel += MathF.Abs(step);
            if (wasClick && travel > ClickSlop) TakePressAway(move.Pointer);
        }

        /// <summary>The row below stops looking pressed. The pointer is not kept, so that leaving the list still ends the drag.</summary>
        void TakePressAway(int pointer)
        {
            scroll.Viewport.Capture(pointer);
            scroll.Viewport.ReleaseCapture(pointer);
        }

        void End(PointerEvent release)
        {
            if (travel > ClickSlop) release.Prevent();
            dragging = false;
            travel = 0;
        }
    }
}
