/// <summary>What a picture of the screen is examined for.</summary>
public enum Flaw
{
    /// <summary>A text that is cut off without an ellipsis, or runs out of its element.</summary>
    CutText,
    /// <summary>A control that lies outside the screen, in whole or in part.</summary>
    OffScreen,
    /// <summary>Two controls of one window that cover each other.</summary>
    Overlap,
    /// <summary>A picture that only stands in for the real one.</summary>
    StandIn,
    /// <summary>The key of a text in place of the text.</summary>
    RawKey,
}

sealed record Finding(Flaw Flaw, Element Element, string What, Element? Other = null)
{
    /// <summary>Whether one of its elements, or one around them, has this name or class.</summary>
    public bool IsWithin(string name) => Around(Element).Concat(Around(Other)).Any(at => at.Name == name || at.Classes.Has(name));

    public override string ToString() => $"{Flaw}: {Describe(Element)} {What}{(Other is null ? "" : " " + Describe(Other))}";

    static string Describe(Element element) =>
        Around(element.Parent).FirstOrDefault(at => at.Name.Length > 0) is { } named ? $"{element} in \"{named.Name}\"" : $"{element}";

    static IEnumerable<Element> Around(Element? element)
    {
        for (; element is not null; element = element.Parent) yield return element;
    }
}
