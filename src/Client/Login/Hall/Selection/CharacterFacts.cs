using Selvane;

namespace Qel;

/// <summary>A character in the hall's own words. Whatever the server has left out is an empty text.</summary>
public readonly record struct CharacterFacts(string Name, string Tribe, string Job, string Level, string Place)
{
    static readonly string[] placeKeys = ["locationName", "instanceName", "zoneName"];

    public static CharacterFacts Of(CharacterEntry? entry)
    {
        string ReadEntry(string key) => entry?.Text(key) ?? "";
        var place = placeKeys.Select(ReadEntry).FirstOrDefault(name => name.Length > 0, "");
        return new(ReadEntry("characterName"), ReadEntry("race"), ReadEntry("aspect"), FormatLevel(ReadEntry("level")), PlaceName(place));
    }

    /// <summary>"LV 12  ·  DEVA  ·  SAMABAT", of the parts that are known.</summary>
    public string IdLine
    {
        get
        {
            var isRidez = Level.StartsWith("Ridez", StringComparison.OrdinalIgnoreCase);
            var level = isRidez || Level.Length == 0 ? Level.ToUpperInvariant() : QelLocalize.T("LV " + Level);
            return InWords.Joined("  ·  ", level, Tribe.ToUpperInvariant(), Job.ToUpperInvariant());
        }
    }

    /// <summary>"12" or "Ridez 3"; what is no number stays as it is.</summary>
    static string FormatLevel(string raw) => !int.TryParse(raw, out var level) ? raw : QelLevel.IsRidez(level) ? QelLevel.Text(level) : $"{level}";

    static string PlaceName(string raw)
    {
        if (raw.Trim() is not { Length: > 0 } scene) return "";
        var known = Resources.Load<QelLoaderAtlas>(QelLoaderAtlas.ResourcePath)?.Resolve(scene);
        return known is { title.Length: > 0 } ? known.title : QelLoaderAtlas.Pretty(scene);
    }
}
