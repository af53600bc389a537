/*
 * Holds an item on the bench and refuses what GearBench does not accept for its mode. SetSocket
 * gives it that mode and one callback, which hears both of an item laid here and of one released.
 */
namespace Selvane;

/// <summary>A place on the smith's bench.</summary>
public sealed class UISelvaneGearSocketSlot : UISelvaneHoldingSlot
{
    GearBench.Place socketMode;
    Action? itemResponse;

    /// <param name="itemResponse">Hears that something else lies here.</param>
    public void SetSocket(Action itemResponse, GearBench.Place socketMode)
    {
        this.itemResponse = itemResponse;
        this.socketMode = socketMode;
    }

    /// <summary>
    /// The page asks this too, to find a place before it lays an item down.
    /// </summary>
    public bool Takes(SelvaneInventoryItem item) => GearBench.Takes(socketMode, item);

    protected override string? RefusalOf(SelvaneInventoryItem item) => Takes(item) ? null : "Wrong Item";
    protected override void Taken() => itemResponse?.Invoke();
    protected override void Released(SelvaneInventoryItem item) => itemResponse?.Invoke();
}
