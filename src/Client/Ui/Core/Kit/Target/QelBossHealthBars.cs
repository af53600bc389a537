using Selvane;

namespace Qel;

/// <summary>
/// How a strong target's health is cut into equal bars that lie over one another, each in a colour of its own.
/// <see cref="HealthLayers"/> tells what of them shows.
/// </summary>
public sealed partial class QelBossHealthBars : Component
{
    /// <param name="mobType">A faction or a type of monster, by the list that the rule stands in.</param>
    public sealed record MobTypeBars(int mobType, int bars = 1);

    public List<MobTypeBars> factionBars = [new(8, bars: 5)];
    public List<MobTypeBars> mobTypeBars = [];

    /// <summary>For targets that no rule names.</summary>
    public float hpPerBar = 500_000;
    public int maxBars = 5, maxPips = 5;

    // The top bar first.
    public List<Colour> segmentColors = Colours("#C49E3E", "#B06028", "#962E26", "#6E284E", "#343E76");
    public List<Colour> glowColors = Colours("#FFD682", "#FFAA5A", "#FF785A", "#DC82DC", "#82AAFF");

    // In whole bars a second.
    public float fillSpeed = 6, trailSpeed = 1.2f;

    public int ResolveBars(SelvaneObjectNode target, float healthMax)
    {
        var ruled = Lookup(factionBars, target, "faction") ?? Lookup(mobTypeBars, target, "mobType");
        return Math.Max(1, Math.Min(maxBars, ruled ?? (hpPerBar > 0 ? (int)MathF.Ceiling(healthMax / hpPerBar) : 1)));
    }

    /// <param name="fromTop">0 for the top bar; bars beyond the list share its last colour.</param>
    public Colour SegmentColor(int fromTop) => At(segmentColors, fromTop);
    public Colour GlowColor(int fromTop) => At(glowColors, Math.Min(fromTop, segmentColors.Count - 1));

    static int? Lookup(List<MobTypeBars> rules, SelvaneObjectNode target, string property)
    {
        var key = (int)target.Properties.GetValueOrDefault(property).ToFloat(-1);
        if (key < 0) return null;
        foreach (var rule in rules)
            if (rule.mobType == key) return rule.bars >= 1 ? rule.bars : null;
        return null;
    }

    static Colour At(List<Colour> colours, int index) => colours.Count == 0 ? Colour.White : colours[Math.Clamp(index, 0, colours.Count - 1)];

    static List<Colour> Colours(params string[] texts) => [.. texts.Select(Colour.Parse)];
}
