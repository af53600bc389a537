using Selvane;

namespace Qel;

/// <summary>The buttons that tidy the bags and choose the order. They are locked while the bags are being sorted.</summary>
[Needs(typeof(VelmoorInventoryAutoSort))]
public sealed class VelmoorSortButtons : ListeningComponent
{
    public CanvasButton? sortButton, sortIconButton;
    public CanvasLabel? sortLabel;

    VelmoorInventoryAutoSort Sorter => Get<VelmoorInventoryAutoSort>()!;

    protected override void Listen(Wiring wiring)
    {
        var sorter = Sorter;
        sorter.Changed += Refresh;
        wiring.AtEnd(() => sorter.Changed -= Refresh);
        wiring.Event(EVENTS.UPDATE_LANGUAGE, Refresh);
        Refresh();
    }

    void Refresh()
    {
        sortLabel?.Plain = QelLocalize.T(Sorter.Label);
        sortButton?.Interactable = !Sorter.Sorting;
        sortIconButton?.Interactable = !Sorter.Sorting;
    }
}
