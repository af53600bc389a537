namespace Qel;

/// <summary>The matter of an effect: its colours from the hot core to the deep rim, its sparks and its sounds.</summary>
/// <param name="Word">By which an effect's name asks for it.</param>
/// <param name="Mote">The texture of what it throws off.</param>
/// <param name="Lift">What pulls those motes upwards, in metres a second squared.</param>
public sealed record FxElement(string Word, string Sound, Colour Core, Colour Main, Colour Deep, string Mote, float Lift)
{
    public static readonly FxElement
        Fire = Of("FIRE", "fire", "#FFD27A", "#FF8A4A", "#D8340E", "Agnew6", 3),
        Cold = Of("COLD", "cold", "#D2F0FF", "#6FB4F0", "#2462D8", "IceTex", -3),
        Lightning = Of("LT", "lightning", "#F4F0FF", "#9AA6FF", "#4A3AF0", "Sizzling", 0),
        Poison = Of("POISON", "poison", "#DCF58A", "#8CCB4E", "#2E8A1E", "Drop", -1.5f),
        Holy = Of("HOLY", "holy", "#FFF0C2", "#E9BE6A", "#C47A14", "Alare3", 1),
        Spirit = Of("SPIRIT", "spirit", "#EAD6FF", "#B493EA", "#6A2ED0", "FireBlue", 1.5f),
        Blood = Of("BLOOD", "blood", "#FFA48E", "#E2483C", "#A00E1E", "Drop", -6),
        Steel = Of("STEEL", "steel", "#FFF6E4", "#C9D3DE", "#5C7696", "Alare3", -5),
        Wind = Of("WIND", "wind", "#DCFFF2", "#6ECEB8", "#1A8E84", "Swirl2", 0.5f),
        Earth = Of("EARTH", "earth", "#F2D49A", "#C08A58", "#7E4618", "IceTex", -8),
        Heal = Of("HEAL", "heal", "#E6FFD2", "#7EE0A0", "#1E9E58", "Alare3", 1.5f);

    public static readonly FxElement[] All = [Fire, Cold, Lightning, Poison, Holy, Spirit, Blood, Steel, Wind, Earth, Heal];

    /// <summary>The one whose word stands in a name; else always the same one for all effects of a skill, which begin alike.</summary>
    public static FxElement Named(string effect)
    {
        var words = effect.ToUpperInvariant().Split('_');
        return Array.Find(All, element => words.Contains(element.Word))
            ?? All[words[0].Aggregate(17u, (sum, letter) => sum * 31 + letter) % All.Length];
    }

    /// <summary>The colours of a spark that cools down and goes out.</summary>
    public Colour[] Cooling => [Core, Main, Deep.WithAlpha(0.7f), Deep.WithAlpha(0)];

    /// <summary>The colours of a mote that comes out of nothing and goes back to it.</summary>
    public Colour[] Passing => [Core.WithAlpha(0), Main, Main.WithAlpha(0.7f), Deep.WithAlpha(0)];

    static FxElement Of(string word, string sound, string core, string main, string deep, string mote, float lift) =>
        new(word, sound, Colour.Parse(core), Colour.Parse(main), Colour.Parse(deep), mote, lift);
}
