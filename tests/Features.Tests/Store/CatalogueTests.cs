/*
 * Checks the rules that turn catalogue data into what the store shows: which products are listed,
 * at what price, under which group and with which texts. Most tests call the static functions
 * directly with small made-up products and a fixed clock. Only the last one enters the world,
 * because it needs the real shelves, items and templates.
 */
using Qel;
using static Qel.QelBazaarWindow;

namespace Tests.Store;

public class CatalogueTests
{
    const long Now = 1000;

    /// <summary>
    /// Sends the products through JSON and back, so the reader meets them as it would a real
    /// catalogue, nulls included.
    /// </summary>
    static List<CatalogProduct> Read(params CatalogProduct?[] products) => WareCatalogue.ReadProducts(Json.Write(new CatalogDoc { products = products }), Now);

    /// <summary>
    /// Dropped are the null, the product without a sku, the one without a name, the second with id
    /// 4, and the offer that ends exactly now and has no higher old price to return to. Limited
    /// without an end counts as running.
    /// </summary>
    [Fact]
    public void What_cannot_be_sold_or_told_apart_is_left_out()
    {
        var listed = Read(
            null,
            new() { id = 1, name = "No item" },
            new() { id = 2, sku = 5, name = "" },
            new() { id = 3, sku = 5, name = "Over", limited = true, endsAt = Now, php = 900, oldPhp = 900 },
            new() { id = 4, sku = 5, name = "Without an end", limited = true },
            new() { id = 4, sku = 6, name = "Its twin" },
            new() { id = 5, sku = 5, name = "Running", limited = true, endsAt = Now + 1 });
        Assert.Equal(["Without an end", "Running"], listed.Select(product => product.name));
    }

    [Fact]
    public void A_missing_catalogue_lists_nothing() => Assert.Empty(WareCatalogue.ReadProducts("", Now));

    /// <summary>
    /// The old price of 1200 becomes the price, and everything that spoke of the sale is cleared
    /// with it.
    /// </summary>
    [Fact]
    public void A_sale_that_is_over_leaves_its_product_at_the_full_price()
    {
        var product = Assert.Single(Read(new CatalogProduct
        {
            sku = 5, name = "Coat", limited = true, endsAt = Now, php = 900, oldPhp = 1200, badge = "Sale", urgency = "Hurry",
        }));
        Assert.Equal((1200, 0, false, "", ""), (product.php, product.oldPhp, product.limited, product.badge, product.urgency));
    }

    /// <summary>
    /// Comments, a key that is no number, and a blank or absent path yield nothing. Key 2 occurs
    /// twice, and the later line is kept.
    /// </summary>
    [Fact]
    public void Broken_lines_of_the_look_table_are_passed_over()
    {
        var looks = WareLooks.ReadLooks("# 1|pet|Comment\n 2 | pet | First | more\r\nx|pet|NoNumber\n3|pet| \n4|pet\n\n2|mount|Later");
        Assert.Equal([new(2, new("mount", "Later"))], looks);
    }

    /// <summary>
    /// 250 off 2000 is 12.5 and gives 12, while 270 off is 13.5 and gives 14. Without a higher old
    /// price the result is 0.
    /// </summary>
    [Theory]
    [InlineData(1750, 2000, 12), InlineData(1730, 2000, 14), InlineData(1500, 2000, 25), InlineData(5, 0, 0), InlineData(9, 9, 0)]
    public void A_discount_rounds_its_halves_to_the_even_percent(int php, int oldPhp, int off) =>
        Assert.Equal(off, Pct(new() { php = php, oldPhp = oldPhp }));

    /// <summary>
    /// Content named like the product, in any case, loses its name and leaves only its count; a
    /// count of 1 is not written. With max 2, four contents show two and "+2 more".
    /// </summary>
    [Theory]
    [InlineData("Box:1", ""), InlineData("box:1500", "x1,500"), InlineData("Oil:1", "Oil")]
    [InlineData("Oil:1 Wick:3 Lamp:1 Flint:1", "Oil  ·  Wick x3  ·  +2 more")]
    public void Contents_are_summed_up_in_one_line(string contents, string line) => Assert.Equal(line, Inside(new()
    {
        name = "Box",
        contents = [.. contents.Split(' ').Select(entry => entry.Split(':'))
            .Select(parts => new CatalogContent { name = parts[0], qty = int.Parse(parts[1]) })],
    }, max: 2));

    /// <summary>
    /// Halves go to the even number here too: 1498.5 reads 1,498 and 1499.5 reads 1,500. The
    /// extreme time must neither fail nor add a date.
    /// </summary>
    [Theory]
    [InlineData(1498.5f, "sent", "PHP 1,498  ·  card  ·  #7"), InlineData(1499.5f, "rejected", "PHP 1,500  ·  card  ·  #7  ·  Too late")]
    public void An_order_gives_its_reason_only_when_it_was_turned_down(float total, string state, string line) =>
        Assert.Equal(line, PurchasesPage.StatusOf(new() { total = total, state = state, method = "card", number = "7", why = "Too late", at = long.MaxValue }));

    /// <summary>
    /// Rows are chosen so that several rules could apply: a coat with Face Specimen in its name is
    /// a costume, and Charm is decided by its category alone.
    /// </summary>
    [Fact]
    public void Products_are_filed_by_the_first_rule_that_applies_and_offers_count_down() => Visit.ToTheWorld(async visit =>
    {
        (string Name, string Category, string? Group)[] filed =
        [
            ("Dovoz Pack", "starter packs", null), ("Lucky Pet Ticket", "", "TICKETS"), ("Old Broom", "Gears", "MOUNTS"),
            ("Face Specimen Coat", "", "COSTUMES"), ("Face Specimen", "", "AVATARS"), ("Charm", "Blessings", "BLESSINGS"),
            ("Charm", "Gears", "ACCESSORIES"), ("Soup", "", "BOOSTS"),
        ];
        Assert.Equal(filed.Select(row => row.Group), filed.Select(row => GroupOf(new() { name = row.Name, cats = [row.Category] })));
        // The sku outranks the name, which by itself would mean TICKETS.
        Assert.Equal("WINGS", GroupOf(new() { sku = 23015, name = "Ticket" }));
        // A named shelf wins over the categories and is read despite the trailing space; an
        // unknown one goes to SMore and not back to the categories.
        Assert.Equal(2, WareGroups.ShelfOf(new() { src = new() { cats = ["Starter Packs"], shelf = "equipment " } }));
        Assert.Equal(SMore, WareGroups.ShelfOf(new() { src = new() { cats = ["Starter Packs"], shelf = "cellar" } }));

        // 90061 seconds are a day, an hour, a minute and a second, of which the two largest units
        // are shown.
        Assert.Equal(
            ["ENDS IN 1d 1h", "ENDS IN 1h 0m", "ENDS IN 59m 59s", "ENDED"],
            new[] { 90061, 3600, 3599, 0 }.Select(left => Left(NowSec() + left, longForm: false)));

        var store = await visit.OpenStore();
        var wares = new[] { SDovozWeb, SWardrobe, SPower, SEssentials, 1 }.SelectMany(store.Window.OnShelf).ToList();
        Assert.All(wares, ware => Assert.NotNull(ware.item));
        // Wares without a look are skipped by OfType; a path that is given must load.
        Assert.All(wares.Select(ware => LookOf(ware.src.sku)).OfType<Look>(), look => Assert.NotNull(Resources.Load<Template>(look.path)));
    });
}
