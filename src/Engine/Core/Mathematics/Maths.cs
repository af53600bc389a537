namespace Diya;

/// <summary>The small calculations that movement, cameras and effects are made of.</summary>
public static class Maths
{
    public const float Degrees = 180 / MathF.PI, Radians = MathF.PI / 180;

    public static float Clamp01(float value) => value > 0 ? value < 1 ? value : 1 : 0;
    public static float Lerp(float a, float b, float share) => a + (b - a) * Clamp01(share);
    public static float LerpUnclamped(float a, float b, float share) => a + (b - a) * share;

    /// <summary>Where a value lies between two others, 0 to 1.</summary>
    public static float InverseLerp(float a, float b, float value) => a == b ? 0 : Clamp01((value - a) / (b - a));

    public static bool AboutEqual(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>The value wrapped into 0 to length.</summary>
    public static float Repeat(float value, float length)
    {
        var rest = value - MathF.Floor(value / length) * length;
        return rest >= length || rest < 0 ? 0 : rest;
    }

    /// <summary>Runs up from 0 to length and back again.</summary>
    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2) - length);

    /// <summary>The short way from one angle to another, -180 to 180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var turn = Repeat(to - from, 360);
        return turn > 180 ? turn - 360 : turn;
    }

    public static float LerpAngle(float a, float b, float share) => a + DeltaAngle(a, b) * Clamp01(share);

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.CopySign(step, to - from);

    /// <summary>
    /// The share of the remaining way that something covers in one step, when it nears its goal at a rate of so many shares a second.
    /// Unlike rate times step, it leads along the same curve at any number of frames.
    /// </summary>
    public static float Approach(float rate, float step) => 1 - MathF.Exp(-rate * step);

    public static float SmoothStep(float from, float to, float share)
    {
        share = Clamp01(share);
        return from + (to - from) * share * share * (3 - 2 * share);
    }

    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float time, float step,
        float maximumSpeed = float.PositiveInfinity)
    {
        if (step <= 0) return from;
        time = MathF.Max(0.0001f, time);
        float omega = 2 / time, x = omega * step;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var way = from - to;
        if (maximumSpeed < float.PositiveInfinity) way = Vector3.ClampLength(way, maximumSpeed * time);
        var aim = from - way;
        var pull = (velocity + way * omega) * step;
        velocity = (velocity - pull * omega) * decay;
        var result = aim + (way + pull) * decay;
        if (Vector3.Dot(to - from, result - to) > 0)
        {
            // Never swing past the target.
            velocity = Vector3.Zero;
            return to;
        }
        return result;
    }
}
