namespace Selvane;

// The grid in which things are put together, and the recipe that the server recognises in it.
public sealed partial class Crafting
{
    const int LargestGrid = 16;

    /// <summary>Cells on each side. The server may name another size, and the grid then begins anew.</summary>
    public int gridSize { get; set => field = Math.Clamp(value, 1, LargestGrid); } = 3;

    public IReadOnlyList<CraftingComponent> GridItems =>
        work.Value.gridItems.Count == gridSize * gridSize ? work.Value.gridItems : work.Value.gridItems = EmptyCells();
    /// <summary>The products of the recognised recipe, each with its count.</summary>
    public IReadOnlyList<SelvaneInventoryItem> ResultItems => work.Value.resultItems;
    /// <summary>The one that the player has put in, or that the server names.</summary>
    public SelvaneInventoryItem? RecipeItem => work.Value.recipeItem;
    public int recipeItemID => work.Value.recipeItemID;
    /// <summary>-1 while none is recognised.</summary>
    public int recipeID => work.Value.recipeID;
    public string recipeName => work.Value.recipeName;

    /// <param name="item">Null empties the cell.</param>
    public void SetGridItem(int gridPos, SelvaneInventoryItem? item, bool send)
    {
        if (GridItems.ElementAtOrDefault(gridPos) is { } cell) (cell.item, cell.count) = (item, item?.count ?? 1);
        if (send) SendGrid();
    }

    public void SetRecipeItem(SelvaneInventoryItem? item)
    {
        work.Value.recipeItem = item;
        SendGrid();
    }

    /// <summary>Releases all that lies in it.</summary>
    public void ClearGrid()
    {
        var mine = work.Value;
        foreach (var cell in mine.gridItems) cell.item?.ResetUseCount();
        mine.gridItems = EmptyCells();
        mine.resultItems = [];
        mine.recipeItem = null;
        mine.recipeItemID = None;
        Announce(EVENTS.CRAFTING_GRID_UPDATE);
        Announce(EVENTS.INVENTORY_UPDATE);
    }

    List<CraftingComponent> EmptyCells() => [.. Enumerable.Range(0, gridSize * gridSize).Select(_ => new CraftingComponent())];

    static LinkedList<EncodedValue> ListOf(IEnumerable<CraftingComponent> cells, Func<CraftingComponent, EncodedValue> value) =>
        new(cells.Select(value));

    void SendGrid() => NetworkAPI.SendRequest("crafting.GRID_UPDATED", new()
    {
        ["gridSize"] = gridSize,
        ["componentIDs"] = ListOf(GridItems, cell => cell.item?.templateId ?? None),
        ["componentCounts"] = ListOf(GridItems, cell => cell.count),
        ["stationType"] = StationType,
        ["recipeItemID"] = RecipeItem?.templateId ?? None,
    });

    /// <summary>A result without a definition is left out.</summary>
    void HandleCraftingGridResponse(ReplyReader reply) => BrokenReply.Survives("Got Exeption ", () =>
    {
        var id = reply.Need<int>("recipeID");
        var name = reply.Need<string>("recipeName");
        var scroll = reply.Need<int>("recipeItem");
        var results = reply.NeedRows("numResults").Select(row => ReadResult(reply, row)).OfType<SelvaneInventoryItem>().ToList();
        var mine = work.Value;
        mine.recipeID = id;
        mine.recipeName = name;
        mine.recipeItemID = scroll;
        mine.resultItems = results;
        mine.recipeItem = scroll == None ? null : ItemEntries.Make(scroll);
        Announce(EVENTS.CRAFTING_GRID_UPDATE);
    });

    static SelvaneInventoryItem? ReadResult(ReplyReader reply, int row)
    {
        var item = ItemEntries.Make(reply.Need<int>($"resultItem{row}"));
        item?.count = reply.Need<int>($"resultItemCount{row}");
        return item;
    }

    /// <summary>Each snapshot of the bags makes their items anew.</summary>
    void FollowTheBags()
    {
        var filled = work.Value.gridItems.FindAll(static cell => cell.item is not null);
        foreach (var cell in filled)
        {
            cell.item = Inventory.Instance?.GetInventoryItem(cell.item!.itemId);
            cell.count = cell.item?.count ?? 1;
        }
        if (Station is not null || filled.Count > 0) SendGrid();
        if (ResultItems.Count > 0) Announce(EVENTS.CRAFTING_GRID_UPDATE);
    }
}
