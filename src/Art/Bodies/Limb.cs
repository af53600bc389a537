namespace Diya.Art;

/// <summary>How a limb of two bones bends to reach a point.</summary>
static class Limb
{
    /// <summary>The turns of both bones.</summary>
    /// <param name="far">How much of the way it reaches: not so far that it would be quite straight.</param>
    /// <param name="ahead">Where its joint points.</param>
    /// <param name="upper">The bones as they lie at rest.</param>
    /// <param name="forward">Where the joint points then.</param>
    public static (Quaternion Upper, Quaternion Lower) Bend(Vector3 way, float far, Vector3 ahead, Vector3 upper, Vector3 lower, Vector3 forward)
    {
        way = way.Normalised;
        ahead = Vector3.ProjectOnPlane(ahead, way).Normalised;
        var joint = Joint(way, far, ahead, upper.Length, lower.Length);
        return (Frame(joint, ahead) * Frame(upper, forward).Inverse, Frame(way * far - joint, ahead) * Frame(lower, forward).Inverse);
    }

    /// <summary>Where elbow or knee lies, seen from the shoulder or the hip. It points ahead, straight across the way.</summary>
    public static Vector3 Joint(Vector3 way, float far, Vector3 ahead, float upper, float lower)
    {
        var along = (upper * upper - lower * lower + far * far) / (2 * far);
        return way * along + ahead * MathF.Sqrt(MathF.Max(0, upper * upper - along * along));
    }

    /// <summary>The turn of a bone that leads down one way while its front looks another.</summary>
    public static Quaternion Frame(Vector3 down, Vector3 ahead) => Quaternion.Look(Vector3.ProjectOnPlane(ahead, down), -down);
}
