/*
 * Sorts presses on a slot into taps and area holds. Press starts a timer; if the finger is still
 * inside when it runs out and areaBegins agrees, a hold begins. Release, leaving the slot, cancel
 * and lost capture all go through Drop, which calls areaEnds once for a hold and says whether to
 * cast.
 */
namespace Qel;

/// <summary>Tells a tap on a slot of the arcs from a hold that places its area.</summary>
sealed class ArcHold(Button slot, Action<Element> tapped, Func<Element, bool> areaBegins, Action<Element, bool> areaEnds)
{
    ScheduledJob? timer;
    Vector2 last;
    bool holding;
    /// <summary>A hold has ended, so the click that may follow is none.</summary>
    bool ate;

    bool IsInside => slot.PanelArea.Contains(last);

    public void Wire(Wiring wiring)
    {
        wiring.On<PointerDown>(slot, Press, Way.Down);
        wiring.On<PointerMove>(slot, Move);
        wiring.On<PointerUp>(slot, Release, Way.Down);
        wiring.On<PointerCancel>(slot, _ => Drop(cast: false));
        wiring.On<CaptureLost>(slot, _ => Drop(cast: false));
        wiring.Click(slot, Click);
        wiring.AtEnd(() => Drop(cast: false));
    }

    void Press(PointerDown press)
    {
        if (press.Button != 0) return;
        Drop(cast: false);
        // Cleared here as well as in Click, since a hold may end with no click after it.
        ate = false;
        last = press.Position;
        slot.Capture(press.Pointer);
        // If areaBegins refuses, holding stays false and a click that follows still counts as a
        // tap.
        timer = slot.Schedule.Once(() => holding = IsInside && areaBegins(slot), Gesture.AoeHoldMs);
    }

    void Move(PointerMove move)
    {
        last = move.Position;
        if (holding && !IsInside) Drop(cast: false);
    }

    void Release(PointerUp release)
    {
        last = release.Position;
        Drop(cast: release.Button == 0 && IsInside);
    }

    void Click()
    {
        if (!ate) tapped(slot);
        ate = false;
    }

    void Drop(bool cast)
    {
        timer?.Pause();
        if (!holding) return;
        // Cleared before areaEnds, so that a later event of the same press, such as CaptureLost,
        // finds no hold to end.
        holding = false;
        ate = true;
        areaEnds(slot, cast);
    }
}
