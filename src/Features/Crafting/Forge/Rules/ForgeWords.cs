namespace Qel;

/// <summary>How the forge writes waits and names.</summary>
public static class ForgeWords
{
    public static string Hours(int seconds) => seconds switch
    {
        < 1 => "now",
        < 60 => $"{seconds} s",
        < 3600 => seconds % 60 == 0 ? $"{seconds / 60} min" : ClockText.Of(seconds),
        _ => seconds % 3600 < 60 ? $"{seconds / 3600} h" : $"{seconds / 3600} h {seconds % 3600 / 60} min",
    };

    /// <summary>An amount of a stat as the item's card tells it: servers count some chances in tenths.</summary>
    public static string Figure(string stat, long value) =>
        QelTooltip.IsPercentStat(stat) ? $"{Selvane.SelvaneInventoryItem.Shown(stat, value):0.##}%" : QelNum.N(value);

    public static string Cap(string text) => text.Length == 0 ? text : char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>The text, or another in place of none.</summary>
    internal static string Or(this string? text, string otherwise) => string.IsNullOrEmpty(text) ? otherwise : text;
}
