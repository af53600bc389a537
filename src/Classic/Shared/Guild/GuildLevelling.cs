using Qel;

namespace Selvane;

/// <summary>The guild's gifts towards its next level, and those that a member can add.</summary>
public sealed class GuildLevelling(GuildSource guild)
{
    const int MostNamed = 3;

    /// <summary>In the server's order.</summary>
    public GuildTribute[] Lines { get; } = [.. guild.Tributes.Where(static line => line.Item > 0)];

    /// <summary>More than is needed will do as well.</summary>
    public bool IsComplete => Lines.Length > 0 && Array.TrueForAll(Lines, static line => line.IsMet);

    public bool MayLevelUp => IsComplete && guild.Can(SelvaneGuildRankPermission.levelUp);

    public long Needed => Lines.Sum(static line => (long)line.Need);
    public long Gathered => Lines.Sum(static line => (long)line.Have);

    /// <summary>From 0 to 1: how far the guild is on the average of all that it needs.</summary>
    public float Progress => Array.FindAll(Lines, static line => line.Need > 0) is [_, ..] needed ? needed.Average(static line => line.Share) : 0;

    /// <summary>The first things that are missing, and how many more there are.</summary>
    public string Missing
    {
        get
        {
            if (Lines.Length == 0) return "Maximum level — no further tribute required.";
            var missing = Array.FindAll(Lines, static line => !line.IsMet);
            if (missing.Length == 0) return "Tribute complete — LEVEL UP available in Resources.";
            // No line may end between a thing and its number.
            var named = string.Join("   ", missing.Take(MostNamed).Select(line => $"{guild.ItemName(line.Item)} {line.Have}/{line.Need}".Replace(' ', '\u00A0')));
            return $"NEEDS  {named}{(missing.Length > MostNamed ? $"  +{missing.Length - MostNamed} more" : "")}";
        }
    }

    /// <summary>The gifts that the next level takes, as far as the items are known.</summary>
    public SelvaneInventoryItem[] Required => Counted(static line => line.Need);

    public SelvaneInventoryItem[] Collected => Counted(static line => line.Have);

    /// <summary>Why an item is not taken; null when it is.</summary>
    public string? Refusal(SelvaneInventoryItem item) => Array.Find(Lines, line => line.Item == item.templateId) switch
    {
        null => Translations.Say("Wrong Item"),
        { IsMet: true } => $"{SelvaneInventoryItem.Translate(item.name)} {Translations.Say("is no longer required")}",
        _ => null,
    };

    /// <summary>The lesser of what the player has and what is needed still.</summary>
    public int MostToGive(int item) => Math.Min(guild.BagCount(item), Array.Find(Lines, line => line.Item == item)?.Left ?? 0);

    public int Clamp(int item, long count) => (int)Math.Clamp(count, 1, Math.Max(1, MostToGive(item)));

    /// <summary>False, with nothing sent, when there is nothing to give, or while the last gift may still be taken.</summary>
    public bool Give(int item, long count) => MostToGive(item) > 0 && PaidRequests.Went(() => guild.Donate(item, Clamp(item, count)));

    SelvaneInventoryItem[] Counted(Func<GuildTribute, int> count)
    {
        var items = new List<SelvaneInventoryItem>();
        foreach (var line in Lines.Where(line => count(line) > 0))
        {
            if (Inventory.Instance?.GetItemByTemplateID(line.Item) is not { } item) continue;
            item.count = count(line);
            items.Add(item);
        }
        return [.. items];
    }
}
