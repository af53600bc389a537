using static Qel.QelCraftBench;
using static Qel.QelCraftingWindow;
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

/// <summary>The player's place in the book of recipes: a bench or a search, the chosen recipe, and how many of it.</summary>
sealed class Bookmark
{
    public const int NoRecipe = -1;
    const string ShowcaseRecipe = "Rodo Chid";

    RecipeBook? book;
    ISource? lastSrc;

    public Bench bench { get; private set; }
    public int selId { get; private set; } = NoRecipe;
    public int qty { get; set; } = 1;
    public string search { get; set; } = "";
    public bool onlyReady { get; set; }

    public RecipeBook Book => book is not null && book.Source == Src ? book : book = BuildShelves();
    public Entry? Selected => Book[selId];
    public string Sought => search.Trim();
    public bool IsSearching => Sought.Length > 0;

    /// <summary>Bags or recipes have changed, and the book is made anew when it is next read.</summary>
    public void Reshelve() => book = null;

    public void Open()
    {
        qty = 1;
        onlyReady = false;
        Reshelve();
    }

    public void TurnTo(Bench other)
    {
        bench = other;
        Select(NoRecipe);
    }

    public void Select(int id) => (selId, qty) = (id, 1);

    /// <summary>The recipes of the open page. The chosen one is always among them.</summary>
    public List<Entry> Gather()
    {
        var gathered = Book.Gather(bench, Sought, onlyReady);
        if (!gathered.Exists(entry => entry.Id == selId)) Select(gathered.FirstOrDefault()?.Id ?? NoRecipe);
        return gathered;
    }

    RecipeBook BuildShelves()
    {
        var fresh = new RecipeBook(Src);
        if (fresh.Source != lastSrc)
        {
            lastSrc = fresh.Source;
            Select(NoRecipe);
        }
        if (fresh.Shelves[(int)bench].Total == 0) bench = Array.Find(fresh.Shelves, shelf => shelf.Total > 0)?.bench ?? bench;
        return fresh;
    }

    /// <summary>Opens on something worth seeing while nothing can be made.</summary>
    public void Showcase()
    {
        var piece = Book.All.FirstOrDefault(entry => entry.Recipe.recipeName.Trim().Equals(ShowcaseRecipe, StringComparison.OrdinalIgnoreCase))
            ?? Book.All.FirstOrDefault(entry => QelItemStage.CatalogPath(RecipeBook.ResultOf(entry.Recipe)) is not null);
        if (piece is not null) (bench, selId) = (piece.Bench, piece.Id);
    }
}
