/*
 * Sorts recipes onto nine benches and holds the name, blurb and icon class of each. Of tries the
 * name of the skill first, then that of the recipe, then the kind of item it makes; what nothing
 * claims goes to Sundries. The number of a Bench is also its index in the benches table and in the
 * array from NewShelves, so the enum, the table and Count have to change together.
 */
namespace Qel;

/// <summary>The nine benches of the crafting window, and the words by which a recipe finds its own.</summary>
public static class QelCraftBench
{
    /// <summary>
    /// Sundries has to stay last, since Row falls back to the last row for a number out of range.
    /// </summary>
    public enum Bench { Forge, Armoury, Ornaments, Alchemy, Reliquary, PetAgni, Refinery, Ashram, Sundries }

    public sealed class Shelf(Bench bench)
    {
        public readonly Bench bench = bench;
        /// <summary>The ids of its recipes, as they are shown.</summary>
        public readonly List<int> all = [];
        /// <summary>How many of them can be made now.</summary>
        public int ready;

        public int Total => all.Count;
    }

    public const int Count = 9;

    static readonly (string Name, string Blurb, string Icon)[] benches =
    [
        ("THE FORGE", "Swords, axes, staves, bows and the rest of the rack.", "cw__bi--forge"),
        ("THE ARMOURY", "Worn armour, helms, gloves, boots, shields and belts.", "cw__bi--armoury"),
        ("ORNAMENTS", "Rings, necklaces, earrings, bracelets and charms.", "cw__bi--ornaments"),
        ("ALCHEMY", "Potions, provisions and everything you drink or eat.", "cw__bi--alchemy"),
        ("THE RELIQUARY", "Socket chests, sealed and sorted by what they fit.", "cw__bi--reliquary"),
        ("PET AGNI", "Embers and chests for the agni your pet wears.", "cw__bi--pet"),
        ("THE REFINERY", "Ore, stone and crystal, refined a grade at a time.", "cw__bi--refinery"),
        ("THE ASHRAM", "Work only an ashram can put its name to.", "cw__bi--ashram"),
        ("SUNDRIES", "Everything the other benches did not claim.", "cw__bi--sundries"),
    ];

    /// <summary>The first that matches decides.</summary>
    static readonly (Bench Bench, string[] Words)[] skillWords =
    [
        (Bench.Reliquary, ["SOCKET"]),
        (Bench.PetAgni, ["PET "]),
        (Bench.Ashram, ["ASHRAM"]),
        (Bench.Alchemy, ["CONCOCTION", "ALCHEM", "COOK", "BREW", "POTION"]),
        (Bench.Forge, ["WEAPON", "SMITH", "FORGE"]),
        (Bench.Armoury, ["EQUIPMENT", "ARMOR", "ARMOUR", "SHIELD"]),
        (Bench.Ornaments, ["ACCESSORY", "JEWEL", "ORNAMENT"]),
        (Bench.Refinery, ["MATERIAL", "REFIN", "BASIC"]),
    ];

    /// <summary>
    /// Matched as parts of the slot's name, so "RING" also covers "EARRING"; both mean an ornament.
    /// </summary>
    static readonly string[] OrnamentSlots = ["RING", "NECKLACE", "EARRING", "BRACELET", "CHARM", "AMULET", "PENDANT", "TRINKET"];

    public static string Name(int bench) => Row(bench).Name;
    public static string Blurb(int bench) => Row(bench).Blurb;
    public static string IconClass(int bench) => Row(bench).Icon;

    /// <summary>
    /// GetValues returns the benches in ascending order, so the shelf at index i is that of bench
    /// i. Bookmark relies on this when it indexes by bench.
    /// </summary>
    public static Shelf[] NewShelves() => [.. Enum.GetValues<Bench>().Select(bench => new Shelf(bench))];

    /// <summary>
    /// A later step runs only when the one before found nothing. The skill "Weaponsmith" gives
    /// Forge at once; no skill and the recipe "Refine Iron" give Refinery; otherwise the result
    /// decides.
    /// </summary>
    public static Bench Of(string? skillName, string? itemType, string? slot, string? resultName, string? recipeName) =>
        FromSkill(skillName, out var bench) || FromRecipeName(recipeName, out bench) ? bench : FromResult(itemType, slot, resultName);

    public static bool FromSkill(string? skillName, out Bench bench)
    {
        // The order of the table settles overlaps: "Pet Equipment" matches "PET " and goes to
        // PetAgni before "EQUIPMENT" is tried for Armoury.
        var rule = Array.FindIndex(skillWords, rule => HasAny(Upper(skillName), rule.Words));
        // Sundries together with false means undecided, so callers must heed the return value
        // before they use the bench.
        bench = rule < 0 ? Bench.Sundries : skillWords[rule].Bench;
        return rule >= 0;
    }

    public static bool FromRecipeName(string? recipeName, out Bench bench)
    {
        // Only the start of the name counts, so "Iron, refined" is not caught here.
        bench = Upper(recipeName).StartsWith("REFINE", StringComparison.Ordinal) ? Bench.Refinery : Bench.Sundries;
        return bench == Bench.Refinery;
    }

    /// <summary>
    /// The arms for CONSUMABLE are tried from the top: a name with both "CHEST" and "AGNI" goes to
    /// Reliquary, and only one with none of the words reaches Alchemy.
    /// </summary>
    public static Bench FromResult(string? itemType, string? slot, string? resultName) => Upper(itemType) switch
    {
        "WEAPON" => Bench.Forge,
        "ARMOR" or "ARMOUR" => IsOrnamentSlot(Upper(slot)) ? Bench.Ornaments : Bench.Armoury,
        "CONSUMABLE" when HasAny(Upper(resultName), "CHEST", "SOCKET") => Bench.Reliquary,
        "CONSUMABLE" when HasAny(Upper(resultName), "AGNI", "PET ") => Bench.PetAgni,
        "CONSUMABLE" => Bench.Alchemy,
        "MATERIAL" or "RESOURCE" or "REAGENT" => Bench.Refinery,
        _ => Bench.Sundries,
    };

    /// <param name="slot">In capitals.</param>
    public static bool IsOrnamentSlot(string slot) => HasAny(slot, OrnamentSlots);

    /// <summary>
    /// Row(-1) and Row(9) both give the row of Sundries instead of throwing.
    /// </summary>
    static (string Name, string Blurb, string Icon) Row(int bench) => benches[bench is >= 0 and < Count ? bench : ^1];
    static string Upper(string? text) => text?.ToUpperInvariant() ?? "";
    /// <summary>
    /// The match is case-sensitive and the words are in capitals, so the text must have passed
    /// through Upper. An empty text matches none of them.
    /// </summary>
    static bool HasAny(string text, params string[] words) => Array.Exists(words, text.Contains);
}
