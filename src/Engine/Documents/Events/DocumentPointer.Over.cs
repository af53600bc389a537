namespace Diya;

sealed partial class DocumentPointer
{
    // What the pointer lies on, the outermost first.
    readonly List<Element> entered = [];
    readonly List<Element> below = [];

    /// <summary>The innermost element below it that has a tooltip; none while a button is down.</summary>
    public Element? Hinting => buttons == 0 ? entered.FindLast(static element => element.Tooltip.Length > 0) : null;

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
