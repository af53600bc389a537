using Brightfen.Selvane;

namespace Selvane;

/// <summary>The player's choices for a character, as far as they are made by name. Its looks are those of the body that shows it.</summary>
/// <param name="Portrait">The place of the chosen portrait among those on offer; −1 for none.</param>
public readonly record struct NewCharacter(string Name, int RaceId, int ClassId, int GenderId, int Portrait = NewCharacter.NoChoice)
{
    public const int NoChoice = -1;

    const string UnknownError = "Unknown Error";

    public RaceData? Race => SelvanePrefabManager.Instance?.GetRaceData().GetValueOrDefault(RaceId);
    public ClassData? Class => Race?.classList.GetValueOrDefault(ClassId);
    public GenderData? Gender => Class?.genderList.GetValueOrDefault(GenderId);

    /// <summary>A character of the account. An entry can name its gender in words alone; they are looked for among those that its kind offers.</summary>
    public static NewCharacter Of(CharacterEntry entry)
    {
        int Id(string key) => entry.GetValueOrDefault(key).ToInt(NoChoice);
        var kind = new NewCharacter(entry.Text(PROPS.CHARACTER_NAME), Id(PROPS.CHARACTER_RACE_ID), Id(PROPS.CHARACTER_CLASS_ID),
            Id(PROPS.CHARACTER_GENDER_ID));
        if (entry.ContainsKey(PROPS.CHARACTER_GENDER_ID)) return kind;
        var name = entry.Text(PROPS.CHARACTER_GENDER);
        return kind with { GenderId = (kind.Class?.genderList ?? []).LastOrDefault(gender => gender.Value.name == name, new(NoChoice, null!)).Key };
    }

    /// <summary>The portraits from which this kind of character can choose; null when there are none.</summary>
    public Picture?[]? Portraits => Race is { } race && Class is { } aspect && Gender is { } gender
        ? SelvaneSettings.Instance?.Avatars(race.name, gender.name, aspect.name)
        : null;

    /// <summary>The request as it is sent, with the looks of a body; null while there is nothing to choose from.</summary>
    public Dictionary<string, EncodedValue>? Request(SceneObject? body)
    {
        var wishes = Request();
        if (wishes is null || body is null) return wishes;
        AddHair(wishes, body);
        AddBody(wishes, body);
        return wishes;
    }

    /// <summary>The request without any looks.</summary>
    public Dictionary<string, EncodedValue>? Request()
    {
        if (Race is not { } race || Class is not { } aspect || Gender is not { } gender) return null;
        var wishes = new Dictionary<string, EncodedValue>
        {
            [PROPS.CHARACTER_NAME] = Name,
            ["prefab"] = gender.prefab,
            [PROPS.CHARACTER_RACE] = race.name,
            [PROPS.CHARACTER_CLASS] = aspect.name,
            [PROPS.CHARACTER_GENDER] = gender.name,
            [PROPS.CHARACTER_GENDER_ID] = GenderId,
        };
        if (PortraitName() is { } portrait) wishes[PROPS.CHARACTER_CUSTOM(PROPS.PORTRAIT)] = portrait;
        return wishes;
    }

    /// <summary>The hair of a body that has a simple set of it.</summary>
    public static void AddHair(Dictionary<string, EncodedValue> wishes, SceneObject body)
    {
        if (body.Get<CustomisedHair>() is { ActiveHair: { } hair } set) wishes[PROPS.CHARACTER_CUSTOM(set.hairPropertyName)] = hair.Name;
    }

    /// <summary>Parts, colours and build of a body that is made of parts.</summary>
    public static void AddBody(Dictionary<string, EncodedValue> wishes, SceneObject body)
    {
        foreach (var (key, look) in body.Get<ModularCustomizationManager>()?.DescribeAppearance() ?? []) wishes[key] = look;
    }

    /// <summary>Why the server refuses, as a term to translate; null when it has made the character.</summary>
    public static string? Refusal(CharacterEntry? reply) =>
        reply is { Status: true } ? null : reply?.Text("errorMessage") is { Length: > 0 } reason ? reason : UnknownError;

    string? PortraitName()
    {
        switch (PortraitManager.Instance?.portraitType)
        {
            case PortraitType.Class:
                return PortraitManager.GetCharacterSelectionPortrait(GenderId, RaceId, ClassId, PortraitType.Class)?.Name;
            case PortraitType.Custom when Portraits is { } offered && Portrait >= 0 && Portrait < offered.Length:
                if (offered[Portrait] is { } chosen) return chosen.Name;
                Log.Warning(
                    $"CharacterSelectionCreationManager icons for {Race!.name} {Gender!.name} {Class!.name} is null ; avatarList selected {Portrait}");
                return null;
            default:
                return null;
        }
    }
}
