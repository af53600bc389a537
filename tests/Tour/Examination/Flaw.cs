/// <summary>What a picture of the screen is examined for.</summary>
public enum Flaw
{
    /// <summary>A text that is cut off without an ellipsis, or runs out of its element.</summary>
    CutText,
    /// <summary>A control that lies outside the screen, in whole or in part.</summary>
    OffScreen,
    /// <summary>Two controls of one window that cover each other.</summary>
    Overlap,
    /// <summary>Something that floats and lies on another thing that floats, or on what is to be read or pressed.</summary>
    Collision,
    /// <summary>A picture that only stands in for the real one.</summary>
    StandIn,
    /// <summary>The key of a text in place of the text.</summary>
    RawKey,
}

sealed record Finding(Flaw Flaw, Suspect Element, string What, Suspect? Other = null)
{
    /// <summary>Whether one of its elements, or one around them, has this name or class.</summary>
    public bool IsWithin(string name) => Element.Names.Contains(name) || Other?.Names.Contains(name) == true;

    /// <summary>Whether both are about the very same things: several may have one name.</summary>
    public bool IsStill(Finding earlier) => Flaw == earlier.Flaw && Element.Thing == earlier.Element.Thing && Other?.Thing == earlier.Other?.Thing;

    public override string ToString() => $"{Flaw}: {Element.Description} {What}{(Other is null ? "" : " " + Other.Description)}";
}

/// <summary>An element of a document or of a canvas, with the names and classes at and around it.</summary>
sealed record Suspect(object Thing, string Name, string Description, string[] Names)
{
    public static implicit operator Suspect(Element element) => new(
        element,
        element.Name,
        element.SelfAndAncestors.Skip(1).FirstOrDefault(at => at.Name.Length > 0) is { } named ? $"{element} in \"{named.Name}\"" : $"{element}",
        [.. element.SelfAndAncestors.SelectMany(at => at.Classes.Append(at.Name))]);

    public static implicit operator Suspect(SceneObject element) => new(element, element.Name, $"\"{element.Path}\"", element.Path.Split('/'));
}
