namespace Diya;

/// <summary>Names in style sheets that stand for several properties at once.</summary>
static class Shorthands
{
    static readonly Dictionary<string, string[]> groups = new()
    {
        ["margin"] = Sides("margin-{0}"),
        ["padding"] = Sides("padding-{0}"),
        ["inset"] = Sides("{0}"),
        ["border-width"] = Sides("border-{0}-width"),
        ["border-color"] = Sides("border-{0}-color"),
        ["border-radius"] = ["border-top-left-radius", "border-top-right-radius", "border-bottom-right-radius", "border-bottom-left-radius"],
        ["gap"] = ["row-gap", "column-gap"],
        ["flex"] = ["flex-grow", "flex-shrink", "flex-basis"],
        ["border"] = [.. Sides("border-{0}-width"), .. Sides("border-{0}-color")],
        ["border-top"] = ["border-top-width", "border-top-color"],
        ["border-right"] = ["border-right-width", "border-right-color"],
        ["border-bottom"] = ["border-bottom-width", "border-bottom-color"],
        ["border-left"] = ["border-left-width", "border-left-color"],
    };

    static readonly Dictionary<string, PropertySet> covered = [];

    static string[] Sides(string pattern) => [.. new[] { "top", "right", "bottom", "left" }.Select(side => string.Format(pattern, side))];

    public static bool Has(string name) => groups.ContainsKey(name) || name == "color";

    /// <summary>The properties that a name in a sheet or a transition speaks of; none when there is no such name.</summary>
    public static PropertySet Covers(string name)
    {
        if (covered.TryGetValue(name, out var set)) return set;
        foreach (var part in groups.GetValueOrDefault(name) ?? [name])
            if (Properties.Named(part) is { } property) set.Add(property);
        return covered[name] = set;
    }

    /// <summary>A shorthand's properties with a value for each.</summary>
    public static IEnumerable<(string Name, string Value)> Expand(string name, string value)
    {
        if (name == "color") return Letters(value);
        var names = groups[name];
        var values = StyleText.Split(value);
        if (name == "flex") return names.Zip(Flex(values));
        if (name.StartsWith("border") && !name.EndsWith("radius") && !name.EndsWith("width") && !name.EndsWith("color")) return Border(names, values);
        return values.Length switch
        {
            1 => names.Select(one => (one, values[0])),
            // As everywhere in style sheets: the second also stands for the fourth, the first for the third.
            <= 4 when values.Length <= names.Length => names.Select((one, i) => (one, i < values.Length ? values[i] : values[i - 2])),
            _ => throw StyleText.Not(value, $"1 to {names.Length} values"),
        };
    }

    /// <summary>A colour, or a gradient from the top of the letters to their foot.</summary>
    static IEnumerable<(string, string)> Letters(string value)
    {
        if (StyleText.Call(value) is ("linear-gradient", var inside) && StyleText.Split(inside, ',') is [var top, var foot])
            return [("color", top), ("text-foot-color", foot)];
        return [("color", value), ("text-foot-color", "transparent")];
    }

    /// <summary>"1" shares the room evenly; "2 0 40px" is grow, shrink and basis.</summary>
    static string[] Flex(string[] values) => values switch
    {
        ["none"] => ["0", "0", "auto"],
        [var grow] => [grow, "1", "0"],
        [var grow, var shrink] => [grow, shrink, "0"],
        [var grow, var shrink, var basis] => [grow, shrink, basis],
        _ => throw StyleText.Not(string.Join(' ', values), "1 to 3 values"),
    };

    static IEnumerable<(string, string)> Border(string[] names, string[] values)
    {
        string width = "0", colour = "transparent";
        foreach (var value in values)
        {
            if (value.StartsWith('#') || value == "transparent") colour = value;
            else if (value is not ("solid" or "none")) width = value;
        }
        return names.Select(name => (name, name.EndsWith("width") ? width : colour));
    }
}
