namespace Selvane;

/// <summary>Shows, hides and fades elements of the framework's windows. Showing and hiding pass over an element that is missing.</summary>
public static class UITools
{
    const float FadeStep = 0.2f;

    public static void ShowElement(Element? ve) => SetShown(ve, true);
    public static void HideElement(Element? ve) => SetShown(ve, false);
    public static void SetShown(Element? ve, bool shown) => ve?.Displayed = shown;

    /// <summary>Only what code has hidden counts as hidden, not what a style sheet hides.</summary>
    public static bool IsVisibleElement(Element? ve) => ve is not null && ve.Style.Display != Display.None;

    public static void HideElements(params Element?[] elements) => Array.ForEach(elements, HideElement);

    /// <summary>Moves an element so that a point of it lies under the pointer: (0, 0) is its top left, (0.5, 1) the middle of its foot.</summary>
    public static void SetToMousePosition(Element ve, Element parent, Vector2 pivot)
    {
        if (parent.Panel is not { } panel || ve.Parent is null) return;
        var toCorner = new Vector2(Maths.Clamp01(pivot.X) * ve.Box.Width, Maths.Clamp01(pivot.Y) * ve.Box.Height);
        ve.Style.Translate = parent.ConvertTo(ve.Parent, panel.FromScreen(Input.Pointer) - toCorner);
    }

    /// <summary>The parts between the commas, empty ones too; null for a blank text.</summary>
    public static List<string>? ParseChoiceList(string? choices) =>
        string.IsNullOrWhiteSpace(choices) ? null : [.. choices.Split(',', StringSplitOptions.TrimEntries)];

    /// <summary>Takes the engine's own look off a bar, all but its fill; labels have none.</summary>
    public static void RemoveEngineClassStyle(Element? ve)
    {
        if (ve is not ProgressBar bar) return;
        foreach (var part in bar.Descendants.Prepend(bar))
        {
            var own = part.Classes.Where(name => name.StartsWith(ProgressBar.ClassName, StringComparison.Ordinal) && !name.EndsWith("__fill"));
            foreach (var name in own.ToList()) part.Classes.Remove(name);
        }
    }

    /// <summary>One of five steps.</summary>
    public static void FadeInElement(Element element)
    {
        var opacity = OpacityOf(element);
        if (opacity >= 0.001f) ShowElement(element);
        element.Style.Opacity = opacity + FadeStep >= 0.98f ? 1 : opacity + FadeStep;
    }

    /// <summary>One of five steps; the last hides the element.</summary>
    public static void FadeOutElement(Element element)
    {
        var opacity = OpacityOf(element) - FadeStep;
        var isGone = opacity <= 0.1f;
        if (isGone) HideElement(element);
        element.Style.Opacity = isGone ? 0 : opacity;
    }

    /// <summary>The element's opacity. One that code has set counts at once, though it is resolved only at the end of the frame.</summary>
    public static float OpacityOf(Element element) => element.Style.Opacity ?? element.Resolved.Opacity;
}
