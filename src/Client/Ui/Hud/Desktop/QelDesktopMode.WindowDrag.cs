/*
 * Moves a window by shifting its translation while its handle is dragged. Adopt ties one
 * WindowDrag to each handle, Press captures the pointer, and Move puts the window at a clamped
 * offset. Offsets are kept by window name in a static table, so a window that is built anew takes
 * up its old place, and windows of the same name share one.
 */
namespace Qel;

public static partial class QelDesktopMode
{
    /// <summary>Lets a window be moved by its title bar. It stays where it was put until the game ends.</summary>
    public sealed class WindowDrag
    {
        /// <summary>So much of a window never leaves the screen.</summary>
        const float KeepOnScreen = 120;

        static readonly HashSet<Element> adopted = [];
        static readonly Dictionary<string, Vector2> offsets = [];

        readonly Element handle, window;
        readonly Wiring wiring = new();
        bool dragging;
        Vector2 from, start;

        WindowDrag(Element handle, Element window)
        {
            this.handle = handle;
            this.window = window;
        }

        public static void Adopt(Element? handle, Element? window)
        {
            if (handle is not null && window is not null && adopted.Add(handle)) new WindowDrag(handle, window).Attach();
        }

        /// <summary>
        /// Keeps 120 units in view at the left, right and bottom, and the top edge on the screen.
        /// On a screen 1920 wide, a window 500 wide resting at 700 may shift from -1080 to 1100.
        /// Before there is a layout to measure, the offset passes unchanged.
        /// </summary>
        static Vector2 Clamp(Element window, Vector2 offset)
        {
            if (window is not { Panel.Root.Box: { Width: > 0 } screen, Parent: { } parent, Place: { Width: > 0 } place }) return offset;
            var rest = parent.ToPanel(new(place.X, place.Y));
            return new(
                MathF.Max(MathF.Min(offset.X, screen.Width - KeepOnScreen - rest.X), KeepOnScreen - rest.X - place.Width),
                MathF.Max(MathF.Min(offset.Y, screen.Height - KeepOnScreen - rest.Y), -rest.Y));
        }

        void Attach()
        {
            if (offsets.TryGetValue(window.Name, out var offset)) Put(offset);
            wiring.On<PointerDown>(handle, Press);
            wiring.On<PointerMove>(handle, Move);
            wiring.On<CaptureLost>(handle, _ => dragging = false);
            wiring.On<Detach>(handle, _ => wiring.Dispose());
            // Frees the handle for a later Adopt once it has been detached.
            wiring.AtEnd(() => adopted.Remove(handle));
        }

        void Press(PointerDown press)
        {
            // A press on a button within the title bar belongs to that button. The search stops
            // short of the handle itself.
            if (press.Button != 0 || press.Target!.SelfAndAncestors.TakeWhile(part => part != handle).Any(part => part is Button)) return;
            dragging = true;
            from = press.Position;
            start = offsets.GetValueOrDefault(window.Name);
            handle.Capture(press.Pointer);
            press.Stop();
        }

        void Move(PointerMove move)
        {
            // Counted from the press and not from the last move, so a pointer that overshot the
            // limit meets the window at the same spot when it comes back.
            if (dragging && handle.HasCapture(move.Pointer)) Put(Clamp(window, start + move.Position - from));
        }

        void Put(Vector2 offset)
        {
            offsets[window.Name] = offset;
            window.Style.Translate = new LengthPair(offset.X, offset.Y);
        }
    }
}
