namespace Qel;

/// <summary>Two sets of rings that turn against one another.</summary>
static class RingTurner
{
    /// <summary>Against the clock they are slower, so that no two meet in the same place again and again.</summary>
    const float SlowerBack = 0.72f;

    public static void Turn(List<CanvasBox> clockwise, List<CanvasBox> back, float degrees)
    {
        foreach (var ring in clockwise) Turn(ring, -degrees);
        foreach (var ring in back) Turn(ring, degrees * SlowerBack);
    }

    static void Turn(CanvasBox ring, float degrees) => ring.Live()?.Object.Turn(Vector3.Forward, degrees);
}
