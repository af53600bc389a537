using System.Globalization;

namespace Selvane;

/// <summary>How the player stands with a faction.</summary>
public sealed record FactionStance(string Faction, int Reputation)
{
    /// <summary>A stance holds from one reputation to the next; the ends are those of a bar.</summary>
    static readonly (int From, int To, string Term)[] bands =
    [
        (-3000, -1500, "Hated"), (-1500, 0, "Disliked"), (0, 500, "Neutral"), (500, 1500, "Friendly"),
        (1500, 3000, "Honoured"), (3000, 3100, "Exalted"),
    ];

    readonly int band = Math.Max(0, Array.FindLastIndex(bands, band => Reputation >= band.From));

    public int From => bands[band].From;
    public int To => bands[band].To;

    /// <summary>The term of the stance, and those of its neighbours; empty for none.</summary>
    public string Stance => bands[band].Term;
    public string Below => band == 0 ? "" : bands[band - 1].Term;
    public string Above => band == bands.Length - 1 ? "" : bands[band + 1].Term;

    public static string[] PropertiesOf(SelvaneObjectNode player) =>
        [.. player.Properties.Keys.Where(name => name.Contains("Reputation") && !name.EndsWith("_t", StringComparison.Ordinal))];

    /// <summary>The stances that can be read, in the order in which the player met the factions.</summary>
    public static FactionStance[] AllOf(SelvaneObjectNode? player) =>
        player is null ? [] : [.. PropertiesOf(player).Select(name => Read(player.GetProperty(name).ToString())).OfType<FactionStance>()];

    /// <summary>Reads "1 Keepers of the Lamp 650"; null for what is no such text.</summary>
    public static FactionStance? Read(string? text) =>
        text?.Split(' ') is [_, .. var name, var points] && int.TryParse(points, CultureInfo.InvariantCulture, out var reputation)
            ? new(string.Join(' ', name), reputation)
            : null;
}
