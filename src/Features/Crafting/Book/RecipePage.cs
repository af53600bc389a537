/*
 * Fills the detail pane for one recipe: the title with its line of facts, the ready mark, the
 * by-products and the materials. Paint does it all from the book and the entry that it is given,
 * and keeps no recipe between calls. Materials and by-products both become Line records, which two
 * keyed lists show through the same BindLine.
 */
using static Qel.QelCraftingWindow;
using static Qel.QelNum;
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

/// <summary>The chosen recipe: its name and its facts, and all that goes in and comes out.</summary>
sealed class RecipePage
{
    /// <param name="Item">0 for the fee.</param>
    /// <param name="Lack">How many more are needed.</param>
    sealed record Line(int Place, int Item, string Name, string Value, long Lack = 0);

    readonly NamedParts parts;
    /// <summary>
    /// Keyed by place in the list and not by item, so two lines of the same item stay apart.
    /// </summary>
    readonly KeyedList<int, Line> materials, byProducts;

    public RecipePage(Element pane)
    {
        parts = new(pane);
        // The click handler names the field that is still being set here; it reads it only at a
        // click, when the list exists.
        materials = new(parts["cw_mats"], "crafting/material", line => line.Place, BindLine)
        {
            SelectedClass = null, Clicked = (line, _) => QelTooltip.ShowItem(Src.Item(line.Item), materials!.RowOf(line.Place)),
        };
        byProducts = new(parts["cw_yield"], "crafting/material", line => line.Place, BindLine) { SelectedClass = null };
    }

    public void Paint(RecipeBook book, Entry entry)
    {
        parts.Set("cw_heron", book.Title(entry.Recipe));
        parts.Set("cw_heros", InWords.Joined(Dot, Facts(book, entry)));
        parts.Set("cw_heropip", entry.Craftable < 1 ? "SHORT" : $"READY  ·  x{N(entry.Batch)}");
        parts.Mark("cw_heropip", "k-pip--on", entry.Craftable > 0);
        parts.Mark("cw_heropip", "k-pip--bad", entry.Craftable < 1);
        PaintYield(book, entry);
        PaintMats(book, entry);
    }

    static IEnumerable<string> Facts(RecipeBook book, Entry entry)
    {
        var recipe = entry.Recipe;
        var direct = Direct?.Of(entry.Id);
        var result = RecipeBook.ResultOf(recipe);
        yield return book.BenchName(entry.Bench);
        yield return (direct?.subType).Or(Src.ItemType(result)).ToUpperInvariant();
        yield return Src.ItemSlot(result).ToUpperInvariant();
        if (RecipeBook.ResultCountOf(recipe) is > 1 and var count) yield return $"{count} PER CRAFT";
        if (recipe.creationTime > 0) yield return $"{recipe.creationTime}s AT THE BENCH";
        if (!RecipeBook.NoStation(recipe)) yield return $"AT THE {recipe.stationReq.ToUpperInvariant()}";
        // A sure craft says nothing: 100 gives no text, 99 gives 99%, and 0 is shown as 1%.
        if (direct is { successPct: <= 99 }) yield return $"{Math.Max(1, direct.successPct)}% SUCCESS";
    }

    void PaintYield(RecipeBook book, Entry entry)
    {
        // A by-product with a count of 0 is shown as x1.
        byProducts.Show(RecipeBook.ByProducts(entry.Recipe)
            .Select((made, place) => new Line(place, made.Item, book.ItemName(made.Item), $"x{N(Math.Max(1, made.Count))}")));
        parts.Show("cw_yieldcap", byProducts.Items.Count > 0);
    }

    void PaintMats(RecipeBook book, Entry entry)
    {
        List<Line> lines = [];
        foreach (var (item, need) in RecipeBook.Needs(entry.Recipe))
        {
            var have = Src.Count(item);
            // With 3 in the bag and 5 needed, Lack is 2. With 8 it is -3, and BindLine treats only
            // a positive Lack as short. The cast keeps the subtraction from overflowing an int.
            lines.Add(new(lines.Count, item, book.ItemName(item), $"{N(have)} / {N(need)}", (long)need - have));
        }
        // FeeOf is 0 for a book without direct crafting, so the fee line appears only with it. It
        // takes the next free place, after the materials.
        if (book.FeeOf(entry) is > 0 and var fee) lines.Add(new(lines.Count, 0, "Verida, a craft's fee", N(fee), fee - Direct!.Verida));
        materials.Show(lines);
        // Both go by the recipe's own list and not by the lines, so a fee alone still counts as no
        // materials.
        parts.Show("cw_matcap", entry.Recipe.itemsReq.Count > 0);
        parts.Show("cw_matnone", entry.Recipe.itemsReq.Count == 0);
    }

    /// <summary>
    /// Item 0 marks the fee, which gets the Verida look in place of an item icon. By-products leave
    /// Lack at 0 and so are never marked short.
    /// </summary>
    static void BindLine(Element row, Line line)
    {
        var icon = row.Need("icon");
        Wells.Fill(icon, Src.Item(line.Item)?.quality, line.Item > 0 ? () => Src.ItemIcon(line.Item) : null);
        icon.Classes.Set("qel-cur--verida", line.Item == 0);
        row.Classes.Set("cw__mat--short", line.Lack > 0);
        row.Need<Label>("name").Text = line.Name;
        row.Need<Label>("lack").Text = line.Lack > 0 ? $"{N(line.Lack)} MORE NEEDED" : "";
        row.Need<Label>("value").Text = line.Value;
    }
}
