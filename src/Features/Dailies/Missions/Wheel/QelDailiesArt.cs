namespace Qel;

/// <summary>The dailies' own pictures by a short key, which the server may name as a mission's icon.</summary>
public static class QelDailiesArt
{
    public const string Folder = "Dailies/";

    static readonly Dictionary<string, Picture> registered = [];

    public static IReadOnlyList<string> Ids { get; } =
    [
        "currency_coins", "dailies_emblem", "fortune_token", "jade_potion", "lotus_chest", "lotus_key", "lotus_skill_book",
        "mission_combat", "mission_dungeon", "mission_gather", "refining_crystal", "refining_ore", "reward_pouch",
    ];

    /// <summary>Keeps a picture under its own name.</summary>
    public static void Register(Picture? picture)
    {
        if (picture is not null) registered[picture.Name] = picture;
    }

    public static Picture? Load(string id) => registered.GetValueOrDefault(id);

    [OnLoad(StartStep.GameParts)]
    static void Reset() => registered.Clear();
}
