/*
 * Lists the benches that have recipes and marks the open one; a click only hands the bench to
 * turnTo, and the mark follows from the Bookmark when the rows are next bound.
 */
using static Qel.QelCraftBench;

namespace Qel;

/// <summary>The benches at the left, each with how many recipes it has and how many of them can be made now.</summary>
sealed class BenchRail
{
    readonly Element pane;
    readonly Bookmark place;
    readonly KeyedList<Bench, Shelf> rail;

    public BenchRail(Element pane, Bookmark place, Action<Bench> turnTo)
    {
        this.pane = pane;
        this.place = place;
        // SelectedClass is null because BindBench sets the mark itself: it must go out during a
        // search, when no single bench is open.
        rail = new(pane, "crafting/bench", shelf => shelf.bench, BindBench) { SelectedClass = null, Clicked = (shelf, _) => turnTo(shelf.bench) };
    }

    public void Paint()
    {
        rail.Show(place.Book.Shelves.Where(shelf => shelf.Total > 0));
        QelRailFx.Attach(pane);
    }

    void BindBench(Element button, Shelf shelf)
    {
        var name = place.Book.BenchName(shelf.bench);
        button.Classes.Set("rw-ri--on", shelf.bench == place.bench && !place.IsSearching);
        button.Tooltip = $"{name} - {shelf.ready} of {shelf.Total} ready to make";
        // Compared with the first shelf shown, not with the first bench, since empty shelves were
        // filtered out.
        button.Need("sep").Displayed = shelf != rail.Items[0];
        button.Need("icon").Classes.Add(IconClass((int)shelf.bench));
        button.Need<Label>("name").Text = name;
        button.Need<Label>("total").Text = RecipeList.Recipes(shelf.Total);
        button.Need<Label>("ready").Text = shelf.ready > 0 ? QelNum.N(shelf.ready) : "";
    }
}
