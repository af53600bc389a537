namespace Diya;

/// <summary>One link of a selector: what a single element must be.</summary>
sealed record SelectorPart(string? Type, string? Name, string[] Classes, ElementStates States)
{
    public bool Fits(Element element)
    {
        if ((element.States & States) != States) return false;
        if (Name is not null && element.Name != Name) return false;
        foreach (var name in Classes)
            if (!element.Classes.Has(name)) return false;
        return Type is null || IsOfType(element.GetType());
    }

    bool IsOfType(Type? type)
    {
        for (; type is not null; type = type.BaseType)
            if (type.Name == Type) return true;
        return false;
    }
}

/// <summary>Which elements a rule is for: the last part speaks of the element, the others of elements above it, from the outside in.</summary>
sealed class Selector(SelectorPart[] parts, bool[] direct)
{
    public SelectorPart Subject => parts[^1];
    public ReadOnlySpan<SelectorPart> Above => parts.AsSpan(0, parts.Length - 1);

    /// <summary>Names count more than classes and states, those more than types.</summary>
    public int Exactness { get; } = parts.Sum(part =>
        (part.Name is null ? 0 : 10_000) + 100 * (part.Classes.Length + int.PopCount((int)part.States)) + (part.Type is null ? 0 : 1));

    public bool Fits(Element element) => parts[^1].Fits(element) && (parts.Length == 1 || FitsAbove(element, parts.Length - 2));

    bool FitsAbove(Element element, int part)
    {
        for (var above = element.Parent; above is not null; above = above.Parent)
        {
            if (parts[part].Fits(above) && (part == 0 || FitsAbove(above, part - 1))) return true;
            if (direct[part]) return false;
        }
        return false;
    }
}
