/*
 * Compares the items in the realm's book with all that players can be given, and fails both on an
 * item without a source and on a named exception that has gained one. Names come from the
 * definition files listed in givers, which Given opens and Names walks, and from the book's own
 * catalogue, passes and loot tables. The map files decide which loot tables count. The ways in
 * givers are plain text, so a renamed key shows itself only when Given finds no name at the end of
 * its way.
 */
using System.Text.Json;

namespace Tests;

/// <summary>Nothing is in the game only for those who ask "/try" for it.</summary>
public class ItemSourceTests : RealmTest
{
    /// <summary>What hands things to players: a file, and the way to their names in it.</summary>
    static readonly string[] givers =
    [
        // A character's first steps.
        "classes: weapon", "features/welcome: firstClothes/Armor", "features/welcome: firstClothes/Pants", "features/welcome: firstClothes/Boots",
        "features/items: newcomer", "features/travel: newcomer",
        // Shops and traders.
        "features/merchants: shops/wares/name", "features/dovoz-shop: shelf/name", "features/guild-shop: offers/name", "features/auctions: stock/name",
        "features/stalls: a companion's stall/wares/name",
        // Quests, talks and deeds.
        "quests: rewards/items", "quests: rewards/one of", "features/quests: quests/rewards/items", "features/quests: quests/rewards/one of",
        "features/dialogues: dialogues/replies/gives", "features/titles: achievements/rewards", "features/mining-missions: missions/gives",
        // Gifts of the day, of an event, and of a patronage.
        "features/dailies: days/given", "features/dailies: daily/given", "features/dailies: weekly/given", "features/dailies: chests/given",
        "features/dailies: prizes/given", "features/events: programme/gift/every", "features/events: programme/gift/extra/given",
        "features/events: programme/gift/prize", "features/battle-pass: gifts", "features/battle-pass: track/free", "features/battle-pass: track/paid",
        "features/patronage: chests/holds", "features/top-ups: rungs/goods",
        "features/starter-packs: free ladder/rewards/name", "features/starter-packs: packs/rewards/name",
        "features/starter-packs: weapons", "features/starter-packs: gear", "features/starter-packs: skins",
        // What one makes and gathers.
        "recipes: makes", "features/workshops: recipes/makes", "features/workshops: recipes/seldom", "features/crafting: crafts/makes",
        "features/events: crafts/makes", "features/guild-workshop: recipes/makes", "features/alchemy: brews/makes",
        "features/workshops: nodes/yields/name", "features/combat: creatures/hide", "features/mining: crystals/forms", "features/mining: plants/forms",
        "features/mining: rare among herbs", "features/mining: shard",
        // What bosses and their halls hold.
        "features/boss-results: bosses/drops", "features/boss-results: bosses/prize", "features/dungeons: halls/tiers/chest/items/name",
    ];

    /// <summary>Items, or kinds of them, that nobody gets, and why.</summary>
    static readonly Dictionary<string, string> exceptions = new()
    {
        ["Store Pack"] = "is opened before it is sent: the mail brings what was in it",
        ["Court Pearl"] = "belongs to an event that is always two days ahead",
        ["Dawn's Promise"] = "is a newer server's, which no client knows yet",
        ["Edge of the Last Age"] = "stands for what is to come: nobody has been told what it is for",
        ["Grandfather's Sword"] = "is there for the altar to refuse",
        ["Iron Bolts"] = "are there for bows to refuse: no weapon fires them",
        ["Miner's Pick"] = "is an older server's: the camp counts only its own three pickaxes",
        ["Q. Ziva Pustika (Soulbound)"] = "is a veteran's; others buy the one that is not bound",
    };

    [Fact]
    public void Everything_can_be_had_without_a_short_cut()
    {
        var book = World.Book;
        // A loot table counts only if a creature of that name is placed on some map; what an
        // unplaced creature would leave is no source.
        var stand = Directory.GetFiles(Options.Maps).SelectMany(static map => Names(Read(map), ["spawns", "name"])).ToHashSet();
        // A pack stands for what is in it: a product with contents is replaced by them, one
        // without counts as itself. The sku is looked up as an item, and one that the book does
        // not know does not stop the test.
        var catalogue = book.Sheet("store-catalogue").Parts("products")
            .SelectMany(static product => product.Parts("contents") is { Length: > 0 } contents ? contents : [product])
            .Select(product => book.Find("items", product.Int("sku"))?.Name ?? "");
        HashSet<string> had =
        [
            .. givers.SelectMany(Given), .. catalogue,
            .. book["items"].Where(static item => item.Has("pass price")).Select(static pass => pass.Name),
            .. book["loot"].Where(table => stand.Contains(table.Name)).SelectMany(static table => table.Parts("leaves")).Select(static find => find.Name),
            // The gift of the Warden's trial.
            book.Features["mining"].Parts("pickaxes")[0].Name,
        ];
        // Only the kind is excused here. An item excused by its own name still lands in this list,
        // because the next line has to find it there.
        var missing = book["items"].Where(item => !had.Contains(item.Name) && !exceptions.ContainsKey(item.Text("kind"))).Select(static item => item.Name);
        // Works in both directions. An item without a source is one name too many on the right,
        // and a named exception that can now be had is one too many on the left. Keys that the
        // book knows only as a kind are left out, as are items it no longer has. Both sides are
        // sorted because the book has an order of its own.
        Assert.Equal(exceptions.Keys.Where(name => book.Find("items", name) is not null).Order(), missing.Order());
    }

    /// <summary>
    /// Takes "file: way" apart. "features/dailies: daily/given" reads features/dailies.json and
    /// follows daily, then given. Only ": " and "/" divide, so keys such as "one of" may hold
    /// spaces.
    /// </summary>
    IEnumerable<string> Given(string giver)
    {
        var (file, way) = (giver.Split(": ")[0], giver.Split(": ")[1]);
        // Arrays use up no step of the way: for shops/wares/name, each shop, then each of its
        // wares, is entered before name is read. A part that lacks the next key yields nothing and
        // raises no error.
        var names = Names(Read(Path.Combine(Options.Definitions, $"{file}.json")), way.Split('/')).ToArray();
        // Catches a way that has gone stale. It fails only if the whole way yields nothing, so a
        // single shop without wares passes.
        Assert.True(names.Length > 0, $"{giver} gives nothing any more.");
        return names;
    }

    /// <summary>
    /// The files may hold comments and trailing commas, which the parser refuses by default.
    /// </summary>
    static JsonElement Read(string file) => JsonElement.Parse(
        File.ReadAllText(file), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });

    /// <summary>The texts at the end of a way, or the keys of { "Lampwort": 3 }. What is sold out counts as not there.</summary>
    static IEnumerable<string> Names(JsonElement place, string[] way) => place.ValueKind switch
    {
        JsonValueKind.Array => place.EnumerateArray().SelectMany(part => Names(part, way)),
        JsonValueKind.String when way is [] => [place.GetString()!],
        JsonValueKind.Object when way is [] => place.EnumerateObject().Select(static entry => entry.Name),
        JsonValueKind.Object when place.TryGetProperty("stock", out var stock) && stock.ValueKind == JsonValueKind.Number && stock.GetInt32() == 0 => [],
        JsonValueKind.Object when place.TryGetProperty(way[0], out var next) => Names(next, way[1..]),
        _ => [],
    };
}
