namespace Selvane;

/// <summary>Portraits for the lists of characters, from entries of the account.</summary>
public static class RosterEntry
{
    /// <summary>The portrait that the first of these properties names; without one, the picture of the race or the class.</summary>
    public static Picture? Portrait(CharacterEntry entry, PortraitType otherwise, params ReadOnlySpan<string> properties)
    {
        foreach (var property in properties)
            if (entry.Text(property) is { Length: > 0 } name && PortraitManager.Instance?.LoadPortrait(name) is { } chosen) return chosen;
        var kind = NewCharacter.Of(entry);
        return PortraitManager.GetCharacterSelectionPortrait(kind.GenderId, kind.RaceId, kind.ClassId, otherwise);
    }
}
