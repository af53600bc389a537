namespace Qel;

/// <summary>
/// Tells a tap on a cell from a hold, and both from dragging the grid. It remembers the place and its item, not the element, so that news
/// from the server during a press changes nothing about it.
/// </summary>
sealed class CellPress
{
    const float LongPressMs = 450, DragStartPx = 10, ScrollSlop = 3;

    sealed record Press(InvSlotRef From, int Pointer, Vector2 At, float ScrollY);

    readonly Element frame;
    readonly ScrollView grid;
    Press? press;
    ScheduledJob? longPress;

    public CellPress(Wiring wiring, Element frame, ScrollView grid)
    {
        this.frame = frame;
        this.grid = grid;
        wiring.On<PointerDown>(frame, OnDown, Way.Down);
        wiring.On<PointerMove>(frame, OnMove, Way.Down);
        wiring.On<PointerUp>(frame, OnUp, Way.Down);
        wiring.On<PointerCancel>(frame, _ => CancelPress(), Way.Down);
    }

    public required Action<InvSlotRef> Tapped { get; init; }
    public required Action<InvSlotRef> Held { get; init; }

    /// <summary>Something else in the window was pressed.</summary>
    public required Action PressedBeside { get; init; }

    public void CancelPress()
    {
        longPress?.Pause();
        press = null;
        longPress = null;
    }

    void OnDown(PointerDown down)
    {
        if (SlotCell.Around(down.Target) is not { } cell)
        {
            PressedBeside();
            return;
        }
        if (down.Button != 0) return;
        CancelPress();
        press = new(cell.Ref, down.Pointer, down.Position, grid.Offset.Y);
        if (!cell.Ref.IsEmpty) longPress = frame.Schedule.Once(() => End(Held), LongPressMs);
    }

    void OnMove(PointerMove move)
    {
        if (move.Pointer == press?.Pointer && Vector2.Distance(move.Position, press.At) >= DragStartPx) CancelPress();
    }

    void OnUp(PointerUp up)
    {
        if (up.Pointer == press?.Pointer && up.Button == 0) End(Tapped);
    }

    void End(Action<InvSlotRef> gesture)
    {
        if (press is not { } ended) return;
        CancelPress();
        var gridScrolled = ended.From.IsBagCell && Math.Abs(grid.Offset.Y - ended.ScrollY) > ScrollSlop;
        if (!gridScrolled) gesture(ended.From);
    }
}
