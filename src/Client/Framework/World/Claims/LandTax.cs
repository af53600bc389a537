namespace Selvane;

/// <summary>How the time that a tax pays for is told.</summary>
public static class LandTax
{
    /// <summary>A single day still counts in hours.</summary>
    public static (long Days, long Hours) Split(long hours) => hours > 24 ? (hours / 24, hours % 24) : (0, hours);

    /// <param name="cost">With the names of its coins.</param>
    public static string Question(string cost, long hours)
    {
        var (days, rest) = Split(hours);
        var text = $"{Translations.Say("Do you want to pay land tax of")} {cost} {Translations.Say("for")} ";
        if (days >= 1) text += $"{days} {Translations.Say("days")} ";
        if (rest >= 1) text += $"{rest} {Translations.Say("hour")} ";
        return text + "?";
    }
}
