using Selvane;

namespace Qel;

/// <summary>An item as a square cell: its rarity, its icon or initials, its count and a mark when it is worn down.</summary>
public static class QelItemSlot
{
    const float Gap = 16;

    public static string RarityClass(int quality) => $"qel-slot--{RarityKey(quality)}";

    /// <summary>These plainer cells and rows have no look for what is limited; it counts as rare.</summary>
    public static string RarityKey(int quality) => ItemQuality.Of(quality).Bag switch
    {
        InvRarity.Limited => "rare",
        var rarity => rarity.ToString().ToLowerInvariant(),
    };

    /// <summary>A fifth of its durability is left, or less.</summary>
    public static bool IsWornDown(SelvaneInventoryItem item) => item.maxDurability > 0 && 5L * item.durability <= item.maxDurability;

    /// <summary>A cell with the item; an empty one without.</summary>
    public static Element Make(SelvaneInventoryItem? item, float sizePx)
    {
        var cell = Layout.Need("kit/cell").CreateOne();
        cell.Style.Width = cell.Style.Height = sizePx;
        cell.Style.MarginRight = cell.Style.MarginBottom = Gap;
        if (item is null) return cell;

        cell.Classes.Add(RarityClass(item.quality));
        ShowIcon(cell, item);
        cell.Need<Label>("count").Plain = CountOf(item);
        if (IsWornDown(item)) cell.Add(Mark("!", "qel-slot__alert"));
        return cell;
    }

    /// <summary>"IS" for "Iron Sword", "SW" for "Sword".</summary>
    public static string Initials(string? label) => (label ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [] => "?",
        [var word] => Beginning(word, 2),
        [var first, var second, ..] => Beginning(first, 1) + Beginning(second, 1),
    };

    /// <summary>Replaces what a grid holds by a cell for each item, and by empty ones until there are <paramref name="pad"/>.</summary>
    public static void Fill(Element? grid, IEnumerable<SelvaneInventoryItem?>? items, int pad, float sizePx)
    {
        if (grid is null) return;
        grid.Clear();
        foreach (var item in items ?? []) grid.Add(Make(item, sizePx));
        while (grid.Children.Count < pad) grid.Add(Make(null, sizePx));
    }

    /// <summary>The initials stand in until the definition server has sent the icon.</summary>
    static void ShowIcon(Element cell, SelvaneInventoryItem item)
    {
        var initials = Mark(Initials(item.name), "qel-slot__initials");
        cell.Insert(0, initials);
        LateIcon.ShowWhenThere(cell.Need("icon"), () => item.Icon, initials.RemoveFromParent);
    }

    static string CountOf(SelvaneInventoryItem item)
    {
        if (QelTimedOrbs.IsTimed(item.templateId)) return QelTimedOrbs.Minutes(item.count);
        return item.count > 1 ? $"{item.count}" : "";
    }

    static Label Mark(string text, string look) => new() { Plain = text, Classes = { look }, IgnoresPointer = true };

    static string Beginning(string word, int letters) => string.Concat(word.EnumerateRunes().Take(letters)).ToUpperInvariant();
}
