namespace Selvane;

/// <summary>The page of a window for land, below the summary of the claim.</summary>
public enum ClaimPage
{
    None,
    /// <summary>All that can be built.</summary>
    Objects,
    /// <summary>The selected piece, to be moved, turned or taken down.</summary>
    Edit,
    /// <summary>The needs of the selected piece.</summary>
    Construct,
    Create,
    Sell,
    Permissions,
    Upgrade,
}
