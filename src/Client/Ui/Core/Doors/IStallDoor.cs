using Selvane;

namespace Qel;

/// <summary>The window in which a buyer sees a stall.</summary>
public interface IStallDoor : IDoor
{
    /// <summary>Shows wares as a buyer would see them, without a way to buy.</summary>
    /// <param name="resolve">Finds the item behind a ware, by its id and its template.</param>
    void PreviewAsBuyer(IReadOnlyList<QelVendState.Listing> listings, string sign, Func<long, int, SelvaneInventoryItem?> resolve);
}
