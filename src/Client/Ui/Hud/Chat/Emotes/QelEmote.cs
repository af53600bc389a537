namespace Qel;

/// <summary>A gesture or a pose of the player's body.</summary>
/// <param name="Glyph">The letter that stands for it in the list and on the ring.</param>
public sealed record QelEmote(string Key, string Glyph, string Title, string Description)
{
    public static readonly QelEmote Sit = new("sit", "S", "SIT DOWN", "Rest where you stand.");
    public static readonly QelEmote Stand = new("stand", "T", "STAND UP", "Back on your feet.");

    /// <summary>All emotes, in the order of the list, and of the ring from the top clockwise.</summary>
    public static readonly QelEmote[] Emotes =
    [
        Sit,
        Stand,
        new("bow", "B", "BOW", "A courtesy, and a challenge."),
        new("dance", "D", "DANCE", "For the square, and the crowd."),
        new("provoke", "P", "PROVOKE", "Everyone in range sees it."),
        new("charge", "C", "CHARGE", "Call the line forward."),
    ];

    /// <summary>The title in the player's language. Emotes have terms of their own, since a bow is also a weapon.</summary>
    public string Caption => Translations.Find($"Emotes/{Title}") ?? Title;

    /// <summary>Whether it plays for a while and ends by itself.</summary>
    public bool IsGesture => this != Sit && this != Stand;
}
