using System.Globalization;

namespace Selvane;

/// <summary>Points as events carry them, and as the log shows them.</summary>
static class PointText
{
    public static string Of(Vector3 point) => string.Create(CultureInfo.InvariantCulture, $"({point.X:F2}, {point.Y:F2}, {point.Z:F2})");

    /// <summary>The point in a text such as "x,y,z"; null for anything else.</summary>
    public static Vector3? Read(string? text) =>
        text?.Split(',') is [var x, var y, var z] && (x.AsFloat(), y.AsFloat(), z.AsFloat()) is ({ } across, { } up, { } along)
            ? new(across, up, along)
            : null;
}
