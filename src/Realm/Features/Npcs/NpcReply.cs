namespace Realm;

/// <summary>One thing that a player can say to somebody.</summary>
/// <param name="Type">The client's word for its kind: "Merchant", "Quest", "dialogue".</param>
/// <param name="Title">What the player reads.</param>
/// <param name="Take">What happens when the player says it.</param>
public sealed record NpcReply(string Type, string Title, Action Take)
{
    /// <summary>Tells apart the replies of one type.</summary>
    public int Id { get; init; }

    /// <summary>The client adds "(Complete)" to the title.</summary>
    public bool IsComplete { get; init; }
}
