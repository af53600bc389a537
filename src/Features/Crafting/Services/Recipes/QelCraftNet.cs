/*
 * Keeps the server's book of recipes for direct crafting, and sends the requests for batches.
 * Hello asks for the book; OnCatalog replaces families and recipes and raises CatalogChanged when
 * all is in place. The answer to a batch comes back through Received or Refused, and is not stored
 * here. Both senders attach the handlers first, so that a reply finds them. Craft raises a batch
 * to at least 1 but holds it to no upper limit, so MaxTimes and a recipe's own maxTimes are for
 * the callers to apply.
 */
namespace Qel;

/// <summary>The server's book of recipes, and the requests for batches of them.</summary>
public static class QelCraftNet
{
    public const string Subtype = "sv.QEL_CRAFT";
    const float HelloGap = 3;

    public sealed class Result
    {
        public string what = "", recipe = "";
        public int times, made, failed, tid, qty;
        public long fee;
        public bool mailed;
    }

    static readonly VerbChannel channel = new(Subtype, "qelCraft.", "[QEL Craft]");
    /// <summary>
    /// Lets the first Hello through even while the clock is near 0.
    /// </summary>
    static double lastHello = -999;

    public static bool Ready { get; private set; }
    public static bool On { get; private set; }
    /// <summary>The largest batch of any recipe.</summary>
    public static int MaxTimes { get; private set; } = 100;
    public static List<CraftFamily> Families { get; } = [];
    public static List<CraftRecipe> Recipes { get; } = [];

    public static event Action? CatalogChanged;
    public static event Action<Result>? Received;
    /// <summary>A code, and a sentence for the player.</summary>
    public static event Action<string, string>? Refused;

    public static void EnsureAttached() => channel.Attach(("catalog", OnCatalog), ("result", OnResult), ("err", OnErr));

    public static void Hello(bool force)
    {
        EnsureAttached();
        // Unless forced, a Hello within HelloGap seconds of the last is dropped. The time moves
        // only when the channel reports success, so a failed request does not hold up the next.
        if ((force || Clock.UnscaledTime - lastHello >= HelloGap) && channel.Send("hello")) lastHello = Clock.UnscaledTime;
    }

    /// <summary>Whether the request went out.</summary>
    public static bool Craft(string? recipe, int times)
    {
        EnsureAttached();
        // A null recipe goes out as empty text. The result tells only about the sending, not
        // whether the server agrees to the batch.
        return channel.Send("craft", new() { ["recipe"] = recipe ?? "", ["times"] = Math.Max(1, times) });
    }

    /// <summary>
    /// Gives null for an empty id and for one that is not in the book.
    /// </summary>
    public static CraftRecipe? RecipeOf(string? id) => string.IsNullOrEmpty(id) ? null : Recipes.Find(recipe => recipe.id == id);

    static void OnCatalog(ChannelReply reply)
    {
        var rows = reply.S("rows");
        // The lists stay the same objects and are refilled. A recipe kept from an earlier book is
        // no longer in them, so look it up again by its id after CatalogChanged.
        Families.Clear();
        Families.AddRange(TextList.Rows(rows, 'F', fields: 3)
            .Select(static row => new CraftFamily { key = row[0], name = row[1], blurb = row[2] }));
        Recipes.Clear();
        // Leaves out recipes without a product or without ingredients. ReadRecipe has already
        // dropped needs with an item or a count below 1, so a recipe whose needs are all of that
        // kind goes too.
        Recipes.AddRange(TextList.Rows(rows, 'R', fields: 10).Select(ReadRecipe)
            .Where(static recipe => recipe is { outTid: > 0, ings.Length: > 0 }));
        // A limit below 1 keeps the former one, which is 100 at first.
        if (reply.I("maxTimes") is > 0 and var most) MaxTimes = most;
        On = reply.Flag("on");
        Ready = true;
        channel.Raise(CatalogChanged);
    }

    /// <summary>
    /// Pulls numbers into range: a success of 0 becomes 1, a negative fee becomes 0, and so does a
    /// negative maxTimes, which then means no limit of its own.
    /// </summary>
    static CraftRecipe ReadRecipe(TextRow row)
    {
        var needs = TextList.Items(row[9]).Where(static need => need is { tid: > 0, count: > 0 });
        var recipe = new CraftRecipe
        {
            id = row[0], family = row[1], name = row[2], does = row[3], outTid = row.Int(4), qty = Math.Max(1, row.Int(5)),
            fee = Math.Max(0, row.Long(6)), successPct = Math.Clamp(row.Int(7), 1, 100), maxTimes = Math.Max(0, row.Int(8)),
            ings = [.. needs.Select(static need => new CraftIng { tid = need.tid, n = need.count })],
        };
        // The fields from 10 on are optional and come in two groups. A row of 15 fields gets its
        // description, but keeps an empty group and a groupSort of 0, since those two are read
        // only together.
        if (row.Count >= 14)
        {
            recipe.display = row[10];
            recipe.itemType = row[11];
            recipe.subType = row[12];
            recipe.slot = row[13];
        }
        if (row.Count >= 16) (recipe.group, recipe.groupSort) = (row[14], row.Int(15));
        return recipe;
    }

    /// <summary>
    /// Copies the reply's fields as they are, with no check against the book, so the recipe may be
    /// one that RecipeOf does not find.
    /// </summary>
    static void OnResult(ChannelReply reply) => channel.Raise(Received, new Result
    {
        what = reply.S("what"), recipe = reply.S("recipe"), times = reply.I("times"), made = reply.I("made"), failed = reply.I("failed"),
        tid = reply.I("tid"), qty = reply.I("qty"), fee = reply.L("fee"), mailed = reply.Flag("mailed"),
    });

    static void OnErr(ChannelReply reply) => channel.Raise(Refused, reply.S("code"), reply.S("text"));
}
