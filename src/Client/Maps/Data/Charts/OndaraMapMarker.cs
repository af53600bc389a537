namespace Qel;

public enum OndaraMarkerKind { Player, PartyMember, Npc, Mob, Portal, Quest, Pin }

/// <summary>Makes its object appear on the maps.</summary>
public sealed class OndaraMapMarker : Component
{
    /// <summary>The worth of a step of priority, in square metres of distance.</summary>
    const float PriorityWeight = 100;

    static readonly List<OndaraMapMarker> active = [];

    public OndaraMarkerKind kind = OndaraMarkerKind.Mob;
    public string? label;
    public bool fullMapOnly;
    /// <summary>The higher ones stay when there are too many.</summary>
    public int priority;
    /// <summary>It was added by <see cref="OndaraMapSelvaneBridge"/>, which looks after no others.</summary>
    public bool autoTagged;

    public static IReadOnlyList<OndaraMapMarker> Active => active;

    public string Label => string.IsNullOrEmpty(label) ? Object.Name : label;

    /// <summary>
    /// Puts those that a map has to show into a list, the player's own aside: the nearest first, and what matters more before that.
    /// </summary>
    public static void Rank(Vector3 player, bool isFullMap, List<(OndaraMapMarker Marker, float Key)> ranked)
    {
        ranked.Clear();
        foreach (var marker in active)
        {
            if (marker.kind == OndaraMarkerKind.Player || marker.fullMapOnly && !isFullMap) continue;
            ranked.Add((marker, (marker.Object.Position - player).Flat.SquaredLength - PriorityWeight * marker.priority));
        }
        ranked.Sort(static (a, b) => a.Key.CompareTo(b.Key));
    }

    protected override void OnEnabled() => active.Add(this);
    protected override void OnDisabled() => active.Remove(this);

    [OnLoad(StartStep.GameParts)]
    static void Reset() => active.Clear();
}
