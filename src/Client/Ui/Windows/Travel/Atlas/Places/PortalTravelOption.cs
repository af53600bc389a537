namespace Qel;

/// <summary>An item that pays for a journey.</summary>
public sealed class PortalTravelOption
{
    public int itemId;
    public string? itemName = "";
    public int itemCount = 1;
    /// <summary>False for an item that only has to be shown.</summary>
    public bool consumed = true;
    /// <summary>The server's objects that carry the player from another instance, and within the destination's own.</summary>
    public int crossId, sameId;
    public Picture? icon;

    public int Needed => Math.Max(1, itemCount);
}
