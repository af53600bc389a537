namespace Selvane;

/// <summary>The eight looks that plates and cards have, from 0 (poor) to 7 (divine).</summary>
public static class Rarity
{
    public const int Count = 8, Common = 1;

    /// <summary>The server's qualities were added over the years, so their numbers follow no order.</summary>
    public static int OfQuality(int quality) => quality switch
    {
        0 => 0,
        8 => 2,
        3 or 4 or 5 => quality,
        17 => 6,
        18 => 7,
        _ => Common,
    };

    /// <summary>That of the first quality with this colour.</summary>
    public static int OfColour(Colour colour) =>
        SelvaneSettings.Instance?.itemQualityColor.IndexOf(colour) is >= 0 and var index ? OfQuality(index + 1) : Common;
}
