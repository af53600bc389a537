namespace Selvane;

/// <summary>A piece of land that belongs to somebody.</summary>
public sealed partial class Claim
{
    public int id;
    public bool playerOwned;
    /// <summary>What the player may do there; 0 for nothing.</summary>
    public int permissionlevel;
    /// <summary>What was built on it, by id.</summary>
    public readonly Dictionary<int, ClaimObject> claimObjects = [];
}
