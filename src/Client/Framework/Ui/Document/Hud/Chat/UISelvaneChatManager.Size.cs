namespace Selvane;

// The chat is moved by its tabs and made larger by the handle at its upper right corner. Both are kept.
public sealed partial class UISelvaneChatManager
{
    public Vector2 resizingMinValues = new(570, 240), resizingMaxValues = new(1920, 1080);

    /// <summary>The lower left corner, which stays where it is; null while nobody pulls.</summary>
    Vector2? corner;

    string SizeKey => $"{Name} size";

    void WireSize(Element window)
    {
        Wiring.On<PointerDown>(uiGroupPanel, press =>
        {
            if (!press.Target!.SelfAndAncestors.Any(element => element is Scroller)) onDraggableTriggerMouseDown(press);
        }, Way.Down);
        Wiring.On<PointerDown>(window.Need("resize"), press =>
        {
            if (press.Button == 0) corner = new(window.Resolved.Left, window.Resolved.Top + window.Box.Height);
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
        if (corner is not { } fixedCorner || uiWindow is not { } window) return;
        if (!Input.IsHeld(Key.Mouse0))
        {
            corner = null;
            SelvaneSettings.Instance?.SetWindowPosition(SizeKey, new(window.Box.Width, window.Box.Height, 0));
            SelvaneSettings.Instance?.SetWindowPosition(Name, new(window.Resolved.Left, window.Resolved.Top, 0));
            return;
        }
        var pointer = Vector2.Min(Vector2.Max(uiDocument!.Panel!.FromScreen(Input.Pointer), default), window.Topmost.Box.Size);
        var height = SetSize(window, new(pointer.X - fixedCorner.X, fixedCorner.Y - pointer.Y)).Y;
        (window.Style.Left, window.Style.Top) = (fixedCorner.X, fixedCorner.Y - height);
    }

    Vector2 SetSize(Element window, Vector2 size)
    {
        var held = Vector2.Min(Vector2.Max(size, resizingMinValues), resizingMaxValues);
        (window.Style.Width, window.Style.Height) = (held.X, held.Y);
        return held;
    }
}
