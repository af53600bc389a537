namespace Qel;

/// <summary>A room of the ashram's hall. The window shows its tab, and between them the page and the bar below it.</summary>
interface IGuildRoom
{
    /// <summary>The player comes in: time to ask the server for what it shows.</summary>
    void Enter() { }

    RoomSign Paint();

    /// <summary>Asked after the page was painted.</summary>
    RoomBar Bar();
}

/// <param name="Status">The line above the page.</param>
/// <param name="Empty">What stands below it when there is nothing on it.</param>
readonly record struct RoomSign(string Status, string? Empty = null);

/// <summary>The foot of a room: its summary, and all that can be done there.</summary>
sealed record RoomBar(string Status, string Line, IEnumerable<Verb> Verbs)
{
    /// <summary>Null for the room's own name.</summary>
    public string? Title { get; init; }
    /// <summary>The title is another player's name, which stands as it is in every language.</summary>
    public bool IsSomebody { get; init; }
    /// <summary>"good", "bad" or nothing, for the status.</summary>
    public string Tone { get; init; } = "";
}
