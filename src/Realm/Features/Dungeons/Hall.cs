namespace Realm;

/// <summary>A dungeon that the realm offers.</summary>
sealed class Hall
{
    /// <summary>A place within the halls from which routes lead to others.</summary>
    public sealed record Dais(int Id, string Name, Place Place, float Radius, (string Label, Place Landing)[] Routes);

    /// <summary>One difficulty. Health and damage are what its creatures have more, in percent.</summary>
    /// <param name="GrowsTo">Up to this level they are as far as the strongest of the party.</param>
    public sealed record Tier(
        int Number, string Name, int LeastLevel, int GrowsTo, int Seconds, int Health, int Damage, int Experience, long Verida, ChestTable[] Chest);

    public Hall(Definition entry, World world)
    {
        Key = entry.Text("key");
        Name = entry.Name;
        IsForGuilds = entry.Flag("for guilds");
        Map = world.Maps.GetValueOrDefault(entry.Text("map")) ?? throw entry.Fault("lies on no map");
        Seats = entry.Int("seats", Party.MostMembers);
        _ = (entry.Links("forces", "creatures"), entry.Link("boss", "creatures"));
        Kinds = entry.Texts("forces");
        Boss = entry.Text("boss");
        Lair = Map.PlaceOf(Map.Sheet.Part("lair"));
        Forces = [.. Map.Sheet.Parts("forces").Select(post => (KindAt(post), Map.PlaceOf(post)))];
        Daises = [.. Map.Sheet.Parts("daises").Select(ReadDais)];
        var strengths = world.Book.OfFeature("combat").Part("halls");
        Tiers = [.. entry.Parts("tiers").Select((tier, number) => ReadTier(tier, number, strengths.Part(tier.Name)))];
        if (Tiers.Length == 0 || Forces.Length == 0) throw entry.Fault("needs a tier, and forces on its map");

        string KindAt(Definition post) => Kinds.ElementAtOrDefault(post.Int("rank")) ?? throw entry.Fault("has fewer forces than its map");
    }

    public string Key { get; }
    public string Name { get; }
    public Map Map { get; }
    public bool IsForGuilds { get; }
    public int Seats { get; }
    /// <summary>The names of its creatures, the weakest first.</summary>
    public string[] Kinds { get; }
    public (string Kind, Place Post)[] Forces { get; }
    public string Boss { get; }
    public Place Lair { get; }
    public Dais[] Daises { get; }
    public Tier[] Tiers { get; }

    Dais ReadDais(Definition dais) => new(dais.Id, dais.Name, Map.PlaceOf(dais), dais.Float("radius"),
        [.. dais.Parts("routes").Select(route => (route.Name, Map.PlaceOf(route)))]);

    static Tier ReadTier(Definition tier, int number, Definition strength)
    {
        var leastLevel = tier.Int("least level", 1);
        return new(number, tier.Name, leastLevel, tier.Int("grows to", leastLevel), 60 * tier.Int("minutes"),
            strength.Int("more health"), strength.Int("more damage"),
            tier.Int("experience"), tier.Long("Verida"), [.. tier.Parts("chest").Select(static table => new ChestTable(table))]);
    }
}
