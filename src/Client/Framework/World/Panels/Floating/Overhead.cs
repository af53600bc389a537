using Qel;

namespace Selvane;

/// <summary>The name plate of the older interfaces: its texts and the reaction that colours it.</summary>
/// <param name="LevelsAbove">The player; below 0 for the weaker.</param>
public readonly record struct Overhead(string Name, string Guild, string Level, int LevelsAbove, int Reaction)
{
    /// <summary>Levels that lie farther from the player's are marked.</summary>
    public const int LevelGap = 5;

    /// <summary>The properties that it tells of.</summary>
    public static IReadOnlyList<string> Watched { get; } = ["level", "reaction", "nameDisplay", "guildName"];

    public static bool ShowsName(SelvaneObjectNode? node) => node?.Properties.GetValueOrDefault("nameDisplay").Boxed is not false;

    /// <summary>Empty for nobody, and for one whose name is not shown.</summary>
    public static Overhead PlateOf(SelvaneObjectNode? node)
    {
        if (node is null || !ShowsName(node)) return new("", "", "", 0, 0);
        var guild = node.Properties.GetValueOrDefault("guildName").Boxed as string;
        var hasLevel = node.PropertyExists("level");
        var level = QelSafeClient.Stat(node, "level");
        return new(node.Name, string.IsNullOrEmpty(guild) ? "" : $"<{guild}>", hasLevel ? $"[{Translations.Say("Level")} {level}]" : "",
            hasLevel ? level - QelSafeClient.Stat(QelSafeClient.Player, "level") : 0, QelSafeClient.Stat(node, "reaction"));
    }

    /// <summary>How far above somebody's feet it stands: over the head, and over that of a rider.</summary>
    public static float HeightOf(SelvaneObjectNode? node)
    {
        var mount = node?.Parent.Live()?.Get<Mover>();
        return (node?.MobController?.nameHeight ?? 0) + (mount is null ? 0 : mount.Height * mount.Object.LocalScale.Y);
    }
}
