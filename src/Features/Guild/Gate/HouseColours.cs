namespace Qel;

/// <summary>The colours in which the name of an ashram can be worn.</summary>
static class HouseColours
{
    static readonly string[] SwatchHex = ["FFFFFF", "E74C3C", "3498DB", "F1C40F", "9B59B6", "000000"];
    static readonly string[] SwatchName = ["WHITE", "RED", "BLUE", "YELLOW", "PURPLE", "BLACK"];

    /// <summary>Of the lamps and seals that are lit for a new ashram.</summary>
    public static readonly Colour LampLight = new(1, 0.72f, 0.35f, 0.9f);

    public static IEnumerable<(Colour Colour, string Hint)> All =>
        SwatchHex.Select(static (_, index) => (ColourOf(index), SwatchName[index]));

    public static Colour ColourOf(int swatch) => Colour.TryParse("#" + SwatchHex[swatch], out var colour) ? colour : Colour.White;

    public static string NameOf(int swatch) => SwatchName[swatch];

    /// <summary>The name as the server keeps it, with its colour.</summary>
    public static string Dye(int swatch, string name) => $"<#{SwatchHex[swatch]}>{name}";

    /// <summary>Shows a name in its colour. A dark one gets a light plate.</summary>
    public static void Wear(Label label, string darkLook, string name, Colour colour)
    {
        label.Plain = name.Length > 0 ? name.ToUpperInvariant() : QelLocalize.T("YOUR ASHRAM");
        label.Style.Colour = colour;
        label.Classes.Set(darkLook, IsDark(colour));
    }

    static bool IsDark(Colour colour) => 0.299f * colour.R + 0.587f * colour.G + 0.114f * colour.B < 0.42f;
}
