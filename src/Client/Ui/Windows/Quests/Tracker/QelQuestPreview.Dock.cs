namespace Qel;

// The card's place: at the top right, left of the minimap with all that stands below that, and, with keyboard and mouse, under the tools.
public sealed partial class QelQuestPreview
{
    const float ToolbarRight = 128, TopClear = 180, Gap = 14;
    /// <summary>The part of a notch that is borne before the card gives way.</summary>
    const float AbsorbX = 150, AbsorbTop = 40;

    Element? tools;

    void Dock()
    {
        if (win.Panel is not { SafeInsets: var insets }) return;
        var right = MathF.Max(0, insets.Right - AbsorbX) + ToolbarRight;
        var top = MathF.Max(0, insets.Top - AbsorbTop) + TopClear;
        // The rail of tools runs down the right edge in both forms, so the card never comes nearer to it.
        if (QelDesktopMode.On && ToolsCorner() is { } corner) (right, top) = (MathF.Max(right, corner.X), corner.Y + Gap);
        if (QelMinimap.Shown) right = QelMinimap.FrameRight + QelMinimap.FrameSpan + Gap;
        win.Style.Right = right;
        win.Style.Top = top;
    }

    /// <summary>How far the lower right corner of the tools lies from the right and the top of the screen, in this panel's units.</summary>
    Vector2? ToolsCorner()
    {
        if (QelHudSystem.Instance?.Root is not { } hud) return null;
        if ((tools ??= hud.Find("hud_tools")) is not { IsShown: true, PanelArea: var area }) return null;
        var theirs = hud.Box;
        var ours = win.Parent!.Box;
        if (theirs.IsEmpty || ours.IsEmpty || float.IsNaN(area.Bottom)) return null;
        return new((1 - area.Right / theirs.Width) * ours.Width, area.Bottom / theirs.Height * ours.Height);
    }
}
