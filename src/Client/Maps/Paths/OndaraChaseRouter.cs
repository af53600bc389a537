namespace Selvane;

/// <summary>Finds the way round what stands between the player and a target. Without one in the scene, chases go straight.</summary>
public sealed partial class OndaraChaseRouter : Component
{
    /// <summary>What <see cref="RouteLength"/> answers in place of a length.</summary>
    public const float NotReady = -2, NoRoute = -1;

    public static OndaraChaseRouter? Instance { get => field.Live(); private set; }

    /// <summary>The way leads round something, in this direction.</summary>
    public bool Detouring { get; private set; }
    public Vector3 LastSteer { get; private set; }

    protected override void OnCreated() => Instance = this;

    /// <summary>In metres over the ground. No scene has a mesh to plan on yet.</summary>
    public float RouteLength(Vector3 from, Vector3 to) => NotReady;
}
