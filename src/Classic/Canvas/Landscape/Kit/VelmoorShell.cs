namespace Qel;

/// <summary>The frame of a screen. Its middle gives way to the rail at the right, when that is shown.</summary>
public sealed class VelmoorShell : CanvasPart
{
    public CanvasBox? header, leftRail, centre, rightRail, footer;
    public bool showRightRail = true;
    public float rightRailWidth = 680, gutter = 24;

    public void SetRightRail(bool visible)
    {
        showRightRail = visible;
        ApplyLayout();
    }

    public void ApplyLayout()
    {
        rightRail.Live()?.Object.Active = showRightRail;
        if (centre.Live() is not { } middle) return;
        var left = middle.AnchoredPosition.X - middle.Pivot.X * middle.SizeOffset.X;
        var width = (showRightRail ? -rightRailWidth - gutter : 0) - left;
        middle.SizeOffset = middle.SizeOffset with { X = width };
        middle.AnchoredPosition = middle.AnchoredPosition with { X = left + middle.Pivot.X * width };
    }

    protected override void OnEnabled() => ApplyLayout();
}
