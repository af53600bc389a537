namespace Qel;

/// <summary>Where gates lead, and what they ask. No server sends this: it comes with the game, and the server checks each journey.</summary>
public sealed class PortalConfig
{
    /// <summary>In the order in which they are shown.</summary>
    public List<PortalCategory?>? categories = [];
}

/// <summary>A region of the world, a battleground, or the gates of one dungeon.</summary>
public sealed class PortalCategory
{
    public string categoryName = "Category";
    public List<PortalEntry?>? entries = [];
}
