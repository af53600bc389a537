namespace Selvane;

/// <summary>Something that a player has built on a piece of land.</summary>
public sealed partial class ClaimObject : Component
{
    public int id, claimID;
}
