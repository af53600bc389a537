/*
 * Runs the head, the rail of benches and the list of recipes. Taps and typing only change the
 * shared state, which is bench, search, onlyReady, selId and qty, and then ask for a repaint with
 * PaintSoon. The paint methods read that state and the Book anew. PaintBook refills visible, the
 * list that the ListView shows and BindRow reads by index, and mends the selection if its recipe
 * has gone.
 */
using static Qel.QelCraftBench;
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

// The head, the rail of benches and the list of recipes. Of the list only the rows in sight exist.
public sealed partial class QelCraftingWindow
{
    const string Dot = "   ·   ";

    /// <summary>
    /// The ListView holds this very list, so it is emptied and refilled but never replaced.
    /// </summary>
    readonly List<Entry> visible = [];
    KeyedList<Bench, Shelf> rail = null!;
    ListView rows = null!;

    /// <summary>
    /// Trimmed, so that typing only spaces does not count as a search.
    /// </summary>
    string Sought => search.Trim();
    bool IsSearching => Sought.Length > 0;

    void BuildPages(Wiring wiring)
    {
        rail = new(Piece("cw_benches"), "crafting/bench", shelf => shelf.bench, BindBench)
        {
            SelectedClass = null, Clicked = (shelf, _) => TurnTo(shelf.bench),
        };
        rows = Piece<ListView>("cw_rows");
        rows.ScrollView.Name = "cw_rowscroll";
        // The list's own mark would stay on a position while the recipes move under it.
        rows.Selection = ListSelection.None;
        rows.RowHeight = 136;
        // The first row of a group also carries the group's heading and is therefore taller.
        rows.RowHeightsVary = true;
        rows.MakeRow = MakeRow;
        rows.BindRow = BindRow;
        rows.Items = visible;
        wiring.Tap(Piece("cw_flt_0"), () => Filter(readyOnly: false));
        wiring.Tap(Piece("cw_flt_1"), () => Filter(readyOnly: true));
        wiring.On<ValueChange<string>>(Piece("cw_search"), change =>
        {
            search = change.Value ?? "";
            PaintSoon();
        });
    }

    void Filter(bool readyOnly)
    {
        onlyReady = readyOnly;
        PaintSoon();
    }

    /// <summary>
    /// Set silently, so that the field does not report a change back to its own handler. The search
    /// text is emptied in the same step.
    /// </summary>
    void ClearSearch() => Piece<TextField>("cw_search").SetSilently(search = "");

    void TurnTo(Bench other)
    {
        // During a search, a tap on the current bench still goes on, because it has to end the
        // search.
        if (other == bench && search.Length == 0) return;
        bench = other;
        // No recipe has this id, so PaintBook picks the first one of the new bench.
        selId = NoRecipe;
        qty = 1;
        ClearSearch();
        rows.ScrollView.Offset = default;
        rows.PlayIn("k-pane-in");
        QelUIAudio.Tick();
        PaintSoon();
    }

    void Select(int id)
    {
        // A second tap on the same recipe keeps the quantity already chosen.
        if (id == selId) return;
        selId = id;
        qty = 1;
        QelUIAudio.Tick();
        PaintSoon();
    }

    void PaintHead()
    {
        Set("cw_tallyv", N(Book.ReadyTotal));
        Show("cw_purse", Direct is not null);
        Set("cw_verida", N(Direct?.Verida ?? 0));
        Set("cw_sub", IsSearching
            ? $"EVERY BENCH{Dot}SEARCHING BY NAME AND BY MATERIAL"
            : Book.BenchName(bench) + Dot + Book.BenchBlurb(bench).ToUpperInvariant());
    }

    void PaintBenches()
    {
        // Benches without recipes are left out of the rail.
        rail.Show(Book.Shelves.Where(shelf => shelf.Total > 0));
        QelRailFx.Attach(Piece("cw_benches"));
    }

    void BindBench(Element button, Shelf shelf)
    {
        var name = Book.BenchName(shelf.bench);
        // A search covers every bench, so none is marked while it lasts.
        button.Classes.Set("rw-ri--on", shelf.bench == bench && !IsSearching);
        button.Tooltip = $"{name} - {shelf.ready} of {shelf.Total} ready to make";
        // The line between benches is left off above the first one shown.
        button.Need("sep").Displayed = shelf != rail.Items[0];
        button.Need("icon").Classes.Add(IconClass((int)shelf.bench));
        button.Need<Label>("name").Text = name;
        button.Need<Label>("total").Text = Recipes(shelf.Total);
        button.Need<Label>("ready").Text = shelf.ready > 0 ? N(shelf.ready) : "";
    }

    static string Recipes(int count) => $"{N(count)} {(count == 1 ? "RECIPE" : "RECIPES")}";

    void PaintBook()
    {
        // Gather applies bench, search and filter. Its result is copied into visible, which must
        // stay the same list.
        var gathered = Book.Gather(bench, Sought, onlyReady);
        visible.Clear();
        visible.AddRange(gathered);
        // If the filter hides the selected recipe, the first visible one takes its place with a
        // quantity of 1. With an empty list the selection becomes NoRecipe.
        if (!visible.Exists(entry => entry.Id == selId)) (selId, qty) = (visible.FirstOrDefault()?.Id ?? NoRecipe, 1);
        rows.Refresh();

        Mark("cw_flt_0", "k-chip--on", !onlyReady);
        Mark("cw_flt_1", "k-chip--on", onlyReady);
        // The player's own text is escaped, or a tag typed into the search would be read as
        // markup.
        Set("cw_bstat", IsSearching
            ? $"{Recipes(visible.Count)} MATCH \"{RichText.Escape(Sought.ToUpperInvariant())}\"  ·  EVERY BENCH"
            : $"{Book.BenchName(bench)}  ·  {Recipes(visible.Count)}{(onlyReady ? "  ·  READY NOW" : "")}");
        Show("cw_empty", visible.Count == 0);
        // The search is tested first, so with both a search and the filter on, the text speaks of
        // the search.
        Set("cw_empty",
            IsSearching ? "Nothing on any bench matches that name or that material."
            : onlyReady ? "Nothing on this bench can be made with what your bag holds."
            : "This bench has no recipes yet.");
    }

    Element MakeRow()
    {
        var made = Layout.Need("crafting/recipe").CreateOne();
        var row = made.Need("row");
        // The id is read at the click, not when the row is made, because BindRow gives the same
        // row to other recipes as the list scrolls.
        row.On<Click>(_ => Select((int)row.UserData!));
        return made;
    }

    void BindRow(Element made, int index)
    {
        var entry = visible[index];
        var row = made.Need("row");
        var group = entry.Tier.Label;
        // A heading appears where the label differs from the row above: for groups A, A, B on rows
        // 0 and 2. A search shows none.
        made.Need("group").Displayed = !IsSearching && group.Length > 0 && (index == 0 || visible[index - 1].Tier.Label != group);
        made.Need<Label>("title").Text = group;

        row.UserData = entry.Id;
        row.Classes.Set("cw__rr--on", entry.Id == selId);
        row.Classes.Set("cw__rr--ready", entry.Craftable > 0);
        var result = RecipeBook.ResultOf(entry.Recipe);
        // The recipe's icon stands in when the item has none.
        Wells.Fill(row.Need("icon"), Src.Item(result)?.quality, () => Src.ItemIcon(result) ?? Src.RecipeIcon(entry.Recipe));
        row.Need<Label>("name").Text = Book.Title(entry.Recipe);
        row.Need<Label>("status").Text = (IsSearching ? Book.BenchName(entry.Bench) + Dot : "") + Status(entry);
        row.Need<Label>("count").Text = entry.Craftable > 0 ? $"x{N(BatchOf(entry))}" : "";
    }

    /// <summary>
    /// Tested in order: ready, then short of only the fee, then short of materials. The fee is thus
    /// named only when nothing else is lacking.
    /// </summary>
    string Status(Entry entry) =>
        entry.Craftable > 0 ? $"All {InWords.Counted(entry.Recipe.itemsReq.Count, "material")} in your bag"
        : Book.WantsOnlyTheFee(entry) ? $"Needs {N(Book.FeeOf(entry))} Verida"
        : $"{InWords.Counted(Book.Missing(entry.Recipe), "material")} short";
}
