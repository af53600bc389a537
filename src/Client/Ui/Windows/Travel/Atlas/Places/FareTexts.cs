/*
 * Turns what a journey costs into words for rows, refusals and buttons. Entries with fares go
 * through the option labels and, when the whole set is required, SetName, which joins a counted
 * word to a noun cut from the piece names. Entries without fares go through CostText, which words
 * the fee or the single required item. Fares also groups options by the base name made here, so
 * changing how a name is stripped changes which items count as the same fare.
 */
using Selvane;
using static Qel.Fares;

namespace Qel;

/// <summary>The cost of a journey, in words.</summary>
static class FareTexts
{
    const string SoulboundSuffix = " (Soulbound)", Free = "Free";

    public static string OptionLabel(PortalTravelOption option) =>
        (string.IsNullOrEmpty(option.itemName) ? $"Item #{option.itemId}" : option.itemName)
        + (option.itemCount >= 2 ? $" ×{option.itemCount}" : "");

    /// <summary>
    /// Strips the suffix only from the very end and only in this exact case, so "Gate Key
    /// (Soulbound)" and "Gate Key" both give "Gate Key" and are counted together.
    /// </summary>
    public static string BaseItemName(string name) =>
        name.EndsWith(SoulboundSuffix, StringComparison.Ordinal) ? name[..^SoulboundSuffix.Length] : name;

    public static string BaseNameOf(PortalTravelOption option) => BaseItemName(option.itemName ?? "");
    public static string BaseLabel(PortalTravelOption option) => BaseItemName(OptionLabel(option));

    public static string CountWord(int n) => n switch { 2 => "two", 3 => "three", 4 => "four", 5 => "five", _ => $"{n}" };

    public static string VeridaText(int amount) => $"{QelNum.N(amount)} verida";

    /// <summary>"Gate Key A  ·  B" for "Gate Key A" and "Gate Key B".</summary>
    public static string JoinShared(IReadOnlyList<string> names)
    {
        // For "Gate Key A" and "Gate Key B" the shared part is "Gate Key ", nine characters, so
        // the second name is cut to "B". With nothing shared the length is 0 and the names stay
        // whole.
        var shared = SharedBeginning(names).Length;
        return string.Join("  ·  ", names.Select((name, index) => index == 0 ? name : name[shared..]));
    }

    /// <summary>"Gate Keys" for such a set.</summary>
    public static string PiecesNoun(PortalEntry entry) =>
        SharedBeginning([.. entry.Fares.Select(BaseLabel)]) is [.. var stem, ' '] ? stem + "s" : "pieces";

    /// <summary>"three Forge Seals".</summary>
    public static string SetName(PortalEntry entry) => $"{CountWord(entry.Fares.Count())} {PiecesNoun(entry)}";

    /// <summary>All but the last word of the first name, with its blank, if every name begins so.</summary>
    static string SharedBeginning(IReadOnlyList<string> names)
    {
        // An empty list, or a first name of a single word, shares nothing.
        if (names is not [var first, ..] || first.LastIndexOf(' ') is not (>= 1 and var blank)) return "";
        // The blank stays in the beginning so that a match ends on a word boundary: "Gate Keyring"
        // does not begin with "Gate Key ".
        var beginning = first[..(blank + 1)];
        return names.All(name => name.StartsWith(beginning, StringComparison.Ordinal)) ? beginning : "";
    }

    public static bool IsFree(PortalEntry entry) => FeeFor(entry) == 0 && entry.requiredItemID < 1;

    /// <summary>For an entry without options.</summary>
    public static string CostText(PortalEntry entry)
    {
        if (IsFree(entry)) return Free;
        // The fee wins over an item: an entry that has both is described by its fee alone.
        if (FeeFor(entry) is > 0 and var fee)
        {
            var id = entry.requiredCurrencyID;
            return $"{QelNum.N(fee)} {CurrencyName(id)?.ToLowerInvariant() ?? (id == VeridaCurrencyId ? "verida" : $"currency #{id}")}";
        }
        // The name in the entry comes first, then the item template's, then the bare number, so
        // the text is never empty.
        var item = entry.requiredItemName is { Length: > 0 } named ? named
            : SelvanePrefabManager.Instance?.GetItemTemplateByID(entry.requiredItemID)?.name is { Length: > 0 } defined ? defined
            : $"Item #{entry.requiredItemID}";
        return entry.requiredItemCount >= 2 ? $"×{entry.requiredItemCount} {item}" : item;
    }

    /// <summary>
    /// An empty name becomes null as well, because CostText falls back to its own wording only on
    /// null.
    /// </summary>
    public static string? CurrencyName(int id) => Bags?.GetCurrency(id)?.name is { Length: > 0 } name ? name : null;
}
