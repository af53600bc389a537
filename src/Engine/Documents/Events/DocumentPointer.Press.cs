/*
 * Turns the raw input of one pointer into presses, moves, releases, cancels and wheel turns for
 * elements. Take stores the input and picks the target, the holder before whatever was hit, then
 * hands over to the method for its kind. Press remembers the pressed element and its actor, Move
 * keeps the actor's pressed look in step with the pointer, and Release compares both with where
 * the pointer ends to decide on a click. Send fills its events from the shared last, step, clicks
 * and isRepeated, so these must be set before it.
 */
namespace Diya;

// A release is told in this order: pointer up, loss of the capture, what the button does, click, mouse up.
sealed partial class DocumentPointer
{
    const double DoubleClickSeconds = 0.35;
    const float DoubleClickReach = 60;

    /// <summary>The element that was pressed, and the one around it that acts on it.</summary>
    Element? pressed, actor;
    /// <summary>
    /// True only while the press is being told; Hold then leaves pressed alone, so a listener that
    /// captures the pointer keeps its click.
    /// </summary>
    bool pressing;
    /// <summary>The press fell where the last one did, right behind it.</summary>
    bool isRepeated;
    int buttons, clicks;
    Vector2 step, before;
    (Element? Element, double Time, Vector2 Position) lastPress;

    public void Take(in InputEvent happened, Element? hit)
    {
        last = happened;
        // One bit per button, cleared before the target is looked up, so a release over nothing
        // still counts.
        if (happened.Kind == InputKind.PointerUp) buttons &= ~(1 << happened.Button);
        if (happened.Kind == InputKind.PointerCancel) buttons = 0;
        if ((holder ?? hit) is not { Panel: { } panel } target)
        {
            // It was let go somewhere else.
            Unpress();
            return;
        }
        step = happened.Kind == InputKind.PointerMove ? panel.FromScreen(happened.Position) - panel.FromScreen(before) : default;
        before = happened.Position;
        switch (happened.Kind)
        {
            case InputKind.PointerDown: Press(target); break;
            case InputKind.PointerMove: Move(target, hit); break;
            case InputKind.PointerUp: Release(target, hit); break;
            case InputKind.PointerCancel: Cancel(target); break;
            case InputKind.Wheel:
                var turn = Fill(UiEvent.Take<WheelTurn>(), target);
                turn.Turned = happened.Wheel * WheelTurn.LinesPerNotch;
                target.Send(turn);
                break;
        }
    }

    void Press(Element target)
    {
        buttons |= 1 << last.Button;
        isRepeated = FollowsPress(target);
        // A second press in place counts 2 even if the input reports 1; a third then gives 1
        // again, unless the input counts higher.
        clicks = Math.Max(last.Clicks, isRepeated && clicks == 1 ? 2 : 1);
        lastPress = (target, Clock.UnscaledTime, PlaceIn(target));
        if (last.Button == 0) pressed = target;
        pressing = true;
        var focused = KeyboardFocus.Element;
        // The single & sends MouseDown even when PointerDown was prevented.
        var responds = Send<PointerDown>(target) & (!IsMain || Send<MouseDown>(target));
        pressing = false;
        // Skipped when a listener has already moved the keyboard itself.
        if (responds && KeyboardFocus.Element == focused) KeyboardFocus.MoveByPress(target);
        if (last.Button != 0) return;
        if (!responds || pressed is null)
        {
            Unpress();
            return;
        }
        // An element that captured during the press becomes the pressed one, as IsClick demands of
        // a holder.
        pressed = holder ?? pressed;
        actor = FindActor(pressed);
        if (actor is { IsDisabled: false }) actor.SetState(ElementStates.Pressed, true);
    }

    bool FollowsPress(Element target) =>
        lastPress.Element == target && Input.FollowsWithin(DoubleClickSeconds, lastPress.Time)
        && Vector2.Distance(lastPress.Position, PlaceIn(target)) <= DoubleClickReach;

    void Move(Element target, Element? hit)
    {
        if (actor is { IsDisabled: false }) actor.SetState(ElementStates.Pressed, actor.Holds(hit));
        Send<PointerMove>(target);
    }

    void Release(Element target, Element? hit)
    {
        // Decided first, since Unpress clears pressed and listeners may end the capture.
        var clicked = last.Button == 0 && IsClick(hit) ? pressed : null;
        if (last.Button == 0) Unpress();
        if (!Send<PointerUp>(target)) clicked = null;
        if (buttons == 0 && holder is { } held) LetGo(held);
        if (clicked is not null)
        {
            // A double click does what one does, and would leave a tick as it was.
            if (FindPressable(clicked) is { } pressable && !(isRepeated && pressable is Toggle)) pressable.Press();
            Send<Click>(clicked);
        }
        if (IsMain) Send<MouseUp>(target);
    }

    /// <summary>Whether the press and this release belong together: same element, or two parts of one thing that acts on clicks.</summary>
    bool IsClick(Element? hit)
    {
        if (pressed is null) return false;
        if (holder is not null) return holder == pressed && (holder.Holds(hit) || holder.Covers(holder.ToLocal(PlaceIn(holder))));
        // Pressing a button's label and releasing on its icon clicks, because both lead to the
        // same actor.
        return hit == pressed || hit is not null && actor is not null && FindActor(hit) == actor;
    }

    void Cancel(Element target)
    {
        Unpress();
        Send<PointerCancel>(target);
        if (holder is { } held) LetGo(held);
    }

    void Unpress()
    {
        actor?.SetState(ElementStates.Pressed, false);
        pressed = actor = null;
    }

    static Element? FindActor(Element? element)
    {
        while (element is not null && !element.IsPressable && !element.IsHeard<Click>(Way.Up)) element = element.Parent;
        return element;
    }

    static Element? FindPressable(Element? element)
    {
        while (element is not null && !element.IsPressable) element = element.Parent;
        // A disabled pressable ends the search with null; none further up is tried.
        return element is { IsDisabled: false } ? element : null;
    }
}
