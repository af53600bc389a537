namespace Selvane;

/// <summary>What a window for land shows below the summary of the claim.</summary>
public enum ClaimPage
{
    None,
    /// <summary>All that can be built.</summary>
    Objects,
    /// <summary>What can be done with the selected piece.</summary>
    Edit,
    /// <summary>What the selected piece still needs.</summary>
    Construct,
    Create,
    Sell,
    Permissions,
    Upgrade,
}
