/*
 * Translates scene and place names into display names, picture keys and instance numbers. The
 * active scene is the starting point: PrettyScene makes it readable, and CurrentInstanceId looks
 * up its number. SameInstance compares that scene with a portal entry, and Departure relies on the
 * answer when it picks the object that performs the journey. A scene left out of the instance
 * table is still compared, but by map name.
 */
using System.Text.RegularExpressions;
using static Qel.AtlasKit;

namespace Qel;

/// <summary>The names and pictures of places.</summary>
static partial class PlaceNames
{
    const string ScenePrefix = "Qel_";

    /// <summary>
    /// Keys must match in case and spelling. Two places may share a picture, as Zivu Village and
    /// Zivu Dungeon do.
    /// </summary>
    static readonly Dictionary<string, string> artSlugs = new()
    {
        ["Zurorud"] = "zurorud", ["Zurorud Dungeon"] = "zurorud-dungeon", ["Shambala"] = "shambala", ["Shambala Dungeon"] = "shambala-dungeon",
        ["Exile"] = "exile", ["Pamir Plains"] = "pamir", ["Rozoz"] = "rozoz", ["Ruins"] = "ruins", ["Mudha"] = "mudha",
        ["Ravodeze"] = "ravodeze", ["Zivu Village"] = "zivu-village", ["Zivu Dungeon"] = "zivu-village", ["Vuded Dungeon"] = "vuded-dungeon",
        ["Emperor's Tomb"] = "emperors-tomb", ["Forge"] = "forge", ["Arena Durga"] = "arena-durga", ["Anaka Vedid"] = "anaka-vedid",
        ["Vedi Vedid"] = "vedi-vedid", ["High Vedid"] = "high-vedid", ["World Battle"] = "world-battle", ["Sarvatoda"] = "sarvatoda",
        ["Ruzize"] = "ruzize", ["Dragon Grave"] = "dragon-grave", ["Reed Village"] = "reed-village",
    };

    /// <summary>
    /// The numbers are compared with an entry's instanceId in SameInstance, so they have to agree
    /// with the portal configuration.
    /// </summary>
    static readonly Dictionary<string, int> SceneInstance = new(StringComparer.OrdinalIgnoreCase)
    {
        ["MainWorld"] = 29, ["Qel_MainWorld"] = 1029, ["Qel_NewZurorud"] = 2029, ["Qel_Shambala"] = 1047, ["Qel_ReedVillage"] = 1048,
        ["Qel_ZurorudDungeonFloor1"] = 1040, ["Qel_ZurorudDungeonFloor2"] = 1085, ["Qel_GuildZurorudDungeonFloor2"] = 1985,
        ["Qel_ShambalaDungeonFloor1"] = 1058, ["Qel_VudedDungeon"] = 1083, ["Qel_ZivuDungeon"] = 1084, ["Qel_ArenaDurga"] = 1081,
        ["Qel_Exile"] = 1051, ["Qel_Pamir"] = 1052, ["Qel_EmperorsTomb"] = 1060, ["Qel_Rozoz"] = 1066, ["Qel_Ruins"] = 1075,
        ["Qel_Mudha"] = 1070, ["Qel_Forge"] = 1071, ["Qel_Ruzize"] = 1067, ["Qel_ZivuVillage"] = 1076, ["Qel_Ravodeze"] = 1077,
        ["Qel_AnakaVedid"] = 1078, ["Qel_VediVedid"] = 1079, ["Qel_Vedid"] = 1073, ["Qel_WorldBattle"] = 1080, ["Qel_Sarvatoda"] = 1082,
    };

    public static string CurrentSceneName => Scenes.Active.Name;
    public static string CurrentMapName() => PrettyScene(CurrentSceneName);

    /// <summary>0 in a scene that is no instance of the world.</summary>
    public static int CurrentInstanceId() => SceneInstance.GetValueOrDefault(CurrentSceneName);

    /// <summary>The player is on the map that an entry leads to.</summary>
    public static bool SameInstance(PortalEntry? entry)
    {
        // When both numbers are known they decide alone, and the names are not consulted.
        if (entry is { instanceId: > 0 } && CurrentInstanceId() is > 0 and var here) return here == entry.instanceId;
        // The map is the part before the first bar: "Rozoz|x" gives "Rozoz". A null entry, a name
        // without a bar or an empty map gives false.
        return entry?.internalName?.Split('|') is [{ Length: > 0 } map, _, ..] && Same(map, QelPortal.MapOf(CurrentSceneName));
    }

    /// <summary>The key of a place's picture; null for a place that has none.</summary>
    public static string? ArtSlug(string? name) => artSlugs.GetValueOrDefault(name ?? "");

    /// <summary>"Zurorud Dungeon Floor 1" for the scene "Qel_ZurorudDungeonFloor1".</summary>
    public static string PrettyScene(string? scene)
    {
        var name = scene ?? "";
        // Only one prefix is removed; a name that still begins with it is caught below as a lab
        // scene.
        if (name.StartsWith(ScenePrefix, StringComparison.Ordinal)) name = name[ScenePrefix.Length..];
        if (name.Length == 0) return "Unknown";
        // Tested after the prefix is gone, so "MainWorld" and "Qel_MainWorld" both become
        // "Zurorud".
        if (name.Equals("MainWorld", StringComparison.OrdinalIgnoreCase)) return "Zurorud";
        if (name.StartsWith(ScenePrefix, StringComparison.Ordinal) || name.EndsWith("Lab", StringComparison.Ordinal) || name.Contains("Lab_"))
            return "The Lab";
        // Word starts are split first, then underscores become blanks. A double underscore leaves
        // two blanks, which the next replacement merges.
        return WordStart.Replace(name, " ").Replace('_', ' ').Replace("  ", " ").Trim();
    }

    /// <summary>
    /// Matches positions and not characters, so replacing inserts a blank without losing a letter.
    /// It splits before a capital that follows a small letter or digit, before a digit that follows
    /// a letter ("Floor1" to "Floor 1"), and before the last capital of a run ("GMRoom" to "GM
    /// Room").
    /// </summary>
    [GeneratedRegex(@"(?<=[\p{Ll}\d])(?=\p{Lu})|(?<=\p{L})(?=\d)|(?<=\p{Lu})(?=\p{Lu}\p{Ll})")]
    static partial Regex WordStart { get; }
}
