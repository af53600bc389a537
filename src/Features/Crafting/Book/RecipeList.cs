/*
 * Shows the recipes that the bookmark gathers, as rows under the headings of their tiers. Input
 * never touches the rows directly: it writes to the shared bookmark and calls changed, and the
 * owner's repaint comes back through Paint. Paint refills the one list that the view was given in
 * the constructor and refreshes it, and BindRow then dresses each row from its index.
 */
using static Qel.QelCraftBench;
using static Qel.QelCraftingWindow;
using static Qel.QelNum;
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

/// <summary>The recipes of a bench, or of all benches while something is searched for. Only the rows in sight exist.</summary>
sealed class RecipeList
{
    readonly NamedParts parts;
    readonly Bookmark place;
    readonly Action changed;
    readonly List<Entry> visible = [];
    readonly ListView rows;

    public RecipeList(Wiring wiring, Element pane, Bookmark place, Action changed)
    {
        parts = new(pane);
        this.place = place;
        this.changed = changed;
        rows = parts.Get<ListView>("cw_rows");
        rows.ScrollView.Name = "cw_rowscroll";
        // The list's own mark would stay on a position while the recipes move under it.
        rows.Selection = ListSelection.None;
        rows.RowHeight = 136;
        // A row that carries a group heading is taller than the others.
        rows.RowHeightsVary = true;
        rows.MakeRow = MakeRow;
        rows.BindRow = BindRow;
        rows.Items = visible;
        wiring.Tap(parts["cw_flt_0"], () => Filter(readyOnly: false));
        wiring.Tap(parts["cw_flt_1"], () => Filter(readyOnly: true));
        wiring.On<ValueChange<string>>(parts["cw_search"], change =>
        {
            place.search = change.Value ?? "";
            changed();
        });
    }

    void Filter(bool readyOnly)
    {
        place.onlyReady = readyOnly;
        changed();
    }

    /// <summary>
    /// Empties the bookmark's search and the text field together, so the two cannot differ. It does
    /// not call changed; TurnTo does that itself at its end.
    /// </summary>
    public void ClearSearch() => parts.Get<TextField>("cw_search").SetSilently(place.search = "");

    public void TurnTo(Bench other)
    {
        // Choosing the current bench again still counts while a search is on, because it ends the
        // search and brings back that bench's shelf.
        if (other == place.bench && place.search.Length == 0) return;
        place.TurnTo(other);
        ClearSearch();
        // Otherwise the new shelf would open as far down as the last one was scrolled.
        rows.ScrollView.Offset = default;
        rows.PlayIn("k-pane-in");
        QelUIAudio.Tick();
        changed();
    }

    void Select(int id)
    {
        if (id == place.selId) return;
        place.Select(id);
        QelUIAudio.Tick();
        changed();
    }

    public static string Recipes(int count) => $"{N(count)} {(count == 1 ? "RECIPE" : "RECIPES")}";

    public void Paint()
    {
        visible.Clear();
        visible.AddRange(place.Gather());
        rows.Refresh();

        parts.Mark("cw_flt_0", "k-chip--on", !place.onlyReady);
        parts.Mark("cw_flt_1", "k-chip--on", place.onlyReady);
        parts.Set("cw_bstat", place.IsSearching
            ? $"{Recipes(visible.Count)} MATCH \"{RichText.Escape(place.Sought.ToUpperInvariant())}\"  ·  EVERY BENCH"
            : $"{place.Book.BenchName(place.bench)}  ·  {Recipes(visible.Count)}{(place.onlyReady ? "  ·  READY NOW" : "")}");
        parts.Show("cw_empty", visible.Count == 0);
        // The search is tested first, since it spans all benches: an empty search with the ready
        // filter on gets the words about the search.
        parts.Set("cw_empty",
            place.IsSearching ? "Nothing on any bench matches that name or that material."
            : place.onlyReady ? "Nothing on this bench can be made with what your bag holds."
            : "This bench has no recipes yet.");
    }

    Element MakeRow()
    {
        var made = Layout.Need("crafting/recipe").CreateOne();
        var row = made.Need("row");
        // Attached once per row, while BindRow gives the row to other recipes later. The id is
        // therefore read from UserData at the click and not captured here.
        row.On<Click>(_ => Select((int)row.UserData!));
        return made;
    }

    void BindRow(Element made, int index)
    {
        var entry = visible[index];
        var row = made.Need("row");
        var group = entry.Tier.Label;
        // Compares with the row above, which works because a shelf is sorted by tier. Labels RARE,
        // RARE, LEVEL 5 and an empty one give headings at rows 0 and 2, and row 3 is only set
        // apart. Search results mix benches, so they get no headings.
        var isNewGroup = !place.IsSearching && group != (index == 0 ? "" : visible[index - 1].Tier.Label);
        made.Need("group").Displayed = isNewGroup && group.Length > 0;
        // What belongs to no group comes last, and would seem to belong to the group above.
        made.Classes.Set("cw__apart", isNewGroup && group.Length == 0);
        made.Need<Label>("title").Text = group;

        row.UserData = entry.Id;
        row.Classes.Set("cw__rr--on", entry.Id == place.selId);
        row.Classes.Set("cw__rr--ready", entry.Craftable > 0);
        var result = RecipeBook.ResultOf(entry.Recipe);
        Wells.Fill(row.Need("icon"), Src.Item(result)?.quality, () => Src.ItemIcon(result) ?? Src.RecipeIcon(entry.Recipe));
        row.Need<Label>("name").Text = place.Book.Title(entry.Recipe);
        row.Need<Label>("status").Text = (place.IsSearching ? place.Book.BenchName(entry.Bench) + Dot : "") + Status(entry);
        // Batch is capped, so a recipe that could be made 720 times shows x500.
        row.Need<Label>("count").Text = entry.Craftable > 0 ? $"x{N(entry.Batch)}" : "";
    }

    /// <summary>
    /// Missing counts kinds of material, not pieces: with 2 of 5 ore and 3 of 3 wood, one material
    /// is short. The fee is named only when no material is short.
    /// </summary>
    string Status(Entry entry) =>
        entry.Craftable > 0 ? $"All {InWords.Counted(entry.Recipe.itemsReq.Count, "material")} in your bag"
        : place.Book.WantsOnlyTheFee(entry) ? $"Needs {N(place.Book.FeeOf(entry))} Verida"
        : $"{InWords.Counted(place.Book.Missing(entry.Recipe), "material")} short";
}
