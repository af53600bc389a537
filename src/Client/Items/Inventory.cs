namespace Selvane;

/// <summary>What the player owns.</summary>
[Service(110)]
public sealed partial class Inventory : Component
{
    readonly Dictionary<int, SelvaneInventoryItemSet> itemSets = [];
    readonly Dictionary<int, Currency> currencies = [];
    readonly Dictionary<int, SelvaneCraftingRecipe> craftingRecipes = [];

    public static Inventory? Instance { get; private set; }

    protected override void OnStarted() => Instance ??= this;
}
