namespace Qel;

/// <summary>Lets chains of bones swing: capes, sashes, tails. The chains are read when it is enabled, all else in every frame.</summary>
public sealed class QelCloth : Component
{
    /// <param name="root">The first bone, which stays where the animation puts it.</param>
    public sealed record ChainSetup(SceneObject? root, float stiffnessScale = 1, float gravityScale = 1);

    /// <summary>In metres: a body that moves farther in one frame was set down elsewhere, and its cloth has not swung there.</summary>
    public const float TeleportDistance = 2.5f;

    public List<ChainSetup?> chains = [];
    public List<QelClothCollider?> colliders = [];
    /// <summary>The share of its speed that a particle loses in a step, and of its way to the animated place that it is pulled.</summary>
    public float damping = 0.12f, stiffness = 0.18f;
    public Vector3 gravity = new(0, -3.5f, 0);
    public float windGain = 1;
    /// <summary>How far a particle keeps from colliders.</summary>
    public float radius = 0.03f;
    /// <summary>How far a bone may bend away from the animation, in degrees.</summary>
    public float maxAngle = 70;
    /// <summary>From these distances of the camera it swings in every second frame, and not at all.</summary>
    public float halfRateDistance = 18, freezeDistance = 35;
    public bool cullWhenInvisible = true;

    readonly List<QelClothCollider.Segment> obstacles = [];
    ClothChain[] ResolvedChains = [];
    List<SkinRenderer> VisibilityProbes = [];
    Vector3 lastRootPos;
    bool wasLive;

    public int ParticleCount => ResolvedChains.Sum(chain => chain.Count);

    public bool AnyProbeVisible => !cullWhenInvisible || VisibilityProbes.Exists(static probe => probe is { Destroyed: false, IsVisible: true });

    protected override void OnEnabled()
    {
        ResolvedChains = [.. chains.Select(ClothChain.Resolve).OfType<ClothChain>()];
        VisibilityProbes = (GetInParents<Animator>()?.Object ?? Object.Root).GetAllInChildren<SkinRenderer>(inactive: true);
        QelClothManager.Register(this);
    }

    protected override void OnDisabled()
    {
        QelClothManager.Unregister(this);
        foreach (var chain in ResolvedChains) chain.Release();
    }

    /// <summary>Works out the next shape, without moving any bone yet.</summary>
    /// <param name="isLive">False when it only has to hold its shape.</param>
    /// <param name="restarts">It begins in the animated pose, whatever it did before.</param>
    /// <param name="isPaused">It is between two steps of half the rate, and goes on with the next.</param>
    internal void Step(float seconds, bool isLive, bool isPaused, bool restarts)
    {
        var here = Object.Position;
        restarts |= isLive && !wasLive || Vector3.Distance(here, lastRootPos) > TeleportDistance;
        lastRootPos = here;
        wasLive = isLive || isPaused && wasLive;
        if (!isLive && !restarts) return;

        obstacles.Clear();
        foreach (var collider in colliders)
            if (collider.Live()?.GetSegment() is { Radius: > 0 } segment) obstacles.Add(segment);
        foreach (var chain in ResolvedChains) chain.Solve(this, obstacles, seconds, restarts);
    }

    internal void Write()
    {
        foreach (var chain in ResolvedChains) chain.Write();
    }
}
