namespace Qel;

public enum OndaraMarkerKind { Player, PartyMember, Npc, Mob, Portal, Quest, Pin }

/// <summary>Makes its object appear on the maps.</summary>
public sealed class OndaraMapMarker : Component
{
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

    protected override void OnEnabled() => active.Add(this);
    protected override void OnDisabled() => active.Remove(this);

    [OnLoad(LoadPhase.Reset, -100)]
    static void Reset() => active.Clear();
}
