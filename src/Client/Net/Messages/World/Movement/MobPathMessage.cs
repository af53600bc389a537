/*
 * Reads a timed path with its speed, its kind of interpolation and its points. The fields have no
 * markers between them, so the order of the reads is the layout.
 */
namespace Selvane;

/// <summary>The way that a creature walks from now on.</summary>
public sealed class MobPathMessage() : BaseWorldMessage(WorldMessageType.MobPath)
{
    public long StartTime { get; set; }
    /// <summary>"linear" or "spline".</summary>
    public string InterpKind { get; set; } = "linear";
    public float Speed { get; set; }
    public string TerrainString { get; set; } = "";
    public List<Vector3> PathPoints { get; set; } = [];
    public bool Arrived { get; set; }
    public string Source { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        StartTime = incoming.ReadTimestamp();
        InterpKind = incoming.ReadString();
        Speed = incoming.ReadSingle();
        TerrainString = incoming.ReadString();
        // Each point is a vector of three 4-byte floats, hence 12.
        PathPoints = incoming.ReadList(12, static incoming => incoming.ReadVector());
        Arrived = incoming.ReadBool();
        Source = incoming.ReadString();
    }

    /// <summary>
    /// Gives the count and the points themselves: two points show as pathPoints=2 and
    /// path=first;second.
    /// </summary>
    public override string ToString() =>
        $"startTime={StartTime} interpKind={InterpKind} speed={Speed} terrainString={TerrainString} pathPoints={PathPoints.Count} path={string.Join(';', PathPoints)} arrived={Arrived} source={Source}";
}
