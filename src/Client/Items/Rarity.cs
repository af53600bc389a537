using Diya.Art.Kit;

namespace Selvane;

/// <summary>The eight looks that plates and cards have, from 0 (poor) to 7 (divine). Which quality has which: <see cref="ItemQuality"/>.</summary>
public static class Rarity
{
    public const int Count = 8, Common = 1, Divine = 7;

    public static int OfQuality(int quality) => ItemQuality.Of(quality).Look;

    /// <summary>The rarity of an item whose definition has come, else the common one.</summary>
    public static int OfTemplate(int item) => OfQuality(SelvanePrefabManager.Instance?.GetItemTemplateByID(item)?.quality ?? 1);

    /// <summary>The rarity of the first quality with this colour.</summary>
    public static int OfColour(Colour colour) =>
        SelvaneSettings.Instance?.itemQualityColor.IndexOf(colour) is >= 0 and var index ? OfQuality(index + 1) : Common;

    public static Colour ColourOf(int rarity) => Palette.Rarity[rarity];
}
