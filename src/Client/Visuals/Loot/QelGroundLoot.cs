using Selvane;

namespace Qel;

/// <summary>Where the ground's items ask whether one that the player claimed is to fly into the bags. None does yet.</summary>
public static partial class QelGroundLoot
{
    public static void OnClaim(GroundItemDisplay display) { }

    /// <summary>True when the object of an item that the server has removed was taken over, and must not be destroyed.</summary>
    public static bool TakeRemoved(GroundItemDisplay display) => false;
}
