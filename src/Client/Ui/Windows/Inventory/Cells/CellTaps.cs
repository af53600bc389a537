using Selvane;

namespace Qel;

/// <summary>Taps, holds and the hovering mouse on a cell: they choose it, show its card, or use what is in it.</summary>
sealed class CellTaps
{
    const float SocketHintMs = 2200;

    readonly Element frame;
    readonly InventoryFace face;
    readonly ItemCards cards;
    readonly ItemVerbs verbs;
    readonly CellPress press;
    readonly DoubleTap doubleTap = new();
    InvSlotRef hovered;
    ScheduledJob? socketHint;

    public CellTaps(Wiring wiring, Element frame, ScrollView grid, InventoryFace face, ItemCards cards, ItemVerbs verbs)
    {
        this.frame = frame;
        this.face = face;
        this.cards = cards;
        this.verbs = verbs;
        press = new(wiring, frame, grid) { Tapped = Tap, Held = Hold, PressedBeside = ItemCards.HideCards };
        wiring.On<PointerMove>(frame, DesktopHover, Way.Down);
    }

    /// <summary>All cells that can be tapped now.</summary>
    public required Func<IEnumerable<SlotCell>> Cells { get; init; }

    /// <summary>Another cell was chosen, or none.</summary>
    public required Action Selected { get; init; }

    /// <summary>Takes an item of the bags that is tapped beside the player's own stall.</summary>
    public required Action<InvSlotRef> LaidOut { get; init; }

    public void CancelPress() => press.CancelPress();

    /// <summary>The cell that shows this item now; null when the item has left it meanwhile.</summary>
    SlotCell? CellOf(InvSlotRef place) => Cells().FirstOrDefault(cell => SlotCell.AreSame(cell.Ref, place));

    void Hold(InvSlotRef place)
    {
        if (CellOf(place) is not { } cell) return;
        Select(cell.Ref);
        cards.ShowDetail(cell.Ref, cell);
    }

    public void Tap(InvSlotRef place)
    {
        if (CellOf(place) is not { } cell) return;
        Select(cell.Ref);
        if (face.IsVend && cell.Ref is { IsBagCell: true, IsEmpty: false })
        {
            ItemCards.HideCards();
            LaidOut(cell.Ref);
            return;
        }
        if (cell.Ref.item is not { } item)
        {
            TapEmpty(cell);
        }
        else if (doubleTap.IsSecond((place, item.id)))
        {
            QelTooltip.Hide();
            verbs.QuickUse(cell.Ref, item);
        }
        else
        {
            cards.ShowDetail(cell.Ref, cell);
        }
    }

    void TapEmpty(SlotCell cell)
    {
        QelTooltip.Hide();
        if (cell.Ref.equipSlot is not { } slot) return;
        QelTooltip.ShowMini($"{slot.ToUpperInvariant()}  ·  EMPTY  ·  tap a bag item, then EQUIP", cell);
        socketHint?.Pause();
        socketHint = frame.Schedule.Once(QelTooltip.HideMini, SocketHintMs);
    }

    void Select(InvSlotRef place)
    {
        face.Selected = place.IsEmpty ? InvSlotRef.None : place;
        foreach (var cell in Cells()) cell.IsSelected = cell.Ref == face.Selected;
        Selected();
    }

    void DesktopHover(PointerMove move)
    {
        // A card that came up under a held button would stay as if it had been clicked.
        if (!QelDesktopMode.On || move.Device != PointerDevice.Mouse || Input.IsHeld(Key.Mouse0)) return;
        var cell = SlotCell.Around(move.Target);
        var place = cell?.Ref ?? InvSlotRef.None;
        if (SlotCell.AreSame(place, hovered)) return;
        hovered = place;
        if (cell is not null && !place.IsEmpty) cards.ShowDetail(place, cell);
        else if (!face.Selected.IsValid) QelTooltip.Hide();
    }
}
