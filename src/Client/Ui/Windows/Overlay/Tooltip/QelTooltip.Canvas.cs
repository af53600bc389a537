namespace Qel;

// For the canvas windows, which can show these cards in place of their own tooltip.
public sealed partial class QelTooltip
{
    Element? standIn;

    /// <summary>
    /// Whether the canvas windows hand their tooltips over. In their own set-up they do not: the buttons of an item are on theirs.
    /// </summary>
    public static bool LegacyDiversion { get; set; } = true;

    /// <summary>An unseen element in the place of a canvas element, for a card to stand beside. It is hidden when that is.</summary>
    public static Element? AnchorFor(SceneObject? target)
    {
        if (Instance is not { layer: { Panel: { } panel } layer } host || target.Live()?.Box is not { } box) return null;
        var area = box.OnScreen;
        var corner = layer.ToLocal(panel.FromScreen(new(area.X, area.Bottom)));
        var size = area.Size / panel.PixelsPerUnit;
        var anchor = new Element
        {
            IgnoresPointer = true,
            Style = { Position = Placement.Absolute, Left = corner.X, Top = corner.Y, Width = size.X, Height = size.Y },
        };
        host.standIn?.RemoveFromParent();
        layer.Add(host.standIn = anchor);
        anchor.Schedule.Every(50, () =>
        {
            if (!box.IsShown) anchor.RemoveFromParent();
        });
        return anchor;
    }

    [OnLoad(StartStep.GameParts)]
    static void ChooseDiversion() => LegacyDiversion = Setup.Current != Setups.Canvas;
}
