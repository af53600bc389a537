namespace Qel;

/// <summary>How the area of an ability is placed.</summary>
public static partial class QelAoEPlace
{
    /// <summary>Of the mark at its own size; in metres.</summary>
    public const float MarkerBaseRadius = 0.94f;

    /// <summary>With somebody selected, the area falls on them at once.</summary>
    public static bool TapCastsOnTarget = true;

    public static float MarkerScale(int aoeRadius) => Math.Max(1, aoeRadius) / MarkerBaseRadius;
}
