namespace Qel;

/// <summary>The tiers with their prices and benefits, as the text "QelPatronTiers" has them.</summary>
sealed class PatronOffer
{
    /// <summary>The value of a benefit that a tier lacks, and of one that has no amount.</summary>
    public const string Lacks = "-", Has = "Yes";

    const string RulesGroup = "rules";

    public sealed record Tier(string key, string name, string tag, string period, string price)
    {
        public int Number => key == "vvip" ? QelPatronState.Vvip : QelPatronState.Vip;
    }

    public sealed record Perk(string key, string icon, string name, string vip, string vvip, string note, string group)
    {
        /// <summary>A rule of the house, and no benefit.</summary>
        public bool IsRule => group == RulesGroup;

        public string ValueFor(int tier) => tier == QelPatronState.Vvip ? vvip : vip;
    }

    public static PatronOffer Current => field ??= Load();

    public List<Tier> Tiers { get; } = [];
    public List<Perk> Perks { get; } = [];

    /// <summary>Lines that it does not understand are passed over.</summary>
    public PatronOffer(string text)
    {
        var group = "";
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries))
        {
            switch (line.Split('|'))
            {
                case ["TIER", var key, var name, var tag, var period, _, .. var rest]:
                    Tiers.Add(new(key, name, tag, period, rest.FirstOrDefault("").Trim()));
                    break;
                case ["GROUP", var key, var title, ..]:
                    group = key == RulesGroup ? key : title;
                    break;
                case ["PERK", var key, var icon, var name, var vip, var vvip, .. var rest]:
                    Perks.Add(new(key, icon, name, vip, vvip, rest.FirstOrDefault(""), group));
                    break;
            }
        }
    }

    static PatronOffer Load()
    {
        var text = Resources.Load<string>("QelPatronTiers") ?? "";
        if (text.Length == 0) Log.Warning("[Qel Patron] Resources/QelPatronTiers.txt is missing - the benefit list has nothing to show.");
        return new(text);
    }
}
