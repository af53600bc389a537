using Selvane;

namespace Qel;

// What the server tells of a boss's fall.
public sealed partial class QelBossLootPopup
{
    public const string Subtype = "qel_boss_result";
    const int MostShares = 96, MostFighters = 24;

    public sealed record Loot(int id, string name, int count, int quality);

    /// <summary>One drop, and who got it.</summary>
    public sealed record Share(string player, Loot item);

    /// <summary>The numbers are -1 for somebody who is known only by what he got.</summary>
    public sealed record Fighter(string player, long damage, long heal, int pct, int healPct);

    /// <param name="kind">"world", "miniboss", or anything else for a plain boss.</param>
    /// <param name="mvpItem">What the MVP's extra roll won.</param>
    public sealed record Result(string bossName, string kind, string place, int bossTemplate, string mvpName, Loot? mvpItem,
        IReadOnlyList<Share> split, int eligible, int fightSec, IReadOnlyList<Fighter> fighters);

    /// <summary>Reads the server's result. Whatever is missing or of another kind takes its default. Every text is one line.</summary>
    public static Result Parse(ReplyReader reply)
    {
        var split =
            from i in Indexes("splitCount", MostShares)
            where reply.Has($"split_{i}_item_id")
            select new Share(Str($"split_{i}_player"), Item($"split_{i}_item"));
        var fighters =
            from i in Indexes("fightersCount", MostFighters)
            let row = $"fighters_{i}_"
            where Str(row + "player").Length > 0
            select new Fighter(Str(row + "player"), Long(row + "damage"), Long(row + "heal"), Percent(row + "pct"), Percent(row + "healPct"));
        return new(
            Str("bossName"), reply["kind"].IsNull ? "miniboss" : Str("kind"), Str("place"), Int("bossTemplate"),
            Str("mvpName"), reply.Has("mvpItem_id") ? Item("mvpItem") : null,
            [.. split], Int("eligible"), Math.Max(Int("fightSec"), 0), [.. fighters]);

        string Str(string key) => reply.Text(key).ReplaceLineEndings(" ");
        int Int(string key) => reply[key].ToInt();
        long Long(string key) => reply[key].ToLong();
        int Percent(string key) => Math.Clamp(Int(key), 0, 100);
        IEnumerable<int> Indexes(string key, int most) => Enumerable.Range(0, Math.Clamp(Int(key), 0, most));
        Loot Item(string key) => new(Int($"{key}_id"), Str($"{key}_name"), Math.Max(Int($"{key}_count"), 1), Int($"{key}_quality"));
    }

    /// <summary>By damage; when the server names none, those who got something.</summary>
    public static List<Fighter> Fighters(Result result) => result.fighters.Count > 0
        ? [.. result.fighters.OrderByDescending(static fighter => fighter.damage)]
        : [.. result.split.Select(static share => share.player).Where(static name => name.Length > 0)
            .Distinct(StringComparer.OrdinalIgnoreCase).Select(static name => new Fighter(name, -1, -1, -1, -1))];

    public static List<Loot> Got(Result result, string player) =>
        [.. result.split.Where(share => Same(share.player, player)).Select(static share => share.item)];
}
