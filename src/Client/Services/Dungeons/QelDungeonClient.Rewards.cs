namespace Qel;

// What a tier pays. It is asked once and kept for a while, since it depends on the character.
public static partial class QelDungeonClient
{
    const float PoolTtl = 300;

    public sealed record RewardPool(string key, int tier, int exp, long verida, List<RewardTable> tables, double receivedAt);

    /// <param name="chance">In percent.</param>
    public sealed record RewardTable(string key, string name, string kind, int chance, int rolls, List<RewardRow> rows);

    /// <param name="pct">Its share within the table.</param>
    public sealed record RewardRow(int itemId, int countMin, int countMax, float pct);

    static readonly Dictionary<(string, int), RewardPool> pools = [];
    static readonly HashSet<(string, int)> poolAsked = [];
    static long poolsFor;
    static double poolsAt;

    public static event Action? RewardsChanged;

    public static RewardPool? PoolOf(string key, int tier)
    {
        if (poolsFor != QelSafeClient.PlayerOid) DropPools();
        return pools.GetValueOrDefault((key, tier));
    }

    /// <summary>Asks again and again until the answer is there, and then no more.</summary>
    public static void RequestRewards(string key, int tier)
    {
        if (poolsFor != QelSafeClient.PlayerOid || Now - poolsAt >= PoolTtl) DropPools();
        if (poolAsked.Add((key, tier)) || !pools.ContainsKey((key, tier))) Send("rewards", key, tier);
    }

    static void DropPools()
    {
        pools.Clear();
        poolAsked.Clear();
        poolsFor = QelSafeClient.PlayerOid;
        poolsAt = Now;
    }

    static void OnRewards(DungeonFields reply)
    {
        var key = reply.S("key");
        var tier = reply.I("tier");
        pools[(key, tier)] = new(key, tier, reply.I("exp"), reply.L("verida"), [.. reply.Rows("n", "pl").Select(ReadTable)], Now);
        RewardsChanged?.Invoke();
    }

    static RewardTable ReadTable(DungeonFields table) => new(
        table.S("key"), table.S("name"), table.S("kind"), table.I("chance"), Math.Max(1, table.I("rolls")),
        [.. table.Rows("n", "r").Select(static row => new RewardRow(row.I("item"), row.I("countMin"), row.I("countMax"), row.F("pct")))]);
}
