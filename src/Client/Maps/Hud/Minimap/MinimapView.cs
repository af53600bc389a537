namespace Qel;

/// <summary>The square of the world that the minimap shows. Its points count from the top left, in layout units.</summary>
/// <param name="Span">Metres from edge to edge.</param>
/// <param name="Yaw">The heading that points up, in degrees.</param>
/// <param name="Radius">Half its side on the screen.</param>
public readonly record struct MinimapView(Vector3 Centre, float Span, float Yaw, float Radius)
{
    /// <summary>The share of the radius within which marks are drawn.</summary>
    const float MarkerClip = 0.97f;

    public float MetresPerUnit => Span / 2 / Radius;

    /// <summary>The view follows the player, and stops at the edges of the map.</summary>
    public static Vector3 ClampedWindowCentre(Vector3 player, OndaraMapCoords coords, float span)
    {
        float Within(float at, float origin) => Math.Clamp(at, origin + span / 2, origin + MathF.Max(span / 2, coords.worldSize - span / 2));
        return new(Within(player.X, coords.worldOrigin.X), player.Y, Within(player.Z, coords.worldOrigin.Z));
    }

    public Vector2 DiscPoint(Vector3 world)
    {
        var off = Turned(new(world.X - Centre.X, world.Z - Centre.Z), Yaw) / MetresPerUnit;
        return new(Radius + off.X, Radius - off.Y);
    }

    /// <summary>At the height of the centre.</summary>
    public Vector3 WorldAt(Vector2 point)
    {
        var off = Turned(new Vector2(point.X - Radius, Radius - point.Y) * MetresPerUnit, -Yaw);
        return Centre + new Vector3(off.X, 0, off.Y);
    }

    public bool Shows(Vector3 world) => DiscPoint(world) is var point && Clamp(point) == point;

    public Vector2 Clamp(Vector2 point) =>
        Vector2.Min(Vector2.Max(point, Vector2.One * (Radius * (1 - MarkerClip))), Vector2.One * (Radius * (1 + MarkerClip)));

    static Vector2 Turned(Vector2 off, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Maths.Radians);
        return new(off.X * cos - off.Y * sin, off.X * sin + off.Y * cos);
    }
}
