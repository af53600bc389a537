/*
 * Sells recipes from the data book for a fee and ingredients. The constructor reads the recipes
 * once and joins families and rows into one text, which ShowBook sends along with the switch and
 * the largest batch. Make checks the switch, recipe, batch size, ingredients and fee in that
 * order, rolls the batch, then moves fee, ingredients and product in one deal. The player is told,
 * and the Spent and Crafted deeds are raised, only once that deal has closed. The switch lies in
 * the world's saved state, so it holds for everybody.
 */
namespace Realm;

/// <summary>Direct crafting: a batch is paid for, rolled and delivered in one step, wherever the player stands.</summary>
[Feature]
public sealed class Crafting : Feature
{
    const string Subtype = "sv.QEL_CRAFT";

    /// <summary>
    /// Kept as "off" so that the default, false, leaves crafting on in a world where nobody has
    /// switched it.
    /// </summary>
    [Saved("crafting")]
    sealed record Switches { public bool IsOff { get; set; } }

    sealed class Craft(Definition entry, Definition item)
    {
        public string Key { get; } = entry.Text("key");
        public Definition Item => item;
        public int Count { get; } = entry.Int("count", 1);
        public (string Name, long Count)[] From { get; } = entry.Goods("from");
        public long Fee { get; } = entry.Long("fee");
        public int Chance { get; } = entry.Int("chance", 100);
        /// <summary>0 for no limit of its own.</summary>
        public int Batch { get; } = entry.Int("batch");
        public string Group { get; } = entry.Text("group");

        public string Row(int groupSort) => TextRows.Row(
            Key, entry.Text("family"), entry.Name, entry.Text("does"), item.Id, Count, Fee, Chance, Batch,
            TextRows.Counts(entry.Amounts("from", "items")), entry.Text("model"), item.Text("type"), item.Text("kind"), item.Text("slot"),
            Group, groupSort);
    }

    readonly Craft[] crafts;
    readonly string book;

    public Crafting(World world) : base(world)
    {
        crafts = [.. World.Book["crafts"].Select(entry => new Craft(entry, World.Book.Find("items", entry.Link("makes", "items"))!))];
        var families =
            TextRows.Of(World.Book["craft families"], static family => TextRows.Row(family.Text("key"), family.Name, family.Text("blurb")));
        // A group sorts by the place of its first recipe: groups A, B, A in the book give 0, 1, 0.
        // The recipes must be read before this line, since each row searches them.
        book = $"F:{families}\nR:{TextRows.Of(crafts, craft => craft.Row(Array.FindIndex(crafts, first => first.Group == craft.Group)))}";
    }

    int LargestBatch => Data.Int("largest batch");
    bool IsOn => !World.State<Switches>().IsOff;

    [Request(Subtype, "verb", "hello")]
    void ShowBook(Player player) =>
        player.Tell("qelCraft.catalog", new() { ["rows"] = book, ["on"] = Flag(IsOn), ["maxTimes"] = LargestBatch });

    [Request(Subtype, "verb", "craft")]
    void Make(Player player, Properties request)
    {
        var key = request.Need<string>("recipe");
        var times = request.Need<int>("times");
        if (!IsOn) throw No("off", "Crafting opens soon.");
        var craft = Array.Find(crafts, craft => craft.Key == key) ?? throw No("gone", "That recipe is not in the book any more.");
        // A recipe's own limit can lower the general one but not raise it. With 50 in general, a
        // recipe's 10 gives 10, its 80 gives 50, and 0 gives 50.
        var most = craft.Batch > 0 ? Math.Min(craft.Batch, LargestBatch) : LargestBatch;
        if (times < 1 || times > most) throw No("times", $"That is crafted up to {most} at a time.");
        var fee = craft.Fee * times;
        // Before the roll, so that a refused batch uses up no luck.
        if (Array.Exists(craft.From, need => Ledger.Count(player, need.Name) < need.Count * times))
            throw No("short", "You are missing ingredients.");
        if (Ledger.Count(player, "Verida") < fee) throw No("money", "Not enough Verida for the fee.");
        // Each craft of the batch rolls for itself, so ten at a chance of 70 may yield anything
        // from 0 to 10. At 100 or more the dice are left untouched.
        var made = Enumerable.Range(0, times).Count(_ => craft.Chance >= 100 || World.Dice.Wins(player, craft.Chance / 100.0));
        // Fee and ingredients are taken for the whole batch, failures included, while the product
        // counts successes. Five tries with three successes of a recipe that makes 2 cost five
        // times the ingredients and give 6.
        var deal = Ledger.Deal().Take(player, "Verida", fee).Give(player, craft.Item.Name, made * craft.Count).OrByMail();
        foreach (var (name, count) in craft.From) deal.Take(player, name, count * times);
        if (!deal.Close()) throw No("full", "There is no room for all of that.");
        player.Tell("qelCraft.result", new()
        {
            ["what"] = "craft", ["recipe"] = key, ["times"] = times, ["made"] = made, ["failed"] = times - made,
            ["tid"] = craft.Item.Id, ["qty"] = made * craft.Count, ["fee"] = fee, ["mailed"] = Flag(deal.WasMailed),
        });
        // Raised after the deal, so that listeners such as the daily missions count what was
        // really paid. A free recipe raises no Spent, and a batch that failed throughout raises no
        // Crafted.
        if (fee > 0) World.Raise(new Spent(player, "Verida", fee));
        if (made > 0) World.Raise(new Crafted(player, craft.Item.Name, made * craft.Count));
    }

    [Practice("craft on")] void Open(Player player) => Switch(player, isOff: false);
    [Practice("craft off")] void Close(Player player) => Switch(player, isOff: true);

    void Switch(Player player, bool isOff)
    {
        World.State<Switches>().IsOff = isOff;
        // The new state goes to the one who switched it. Make reads the switch itself, so a book
        // sent earlier cannot get round it.
        ShowBook(player);
    }

    static CodedRefusal No(string code, string sentence) => new("qelCraft.err", code, sentence);
}
