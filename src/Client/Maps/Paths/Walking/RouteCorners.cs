namespace Qel;

/// <summary>When a walker is done with a corner of the route: late enough not to brush the wall that it leads round.</summary>
static class RouteCorners
{
    /// <summary>The sharper the turn, the closer one has to come, though never closer than the floor.</summary>
    public static (float Radius, Vector3 IncomingLeg) CornerReach(Vector3 previous, Vector3 corner, Vector3 next, float radius, float floor)
    {
        var incoming = (corner - previous).Flat;
        var outgoing = (next - corner).Flat;
        var cut = QelTuning.PathCornerCut;
        if (cut <= 0 || incoming.SquaredLength < 0.0001f || outgoing.SquaredLength < 0.0001f) return (radius, Vector3.Zero);
        var cosine = Vector3.Dot(incoming.Normalised, outgoing.Normalised);
        var sharpness = cosine <= 0 ? 1 : MathF.Sqrt(MathF.Max(0, 1 - cosine * cosine));
        return (MathF.Min(radius, MathF.Max(floor, cut / MathF.Max(sharpness, 0.05f))), incoming);
    }

    /// <summary>Whether a walker has just run past a corner, for which he need not turn back.</summary>
    public static bool PassedCorner(Vector3 feet, Vector3 corner, Vector3 incomingLeg, float radius) =>
        incomingLeg.SquaredLength >= 0.0001f && Vector3.Dot((feet - corner).Flat, incomingLeg) >= 0 && WithinXZ(feet, corner, radius + 2);

    public static bool IsRounded(Vector3 feet, Vector3 previous, Vector3 corner, Vector3 next, float radius, float floor)
    {
        var (reach, leg) = CornerReach(previous, corner, next, radius, floor);
        return WithinXZ(feet, corner, reach) || PassedCorner(feet, corner, leg, reach);
    }

    public static bool WithinXZ(Vector3 a, Vector3 b, float distance) => (a - b).Flat.SquaredLength <= distance * distance;
}
