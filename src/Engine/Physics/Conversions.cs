/*
 * Copies components one for one between the engine's and the physics library's types, so axes,
 * scale and handedness stay the same both ways.
 */
using Jitter2.LinearMath;

namespace Diya;

/// <summary>Between our vectors and the physics library's.</summary>
static class Conversions
{
    public static JVector ToPhysics(this Vector3 v) => new(v.X, v.Y, v.Z);
    public static Vector3 ToEngine(this JVector v) => new(v.X, v.Y, v.Z);
    public static JQuaternion ToPhysics(this Quaternion q) => new(q.X, q.Y, q.Z, q.W);
    public static Quaternion ToEngine(this JQuaternion q) => new(q.X, q.Y, q.Z, q.W);
}
