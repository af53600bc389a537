namespace Realm;

/// <summary>Where an administrator has put a creature, and what it does there beside what it is.</summary>
public sealed record Posting(Place Place, Turn Turn)
{
    /// <summary>Where it walks; the last mark leads back to the first.</summary>
    public Mark[] Round { get; init; } = [];
    public string[] Roles { get; init; } = [];
    /// <summary>The shop whose wares it sells.</summary>
    public string? Shop { get; init; }
    /// <summary>The item that whoever opens it finds; null for nothing.</summary>
    public string? Holds { get; init; }
    public bool IsChest { get; init; }
    /// <summary>By their ids: quests that it gives and takes back, and pages that it can tell.</summary>
    public int[] Gives { get; init; } = [];
    public int[] Ends { get; init; } = [];
    public int[] Tells { get; init; } = [];
}
