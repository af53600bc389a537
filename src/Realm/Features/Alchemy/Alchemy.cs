/*
 * Serves the catalog and the mortar, and holds what the cauldron shares with them: the saved
 * switch, payment, refusals and item names. Greet sends the catalog and then, through ShowMe, the
 * player's own state. Grind, like the cauldron's Begin, calls NeedOpen, fills a deal and hands it
 * to Pay, which adds the fee and closes it, so that goods and fee go through one deal. While
 * alchemy is switched off, catalog and state can still be read, but grinding, brewing and
 * collecting are refused.
 */
namespace Realm;

/// <summary>The mortar, which grinds herbs into essences, and the cauldron, which brews by the calendar, also while nobody watches.</summary>
[Feature]
public sealed partial class Alchemy : Feature
{
    const string Subtype = "sv.QEL_ALCH";
    /// <summary>Each tier of patronage opens one more.</summary>
    const int FreeSlots = 1;

    /// <summary>
    /// Kept as "off", so that a world that has never saved the switch has alchemy on.
    /// </summary>
    [Saved("alchemy")]
    sealed record Switches { public bool IsOff { get; set; } }

    readonly Definition mortar;

    public Alchemy(World world) : base(world)
    {
        mortar = Data.Part("mortar");
        recipes = [.. Data.Parts("brews").Select(static entry => new Recipe(entry))];
    }

    Mining Mining => World.Get<Mining>();
    bool IsOn => !World.State<Switches>().IsOff;

    /// <summary>Tells the player's state to one who enters: nothing else asks for it at first.</summary>
    [Request(Subtype, "verb", "hello", Routine = true)]
    void Greet(Player player)
    {
        // Four tables travel as one string, a line for each, told apart by the leading letter.
        string[] lines =
        [
            "P:" + TextRows.Of(Mining.Plants, RowOf),
            "F:" + TextRows.Of(Data.Parts("families"), static family => TextRows.Row(family.Text("key"), family.Name, family.Text("blurb"))),
            "R:" + TextRows.Of(recipes, RowOf),
            "M:" + TextRows.Of(Mining.Gardens, static garden => TextRows.Row(garden.Map.Id, garden.Map.Sheet.Name)),
        ];
        // The "slots" entry reads "1,2,3": the open slots at patronage tiers 0, 1 and 2, matching
        // SlotsOf.
        player.Tell("qelAlch.catalog", new()
        {
            ["rows"] = string.Join('\n', lines), ["on"] = Flag(IsOn), ["ratio"] = mortar.Int("herbs"), ["mfee"] = mortar.Long("fee"),
            ["rankMax"] = HighestRank, ["slots"] = $"{FreeSlots},{FreeSlots + 1},{FreeSlots + 2}",
        });
        ShowMe(player);
    }

    [Request(Subtype, "verb", "grind")]
    void Grind(Player player, Properties request)
    {
        NeedOpen();
        var key = request.Need<string>("plant");
        var times = request.Need<int>("times");
        // The pattern also fails for an unknown plant, where the search gives null. Counts below 1
        // must stop here, before they reach the amounts and the fee.
        if (Mining.Plants.FirstOrDefault(plant => plant.Key == key) is not { Kind: "herb" } herb || times < 1)
            throw No("plant", "Only herbs can be ground.");
        var fee = mortar.Long("fee") * times;
        // With 10 herbs to an essence, 3 times takes 30 of form 0 and gives 3 of form 2. The cast
        // comes before the multiplication, so that a large count does not overflow an int.
        var deal = Ledger.Deal().Take(player, NameOf(herb.Form(0)), (long)mortar.Int("herbs") * times).Give(player, NameOf(herb.Form(2)), times);
        Pay(player, deal.OrByMail(), fee);
        player.Tell("qelAlch.result", new()
        {
            ["what"] = "grind", ["plant"] = key, ["tid"] = herb.Form(2), ["times"] = times, ["fee"] = fee, ["mailed"] = Flag(deal.WasMailed),
        });
        ShowMe(player);
        World.Get<MiningMissions>().Count(player, [new("grind", times)]);
    }

    [Practice("brew on")] void Open(Player player) => Switch(player, isOff: false);
    [Practice("brew off")] void Close(Player player) => Switch(player, isOff: true);

    void Switch(Player player, bool isOff)
    {
        World.State<Switches>().IsOff = isOff;
        Greet(player);
    }

    /// <summary>
    /// Adds the fee and closes the deal, or throws, so code after a call may rely on the payment.
    /// Any hindrance other than money is told as missing ingredients, and Spent is raised only once
    /// the deal has closed.
    /// </summary>
    void Pay(Player player, Deal deal, long fee)
    {
        if (!deal.Take(player, "Verida", fee).Close())
            throw deal.Hindrance == Hindrance.TooLittleMoney ? No("money", "Not enough Verida for the fee.")
                : No("short", "You are missing ingredients.");
        World.Raise(new Spent(player, "Verida", fee));
    }

    /// <summary>
    /// Form 1 goes into the eighth column for a herb and into the tenth for other plants, with 0 in
    /// the one left over. The two lists of maps are those where the plant grows at all and those
    /// where it stands first among the garden's plants.
    /// </summary>
    string RowOf(ResourceFamily plant)
    {
        var isHerb = plant.Kind == "herb";
        return TextRows.Row(
            plant.Key, plant.Name, plant.Kind, plant.Tint, plant.Role, plant.Note,
            plant.Form(0), isHerb ? plant.Form(1) : 0, plant.Form(2), isHerb ? 0 : plant.Form(1),
            MapsWhere(grown => grown.Contains(plant)), MapsWhere(grown => grown.FirstOrDefault() == plant));
    }

    string MapsWhere(Func<ResourceFamily[], bool> grows) =>
        string.Join(',', Mining.Gardens.Where(garden => grows(garden.Plants)).Select(static garden => garden.Map.Sheet.Name));

    /// <summary>
    /// The item must be in the book; there is no fallback for an unknown number.
    /// </summary>
    string NameOf(int item) => World.Book.Find("items", item)!.Name;

    void NeedOpen()
    {
        if (!IsOn) throw No("off", "Alchemy is resting.");
    }

    static CodedRefusal No(string code, string sentence) => new("qelAlch.err", code, sentence);
}
