namespace Qel;

/// <summary>Direct crafting as the windows see it: the book, what the player can pay for, and the batches.</summary>
public interface ICraftSource
{
    /// <summary>The book has arrived.</summary>
    bool Ready { get; }
    bool On { get; }
    /// <summary>A batch waits for its answer.</summary>
    bool Busy { get; }
    IReadOnlyList<CraftFamily> Families { get; }
    IReadOnlyList<CraftRecipe> Recipes { get; }

    /// <summary>How many are in the bags.</summary>
    int Have(int tid);
    long Verida { get; }
    int MaxTimesFor(CraftRecipe? recipe);
    /// <summary>How many crafts bags and purse allow now.</summary>
    int Affordable(CraftRecipe? recipe);
    /// <summary>Empty for an unknown item.</summary>
    string ItemName(int tid);

    /// <summary>Asks for the book.</summary>
    void Ask();
    void Craft(string? recipeId, int times);
    CraftReceipt? Last { get; }

    event Action? Changed;
    event Action<CraftReceipt>? Crafted;
    /// <summary>A sentence for the player, and whether it warns.</summary>
    event Action<string, bool>? Said;
}

/// <summary>The one way of the windows to direct crafting.</summary>
public static class QelCraftHub
{
    public static ICraftSource? Source { get; set; }
}
