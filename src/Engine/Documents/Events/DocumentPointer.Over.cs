namespace Diya;

sealed partial class DocumentPointer
{
    // What the pointer lies on, the outermost first.
    readonly List<Element> entered = [];
    readonly List<Element> below = [];

    /// <summary>
    /// The innermost element below it that has a tooltip. A mouse asks for it while no button is down, and a finger by staying down.
    /// </summary>
    public Element? Hinting =>
        (IsFinger ? IsFreeToHold : buttons == 0) ? entered.FindLast(static element => element.Tooltip.Length > 0) : null;

    /// <summary>Whether it is down on something that does nothing of its own when it is held: whoever hears the press itself does.</summary>
    bool IsFreeToHold
    {
        get
        {
            if (buttons == 0 || holder is not null || entered is not [.., var hit]) return false;
            var acting = FindActor(hit);
            for (var element = hit; element is not null; element = element == acting ? null : element.Parent)
                if (element.IsHeard<PointerDown>(Way.Up)) return false;
            return true;
        }
    }

    public bool IsFinger => last.Device == PointerDevice.Touch;

    /// <summary>The mouse or finger with which the player asks for a hint.</summary>
    public static DocumentPointer? FindHinting() => all.Find(static pointer => pointer.Hinting is { IsShown: true });

    /// <summary>A finger that was held to read a tooltip has not pressed anything.</summary>
    public void HasRead() => Unpress();

    /// <summary>Tells elements that the pointer came or left. While one of them holds it, only that one and its parts have it below them.</summary>
    public void GoOver(in InputEvent happened, Element? hit)
    {
        last = happened;
        // What it did elsewhere was no movement here.
        if (entered.Count == 0) before = happened.Position;
        if (holder is not null && !holder.Holds(hit)) hit = holder;
        if (hit is null ? entered.Count == 0 : entered.Count > 0 && entered[^1] == hit) return;

        below.Clear();
        for (var element = hit; element is not null; element = element.Parent) below.Add(element);
        below.Reverse();
        for (var i = entered.Count - 1; i >= 0; i--)
        {
            // A listener may have taken more of them away.
            if (i >= entered.Count || below.Contains(entered[i])) continue;
            var left = entered[i];
            entered.RemoveAt(i);
            Leave(left);
        }
        for (var i = 0; i < below.Count; i++)
        {
            var element = below[i];
            if (element.Panel is null || entered.Contains(element)) continue;
            entered.Add(element);
            element.SetState(ElementStates.Hover, true);
            Send<PointerEnter>(element);
            if (IsMain) Send<MouseEnter>(element);
        }
    }

    void Leave(Element element)
    {
        element.SetState(ElementStates.Hover, all.Exists(pointer => pointer.entered.Contains(element)));
        Send<PointerLeave>(element);
        if (IsMain) Send<MouseLeave>(element);
    }
}
