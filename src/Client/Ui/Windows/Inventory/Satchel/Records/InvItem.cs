namespace Qel;

/// <summary>One item as the inventory window shows it. The source makes new ones after every change; the window never edits them.</summary>
public sealed class InvItem
{
    /// <summary>0 for a record that stands for a kind of item only: a bag's own item, a gem in a socket, a pet's food.</summary>
    public long id;
    public int templateId;
    /// <summary>As players read it.</summary>
    public string name = "";
    /// <summary>The name that the rules look at, the same in every language.</summary>
    public string definedName { get => field ?? name; set; }
    /// <summary>Null until the definition server has sent it.</summary>
    public Picture? icon;
    public InvRarity rarity;
    /// <summary>The server's own number, which <see cref="rarity"/> follows from.</summary>
    public int quality;
    /// <summary>For loaded ammunition all that is owned, which may be 0; for a pet's food -1 until the server has told.</summary>
    public int count = 1;
    public int maxStack = 1;
    public string itemType = "", subType = "";
    /// <summary>The slot in which it is worn or would be. For ammunition it is the number of its kind.</summary>
    public string equipSlot = "";
    public int level, enchantLevel;
    /// <summary>A merchant's price for one, and the price that it is listed at. Both are 0 when it cannot be sold.</summary>
    public long sellValue, cost;
    public string costText = "";
    public int durability, maxDurability;
    public bool bound;
    public string description = "";
    public List<InvStat> stats = [];
    /// <summary>The gem in each socket; null for an empty one.</summary>
    public List<InvItem?> sockets = [];

    public bool IsSellable => cost > 0;
    public bool IsEquippable => equipSlot.Length > 0;

    /// <summary>Worn down: a fifth of its durability is left, or less.</summary>
    public bool IsWorn => maxDurability >= 1 && 5L * durability <= maxDurability;

    public override string ToString() => count >= 2 ? $"{name} ×{count} [{rarity}]" : $"{name} [{rarity}]";
}

/// <param name="value">Ready to be shown, with its sign.</param>
/// <param name="highlight">It comes from an enchantment.</param>
public readonly record struct InvStat(string key, string value, bool highlight);
