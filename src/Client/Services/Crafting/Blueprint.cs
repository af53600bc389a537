namespace Selvane;

/// <summary>A cell of the crafting grid, or of a blueprint.</summary>
public sealed class CraftingComponent
{
    public SelvaneInventoryItem? item;
    public int count = 1;
}

/// <summary>How the things of a recipe lie in the grid.</summary>
public sealed class Blueprint
{
    public int recipeID, recipeItemID;
    /// <summary>The server does not tell it.</summary>
    public int resultID;
    public string station = "";
    /// <summary>Row by row, without the empty places.</summary>
    public List<List<CraftingComponent>> slots = [];

    internal static List<Blueprint> ReadAll(ReplyReader reply) => [.. reply.NeedRows("numBlueprints").Select(number => Read(reply, number))];

    static Blueprint Read(ReplyReader reply, int number) => new()
    {
        recipeID = reply.Need<int>($"recipeID{number}"),
        recipeItemID = reply.Need<int>($"recipeItemID{number}"),
        station = reply.Need<string>($"station{number}"),
        slots = [.. reply.NeedRows($"numRows{number}").Select(row => ReadRow(reply, $"{number}_{row}"))],
    };

    static List<CraftingComponent> ReadRow(ReplyReader reply, string row) =>
    [
        .. from column in reply.NeedRows($"numColumns{row}")
           let template = reply.Need<int>($"item{row}_{column}")
           where template != -1
           select new CraftingComponent { item = ItemEntries.Make(template) },
    ];
}
