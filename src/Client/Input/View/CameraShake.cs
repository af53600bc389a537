namespace Selvane;

/// <summary>A trembling that dies away.</summary>
public sealed class CameraShake
{
    // In shares of what is left, and in radians, a second.
    const float Decay = 5, Pace = 80;

    /// <summary>How far it swings along each axis, in metres.</summary>
    public Vector3 forcePower;

    /// <summary>How far the camera is off its place in this frame.</summary>
    internal Vector3 Step()
    {
        forcePower *= 1 - Maths.Approach(Decay, Clock.Step);
        // It would never quite end, and a view that trembles is drawn anew in every frame.
        if (forcePower.Length < 0.0001f) forcePower = Vector3.Zero;
        return forcePower * (float)Math.Cos(Pace * Clock.Time);
    }
}
