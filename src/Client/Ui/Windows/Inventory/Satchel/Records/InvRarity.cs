using System.Globalization;

namespace Qel;

public enum InvRarity { Common, Uncommon, Limited, Rare, Epic, Legendary }

/// <summary>Between rarities and the server's qualities, whose numbers follow no order.</summary>
public static class InvQualityLadder
{
    public static InvRarity ToRarity(int quality) => quality switch
    {
        8 => InvRarity.Uncommon,
        3 => InvRarity.Limited,
        4 => InvRarity.Rare,
        5 => InvRarity.Epic,
        17 => InvRarity.Legendary,
        _ => InvRarity.Common,
    };

    /// <summary>What the bags are sorted by.</summary>
    public static int Rank(InvRarity rarity) => (int)rarity;

    /// <summary>The quality that a search for "q:epic" or "q:5" means; -1 for a word that means none.</summary>
    public static int ParseQualityToken(string? word)
    {
        if (int.TryParse(word, CultureInfo.InvariantCulture, out var number)) return number;
        return word?.ToLowerInvariant() switch
        {
            "common" => 1,
            "white" => 2,
            "limited" => 3,
            "rare" or "rodo" => 4,
            "epic" or "forbidden" => 5,
            "uncommon" or "option" => 8,
            "legendary" or "divine" => 17,
            _ => -1,
        };
    }
}
