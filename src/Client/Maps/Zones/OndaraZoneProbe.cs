/*
 * Samples one point against one layer of a field and reports changes through its actions. Probes
 * without a field of their own share the static active one, and setting it rebinds each probe in
 * the list of enabled ones. Rebind stores the field and layer that Evaluate reads, so it has to
 * come first. OnFrame binds again when the field differs, then evaluates at most once in each
 * check interval.
 */
namespace Qel;

/// <summary>Watches whether one point is within a zone, and tells when it enters and leaves.</summary>
public sealed class OndaraZoneProbe : Component
{
    const float LeastChange = 0.002f;

    static readonly List<OndaraZoneProbe> probes = [];
    static OndaraZoneField? active;

    /// <summary>The active one when not set.</summary>
    public OndaraZoneField? field;
    public string layer = OndaraZoneField.Safe;
    public float exitMargin = 1.5f, fadeDistance = 12, checkInterval;
    /// <summary>The probe's own object when not set.</summary>
    public SceneObject? samplePoint;
    public Action? onEnter, onExit;
    public Action<float>? onBlendChanged;

    OndaraZoneField? boundTo;
    OndaraZoneField.Layer? watched;
    double nextCheck;
    float lastBlend = -1;

    public static OndaraZoneField? ActiveField
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            foreach (var probe in probes) probe.Rebind();
        }
    }

    public bool IsInside { get; private set; }
    public float Blend { get; private set; }
    public float SignedDistance { get; private set; } = float.PositiveInfinity;

    public static bool IsSafe(Vector3 point) => active?.IsSafe(point) ?? false;

    public void Rebind()
    {
        // The layer is looked up only here, so a new layer name takes effect at the next Rebind.
        boundTo = field ?? active;
        watched = boundTo?.GetLayer(layer);
    }

    /// <param name="force">Tells how things are also when nothing has changed.</param>
    public void Evaluate(bool force)
    {
        if (boundTo is null) return;
        var point = (samplePoint.Live() ?? Object).Position;
        SignedDistance = boundTo.SignedDistanceToSafe(point);
        // The distance is that to the safe area, which says nothing about any other layer.
        var lingers = IsInside && exitMargin > 0
            && float.IsFinite(SignedDistance) && watched is not null && watched == boundTo.GetLayer(OndaraZoneField.Safe);
        // One enters by the cell but leaves by the distance, so that walking along the edge does
        // not flicker. With a margin of 1.5, a point 1 m outside still counts as inside if it was
        // so before, but not if it comes from outside.
        var isInside = lingers ? SignedDistance < exitMargin : boundTo.Contains(watched, point);
        if (force || isInside != IsInside)
        {
            // Set before the call, so that handlers read the new state; Blend still has its former
            // value then.
            IsInside = isInside;
            (isInside ? onEnter : onExit)?.Invoke();
        }
        // With a fade of 12, a point 6 m outside the safe area gives 1 - 18 / 24 = 0.25.
        Blend = fadeDistance > 0 ? boundTo.SafeBlend(point, fadeDistance) : isInside ? 1 : 0;
        // Measured from the last value told, not the last one computed, so a slow drift adds up
        // and is reported in the end.
        if (!force && MathF.Abs(Blend - lastBlend) <= LeastChange) return;
        lastBlend = Blend;
        onBlendChanged?.Invoke(Blend);
    }

    protected override void OnEnabled()
    {
        probes.Add(this);
        Rebind();
        nextCheck = 0;
        Evaluate(force: true);
    }

    protected override void OnFrame()
    {
        // The public field can be changed without a call to Rebind, so it is compared here.
        if ((field ?? active) != boundTo) Rebind();
        if (checkInterval > 0 && Clock.Time < nextCheck) return;
        nextCheck = Clock.Time + checkInterval;
        Evaluate(force: false);
    }

    protected override void OnDisabled() => probes.Remove(this);

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        probes.Clear();
        active = null;
    }
}
