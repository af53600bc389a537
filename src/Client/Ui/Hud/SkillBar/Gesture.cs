namespace Qel;

/// <summary>Reads what a finger or the mouse means on an area of slots: a drag, a flick, a tap, a hold, or the placing of an area skill.</summary>
/// <param name="showPress">Shows a slot as pressed, or lets it go.</param>
sealed class Gesture(Element area, Action<Element?, bool> showPress)
{
    public const float AoeHoldMs = 250;

    const float HoldMs = 450;
    /// <summary>How far a press may stray and still be a hold, or the beginning of an area.</summary>
    const float GrabAt = 14, AoeSlack = 36;
    /// <summary>A flick goes at least so far, in at most so many seconds.</summary>
    const float RowArm = 72, RowFlick = 0.45f;

    enum Phase
    {
        Idle,
        Pressed,
        Placing,
        /// <summary>The press has had its effect, and the release does nothing more.</summary>
        Spent,
    }

    Phase phase;
    int pointer;
    Element? slot;
    Vector2 down, last;
    double pressedAt;
    bool moved;
    ScheduledJob? hold;

    /// <summary>The way from the press to the pointer; zero when there is nothing to preview.</summary>
    public Action<Vector2>? Dragged { get; init; }
    /// <summary>Comes before a flick or a tap.</summary>
    public Action? LetGo { get; init; }
    public required Action Flicked { get; init; }
    public required Action<Element> Tapped { get; init; }
    /// <summary>For consumable slots.</summary>
    public Action<Element>? Held { get; init; }
    /// <summary>For skill slots; true when the slot has an area to place.</summary>
    public Func<Element, bool>? AreaBegins { get; init; }
    public Action<Element, bool>? AreaEnds { get; init; }

    bool IsOnSlot => slot is not null && slot.PanelArea.Contains(last);

    /// <summary>The slot that an event happens to or in.</summary>
    public static Element? SlotUnder(UiEvent happened) =>
        happened.Target?.SelfAndAncestors.FirstOrDefault(static element => element.Classes.Has("slot"));

    public void Wire(Wiring wiring)
    {
        wiring.On<PointerDown>(area, Press, Way.Down);
        wiring.On<PointerMove>(area, Move);
        wiring.On<PointerUp>(area, Release);
        wiring.On<PointerCancel>(area, Lose);
        wiring.On<CaptureLost>(area, Lose);
        wiring.AtEnd(Cancel);
    }

    bool IsMine(PointerEvent happened) => phase != Phase.Idle && happened.Pointer == pointer;

    void Press(PointerDown press)
    {
        if (press.Button != 0) return;
        Cancel();
        phase = Phase.Pressed;
        pointer = press.Pointer;
        slot = SlotUnder(press);
        down = press.Position;
        last = press.Position;
        pressedAt = Clock.UnscaledTime;
        moved = false;
        showPress(slot, true);
        area.Capture(pointer);
        press.Stop();
        Dragged?.Invoke(default);

        if (slot is not { } pressed) return;
        if (Held is not null && pressed.Classes.Has("slot--consumable")) hold = area.Schedule.Once(() => Hold(pressed), HoldMs);
        else if (AreaBegins is not null && pressed.Classes.Has("slot--skill")) hold = area.Schedule.Once(() => BeginArea(pressed), AoeHoldMs);
    }

    void Hold(Element pressed)
    {
        if (moved) return;
        phase = Phase.Spent;
        showPress(pressed, false);
        Dragged?.Invoke(default);
        Held!(pressed);
    }

    void BeginArea(Element pressed)
    {
        if (Vector2.Distance(down, last) > AoeSlack || !IsOnSlot || !AreaBegins!(pressed)) return;
        phase = Phase.Placing;
        showPress(pressed, true);
    }

    void Move(PointerMove move)
    {
        if (!IsMine(move)) return;
        last = move.Position;
        if (phase == Phase.Placing && !IsOnSlot)
        {
            phase = Phase.Spent;
            showPress(slot, false);
            AreaEnds?.Invoke(slot!, false);
        }
        if (phase != Phase.Pressed) return;
        moved |= Vector2.Distance(down, last) > GrabAt;
        if (moved) showPress(slot, false);
        Dragged?.Invoke(last - down);
    }

    void Release(PointerUp release)
    {
        if (!IsMine(release) || release.Button != 0) return;
        last = release.Position;
        // Asked before the slot grows back, and before a flick changes what lies there.
        var onSlot = IsOnSlot;
        var ended = End();
        if (ended == Phase.Placing) AreaEnds?.Invoke(slot!, onSlot);
        if (ended != Phase.Pressed) return;

        LetGo?.Invoke();
        if (Clock.UnscaledTime - pressedAt <= RowFlick && Vector2.Distance(down, last) >= RowArm) Flicked();
        else if (onSlot) Tapped(slot!);
    }

    void Lose(PointerEvent happened)
    {
        if (IsMine(happened)) Cancel();
    }

    void Cancel()
    {
        if (phase == Phase.Idle) return;
        if (End() == Phase.Placing) AreaEnds?.Invoke(slot!, false);
        Dragged?.Invoke(default);
    }

    /// <summary>Answers how far the gesture had come.</summary>
    Phase End()
    {
        var reached = phase;
        phase = Phase.Idle;
        hold?.Pause();
        area.ReleaseCapture(pointer);
        showPress(slot, false);
        return reached;
    }
}
