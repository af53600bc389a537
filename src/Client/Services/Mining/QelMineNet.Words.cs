namespace Qel;

// What a node and the work on it are called, on every screen.
public static partial class QelMineNet
{
    public static string Verb(NodeDef? d) => d?.kind switch { "herb" or "shard" => "GATHER", "tree" => "SHAKE", _ => "MINE" };

    public static string Acting(NodeDef? d) => d?.kind switch { "herb" or "shard" => "GATHERING", "tree" => "SHAKING", _ => "MINING" };

    /// <summary>How long the work takes; 0 for a vein without a pickaxe.</summary>
    public static int ActMs(NodeDef? d) => d?.kind switch
    {
        null => 0,
        "herb" => HerbMs,
        "shard" => ShardMs,
        "tree" => TreeMs,
        _ => ActivePick()?.mineMs ?? 0,
    };

    public static string NodeName(NodeDef? d, NodeState? st) => (d?.kind, FamilyOf(st?.fam)?.name, st?.var) switch
    {
        ("shard", _, _) => "Glimmering Shard",
        ("herb", null, _) => "Wild Herb",
        ("herb", var name, VarSacred) => $"Sacred {name}",
        ("herb", var name, _) => name,
        ("tree", null, _) => "Fruit Tree",
        ("tree", var name, _) => $"{name} Tree",
        (_, null, _) => "Crystal Vein",
        (_, var name, VarRich) => $"{name} - Rich Vein",
        (_, var name, VarConfluence) => $"{name} - Confluence",
        (_, var name, _) => $"{name} Vein",
    };

    /// <summary>The item whose icon stands for it; 0 for none.</summary>
    public static int NodeIcon(NodeDef? d, NodeState? st)
    {
        if (d is { IsShard: true }) return ShardTid;
        if (st is null || FamilyOf(st.fam) is not { } family) return 0;
        return d is { IsHerb: true } && st.var == VarSacred && family.tids[1] > 0 ? family.tids[1] : family.Rough;
    }
}
