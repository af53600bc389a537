/*
 * Holds the fixed wording and reward lists for three dungeons, as nested records: a Dungeon has
 * its Tiers, and each Tier its Rewards. The whole table is built once, when the static fields of
 * the class are initialised, and nothing here reads a server reply. Its Tier is another type than
 * QelDungeonClient.Tier, which is filled from the server's rows.
 */
namespace Qel;

/// <summary>The words for the dungeons, and what they are said to pay. The server's offer decides what is open, and from which level.</summary>
public static class QelDungeonCatalog
{
    /// <param name="id">The key of the server's definition.</param>
    /// <param name="tiers">The easiest first; none while the place is being charted.</param>
    public sealed record Dungeon(string id, string name, string kind, int minLevel, string blurb, Tier[] tiers, bool placeholder = false)
    {
        /// <summary>
        /// Follows the display name, so changing that name changes this key and category too.
        /// </summary>
        public string artKey => name;
        /// <summary>
        /// Null for a placeholder: "Vuded Dungeon" for the first entry, nothing for the Dragon
        /// Grave.
        /// </summary>
        public string? category => placeholder ? null : name;
    }

    /// <summary>
    /// Record equality compares the rewards array by reference, so two tiers with the same contents
    /// in separate arrays are not equal.
    /// </summary>
    public sealed record Tier(string word, string rank, string blurb, Reward[] rewards);

    public sealed record Reward(int itemId, string name, int count, int quality);

    /// <summary>
    /// Must stay above All: static initialisers run in textual order, and All would otherwise take
    /// in null. The three Vuded tiers share this one array, so a change to an element shows in each
    /// of them.
    /// </summary>
    static readonly Reward[] vudedRewards = [new(501703, "Ultima Amrita", 10, 9), new(501592, "Ultima Panaka", 10, 9), new(502063, "Seito", 5, 9)];

    public static readonly Dungeon[] All =
    [
        new("vuded", "Vuded Dungeon", "DUNGEON   ·   THREE PATHS", minLevel: 100,
            "Three paths into the sunken terraces of Vuded. The harder the path, the richer its vaults.",
            [
                new("EASY", "LOW", "A first descent. Bring a party of any size.", vudedRewards),
                new("MEDIUM", "MED", "A tested party. The terraces fight back.", vudedRewards),
                new("HARD", "HIGH", "Only the strongest. The deepest vault is here.", vudedRewards),
            ]),
        new("zivu", "Zivu Dungeon", "DUNGEON   ·   BENEATH ZIVU VILLAGE", minLevel: 109,
            "The drowned halls under Zivu Village, for Ridez 10 and above.",
            [
                new("EASY", "LOW", "The upper halls, where the water is shallow.",
                    [new(503860, "Zivu Dungeon Pustika", 1, 9), new(503146, "(Rare) Om Yantra", 1, 3), new(501782, "Dahara Amrita x20", 1, 9)]),
                new("MEDIUM", "MED", "The flooded galleries and their keepers.",
                    [
                        new(503363, "Cali's Shield (Zivu / Kimnara)", 1, 1), new(503147, "(Epic) Om Yantra", 1, 4),
                        new(503860, "Zivu Dungeon Pustika", 2, 9),
                    ]),
                new("HARD", "HIGH", "The throne of the Zivu, under the whole lake.",
                    [new(503148, "(Legendary) Om Yantra", 1, 5), new(503849, "Nagamudra Horn", 1, 9), new(502088, "Prima Nagamudra", 1, 4)]),
            ]),
        new("dragongrave", "Dragon Grave", "DUNGEON   ·   THE ROOMS", minLevel: 124,
            "Rooms cut into the bones of the old dragons. They are still being charted.", [], placeholder: true),
    ];
}
