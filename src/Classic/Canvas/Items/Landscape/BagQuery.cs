using Selvane;

namespace Qel;

/// <summary>
/// A search in the canvas inventory: "type:sword" asks for a part of the kind, "q:epic" or "q:5" for a quality, all other words together for a part
/// of the name.
/// </summary>
readonly record struct BagQuery(string Name, string Type, int Quality)
{
    const string TypePrefix = "type:", QualityPrefix = "q:";

    /// <summary>Nothing is asked, and everything matches. So it is with a quality that nobody knows.</summary>
    public bool IsEmpty => Name.Length == 0 && Type.Length == 0 && Quality < 0;

    public static BagQuery Parse(string text)
    {
        var names = new List<string>();
        var type = "";
        var quality = -1;
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (After(word, TypePrefix) is { } kind) type = kind;
            else if (After(word, QualityPrefix) is { } name) quality = InvQualityLadder.ParseQualityToken(name);
            else names.Add(word);
        }
        return new(string.Join(' ', names), type, quality);
    }

    /// <summary>The name as the player reads it counts as well.</summary>
    public bool Matches(SelvaneInventoryItem item) => (Has(item.name, Name) || Has(SelvaneInventoryItem.Translate(item.name), Name))
        && Has(item.itemType, Type) && (Quality < 0 || item.quality == Quality);

    /// <summary>A lone "type:" is a word like any other.</summary>
    static string? After(string word, string prefix) =>
        word.Length > prefix.Length && word.StartsWith(prefix, StringComparison.OrdinalIgnoreCase) ? word[prefix.Length..] : null;

    static bool Has(string? text, string part) => part.Length == 0 || text?.Contains(part, StringComparison.OrdinalIgnoreCase) is true;
}
