using System.Text.RegularExpressions;

namespace Qel;

// What places are called, and which pictures show them.
public sealed partial class QelAtlasWindow
{
    const string ScenePrefix = "Qel_";

    static readonly Dictionary<string, string> artSlugs = new()
    {
        ["Zurorud"] = "zurorud", ["Zurorud Dungeon"] = "zurorud-dungeon", ["Shambala"] = "shambala", ["Shambala Dungeon"] = "shambala-dungeon",
        ["Exile"] = "exile", ["Pamir Plains"] = "pamir", ["Rozoz"] = "rozoz", ["Ruins"] = "ruins", ["Mudha"] = "mudha",
        ["Ravodeze"] = "ravodeze", ["Zivu Village"] = "zivu-village", ["Zivu Dungeon"] = "zivu-village", ["Vuded Dungeon"] = "vuded-dungeon",
        ["Emperor's Tomb"] = "emperors-tomb", ["Forge"] = "forge", ["Arena Durga"] = "arena-durga", ["Anaka Vedid"] = "anaka-vedid",
        ["Vedi Vedid"] = "vedi-vedid", ["High Vedid"] = "high-vedid", ["World Battle"] = "world-battle", ["Sarvatoda"] = "sarvatoda",
        ["Ruzize"] = "ruzize", ["Dragon Grave"] = "dragon-grave",
    };

    /// <summary>The regions in which players can meet: that of the village, and the one that is announced.</summary>
    public static string[] WorldRegions() => ["Zurorud", "Dragon Grave"];

    /// <summary>The key of a place's picture; null for a place that has none.</summary>
    public static string? ArtSlug(string? name) => artSlugs.GetValueOrDefault(name ?? "");

    /// <summary>"Zurorud Dungeon Floor 1" for the scene "Qel_ZurorudDungeonFloor1".</summary>
    public static string PrettyScene(string? scene)
    {
        var name = scene ?? "";
        if (name.StartsWith(ScenePrefix, StringComparison.Ordinal)) name = name[ScenePrefix.Length..];
        if (name.Length == 0) return "Unknown";
        if (name.Equals("MainWorld", StringComparison.OrdinalIgnoreCase)) return "Zurorud";
        if (name.StartsWith(ScenePrefix, StringComparison.Ordinal) || name.EndsWith("Lab", StringComparison.Ordinal) || name.Contains("Lab_"))
            return "The Lab";
        return WordStart.Replace(name, " ").Replace('_', ' ').Replace("  ", " ").Trim();
    }

    [GeneratedRegex(@"(?<=[\p{Ll}\d])(?=\p{Lu})|(?<=\p{L})(?=\d)|(?<=\p{Lu})(?=\p{Lu}\p{Ll})")]
    private static partial Regex WordStart { get; }
}
