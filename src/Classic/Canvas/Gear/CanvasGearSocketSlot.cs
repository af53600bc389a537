namespace Selvane;

/// <summary>A place on the smith's bench.</summary>
public sealed class CanvasGearSocketSlot : CanvasBorrowingSlot
{
    public GearBench.Place SocketMode;

    /// <summary>Something else lies here.</summary>
    public event Action? Changed;

    protected override string? Objection(SelvaneInventoryItem item) => GearBench.Takes(SocketMode, item) ? null : "Wrong Item";
    protected override void Hold(SelvaneInventoryItem? item, bool isMoving) => Changed?.Invoke();
}
