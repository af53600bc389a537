namespace Diya.Art;

/// <summary>The materials of everything that is modelled by code.</summary>
public static class Surfaces
{
    /// <summary>The usual colours of the slots, for gold lamplight and a blue night.</summary>
    static readonly (string Slot, string Colour)[] usual =
    [
        ("_Color_Primary", "#8E2430"), ("_Color_Secondary", "#43203F"), ("_Color_Tertiary", "#B98A42"),
        ("_Color_Leather_Primary", "#5A4030"), ("_Color_Leather_Secondary", "#6B5E50"), ("_Color_Leather_Tertiary", "#3A2E28"),
        ("_Color_Metal_Primary", "#D89C48"), ("_Color_Metal_Secondary", "#AEB9C8"), ("_Color_Metal_Dark", "#4C4246"),
        ("_Color_Skin", "#A9744F"), ("_Color_Hair", "#2C201C"), ("_Color_Eyes", "#4A2E1A"), ("_Color_Mouth", "#8C4A3E"),
        ("_Color_Stubble", "#6A4836"), ("_Color_Scar", "#B08466"), ("_Color_BodyArt", "#7A2430"),
    ];

    static readonly Dictionary<string, Material[]> made = [];

    /// <summary>The materials of one set of colours, one for each kind of matter. All things of that set share them.</summary>
    public static Material[] Of(string set, IReadOnlyDictionary<string, string>? colours = null)
    {
        if (made.TryGetValue(set, out var known)) return known;
        var materials = Enum.GetValues<Matter>().Select(matter =>
        {
            var material = Coloured($"{set} {matter}", colours);
            Finish(material.Properties, matter);
            return material;
        }).ToArray();
        return made[set] = materials;
    }

    /// <summary>A new material with a colour for every slot. What light does on it is left to the mesh that it draws.</summary>
    public static Material Coloured(string name, IReadOnlyDictionary<string, string>? colours)
    {
        var material = new Material("Lit") { Name = name };
        foreach (var (slot, colour) in usual) material.Set(slot, Colour.Parse(colours?.GetValueOrDefault(slot) ?? colour));
        return material;
    }

    /// <summary>The shine of each of a mesh's parts.</summary>
    public static PropertyBlock?[] Finishes(IEnumerable<Matter> parts) =>
        [.. parts.Select(matter => matter == Matter.Dull ? null : Finish(new(), matter))];

    static PropertyBlock Finish(PropertyBlock values, Matter matter)
    {
        if (matter == Matter.Glowing)
        {
            values.Set("_EmissionColor", Colour.White);
            values.Set("_Burns", 1f);
        }
        if (matter == Matter.Metal) values.Set("_Metal", 1f);
        if (matter == Matter.Flesh) values.Set("_Flesh", 1f);
        if (matter is Matter.Dull or Matter.Glowing) return values;
        values.Set("_Shine", matter == Matter.Flesh ? 0.10f : 0.55f);
        values.Set("_Gloss", matter switch { Matter.Flesh => 9f, Matter.Metal => 34f, _ => 22f });
        return values;
    }

    /// <summary>The materials for a shape's parts, in their order.</summary>
    public static Material?[] For(IEnumerable<Matter> parts, string set = "", IReadOnlyDictionary<string, string>? colours = null)
    {
        var all = Of(set, colours);
        return [.. parts.Select(matter => all[(int)matter])];
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => made.Clear();
}
