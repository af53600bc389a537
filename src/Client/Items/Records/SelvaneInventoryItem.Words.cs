namespace Selvane;

// The words for an item that are shorter than a tooltip.
public sealed partial class SelvaneInventoryItem
{
    /// <summary>An item's or a recipe's name in the player's language; without a translation the name itself serves.</summary>
    public static string Translate(string name) => Translations.Find($"Items/{name}") ?? name;

    public static string AttackSpeedTier(int ms) => ms switch
    {
        <= 1000 => "Very Fast",
        <= 1100 => "Fast",
        <= 1200 => "Normal",
        <= 1300 => "Slow",
        _ => "Very Slow",
    };

    public static string FirstCharToUpper(string? input) => string.IsNullOrEmpty(input) ? "" : char.ToUpperInvariant(input[0]) + input[1..];

    /// <summary>A share from 0 to 1 as one channel of a colour.</summary>
    public static byte ToByte(float f) => (byte)(Math.Clamp(f, 0, 1) * 255);

    public override void DrawTooltip(float x, float y)
    {
        const float Width = 150, Margin = 5, LineHeight = 20;
        string[] lines = [name, itemType, .. GetEffectPositionsOfTypes("Stat").Select(StatLine)];
        var height = lines.Length * LineHeight + 2 * Margin;
        Sketch.Box(new(x, y - height, Width, height));
        foreach (var (n, line) in lines.Index())
            Sketch.Label(new(x + Margin, y - height + Margin + n * LineHeight, Width - 2 * Margin, LineHeight), line);

        string StatLine(int i) => $"{(itemEffectValues[i].Contains('-') ? "" : "+")}{itemEffectValues[i]} {itemEffectNames[i]}";
    }
}
