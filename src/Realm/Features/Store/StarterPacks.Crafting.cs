/*
 * Trades one crafting pass for the product of one recipe. The client first asks for the scope,
 * which lists under each pass the keys of the recipes it covers, then sends back a recipe key and
 * a pass id. Craft checks both against the same ScopeOf, so the list and the check cannot drift
 * apart.
 */
namespace Realm;

// Crafting passes: one makes a weapon, a tool or a piece of armour from the book of crafts, without materials, fee or risk.
public sealed partial class StarterPacks
{
    IEnumerable<Definition> CraftingPasses => World.Book["items"].Where(static item => item.Has("crafts up to level"));

    /// <summary>
    /// The level is the product's, not the craft's: a pass up to 20 covers a level 20 sword but not
    /// a level 21 one. Each craft must make an item that the book has, as nothing here checks for
    /// null.
    /// </summary>
    IEnumerable<Definition> ScopeOf(Definition pass) => World.Book["crafts"].Where(craft =>
        ProductOf(craft) is var item && item.Text("type") is "Weapon" or "Armor" or "Tool" && item.Int("level") <= pass.Int("crafts up to level"));

    Definition ProductOf(Definition craft) => World.Book.Find("items", craft.Link("makes", "items"))!;

    [Request(Subtype, "verb", "craftscope")]
    void TellScope(Player player)
    {
        var scope = new Properties { ["n"] = CraftingPasses.Count() };
        foreach (var (i, pass) in CraftingPasses.Index())
        {
            scope[$"item{i}"] = pass.Id;
            scope[$"name{i}"] = pass.Name;
            scope[$"rids{i}"] = string.Join(',', ScopeOf(pass).Select(static craft => craft.Text("key")));
        }
        player.Tell("qelStarter.craftScope", scope);
    }

    [Request(Subtype, "verb", "craftpass")]
    void CraftWithPass(Player player, Properties request) => Answer(player, request, Craft(player, request.Word(0), request.Number(1)));

    string? Craft(Player player, string recipe, long passItem)
    {
        var pass = CraftingPasses.FirstOrDefault(pass => pass.Id == passItem);
        if (pass is null || Ledger.Count(player, pass.Name) < 1) return "NoPass";
        if (ScopeOf(pass).FirstOrDefault(craft => craft.Text("key") == recipe) is not { } craft) return "NotAChoice";

        var product = ProductOf(craft);
        var count = craft.Int("count", 1);
        // One deal takes the pass and gives the product, so neither happens without the other.
        var deal = Ledger.Deal().Take(player, pass.Name).Give(player, product.Name, count).OrByMail();
        if (!deal.Close()) return "Failed";
        // This reward is made up for the message only and never enters Claimed.
        TellPaid(player, [new(0, 0, product.Name, count, product.Id, 0, "")], deal.WasMailed);
        World.Raise(new Crafted(player, product.Name, count));
        return null;
    }
}
