namespace Selvane;

/// <summary>A guild as the browser shows it, or an application to one.</summary>
/// <param name="Act">Null for a button that only tells how things stand.</param>
sealed record GuildHouse(string Name, string Line, string Caption, Action? Act)
{
    public string Rank { get; init; } = "";
    /// <summary>Its place in the season's ranking; 0 for none.</summary>
    public int Placement { get; init; }
    public Sprite? Emblem { get; init; }
    /// <summary>Empty ones are left out.</summary>
    public string[] Badges { get; init; } = [];
}
