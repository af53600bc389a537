using Selvane;

namespace Qel;

// What each thing looks and sounds like on its way.
public static partial class QelLootFx
{
    /// <summary>An item by its template, or, where that is 0, so many coins.</summary>
    public readonly record struct Entry(int Tid, long Coins);

    public sealed class Coin
    {
        /// <summary>The most coins that this heap stands for; below 1 for any number.</summary>
        public long max;
        public string fx = "";
    }

    public abstract class Rule
    {
        public string fx = "", sfx = "";
    }

    public sealed class NameRule : Rule
    {
        /// <summary>A word of the item's name, in small letters.</summary>
        public string match = "";
    }

    public sealed class TypeRule : Rule
    {
        /// <summary>The second lists kinds with "|" between them; empty for all.</summary>
        public string type = "", sub = "";

        public bool Fits(ItemPrefabData item) =>
            type.Equals(item.itemType, StringComparison.OrdinalIgnoreCase) && (sub.Length == 0 || SubMatch(sub, item.subType));
    }

    /// <summary>Of each list the first rule that fits counts, and names come before types.</summary>
    public sealed class Table
    {
        public Coin[] coins = [];
        public NameRule[] names = [];
        public TypeRule[] types = [];
        public string coinSfx = "", defaultFx = "", defaultSfx = "";

        public (string Fx, string Sfx) Choose(Entry entry)
        {
            if (entry.Tid != 0) return Choose(SelvanePrefabManager.Instance?.GetItemTemplateByID(entry.Tid));
            var heap = Array.Find(coins, tier => tier.max < 1 || tier.max >= entry.Coins) ?? coins.LastOrDefault();
            return (heap?.fx ?? defaultFx, coinSfx);
        }

        public (string Fx, string Sfx) Choose(ItemPrefabData? item)
        {
            if (item is null) return (defaultFx, defaultSfx);
            var words = (item.name ?? "").ToLowerInvariant().Split(Seps, StringSplitOptions.RemoveEmptyEntries);
            if (Array.Find(names, rule => words.Contains(rule.match)) is { } named)
                return (named.fx, named.sfx.Length > 0 ? named.sfx : SfxForType(item));
            var typed = Array.Find(types, rule => rule.Fits(item));
            return (typed?.fx ?? defaultFx, typed is { sfx.Length: > 0 } ? typed.sfx : defaultSfx);
        }

        string SfxForType(ItemPrefabData item) => Array.Find(types, rule => rule.sfx.Length > 0 && rule.Fits(item))?.sfx ?? defaultSfx;
    }

    static readonly char[] Seps = [.. " ()[]-_',./:"];

    static bool SubMatch(string list, string? sub) =>
        !string.IsNullOrEmpty(sub) && list.Split('|', StringSplitOptions.TrimEntries).Contains(sub, StringComparer.OrdinalIgnoreCase);
}
