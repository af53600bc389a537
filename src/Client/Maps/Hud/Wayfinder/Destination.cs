namespace Qel;

/// <summary>Somewhere that the wayfinder can lead to: a row of its list, a pin on its map, the selection.</summary>
/// <param name="Sub">The second line of its row.</param>
/// <param name="World">The nearest spot, where there are several.</param>
public sealed record Destination(string Name, string Sub, OndaraMarkerKind Kind, Vector3 World)
{
    /// <summary>A person's role.</summary>
    public string? Note { get; init; }
    public int Level { get; init; }
    /// <summary>Every spot of a person or a creature; none for a place.</summary>
    public IReadOnlyList<Vector3> Spawns { get; init; } = [];

    public bool IsAlive => Kind is OndaraMarkerKind.Npc or OndaraMarkerKind.Mob;

    /// <summary>Stays the same while the nearest spot changes.</summary>
    public (string, int, OndaraMarkerKind, Vector3) Key => (Name, Level, Kind, IsAlive ? default : World);

    public string KindWord => Kind switch
    {
        OndaraMarkerKind.Npc => Note?.ToUpperInvariant() ?? "NPC",
        OndaraMarkerKind.Mob => "CREATURE",
        OndaraMarkerKind.Portal => "PORTAL",
        OndaraMarkerKind.Pin => "MARKED SPOT",
        _ => "LANDMARK",
    };

    /// <summary>The sign of its kind, for where there is no portrait.</summary>
    public Picture? Icon => IconOf(Kind);

    public static Picture? IconOf(OndaraMarkerKind kind) => Resources.Load<Picture>(kind switch
    {
        OndaraMarkerKind.Npc or OndaraMarkerKind.PartyMember => "map/person",
        OndaraMarkerKind.Mob => "map/creature",
        OndaraMarkerKind.Portal => "map/portal",
        OndaraMarkerKind.Pin => "map/pin",
        _ => "map/landmark",
    });

    public bool IsSameAs(Destination? other) =>
        other is not null && (other.Kind, other.Name) == (Kind, Name) && Vector3.SquaredDistance(other.World, World) < 0.01f;
}
