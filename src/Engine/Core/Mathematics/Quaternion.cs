/*
 * Represents rotations as four numbers and converts them from and to axes, angles and directions.
 * About is the base of FromAngles, while Look goes through FromAxes or, when up gives no side,
 * through FromTo. The products chain rotations and turn vectors, and SlerpUnclamped does the
 * blending for Slerp and RotateTowards. Most of the arithmetic expects length 1, which the factory
 * methods deliver and plain construction does not check.
 */
using System.Globalization;

namespace Diya;

/// <summary>A rotation. In a product the left one is applied last. Angles are degrees, taken in the order z, x, y.</summary>
public struct Quaternion(float x, float y, float z, float w) : IEquatable<Quaternion>
{
    /// <summary>
    /// A default value is all zeros, not Identity; Normalised turns it into Identity.
    /// </summary>
    public float X = x, Y = y, Z = z, W = w;

    public static Quaternion Identity => new(0, 0, 0, 1);

    public readonly Quaternion Normalised
    {
        get
        {
            var length = MathF.Sqrt(Dot(this, this));
            return length < 1e-12f ? Identity : new(X / length, Y / length, Z / length, W / length);
        }
    }

    /// <summary>
    /// Flipping the axis undoes the turn only at length 1, since nothing is divided by the length.
    /// </summary>
    public readonly Quaternion Inverse => new(-X, -Y, -Z, W);

    public static float Dot(Quaternion a, Quaternion b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;

    /// <summary>The turn about an axis by so many degrees.</summary>
    public static Quaternion About(Vector3 axis, float degrees)
    {
        axis = axis.Normalised;
        // A quaternion holds half the angle: 90 degrees about Up gives about (0, 0.707, 0, 0.707).
        var (sin, cos) = MathF.SinCos(degrees * Maths.Radians / 2);
        return axis == Vector3.Zero ? Identity : new(axis.X * sin, axis.Y * sin, axis.Z * sin, cos);
    }

    public static Quaternion FromAngles(Vector3 angles) => FromAngles(angles.X, angles.Y, angles.Z);

    /// <summary>
    /// The rightmost factor acts first, so z turns before x and x before y. Angles relies on this
    /// order.
    /// </summary>
    public static Quaternion FromAngles(float x, float y, float z) =>
        About(Vector3.Up, y) * About(Vector3.Right, x) * About(Vector3.Forward, z);

    /// <summary>The angles that <see cref="FromAngles(Vector3)"/> turns back into this rotation, each 0 to 360.</summary>
    public readonly Vector3 Angles
    {
        get
        {
            var q = Normalised;
            // The sine of the x angle, which is the negative height of the turned forward
            // direction: a positive x looks down. Rounding can push it just past 1, where Asin
            // gives no number; the check below catches that too.
            var sinX = 2 * (q.W * q.X - q.Y * q.Z);
            float x, y, z;
            if (MathF.Abs(sinX) > 0.99999f)
            {
                // Looking straight up or down: z has no meaning of its own and counts into y.
                x = MathF.CopySign(90, sinX);
                y = 2 * MathF.Atan2(q.Y, q.W) * Maths.Degrees;
                z = 0;
            }
            else
            {
                x = MathF.Asin(sinX) * Maths.Degrees;
                y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)) * Maths.Degrees;
                z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)) * Maths.Degrees;
            }
            // The results above can be negative: an x of -30 comes out as 330.
            return new(Maths.Repeat(x, 360), Maths.Repeat(y, 360), Maths.Repeat(z, 360));
        }
    }

    /// <summary>The rotation whose +Z looks along a direction. A zero direction gives no rotation.</summary>
    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.Up);

    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        var z = forward.Normalised;
        if (z == Vector3.Zero) return Identity;
        var x = Vector3.Cross(up, z).Normalised;
        // Up runs along the view or is zero, so it cannot fix a side; the shortest turn from
        // Forward is used instead.
        if (x == Vector3.Zero) return FromTo(Vector3.Forward, z);
        return FromAxes(x, Vector3.Cross(z, x), z);
    }

    /// <summary>The shortest turn that takes one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        from = from.Normalised;
        to = to.Normalised;
        var dot = Vector3.Dot(from, to);
        if (dot > 0.999999f) return Identity;
        if (dot < -0.999999f)
        {
            // For opposite directions the cross product vanishes and any axis at right angles will
            // do. Right gives one unless from lies along X, and then Up does.
            var side = Vector3.Cross(from, Vector3.Right);
            return About(side.SquaredLength > 1e-6f ? side : Vector3.Up, 180);
        }
        var axis = Vector3.Cross(from, to);
        // The cross product has the sine as its length, and sine / (1 + cosine) is the tangent of
        // half the angle, so scaling to length 1 gives the half turn without trigonometry. A zero
        // direction ends up as Identity.
        return new Quaternion(axis.X, axis.Y, axis.Z, 1 + dot).Normalised;
    }

    internal static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z)
    {
        // The axes are the columns of a rotation matrix and must be at right angles with length 1.
        // Each branch takes the root for a component that is large enough, so s stays at about 2
        // or more and the divisions hold. A half turn about Up has trace -1, takes the y branch
        // with s = 4 and gives (0, 1, 0, 0).
        var trace = x.X + y.Y + z.Z;
        Quaternion q;
        if (trace > 0)
        {
            var s = MathF.Sqrt(trace + 1) * 2;
            q = new((y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4);
        }
        else if (x.X > y.Y && x.X > z.Z)
        {
            var s = MathF.Sqrt(1 + x.X - y.Y - z.Z) * 2;
            q = new(s / 4, (y.X + x.Y) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s);
        }
        else if (y.Y > z.Z)
        {
            var s = MathF.Sqrt(1 + y.Y - x.X - z.Z) * 2;
            q = new((y.X + x.Y) / s, s / 4, (z.Y + y.Z) / s, (z.X - x.Z) / s);
        }
        else
        {
            var s = MathF.Sqrt(1 + z.Z - x.X - y.Y) * 2;
            q = new((z.X + x.Z) / s, (z.Y + y.Z) / s, s / 4, (x.Y - y.X) / s);
        }
        return q.Normalised;
    }

    /// <summary>The angle between two rotations, 0 to 180 degrees.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        // A quaternion and its negative are the same rotation, hence the absolute value. The limit
        // of 1 keeps rounding from giving Acos an invalid input.
        var dot = MathF.Min(MathF.Abs(Dot(a, b)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 * Maths.Degrees;
    }

    public static Quaternion Slerp(Quaternion a, Quaternion b, float share) => SlerpUnclamped(a, b, Maths.Clamp01(share));

    /// <summary>Turns from one rotation to another by the short way; a share beyond 0 to 1 turns on.</summary>
    public static Quaternion SlerpUnclamped(Quaternion a, Quaternion b, float share)
    {
        var dot = Dot(a, b);
        // Negating b keeps its rotation but picks the shorter of the two arcs.
        if (dot < 0)
        {
            b = new(-b.X, -b.Y, -b.Z, -b.W);
            dot = -dot;
        }
        float keep = 1 - share, take = share;
        // Nearly equal rotations keep the linear weights, because sin would come close to zero as
        // a divisor. Normalising at the end restores the length.
        if (dot < 0.9995f)
        {
            var angle = MathF.Acos(dot);
            var sin = MathF.Sin(angle);
            keep = MathF.Sin((1 - share) * angle) / sin;
            take = MathF.Sin(share * angle) / sin;
        }
        return new Quaternion(a.X * keep + b.X * take, a.Y * keep + b.Y * take, a.Z * keep + b.Z * take, a.W * keep + b.W * take).Normalised;
    }

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
    {
        var angle = Angle(from, to);
        // A step of 10 degrees on a way of 40 is a share of 0.25. The limit of 1 stops at the
        // goal; negative degrees turn away from it.
        return angle == 0 ? to : SlerpUnclamped(from, to, MathF.Min(1, degrees / angle));
    }

    public static Quaternion operator *(Quaternion a, Quaternion b) => new(
        a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
        a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
        a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X,
        a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z);

    public static Vector3 operator *(Quaternion q, Vector3 v)
    {
        // Turns the vector without building a matrix; q must have length 1. A quarter turn about
        // Up takes Forward to Right.
        var axis = new Vector3(q.X, q.Y, q.Z);
        var turn = Vector3.Cross(axis, v) * 2;
        return v + turn * q.W + Vector3.Cross(axis, turn);
    }

    /// <summary>
    /// Compares with a tolerance and keeps the sign of the dot product, whereas Equals and the hash
    /// use the exact numbers.
    /// </summary>
    public static bool operator ==(Quaternion a, Quaternion b) => Dot(a, b) > 0.999999f;
    public static bool operator !=(Quaternion a, Quaternion b) => !(a == b);

    public readonly bool Equals(Quaternion other) => X.Equals(other.X) && Y.Equals(other.Y) && Z.Equals(other.Z) && W.Equals(other.W);
    public override readonly bool Equals(object? other) => other is Quaternion quaternion && Equals(quaternion);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z, W);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X:0.###}, {Y:0.###}, {Z:0.###}, {W:0.###})");
}
