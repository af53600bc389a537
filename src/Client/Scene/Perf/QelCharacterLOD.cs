namespace Qel;

/// <summary>
/// Draws less of a character that is far away, and nothing of one that is out of sight or lost in a crowd. Whoever is hidden lives on, and all
/// that is worn is hidden too. In which form a body is drawn is for <see cref="Diya.Art.DetailByDistance"/> to say.
/// </summary>
public sealed class QelCharacterLOD : Component
{
    const int Undecided = -1, Full = 0, NoShadow = 1, Coarse = 2, Gone = 3;

    static readonly List<QelCharacterLOD> all = [];

    /// <summary>How many of the nearest are drawn; below 1, all. <see cref="QelPerfGuards"/> fits it to the machine.</summary>
    public static int MaxFullyRendered = 14;
    public static bool KeepTargetVisible = true;

    /// <summary>
    /// Metres along the ground beyond which it casts no shadow, follows one bone, and is not drawn. 0 for the last draws it always.
    /// </summary>
    public float shadowCutoff = 22, lowQualityAt = 45, cullDistance = 90;
    /// <summary>How far past a border it has to be, either way, before anything changes.</summary>
    public float hysteresis = 4;
    /// <summary>In seconds.</summary>
    public float checkInterval = 0.4f;
    /// <summary>Always drawn in full, as the player is.</summary>
    public bool exempt;

    readonly List<SkinRenderer> found = [];
    readonly List<(SkinRenderer Skin, bool CastsShadow, int Quality)> skins = [];
    int band = Undecided, scannedTree;
    double nextCheck;
    /// <summary>Along the ground to the camera, squared. Who was not measured yet is nearer than nobody.</summary>
    float distance = float.PositiveInfinity;

    /// <summary>It is not drawn at all, and neither are its effects.</summary>
    public bool CrowdHidden => band == Gone;

    /// <summary>Looks again at what the character consists of. It does so by itself when something was put on or off.</summary>
    public void Rescan()
    {
        // What is remembered has to be each renderer's own.
        Reduce(Full);
        found.Clear();
        skins.Clear();
        Object.Collect(found, inactive: true);
        foreach (var skin in found) skins.Add((skin, skin.CastsShadow, skin.Quality));
        scannedTree = Object.TreeVersion;
        Reduce(band);
    }

    protected override void OnEnabled() => all.Add(this);

    protected override void OnStarted()
    {
        // Those who came together are not all looked at in one frame.
        nextCheck = Clock.Time + checkInterval * (Id % 8) / 8;
        exempt |= QelSafeClient.Player?.SceneObject is { } player && player.Holds(Object);
    }

    protected override void OnFrame()
    {
        if (exempt || Clock.Time < nextCheck || Camera.Main is not { } camera) return;
        nextCheck = Clock.Time + checkInterval;
        if (scannedTree != Object.TreeVersion) Rescan();
        var away = camera.Object.Position - Object.Position;
        distance = away.X * away.X + away.Z * away.Z;
        Show(IsLostInCrowd ? Gone : FittingBand);
    }

    protected override void OnDisabled()
    {
        all.Remove(this);
        distance = float.PositiveInfinity;
        Show(Undecided);
    }

    int FittingBand =>
        cullDistance > 0 && IsBeyond(cullDistance, Gone) ? Gone
        : IsBeyond(lowQualityAt, Coarse) ? Coarse
        : IsBeyond(shadowCutoff, NoShadow) ? NoShadow
        : Full;

    bool IsBeyond(float border, int itsBand)
    {
        border = MathF.Max(0, border + (band < itsBand ? hysteresis : -hysteresis));
        return distance > border * border;
    }

    bool IsLostInCrowd
    {
        get
        {
            if (MaxFullyRendered < 1 || KeepTargetVisible && QelSafeClient.Target?.SceneObject is { } target && target.Holds(Object)) return false;
            var nearer = 0;
            foreach (var other in all)
                if (!other.exempt && other.distance < distance) nearer++;
            return nearer >= MaxFullyRendered;
        }
    }

    void Show(int fitting)
    {
        if (fitting == band) return;
        band = fitting;
        Object.Hidden = band == Gone;
        Reduce(band);
    }

    void Reduce(int to)
    {
        foreach (var (skin, castsShadow, quality) in skins)
        {
            skin.CastsShadow = castsShadow && to < NoShadow;
            skin.Quality = to switch { < NoShadow => quality, NoShadow => Math.Min(quality, 2), _ => 1 };
        }
    }
}
