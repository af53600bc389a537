namespace Selvane;

/// <summary>What the lists of characters read from an entry of the account.</summary>
public static class RosterEntry
{
    const int UnknownGender = -1;

    /// <summary>An entry can name its gender in words alone. They are then looked for among those that its race and class offer.</summary>
    public static int GenderOf(CharacterEntry entry)
    {
        if (entry.TryGetValue(PROPS.CHARACTER_GENDER_ID, out var given)) return given.ToInt(UnknownGender);
        var name = entry.Text(PROPS.CHARACTER_GENDER);
        var offered = Kind(entry, UnknownGender).Class?.genderList ?? [];
        return offered.LastOrDefault(gender => gender.Value.name == name, new(UnknownGender, null!)).Key;
    }

    /// <summary>Race, class and gender of a character, to be looked up among the definitions.</summary>
    public static NewCharacter KindOf(CharacterEntry entry) => Kind(entry, GenderOf(entry));

    /// <summary>The portrait that the first of these properties names; without one, the picture of the race or the class.</summary>
    public static Picture? Portrait(CharacterEntry entry, PortraitType otherwise, params ReadOnlySpan<string> properties)
    {
        foreach (var property in properties)
            if (entry.Text(property) is { Length: > 0 } name && PortraitManager.Instance?.LoadPortrait(name) is { } chosen) return chosen;
        var kind = KindOf(entry);
        return PortraitManager.GetCharacterSelectionPortrait(kind.GenderId, kind.RaceId, kind.ClassId, otherwise);
    }

    static NewCharacter Kind(CharacterEntry entry, int gender)
    {
        int Id(string key) => entry.GetValueOrDefault(key).ToInt(NewCharacter.NoChoice);
        return new(entry.Text(PROPS.CHARACTER_NAME), Id(PROPS.CHARACTER_RACE_ID), Id(PROPS.CHARACTER_CLASS_ID), gender);
    }
}
