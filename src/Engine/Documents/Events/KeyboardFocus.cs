namespace Diya;

/// <summary>The one element of all documents that has the keyboard.</summary>
public static class KeyboardFocus
{
    public static Element? Element { get; private set; }

    /// <summary>
    /// A press brought the keyboard here. Then Return and Space are the game's: whoever clicked a button and jumps does not want to press
    /// it again.
    /// </summary>
    internal static bool CameByPress { get; private set; }

    /// <summary>Gives the keyboard to an element, or away. The other one is told first.</summary>
    internal static void Move(Element? to, bool byKey = false)
    {
        if (to is not null) to = to.FocusTarget;
        if (to is { Panel: null } or { EnabledInTree: false }) return;
        CameByPress = false;
        var from = Element;
        if (from == to)
        {
            if (to is not null) Mark(to, true, byKey);
            return;
        }
        Element = to;
        if (from is not null)
        {
            Mark(from, false, false);
            if (from.Panel is { } left) left.Focused = null;
            var leaving = UiEvent.Take<FocusOut>();
            leaving.To = to;
            from.Send(leaving);
        }
        // A listener may have sent it elsewhere.
        if (Element != to) return;
        if (to is null)
        {
            if (Router.Keyboard is PanelInput) Router.Keyboard = null;
            return;
        }
        to.Panel!.Focused = to;
        Router.Keyboard = PanelInput.Of(to.Panel);
        Mark(to, true, byKey);
        var coming = UiEvent.Take<FocusIn>();
        coming.From = from;
        to.Send(coming);
    }

    /// <summary>A press gives the keyboard to the nearest element that takes it, or away when there is none.</summary>
    internal static void MoveByPress(Element pressed)
    {
        Element? to = pressed;
        for (; to is not null && !(to.Focusable && to.EnabledInTree); to = to.Parent)
            if (to.KeepsFocus) return;
        CanvasFocus.Lose();
        Move(to);
        CameByPress = true;
    }

    /// <summary>An element left its panel.</summary>
    internal static void Forget(Element element, Panel panel)
    {
        if (Element != element) return;
        panel.Focused = null;
        Move(null);
    }

    /// <summary>The control around the focused part looks focused as well.</summary>
    static void Mark(Element element, bool on, bool byKey)
    {
        for (var at = element; at is not null; at = at.Parent)
        {
            if (at.FocusTarget != element) continue;
            at.SetState(ElementStates.Focus, on);
            at.SetState(ElementStates.FocusRing, on && byKey);
        }
    }

    /// <summary>Hands a key to the focused element. True when anybody made use of it.</summary>
    internal static bool Take(in InputEvent happened, Element focused)
    {
        switch (happened.Kind)
        {
            case InputKind.KeyDown:
                if (Leads(happened.Key, focused) && CoverOf(focused) is { } cover && TakeInFront(happened, cover)) return true;
                // Not from the pool: it is still asked afterwards whether anybody stopped it.
                var down = new KeyDown { Key = happened.Key, Modifiers = happened.Modifiers, Repeated = happened.Repeated };
                if (happened.Key is Key.Return or Key.KeypadEnter) down.Character = '\n';
                if (!focused.Send(down) || down.Ended) return true;
                if (happened.Key != Key.Tab || (happened.Modifiers & ~Modifiers.Shift) != 0) return false;
                MoveOn(focused, (happened.Modifiers & Modifiers.Shift) != 0);
                return true;
            case InputKind.KeyUp:
                var up = UiEvent.Take<KeyUp>();
                up.Key = happened.Key;
                up.Modifiers = happened.Modifiers;
                return !focused.Send(up);
            case InputKind.Text:
                var typed = UiEvent.Take<TextTyped>();
                typed.Text = happened.Text ?? "";
                return !focused.Send(typed);
            case InputKind.Composition:
                var composed = UiEvent.Take<TextComposed>();
                composed.Text = happened.Text ?? "";
                composed.Caret = happened.Caret;
                composed.Marked = happened.Marked;
                return !focused.Send(composed);
            default:
                return false;
        }
    }

    /// <summary>Goes to the next element of the same document that takes the keyboard, in reading order and round again.</summary>
    static void MoveOn(Element from, bool back)
    {
        var stops = Stops(from);
        if (stops.Count == 0) return;
        var at = stops.FindIndex(stop => stop.FocusTarget == from);
        Move(stops[at < 0 ? 0 : (at + (back ? stops.Count - 1 : 1)) % stops.Count], true);
    }

    /// <summary>Goes to the first or last element that takes the keyboard in the document around an element. False when there is none.</summary>
    internal static bool Enter(Element around, bool last)
    {
        if (Stops(around) is not { Count: > 0 } stops) return false;
        Move(stops[last ? ^1 : 0], true);
        return true;
    }

    /// <summary>Whether a key presses something or goes on to the next, which must not happen behind the player's back.</summary>
    static bool Leads(Key key, Element focused) => key == Key.Tab || !focused.WritesText && key is Key.Return or Key.KeypadEnter or Key.Space;

    /// <summary>Return presses what the cover offers first, if it has such a button. Any other key leads into it.</summary>
    static bool TakeInFront(in InputEvent happened, Element cover) =>
        happened.Repeated || happened.Key is Key.Return or Key.KeypadEnter && Router.TakeReturn() || Enter(cover, last: false);

    /// <summary>The element in front of this one, such as a dialog that has just opened; null when it lies open, or is scrolled away.</summary>
    static Element? CoverOf(Element element)
    {
        if (element.Panel is not { Target: null } panel) return null;
        var centre = element.PanelArea.Centre;
        if (Router.Pick(panel.ToScreen(centre)) is not Element hit || hit.Holds(element) || element.Holds(hit)) return null;
        return DocumentOf(hit) != DocumentOf(element) || !IsCutOff(element, centre) ? hit : null;
    }

    static bool IsCutOff(Element element, Vector2 point)
    {
        for (var above = element.Parent; above is not null; above = above.Parent)
            if (above.Now.Overflow != Overflow.Visible && !above.PanelArea.Contains(point)) return true;
        return false;
    }

    static Element DocumentOf(Element element)
    {
        while (element.Parent is { Parent: not null } above) element = above;
        return element;
    }

    static List<Element> Stops(Element around)
    {
        var stops = new List<Element>();
        Collect(DocumentOf(around), stops);
        return stops;
    }

    static void Collect(Element element, List<Element> stops)
    {
        if (!element.Enabled || element.Now.Display == Display.None || element.Now.Visibility == Visibility.Hidden) return;
        if (element.Focusable && CoverOf(element) is null) stops.Add(element);
        // The part that has the keyboard for its control is no stop of its own.
        if (element.Focusable && element.FocusTarget != element) return;
        foreach (var child in element.InnerChildren) Collect(child, stops);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Element = null;
        // A field that is hidden with its window must not go on taking the game's keys.
        Engine.Each(FrameStep.LettingGo, static () =>
        {
            if (Element is { IsUsable: false }) Move(null);
        });
    }
}
