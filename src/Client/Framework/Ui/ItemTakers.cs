namespace Selvane;

/// <summary>A window's work with a clicked item of the bags. Of the first three the earliest counts, whichever lies in front.</summary>
public enum ItemWork
{
    Upgrade,
    Sell,
    Move,
    Repair,
    /// <summary>It is laid into a letter, an offer, a stall or a grid.</summary>
    Add,
    /// <summary>The guild gets it.</summary>
    Give,
    /// <summary>It is worn, used or opened, as without any window.</summary>
    AsUsual,
}

/// <summary>An open window's say in what becomes of a clicked item.</summary>
/// <param name="Take">Null for <see cref="ItemWork.AsUsual"/>.</param>
/// <param name="AsksHowMany">The window does so once it has the item. Until then the card names no number.</param>
public sealed record ItemTaker<TIcon>(ItemWork Work, Action<TIcon>? Take = null, bool AsksHowMany = false)
{
    /// <summary>Whether a stack may be divided first.</summary>
    public bool MayTakePart => Work is ItemWork.Add or ItemWork.Give;

    /// <summary>Mounts and ammunition are no work for a bench: they are used also beside it, as their card says.</summary>
    public bool Wants(SelvaneInventoryItem? item) => Work is not ItemWork.Upgrade || item is not { itemType: "Mounts" or "Ammo" };

    /// <summary>The word on the button of the item's card.</summary>
    public string WordFor(SelvaneInventoryItem item) => Work switch
    {
        ItemWork.Upgrade when !item.IsGear => "Use",
        ItemWork.Give => "Move",
        _ => $"{Work}",
    };
}

/// <summary>
/// Finds the window that gets a clicked item of the bags: of the open ones that have a say, the one in front. The item's card, its button and a
/// double click all ask here, so that no card promises what does not happen.
/// </summary>
public static class ItemTakers
{
    /// <summary>Null when items are worn or used as ever.</summary>
    public static ItemTaker<CanvasSelvaneActivatable>? OnCanvas =>
        Choose(SelvaneSettings.Instance?.CanvasWindowsInFront.Select(static window => window.TakesItems));

    /// <inheritdoc cref="OnCanvas"/>
    public static ItemTaker<UISelvaneActivatable>? InDocuments =>
        Choose(SelvaneSettings.Instance?.DocumentWindowsInFront.Select(static window => window.TakesItems));

    static ItemTaker<T>? Choose<T>(IEnumerable<ItemTaker<T>?>? frontFirst)
    {
        var takers = frontFirst?.OfType<ItemTaker<T>>().ToArray() ?? [];
        var taker = takers is [{ Work: <= ItemWork.Move }, ..] ? takers.MinBy(static taker => taker.Work) : takers.FirstOrDefault();
        return taker is { Take: not null } ? taker : null;
    }
}
