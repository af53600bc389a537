namespace Selvane;

/// <summary>A piece of land that belongs to somebody, or waits for a buyer.</summary>
public sealed class Claim
{
    public int id, claimType, stance;
    public string name = "", ownerName = "";

    /// <summary>The point from which the server measures its pieces; the middle of the area lies <see cref="diffloc"/> away.</summary>
    public Vector3 loc, diffloc;
    /// <summary>In whole metres; Y is its height.</summary>
    public int sizeX = 30, sizeY = 30, sizeZ = 30;
    public Bounds bounds;

    public bool playerOwned, forSale;
    public long cost;
    public int currency = 1;
    /// <summary>The item without which nobody can buy it; -1 for none.</summary>
    public int purchaseItemReq = -1;
    /// <summary>The player's rights here: one of the PERMISSION constants of <see cref="WorldBuilder"/>, 0 for none.</summary>
    public int permissionlevel;

    /// <summary>The game time at which the paid period ends.</summary>
    public double taxTime;
    /// <summary>The tax of a period, its hours, and the hours before its end in which the next one can be paid; -1 for no tax.</summary>
    public long taxAmount = -1, taxInterval = -1, taxPeriodPay = -1;
    public int taxCurrency = -1;

    /// <summary>By the id of a building category: how many pieces may stand, and how many do.</summary>
    public Dictionary<int, int> limits = [], limitsCount = [];
    /// <summary>The pieces that were built on it, by id.</summary>
    public readonly Dictionary<int, ClaimObject> claimObjects = [];
    public List<ClaimPermission> permissions = [];

    /// <summary>Whether the player may do anything here at all.</summary>
    public bool IsOpenToPlayer => playerOwned || permissionlevel > 0;

    /// <summary>Whether the player may set something up here: the owner, and friends from the second level on.</summary>
    public bool IsBuildable => playerOwned || permissionlevel > 1;

    public void GenerateBounds() => bounds = new(loc + diffloc, new(sizeX, sizeY, sizeZ));

    public bool IsObjectFullyInsideClaim(Bounds box) => bounds.Contains(box.Min) && bounds.Contains(box.Max);
}

/// <summary>A player who may do something on somebody else's land.</summary>
public readonly record struct ClaimPermission(string playerName, int permissionLevel);

/// <summary>One row of the player's own land, wherever it lies.</summary>
/// <param name="time">The game time at which its tax runs out.</param>
public readonly record struct ClaimListEntry(int id, string name, double time, long taxAmount, long taxInterval, long taxPeriodPay, int taxCurrency);
