/*
 * Reads the mine's families, pickaxes, fields and prices from the data once, and tells clients
 * what they need to draw and work the nodes. A greeting sends the world, the player's own standing
 * and the missions, in that order. The saved switches decide whether the mine is open and whether
 * the trial wants shards; ShowWorld and NeedOpen ask them afresh at each call. Refusals to miners
 * are made by No, so that clients get a code beside the sentence.
 */
namespace Realm;

/// <summary>Veins, herbs and fruit trees: in the hollows of Ruzize, and wild on the open maps of the inhabited realm.</summary>
[Feature]
public sealed partial class Mining : Feature
{
    const string Subtype = "sv.QEL_MINE";

    [Saved("mining")]
    sealed record Switches
    {
        public bool IsOff { get; set; }
        /// <summary>The trial begins with picking shards, not with the gift.</summary>
        public bool WantsShards { get; set; }
        /// <summary>How often the day was shifted before its time.</summary>
        public int Shifts { get; set; }
    }

    readonly ResourceFamily[] crystals;
    readonly Definition seconds, chances, trial, prices;
    readonly int shard, rareAmongHerbs;

    public Mining(World world) : base(world)
    {
        // The palette number of a crystal is its place in the data, counted from 1, so moving an
        // entry changes it. Plants all get 1.
        crystals = [.. Data.Parts("crystals").Select(static (entry, index) => new ResourceFamily(entry, index + 1))];
        Plants = [.. Data.Parts("plants").Select(static entry => new ResourceFamily(entry, 1))];
        pickaxes = [.. Data.Parts("pickaxes").Select(static entry => new Pickaxe(entry))];
        seconds = Data.Part("seconds");
        chances = Data.Part("chances");
        trial = Data.Part("trial");
        prices = Data.Part("verida");
        shard = Data.Link("shard", "items");
        rareAmongHerbs = Data.Link("rare among herbs", "items");
        // Entries for which ReadField gives null are dropped by OfType.
        fields = [.. Data.Parts("fields").Select(ReadField).OfType<Field>()];
        ruzize = DigRuzize(Data.Part("ruzize"));
    }

    public IReadOnlyList<ResourceFamily> Plants { get; }
    public IReadOnlyList<ResourceFamily> Crystals => crystals;

    /// <summary>
    /// Fetched from the world's saved state at each use, so a change through it needs no copying
    /// back.
    /// </summary>
    Switches Set => World.State<Switches>();

    /// <summary>The client asks for the last two only when its window opens, and would have no pickaxe until then.</summary>
    [Request(Subtype, "verb", "hello", Routine = true)]
    void Greet(Player player)
    {
        ShowWorld(player);
        ShowMe(player);
        World.Get<MiningMissions>().Show(player);
    }

    /// <summary>
    /// Works without a ground too: the map's id is then 0, and chambers and nodes are empty. With
    /// the mine off, the families are left out as well.
    /// </summary>
    void ShowWorld(Player player)
    {
        var ground = GroundOf(player);
        var world = DayOn(ground);
        world.AddRow("", new()
        {
            ["on"] = Set.IsOff ? 0 : 1, ["inst"] = ground?.Instance.Map.Id ?? 0, ["cfg"] = Settings,
            ["fam"] = TextRows.Of(Set.IsOff ? [] : crystals.Concat(Plants), static family => family.Row),
            ["picks"] = TextRows.Of(pickaxes, static pickaxe => pickaxe.Row),
            ["ch"] = TextRows.Of(ground?.Chambers ?? [], static chamber => chamber.AsRow),
            ["nd"] = TextRows.Of(ground?.Nodes ?? [], static node => node.AsRow),
            ["st"] = TextRows.Of(ground?.Nodes ?? [], static node => node.StateRow),
        });
        player.Tell("qelMine.world", world);
    }

    /// <summary>
    /// The values carry no names, so their order and number are what a client has to go by. Reach,
    /// Slack and StrikeWindowMs are the constants that Start and Strike check against.
    /// </summary>
    string Settings => TextRows.Row(
        Reach, Slack, StoneCastMs, TravelCooldownMs, StrikeWindowMs, MsFor("shard"), true,
        Data.Part("ruzize").Place("warden"), WardenRadius, shard, trial.Int("shards"), trial.Int("veins"),
        prices.Int("for a point of wear"), prices.Int("for another gift"), FarCastMs, StoneRadius, Set.WantsShards, true,
        MsFor("herb"), MsFor("tree"), true);

    /// <summary>
    /// The data holds seconds and work counts in milliseconds: 2.5 becomes 2500.
    /// </summary>
    int MsFor(string kind) => seconds.Thousandths(kind);
    /// <summary>
    /// Only for ids that the book has, such as those linked from the data; it does not check for
    /// others.
    /// </summary>
    string NameOf(int item) => World.Book.Find("items", item)!.Name;

    void NeedOpen()
    {
        if (Set.IsOff) throw No("off", "The veins are resting.");
    }

    /// <summary>
    /// Only makes the refusal; the caller throws it, which lets it stand in an expression after
    /// "??".
    /// </summary>
    internal static CodedRefusal No(string code, string sentence) => new("qelMine.err", code, sentence);
}
