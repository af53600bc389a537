namespace Selvane;

/// <summary>Where something on a path is: its place, its velocity, and the metres it still has to go.</summary>
public readonly record struct PathLocAndDir(Vector3 Location, Vector3 Direction, float LengthLeft)
{
    public override string ToString() => $"[PathLocAndDir loc {Location} dir {Direction} lengthLeft {LengthLeft}]";
}

/// <summary>
/// The way that a creature walks: tells for any moment of game time where it should be. A path begins when the client gets it, less the
/// time that it took to come.
/// </summary>
public abstract class SelvanePathInterpolator
{
    private protected List<Vector3> path;

    private protected SelvanePathInterpolator(long oid, float speed, string terrainString, List<Vector3> path)
    {
        Oid = oid;
        this.path = path;
        Begin(speed, terrainString);
    }

    public long Oid { get; }
    /// <summary>In metres a second.</summary>
    public float Speed { get; private protected set; }
    /// <summary>From the server: "T" for a point that is on the ground.</summary>
    public string TerrainString { get; private set; } = "";
    /// <summary>In seconds of game time.</summary>
    public double StartTime { get; private set; }
    /// <summary>How many seconds the whole way takes.</summary>
    public float TotalTime { get; private protected set; }

    public string StringPath => string.Join(", ", path.Select((point, i) => $"#{i}: {point}"));

    /// <summary>Goes a new way from now on. Its start on the server's clock is not needed.</summary>
    public void Apply(long serverStartTime, float speed, string terrainString, List<Vector3> path)
    {
        this.path = path;
        Begin(speed, terrainString);
        Recalculate(StartTime, speed, terrainString);
    }

    /// <summary>Null once the path is over.</summary>
    public abstract PathLocAndDir? Interpolate(double time);

    /// <summary>Works the path out anew.</summary>
    public abstract void Recalculate(double startTime, float speed, string terrainString);

    void Begin(float speed, string terrainString)
    {
        Speed = speed;
        TerrainString = terrainString;
        StartTime = Clock.Time - NetworkAPI.GetLag();
    }
}
