/*
 * Lets the player pull the chat to another size while its lower left corner stands still. WireSize
 * sets the press handlers and puts back a kept size. A press on the handle fills pulled, from
 * which FollowSize resizes the window each frame until the button is let go.
 */
namespace Selvane;

// The chat is moved by its tabs and made larger by the handle at its upper right corner. Both are kept.
public sealed partial class UISelvaneChatManager
{
    public Vector2 resizingMinValues = new(570, 240), resizingMaxValues = new(1920, 1080);

    /// <summary>The lower left corner, which stays where it is, and where the handle was taken; null while nobody pulls.</summary>
    (Vector2 Fixed, Vector2 Grip)? pulled;

    string SizeKey => $"{Name} size";

    void WireSize(Element window)
    {
        Wiring.On<PointerDown>(uiGroupPanel, press =>
        {
            if (!press.Target!.SelfAndAncestors.Any(element => element is Scroller)) onDraggableTriggerMouseDown(press);
        }, Way.Down);
        Wiring.On<PointerDown>(window.Need("resize"), press =>
        {
            var (left, top) = (window.Resolved.Left, window.Resolved.Top);
            // The grip is how far the pointer is from the upper right corner, so that this corner
            // does not leap to it.
            if (press.Button == 0) pulled = (new(left, top + window.Box.Height), Pointer - new Vector2(left + window.Box.Width, top));
            press.Stop();
        });
        if (SelvaneSettings.Instance is { } settings && settings.HasWindowPosition(SizeKey))
        {
            var kept = settings.GetWindowPosition(SizeKey);
            SetSize(window, new(kept.X, kept.Y));
        }
    }

    void FollowSize()
    {
        if (pulled is not var (corner, grip) || uiWindow is not { } window) return;
        if (!Input.IsHeld(Key.Mouse0))
        {
            pulled = null;
            // A size is kept as if it were a position, width as X and height as Y. The place is
            // kept too, since pulling moves the top.
            SelvaneSettings.Instance?.SetWindowPosition(SizeKey, new(window.Box.Width, window.Box.Height, 0));
            SelvaneSettings.Instance?.SetWindowPosition(Name, new(window.Resolved.Left, window.Resolved.Top, 0));
            return;
        }
        var to = Vector2.Min(Vector2.Max(Pointer - grip, default), window.Topmost.Box.Size);
        // The top follows from the height that was allowed: with the corner at 1000 and the
        // pointer at 900, 100 is raised to 240 and the top is 760.
        var height = SetSize(window, new(to.X - corner.X, corner.Y - to.Y)).Y;
        (window.Style.Left, window.Style.Top) = (corner.X, corner.Y - height);
    }

    Vector2 SetSize(Element window, Vector2 size)
    {
        var held = Vector2.Min(Vector2.Max(size, resizingMinValues), resizingMaxValues);
        (window.Style.Width, window.Style.Height) = (held.X, held.Y);
        return held;
    }
}
