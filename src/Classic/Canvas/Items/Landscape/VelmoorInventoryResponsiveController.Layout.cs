using Selvane;

namespace Qel;

// Where the window stands and how wide it is.
public sealed partial class VelmoorInventoryResponsiveController
{
    /// <summary>The window's distance from the right edge of the screen, and the least from any of its edges.</summary>
    const float DockInset = 42, LeastInset = 20;
    /// <summary>The room that has to be left beside the wide window.</summary>
    const float RoomBeside = 100;

    public CanvasBox? rightPane, currencyDisplay, autoSortButtonRect;
    /// <summary>The parts that only the wide layout shows.</summary>
    public SceneObject? leftPane, equipmentTabs;
    public CanvasButton? expandButton;
    public CanvasLabel? expandButtonLabel;

    public Vector2 normalSize = new(1440, 1180), compactSize = new(820, 1180);
    /// <summary>How far the items lie from each edge of the window.</summary>
    public float normalRightInset = 668, compactRightInset = 24, paneTopInset = 88, paneBottomInset = 24, paneRightInset = 24;
    public Vector2 currencySize = new(220, 52), barButtonSize = new(190, 52);
    public float barPadding = 4, barSpacing = 12, barBottom = 10;
    /// <summary>How much narrower the buttons of the bar are in the compact layout.</summary>
    public float compactBarLoss = 22;
    /// <summary>The room that the bars at the foot of the screen take.</summary>
    public float footRoom;

    CanvasBox Window => Object.Box!;

    /// <summary>The area that is free for windows, in units from the bottom left of the canvas.</summary>
    Rect SafeArea
    {
        get
        {
            var safe = Screen.SafeArea;
            var scale = Window.Canvas?.Scale ?? 1;
            return new(safe.X / scale, safe.Y / scale + footRoom, safe.Width / scale, safe.Height / scale - footRoom);
        }
    }

    /// <summary>The window's parent fills the canvas.</summary>
    Vector2 AnchorPoint => Vector2.Scale(Window.LowerAnchor, Window.Parent?.Size ?? Vector2.Zero);

    /// <summary>There is no room for the wide window, or others need it.</summary>
    bool MustBeCompact => SafeArea.Width < normalSize.X + RoomBeside || SelvaneSettings.Instance?.IsOtherWindowOpen(Inventory) is true;

    public void RefreshLayoutImmediately() => ApplyResponsiveLayout(force: true);

    void ApplyResponsiveLayout(bool force)
    {
        var isForced = MustBeCompact;
        // A press would do nothing to be seen.
        expandButton?.Interactable = !isForced;
        var compact = userCompact || isForced;
        if (!force && compact == appliedCompact) return;
        appliedCompact = compact;
        Window.Size = compact ? compactSize : normalSize;
        DockAtTheRight();

        leftPane?.Active = !compact;
        equipmentTabs?.Active = !compact;
        rightPane?.Stretch(new(compact ? compactRightInset : normalRightInset, paneTopInset, paneRightInset, paneBottomInset));
        ApplyBottomBar(compact);
        expandButtonLabel?.Text = compact ? "FULL VIEW" : "EXPAND";
    }

    /// <summary>Puts the window at the right edge, where its anchors keep it when the screen changes.</summary>
    void DockAtTheRight()
    {
        Window.AnchorAt(new(1, 0.5f));
        Window.AnchoredPosition = new Vector2(SafeArea.Right - DockInset, SafeArea.Centre.Y) - AnchorPoint;
    }

    /// <summary>However the player drags it.</summary>
    void ClampInsideScreen()
    {
        // The canvas follows a moment after the screen, and takes the window along.
        if (Window is not { Canvas: { } canvas, Parent: { } whole } || MathF.Abs(whole.Size.X * canvas.Scale - Screen.Width) > 1) return;
        var safe = SafeArea.Grown(-LeastInset);
        var at = Window.AnchoredPosition;
        var size = Window.Size;
        var corner = AnchorPoint + at - Vector2.Scale(size, Window.Pivot);
        // When it has no room, its left and its upper edge are what counts.
        var x = MathF.Max(MathF.Min(corner.X, safe.Right - size.X), safe.X);
        var y = MathF.Min(MathF.Max(corner.Y, safe.Y), safe.Bottom - size.Y);
        Window.AnchoredPosition = at + new Vector2(x, y) - corner;
    }

    /// <summary>The purse, the sort button and the one for the size, from left to right.</summary>
    void ApplyBottomBar(bool compact)
    {
        var x = barPadding;
        var button = barButtonSize with { X = barButtonSize.X - (compact ? compactBarLoss : 0) };
        foreach (var (part, size) in ((CanvasBox?, Vector2)[])[(currencyDisplay, currencySize), (autoSortButtonRect, button),
            (expandButton?.Box, button)])
        {
            if (part is null) continue;
            part.AnchorAt(Vector2.Zero);
            part.Size = size;
            part.AnchoredPosition = new(x, barBottom);
            x += size.X + barSpacing;
        }
    }
}
