namespace Selvane;

// Where the tooltip stands.
public sealed partial class UISelvaneTooltip
{
    const float Nudge = 5, Gap = 10;

    static readonly string[] anchors = ["AnchorTR", "AnchorTL", "AnchorBR", "AnchorBL"];

    /// <summary>The pointer at the last showing.</summary>
    Vector2 openedAt;
    Element? target;
    double shownAt;

    /// <summary>A card may have no room but on its target.</summary>
    bool LeavesThePointer => Clock.UnscaledTime - shownAt < CanvasSelvaneActivatable.DOUBLE_CLICK_THRESHOLD
        && target is { Panel: { } panel } && target.PanelArea.Contains(panel.FromScreen(Input.Pointer));

    /// <summary>To the right of the pointer and above it, or on the other side where there is no room.</summary>
    void PlaceBeside(Vector2 pointer)
    {
        if (tooltipContainer is not { Panel: { } panel, Box: { Width: > 0 } card } || root?.Box is not { } room) return;
        // Heights count from the foot of the screen, as the pointer's does.
        var (x, y) = (pointer.X / panel.PixelsPerUnit + Nudge, pointer.Y / panel.PixelsPerUnit);
        var fitsRight = x + card.Width + Gap <= room.Width;
        var fitsAbove = y + card.Height <= room.Height;
        var left = fitsRight ? x + Gap : x - card.Width + Gap >= 0 ? x - card.Width - Gap : 1;
        var bottom = fitsAbove ? y : y >= card.Height ? y - card.Height - Gap : 0;
        tooltipContainer.Style.Left = Within(left, room.Width - card.Width);
        tooltipContainer.Style.Top = Within(room.Height - bottom - card.Height, room.Height - card.Height);

        var corner = $"Anchor{(fitsAbove ? 'B' : 'T')}{(fitsRight ? 'L' : 'R')}";
        foreach (var anchor in anchors) UITools.SetShown(main.Card?.Find(anchor), anchor == corner);
    }

    static float Within(float place, float most) => Math.Max(0, Math.Min(place, most));
}
