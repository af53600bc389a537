using Selvane;

namespace Qel;

/// <summary>Marks a place that still has room for a bag.</summary>
[Needs(typeof(CanvasBagSlot))]
public sealed class VelmoorBagSlotPresentation : CanvasPart
{
    public CanvasGraphic? emptyPlus;

    protected override void OnEnabled() => Refresh();
    protected override void OnLateFrame() => Refresh();

    void Refresh() => emptyPlus?.Enabled = Get<CanvasBagSlot>()!.itemIcon is not { Enabled: true };
}
