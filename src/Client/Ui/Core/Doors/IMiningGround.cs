namespace Qel;

public enum VeinKind { Ore, Herb, Tree }

public enum VeinVariant { Normal, Rich, Confluence, Sacred }

/// <param name="Tint">A colour as on the web.</param>
public sealed record VeinFamily(string Name, string Tint);

/// <summary>An ore vein, a herb or a fruit tree that is ready to be worked.</summary>
public sealed record Vein(int Id, Vector3 Position, VeinKind Kind, VeinVariant Variant = VeinVariant.Normal)
{
    public VeinFamily? Family { get; init; }
    /// <summary>The other ore of a confluence.</summary>
    public VeinFamily? SecondFamily { get; init; }
    /// <summary>The name of a herb or a tree.</summary>
    public string PlantName { get; init; } = "";
    /// <summary>The item whose icon stands for it; 0 for none.</summary>
    public int IconItem { get; init; }
    /// <summary>How far from it one stands to work it, in metres.</summary>
    public float StandOff { get; init; } = 2;
}

/// <summary>Veins and plants around the player, as the minimap shows them.</summary>
public interface IMiningGround
{
    bool InMiningMap { get; }
    /// <summary>In the realm of the veins, with its camp and its hollows.</summary>
    bool InRuzize { get; }
    /// <summary>The player strikes or is about to, travels between hollows, or mines automatically.</summary>
    bool IsBusy { get; }
    bool HasPickaxe { get; }
    /// <summary>Within so many metres the player has arrived at a vein.</summary>
    float Reach { get; }
    /// <summary>So much higher or lower, a vein is on another floor.</summary>
    float AutoFloorGap { get; }

    /// <summary>The veins and plants that can be worked now, without shards.</summary>
    IReadOnlyList<Vein> LiveVeins { get; }

    /// <summary>In the open field, or in the hollow in which the player stands.</summary>
    bool InArea(Vein vein, Vector3 player);
    bool IsCamp(Vector3 place);

    /// <summary>
    /// Begins on the node in reach; whoever is at work there already only takes what lies at hand. False when there is none, or auto-mining works.
    /// </summary>
    bool Strike();

    /// <param name="page">"veins" or "herbs".</param>
    void OpenResources(string page);
}
