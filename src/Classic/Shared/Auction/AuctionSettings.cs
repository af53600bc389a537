namespace Selvane;

/// <summary>The designers' settings for the auction house.</summary>
public sealed class AuctionSettings
{
    /// <summary>The categories by which one can search.</summary>
    public List<menuTree> menuFilter = [];
}
