using Qel;

namespace Selvane;

/// <summary>
/// One of the server's qualities, and what each part of the game makes of it. The numbers were given out over the years and follow no order:
/// ask here instead of comparing them. What a row does not say is as for any number that has no row.
/// </summary>
public sealed record ItemQuality(int Number)
{
    static readonly ItemQuality unlisted = new(-1);

    static readonly ItemQuality[] all =
    [
        new(0) { Look = 0, Dice = "#A89E8C" },
        new(1) { SortPlace = 7, CardColour = new(0.62f, 0.60f, 0.56f), Words = ["common"] },
        new(2) { SortPlace = 5, Dice = "#7ACEBA", Words = ["white"] },
        new(3) { Look = 3, SortPlace = 3, Dice = "#928AF0", CardColour = new(0.30f, 0.87f, 0.78f), Words = ["limited"] },
        new(4) { Look = 4, SortPlace = 2, Dice = "#E07CCE", CardColour = new(0.40f, 0.62f, 0.95f), Words = ["rare", "rodo"] },
        new(5) { Look = 5, SortPlace = 1, CardColour = new(0.90f, 0.45f, 0.85f), Words = ["epic", "forbidden"], IsPremiumWeapon = true },
        new(6) { IsPremiumWeapon = true },
        new(7) { Dice = "#96CE74" },
        new(8) { Look = 2, SortPlace = 4, CardColour = new(0.45f, 0.95f, 0.35f), Words = ["uncommon", "option"] },
        new(9) { SortPlace = 6 },
        new(12) { IsPremiumWeapon = true },
        new(15) { IsPremiumWeapon = true },
        new(16) { Dice = "#F0C46E", IsPremiumWeapon = true },
        new(17) { Look = 6, SortPlace = 0, Dice = "#7692EA", CardColour = new(1.00f, 0.79f, 0.30f), Words = ["legendary", "divine"] },
        new(18) { Look = 7, Dice = "#E86E60" },
    ];

    static readonly Dictionary<int, ItemQuality> byNumber = all.ToDictionary(static quality => quality.Number);

    /// <summary>The look of plates and cards, from 0 (poor) to 7 (divine).</summary>
    public int Look { get; private init; } = Rarity.Common;

    /// <summary>The bags know six rarities, and have rims for no more: what is poor or divine lies there as a common thing.</summary>
    public InvRarity Bag => Look is > Rarity.Common and < Rarity.Divine ? (InvRarity)(Look - Rarity.Common) : InvRarity.Common;

    /// <summary>Its place in bags that are sorted by rarity, the most precious first. Only qualities in which things are made have one; others come last.</summary>
    public int SortPlace { get; private init; } = 8;

    /// <summary>
    /// On the strip that rolls for it. The dice count qualities from 0 and not from 1, so most rows have the colour that a card gives to the next.
    /// The strip's sheet repeats them for the name and the rim.
    /// </summary>
    public string Dice { get; private init; } = "#EEE8DA";

    /// <summary>
    /// On a card, and only where the settings name no colours. The game's own do, in <c>itemQualityColor</c> of GeneralSettings.json: those
    /// are what a player sees.
    /// </summary>
    public Colour CardColour { get; private init; } = new(0.85f, 0.83f, 0.78f);

    /// <summary>The words that find it after "q:" in the bags, which have no divine things: there the word means the legendary.</summary>
    public IReadOnlyList<string> Words { get; private init; } = [];

    /// <summary>Whether a weapon of it has the stronger glow.</summary>
    public bool IsPremiumWeapon { get; private init; }

    // A few places take the numbers for an order all the same, from the plain ones up, and players know them so.

    /// <summary>Its card has a rim, and a patron's chest shows it in its colour.</summary>
    public static bool IsAbovePlain(int number) => number > 1;

    /// <summary>Its card glows, and nobody throws it away by a mere click.</summary>
    public static bool IsPrecious(int number) => number > 2;

    /// <summary>It comes out of a dungeon's chest with a star.</summary>
    public static bool IsGreatFind(int number) => number > 3;

    public static ItemQuality Of(int number) => byNumber.GetValueOrDefault(number) ?? unlisted;

    /// <summary>Null for a word that means none.</summary>
    public static ItemQuality? Named(string? word) => Array.Find(all, quality => quality.Words.Contains(word, StringComparer.OrdinalIgnoreCase));
}
