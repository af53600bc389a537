namespace Diya.Art.Kit;

/// <summary>The colours that kit pictures are drawn in. The shared style sheet has the same ones under the same names.</summary>
public static class Palette
{
    public static readonly Colour Panel = Colour.Parse("#171310");
    public static readonly Colour Edge = Colour.Parse("#82704C");
    public static readonly Colour Brass = Colour.Parse("#B9A06B");
    public static readonly Colour Gold = Colour.Parse("#EECE78");
    public static readonly Colour GoldHi = Colour.Parse("#FFEBB8");
    public static readonly Colour Ember = Colour.Parse("#FF963B");
    public static readonly Colour Ink = Colour.Parse("#2A1C10");

    /// <summary>Gold in the shade: only within metal.</summary>
    public static readonly Colour GoldLow = Colour.Parse("#B57F36");
    /// <summary>The foot of a petal.</summary>
    public static readonly Colour Bronze = Colour.Parse("#8A5A2A");

    /// <summary>Lines and names of items, from poor to divine.</summary>
    public static readonly Colour[] Rarity = Parse("#A09A8F #D2CDC3 #78C882 #6EAAE6 #AA82EB #EB9650 #F6D060 #FF7A66");
    /// <summary>The plates behind items, from poor to divine.</summary>
    public static readonly Colour[] Plate = Parse("#33302B #45413A #1F5C36 #1F4F86 #4C2C8C #97421A #A8661A #98261F");

    /// <summary>The colours of materials, for items and skills.</summary>
    public static readonly IReadOnlyDictionary<string, Colour> Materials = new Dictionary<string, Colour>
    {
        ["steel"] = Colour.Parse("#C9D3DE"), ["gilt"] = Colour.Parse("#E9BE6A"), ["wood"] = Colour.Parse("#C08A58"),
        ["bone"] = Colour.Parse("#E6D9BE"),
        ["herb"] = Colour.Parse("#8CCB7E"), ["paper"] = Colour.Parse("#E6CFA0"), ["fire"] = Colour.Parse("#FF8A4A"),
        ["water"] = Colour.Parse("#6FB4F0"),
        ["spirit"] = Colour.Parse("#B493EA"), ["blood"] = Colour.Parse("#E2685C"),
    };

    public static Colour Hex(string text, float alpha = 1) => Colour.Parse(text).WithAlpha(alpha);

    static Colour[] Parse(string colours) => [.. colours.Split(' ').Select(Colour.Parse)];
}
