/*
 * Keeps the alchemy data that is alike for all players, as static lists and terms that other code
 * looks up by id, key or instance. OnCatalog empties the lists, fills them from the reply's rows
 * by their letter (P plants, F families, R recipes, M maps), reads the terms and raises
 * CatalogChanged last, so that a listener finds the whole catalogue in place. Ready is true from a
 * catalogue's arrival until the next ClearCatalog. On is shared with the reply about the player,
 * which sets it as well.
 */
namespace Qel;

// What is the same for everybody: plants, recipes, the mortar's terms and the cauldron's slots.
public static partial class QelAlchNet
{
    public static bool Ready { get; private set; }
    public static bool On { get; private set; }
    /// <summary>Fresh herbs for one essence.</summary>
    public static int MortarRatio { get; private set; } = 5;
    public static long MortarFee { get; private set; } = 200;
    public static int RankMax { get; private set; } = 50;
    public static int SlotsFree { get; private set; } = 1;
    public static int SlotsVip { get; private set; } = 2;
    public static int SlotsVvip { get; private set; } = 3;

    public static List<Plant> Plants { get; } = [];
    public static List<Family> Families { get; } = [];
    public static List<Recipe> Recipes { get; } = [];
    /// <summary>Their names, by instance.</summary>
    public static Dictionary<int, string> Maps { get; } = [];

    /// <summary>
    /// Searches the list from its start and gives the first match; null for an empty or unknown id.
    /// </summary>
    public static Recipe? RecipeOf(string? id) => string.IsNullOrEmpty(id) ? null : Recipes.Find(recipe => recipe.id == id);
    public static Plant? PlantOf(string? key) => string.IsNullOrEmpty(key) ? null : Plants.Find(plant => plant.key == key);
    public static string MapName(int instance) => Maps.GetValueOrDefault(instance, "");

    /// <summary>
    /// Leaves the ratio, the fee, the highest rank and the slot counts as they were last read. It
    /// raises no event, so a caller that wants the window to follow must see to that itself.
    /// </summary>
    public static void ClearCatalog()
    {
        Ready = false;
        On = false;
        Plants.Clear();
        Families.Clear();
        Recipes.Clear();
        Maps.Clear();
    }

    static void OnCatalog(ChannelReply reply)
    {
        ClearCatalog();
        var rows = reply.S("rows");
        Plants.AddRange(TextList.Rows(rows, 'P', fields: 12).Select(ReadPlant));
        Families.AddRange(TextList.Rows(rows, 'F', fields: 3).Select(static row => new Family { key = row[0], name = row[1], blurb = row[2] }));
        Recipes.AddRange(TextList.Rows(rows, 'R', fields: 14).Select(ReadRecipe));
        // Instances below 1 are dropped, and of two rows for one instance the later name stays.
        foreach (var row in TextList.Rows(rows, 'M', fields: 2).Where(static row => row.Int(0) > 0)) Maps[row.Int(0)] = row[1];
        ReadTerms(reply);
        On = reply.Flag("on");
        Ready = true;
        channel.Raise(CatalogChanged);
    }

    static void ReadTerms(ChannelReply reply)
    {
        // A ratio below 1 keeps the former value. A fee of 0 is valid, so the fee goes by whether
        // the reply has it, and a negative one becomes 0.
        if (reply.I("ratio") is > 0 and var ratio) MortarRatio = ratio;
        if (reply.Has("mfee")) MortarFee = Math.Max(0, reply.L("mfee"));
        if (reply.I("rankMax") is > 0 and var highest) RankMax = highest;
        // With fewer than three numbers all slot counts stay. Otherwise none may be lower than the
        // one before it: "2,1,4" gives 2, 2 and 4.
        if (TextList.Split(reply.S("slots"), ',').Select(TextList.Int).ToArray() is not [var free, var vip, var vvip, ..]) return;
        SlotsFree = Math.Max(1, free);
        SlotsVip = Math.Max(SlotsFree, vip);
        SlotsVvip = Math.Max(SlotsVip, vvip);
    }

    static Plant ReadPlant(TextRow row) => new()
    {
        key = row[0], name = row[1], kind = row[2], tint = row[3], role = row[4], note = row[5],
        freshTid = row.Int(6), sacredTid = row.Int(7), essenceTid = row.Int(8), rareTid = row.Int(9),
        maps = [.. TextList.Split(row[10], ',')], mainIn = [.. TextList.Split(row[11], ',')],
    };

    /// <summary>
    /// Pulls numbers into range instead of dropping the recipe: a quantity of 0 becomes 1, a
    /// success of 120 becomes 100. An empty period becomes "none", which makes the recipe uncapped
    /// whatever capN says.
    /// </summary>
    static Recipe ReadRecipe(TextRow row) => new()
    {
        id = row[0], family = row[1], name = row[2], does = row[3], outTid = row.Int(4), qty = Math.Max(1, row.Int(5)),
        rank = Math.Max(1, row.Int(6)), successPct = Math.Clamp(row.Int(7), 0, 100), brewMin = Math.Max(0, row.Int(8)),
        fee = row.Long(9), capN = row.Int(10), capPeriod = row[11].Length > 0 ? row[11] : "none",
        choices = [.. from pair in TextList.Pairs(row[12], ',') where pair.Number >= 1 select new Choice { tid = pair.Number, name = pair.Text }],
        ings = [.. TextList.Split(row[13], ',').Select(ReadIng).OfType<Ing>()],
    };

    /// <summary>
    /// Reads "kind:key:tid:count" and ignores further parts. An entry with fewer than four parts
    /// gives null, which OfType in ReadRecipe drops; a count of 0 becomes 1.
    /// </summary>
    static Ing? ReadIng(string entry) => entry.Split(':') is [var kind, var key, var tid, var count, ..]
        ? new() { kind = kind, key = key, tid = TextList.Int(tid), n = Math.Max(1, TextList.Int(count)) }
        : null;
}
