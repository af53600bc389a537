/*
 * Keeps a door in step with what the server says of it. OnFrame binds to the server's node, reads
 * the state when a property has changed or the poll is due, and then brings clips and blocker into
 * line with it. Requests to open or cancel do not touch State; that changes only in ReadState.
 * Times are taken from the unscaled clock, and StateObservedAt is the starting point for the
 * sinking and for the progress of an opening that is not the player's own.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>A door or gate of the world. The server says whether it is closed, opening or open; the player can only ask.</summary>
public sealed partial class QelDoor : Component, IWorldDoor
{
    public const string ExtDoorOpen = "sv.QEL_DOOR_OPEN", ExtDoorCancel = "sv.QEL_DOOR_CANCEL";
    public const string PropState = "qel_door_state", PropUntil = "qel_door_until", PropCastMs = "qel_door_cast_ms";
    public const string StateClosed = "closed", StateOpening = "opening", StateOpen = "open";
    /// <summary>How near its blocker the player must be, and how near its middle the server wants him.</summary>
    public const float ReachMetres = 3.5f, ServerMaxCentre = 16;
    const float PollSeconds = 0.25f;

    static readonly string[] watched = [PropState, PropUntil, PropCastMs];

    /// <summary>The reach of a door without a blocker.</summary>
    public float interactRadius = 8;
    public int castMsFallback = 10_000;

    SelvaneNode? node;
    long castMs;
    bool dirty;
    double pollAt;

    public event Action<QelDoor>? StateChanged;

    public string State { get; private set; } = StateClosed;
    public long UntilMs { get; private set; }
    /// <summary>When the present state was first seen, on the unscaled clock.</summary>
    public double StateObservedAt { get; private set; }

    public bool IsOpen => State == StateOpen;
    public bool IsOpening => State == StateOpening;
    public bool IsClosed => !IsOpen && !IsOpening;
    public long Oid => node?.Oid ?? 0;
    /// <summary>
    /// A missing, zero or negative time from the server gives way to the fallback: 2500 makes 2.5
    /// seconds, 0 makes 10 with the default.
    /// </summary>
    public float CastSeconds => (castMs > 0 ? castMs : castMsFallback) / 1000f;
    public string DisplayName => Property("displayName").Is(out string? name) && name is { Length: > 0 } ? name : "Door";

    public float ReachDistance(Vector3 point)
    {
        if (!HasBlockerBox) return Vector3.Distance(point, Object.Position);
        // The nearest point is found in the blocker's own space, where the box is upright, and
        // measured in the world. Inside the box the distance is 0.
        var nearest = new Bounds(blocker!.Centre, blocker.Size).ClosestPoint(blocker.Object.LocalPoint(point));
        return Vector3.Distance(point, blocker.Object.WorldPoint(nearest));
    }

    /// <summary>
    /// With a blocker both limits hold: at the far end of a wide gate, 1 metre from the box but 20
    /// from the door's origin, the player is out of reach.
    /// </summary>
    public bool InReach(Vector3 point) => HasBlockerBox
        ? ReachDistance(point) <= ReachMetres && Vector3.Distance(point, Object.Position) <= ServerMaxCentre
        : ReachDistance(point) < interactRadius;

    protected override void OnCreated()
    {
        Object.Tag = InteractWithObject.Tag;
        controller = Get<Mover>();
    }

    protected override void OnEnabled() => dirty = true;

    protected override void OnDisabled()
    {
        EndCast();
        foreach (var name in watched) node?.RemoveObjectPropertyChangeHandler(name, OnProperty);
        // Without a node, OnFrame binds again after the door is enabled, which puts the handlers
        // back.
        node = null;
    }

    protected override void OnFrame()
    {
        if (node is null) Bind();
        if (dirty || Clock.UnscaledTime >= pollAt)
        {
            dirty = false;
            pollAt = Clock.UnscaledTime + PollSeconds;
            // The state comes first, since clip and blocker both depend on IsOpen. EnsureVat must
            // come before the other two, which use the model that it finds.
            ReadState();
            EnsureVat();
            ApplyVisual();
            EnsureBlocker();
        }
        if (IsLocalCast) CheckCast();
        TickSink();
    }

    void Bind()
    {
        if (Object.GetInParents<SelvaneNode>() is not { Oid: not 0 } found) return;
        node = found;
        dirty = true;
        foreach (var name in watched) node.RegisterObjectPropertyChangeHandler(name, OnProperty);
    }

    void OnProperty(SelvaneObjectNode sender, PropertyChangeEventArgs change) => dirty = true;

    void ReadState()
    {
        UntilMs = Number(Property(PropUntil));
        castMs = Number(Property(PropCastMs));
        // A missing or unknown word, or one in other letter case, counts as closed.
        var state = Property(PropState).Is(out string? word) && word is StateOpen or StateOpening ? word : StateClosed;
        if (state == State) return;
        State = state;
        // A door that is already open when first read counts as opened just now, because State
        // begins as closed.
        StateObservedAt = Clock.UnscaledTime;
        StateChanged?.Invoke(this);
    }

    EncodedValue Property(string name) => node?.FindProperty(name) ?? default;

    /// <summary>
    /// Fractions are cut off, so the double 2500.9 gives 2500. Text must be a whole number:
    /// "2500.5" gives 0, as does a missing value.
    /// </summary>
    static long Number(EncodedValue value) =>
        value.Is(out long wide) ? wide
        : value.Is(out int whole) ? whole
        : value.Is(out double precise) ? (long)precise
        : value.Is(out float rough) ? (long)rough
        : value.Is(out string? text) && long.TryParse(text, CultureInfo.InvariantCulture, out var written) ? written
        : 0;
}
