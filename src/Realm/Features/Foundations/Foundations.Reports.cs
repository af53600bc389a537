/*
 * Builds the whole state of a player's foundations as one message and sends it when the client
 * asks. After that, each deal or level gained works out the verdicts again, and the report goes
 * out anew only if one of them differs from those kept in told. Report is what fills told, and
 * leaving clears the entry.
 */
namespace Realm;

// What clients are told. A client keeps the old value of a key that is missing, so every report has them all.
public sealed partial class Foundations
{
    const int None = -1;

    /// <summary>By player, for those who have asked in this stay: the verdicts that they were last told.</summary>
    readonly Dictionary<long, bool[]> told = [];

    /// <summary>
    /// True where Objection finds nothing against the next level. Slots count from 1, so slot 1
    /// stands at index 0.
    /// </summary>
    bool[] VerdictsFor(Player player) => [.. Enumerable.Range(1, slots.Length).Select(slot => Objection(player, slot) is null)];

    [On]
    void WeighGoods(Dealt deal)
    {
        // The character of a deal need not be in the world as a player; then there is nobody to
        // tell.
        if (World.FindPlayer(deal.Character.Id) is { } player) ReportNewVerdicts(player);
    }

    [On] void WeighLevel(Levelled deed) => ReportNewVerdicts(deed.Player);

    [On] void Forget(Left left) => told.Remove(left.Player.Id);

    void ReportNewVerdicts(Player player)
    {
        // Compares contents, since VerdictsFor makes a new array at each call.
        if (told.TryGetValue(player.Id, out var verdicts) && !verdicts.SequenceEqual(VerdictsFor(player))) Report(player);
    }

    [Request("foundation.INFO_REQUEST")]
    void Report(Player player)
    {
        // Tiers are sent counting from 1. The fossil belongs to no family, so it is appended as a
        // row of its own.
        var materials = families
            .SelectMany(static family => family.Value.Select((item, tier) => (Family: family.Key, Tier: tier + 1, Item: item)))
            .Append((Family: "Stone", Tier: 1, Item: fossil)).ToArray();
        var report = new Properties
        {
            ["cap"] = cap, ["relicTemplate"] = None, ["crystalTemplate"] = None, ["matRegistryCount"] = materials.Length,
            ["sources"] = string.Join("\n\n", Data.Texts("sources")),
        };
        foreach (var (n, (family, tier, item)) in materials.Index())
            report.AddRow($"reg{n}_", new() { ["template"] = item.Id, ["family"] = family, ["tier"] = tier, ["name"] = item.Name });

        // Kept as sent, so that the next comparison is against what the client now shows.
        var verdicts = told[player.Id] = VerdictsFor(player);
        foreach (var (index, verdict) in verdicts.Index())
            report.AddRow($"s{index + 1}_", Describe(index + 1, LevelOf(player, index + 1), verdict));
        player.Tell("foundation.INFO", report);
    }

    Properties Describe(int slot, int level, bool mayRaise)
    {
        // At the cap there is no next level, so the cap itself is priced and described again, and
        // "cur" equals "next".
        var next = Math.Min(level + 1, cap);
        var price = PriceOf(slot, next);
        var row = new Properties
        {
            ["level"] = level, ["max"] = level >= cap, ["ok"] = mayRaise,
            ["cost"] = price.Money, ["relic"] = 0, ["crystal"] = 0, ["reqLevel"] = price.PlayerLevel,
            ["matTemplate"] = price.Material.Id, ["matName"] = price.Material.Name, ["matCount"] = price.Materials,
            ["fosTemplate"] = price.Fossils > 0 ? fossil.Id : None, ["fosName"] = price.Fossils > 0 ? fossil.Name : "",
            ["fosCount"] = price.Fossils,
        };
        // Pairs by position and takes the name from the first, so both calls must list the same
        // stats in the same order.
        var stats = slots[slot - 1].NumbersTimes("gives", level).Zip(slots[slot - 1].NumbersTimes("gives", next));
        foreach (var (n, (now, then)) in stats.Index())
            row.AddRow($"st{n + 1}_", new() { ["code"] = now.Name, ["cur"] = (double)now.Number, ["next"] = (double)then.Number });
        return row;
    }
}
