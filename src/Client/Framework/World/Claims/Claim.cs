namespace Selvane;

/// <summary>A piece of land that belongs to somebody.</summary>
public sealed partial class Claim
{
    public int id;
    /// <summary>What was built on it, by id.</summary>
    public readonly Dictionary<int, ClaimObject> claimObjects = [];
}
