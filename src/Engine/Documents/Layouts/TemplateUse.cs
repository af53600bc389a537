using System.Text.RegularExpressions;

namespace Diya;

/// <summary>
/// One layout used by another, with the values that it is given there. <c>&lt;Use layout="kit/row" title="Lamps"&gt;</c> puts "Lamps" in place of
/// <c>{title}</c>; <c>{title|None}</c> has a text for when nothing is given. What stands inside of the use goes into the element that says
/// <c>inside="here"</c>, or else to the end.
/// </summary>
sealed partial class TemplateUse(Dictionary<string, string> given, LayoutPart[] inside, int depth)
{
    /// <summary>Deeper than any sensible nesting: a layout uses itself.</summary>
    public const int Deepest = 32;

    /// <summary>Of a layout that stands by itself. Each reading has its own, as several threads may read.</summary>
    public static TemplateUse None => new([], [], 0);

    readonly HashSet<string> taken = [];

    public int Depth => depth;
    public LayoutPart[] Inside => inside;
    public bool HasPlacedInside { get; set; }

    /// <summary>Values that were given and never asked for: misspelt, most likely.</summary>
    public IEnumerable<string> Unused => given.Keys.Except(taken);

    public string Fill(string text) => !text.Contains('{') ? text : Places().Replace(text, place =>
    {
        var name = place.Groups[1].Value;
        taken.Add(name);
        return given.TryGetValue(name, out var value) ? value : place.Groups[2].Value;
    });

    [GeneratedRegex(@"\{([a-z][a-z-]*)(?:\|([^}]*))?\}", RegexOptions.CultureInvariant)]
    private static partial Regex Places();
}
