using System.Globalization;
using Selvane;

namespace Qel;

public enum InvRarity { Common, Uncommon, Limited, Rare, Epic, Legendary }

/// <summary>Between rarities and the server's qualities.</summary>
public static class InvQualityLadder
{
    public static InvRarity ToRarity(int quality) => ItemQuality.Of(quality).Bag;

    /// <summary>Its place when the bags are sorted by rarity.</summary>
    public static int Rank(InvRarity rarity) => (int)rarity;

    /// <summary>The quality that a search for "q:epic" or "q:5" means; -1 for a word that means none.</summary>
    public static int ParseQualityToken(string? word) =>
        int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : ItemQuality.Named(word)?.Number ?? -1;
}
