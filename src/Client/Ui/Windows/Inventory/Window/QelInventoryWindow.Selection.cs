/*
 * Turns pointer gestures on bag cells and equipment sockets into selection, item cards and quick
 * use. A gesture carries the place it began on, and CellOf looks up the cell that still shows that
 * item, so a gesture on an item that has moved does nothing. Tap selects first, then hands the
 * item to the stall, hints at an empty socket, opens a card or, on a second tap, uses the item.
 * The selection is shared with the sell and skin bars, and cardOf remembers the card's place so
 * that it can be withdrawn later.
 */
using Selvane;

namespace Qel;

// What taps, holds and the hovering mouse do to a cell: they select it, show its card, or use what is in it.
public sealed partial class QelInventoryWindow
{
    const float SocketHintMs = 2200;

    readonly DoubleTap doubleTap = new();

    CellPress press = null!;
    InvSlotRef selected, hovered;

    /// <summary>Whose card was shown last.</summary>
    InvSlotRef cardOf;

    ScheduledJob? socketHint;

    /// <summary>Does what a tap on the element does.</summary>
    public void ProbeTap(Element cell)
    {
        if (SlotCell.Around(cell) is { } found) Tap(found.Ref);
    }

    void BuildGestures(Wiring wiring)
    {
        press = new(wiring, frame, grid.Scroll) { Tapped = Tap, Held = Hold, PressedBeside = HideCards };
        wiring.On<PointerMove>(frame, DesktopHover, Way.Down);
    }

    static void HideCards()
    {
        QelTooltip.Hide();
        QelTooltip.HideMini();
    }

    /// <summary>The cell that shows this item now; null when the item has left it meanwhile.</summary>
    SlotCell? CellOf(InvSlotRef place) => grid.Cells.Concat<SlotCell>(doll.Sockets).FirstOrDefault(cell => SlotCell.AreSame(cell.Ref, place));

    void Hold(InvSlotRef place)
    {
        if (CellOf(place) is not { } cell) return;
        Select(cell.Ref);
        ShowDetail(cell.Ref, cell);
    }

    void Tap(InvSlotRef place)
    {
        if (CellOf(place) is not { } cell) return;
        Select(cell.Ref);
        // While vending, a filled bag cell goes to the stall page, with no card and no double tap.
        // Sockets and empty cells go on as usual.
        if (vendMode && cell.Ref is { IsBagCell: true, IsEmpty: false })
        {
            HideCards();
            stallPage.VendTap(cell.Ref);
            return;
        }
        if (cell.Ref.item is not { } item)
        {
            TapEmpty(cell);
        }
        else if (doubleTap.IsSecond((place, item.id)))
        {
            QelTooltip.Hide();
            QuickUse(cell.Ref, item);
        }
        else
        {
            ShowDetail(cell.Ref, cell);
        }
    }

    void TapEmpty(SlotCell cell)
    {
        QelTooltip.Hide();
        if (cell.Ref.equipSlot is not { } slot) return;
        QelTooltip.ShowMini($"{slot.ToUpperInvariant()}  ·  EMPTY  ·  tap a bag item, then EQUIP", cell);
        // Stops the timer of the hint before. With taps at 0 and 1500 ms, the first timer would
        // otherwise hide the second hint at 2200, after only 700 ms.
        socketHint?.Pause();
        socketHint = frame.Schedule.Once(QelTooltip.HideMini, SocketHintMs);
    }

    /// <summary>
    /// Ammo and passes have their own verbs and are sorted out first, but only from a bag cell. The
    /// rest goes to the source, and a cue plays only when the request was sent.
    /// </summary>
    void QuickUse(InvSlotRef place, InvItem item)
    {
        if (place.IsBagCell && SelvaneInventorySource.IsAmmo(item))
        {
            if (source.LoadedAmmoTemplate == item.templateId) Refuse("Already loaded. Tap the Ammo socket to unload.");
            else AmmoVerb(item, load: true);
        }
        else if (place.IsBagCell && QelPatronState.IsPass(item.templateId))
        {
            UsePass(item);
        }
        else if (source.Use(place) is not InvResult.Sent and var refusal)
        {
            Log.Warning($"{Tag} use refused: {refusal}");
            QelUIAudio.Error();
        }
        else
        {
            PlayCue(item.IsEquippable ? "EQUIP" : "USE", item);
        }
    }

    void Select(InvSlotRef place)
    {
        selected = place.IsEmpty ? InvSlotRef.None : place;
        foreach (var cell in grid.Cells.Concat<SlotCell>(doll.Sockets)) cell.IsSelected = cell.Ref == selected;
        PaintSell();
        if (SkinGroup is { } skins && !vendMode) PaintSkinBar(skins);
    }

    void ShowDetail(InvSlotRef place, Element anchor)
    {
        if (place.item is not { } shown || !source.TryGetSelvaneItem(place, out var item))
        {
            QelTooltip.Hide();
            return;
        }
        SelvaneInventoryItem? worn = null;
        // Only equippable bag items are compared with what is worn in their slot.
        if (place.IsBagCell && shown.IsEquippable) source.TryGetSelvaneItem(Worn(shown.equipSlot), out worn);
        // Leaves before cardOf is set, so that it goes on naming the card that stays up.
        if (QelTooltip.IsKeptByPress) return;
        cardOf = place;
        QelTooltip.ShowItem(item, anchor, ActionsFor(place), frame, worn, noCompare: place.IsEquipCell);
    }

    InvSlotRef Worn(string slot) => InvSlotRef.Equip(slot, source.EquippedIn(slot));

    /// <summary>A card does not outlast its item's place: its buttons would promise what is no longer true.</summary>
    void DropStaleCard()
    {
        // If item 7 moves from slot 3 to slot 5, slot 3 no longer holds id 7 and the card goes. It
        // does not follow the item.
        if (cardOf.item is not { } item) return;
        var present = cardOf.equipSlot is { } slot ? source.EquippedIn(slot) : source.ItemAt(cardOf.bag, cardOf.slot);
        if (present?.id == item.id) return;
        cardOf = InvSlotRef.None;
        QelTooltip.HideForOtherStack();
    }

    /// <summary>
    /// Acts once on entering a cell, not on each move within it. Moves with the button held do not
    /// update hovered, so the first move after release can still show the card. Over an empty
    /// place, the card is hidden only when nothing is selected.
    /// </summary>
    void DesktopHover(PointerMove move)
    {
        // A card that came up under a held button would stay as if it had been clicked.
        if (!QelDesktopMode.On || move.Device != PointerDevice.Mouse || Input.IsHeld(Key.Mouse0)) return;
        var cell = SlotCell.Around(move.Target);
        var place = cell?.Ref ?? InvSlotRef.None;
        if (SlotCell.AreSame(place, hovered)) return;
        hovered = place;
        if (cell is not null && !place.IsEmpty) ShowDetail(place, cell);
        else if (!selected.IsValid) QelTooltip.Hide();
    }
}
