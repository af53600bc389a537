namespace Selvane;

/// <summary>The aim of a projectile: a place so far from something that may move, or without that a fixed point.</summary>
public readonly record struct ProjectileAim(SceneObject? Socket, Vector3 Offset)
{
    public bool IsLost => Socket is { Destroyed: true };
    public Vector3 Point => (Socket?.Position ?? Vector3.Zero) + Offset;
}

/// <summary>One projectile on its way. The carrier is an empty object that holds what is seen and heard of it.</summary>
sealed class ProjectileObject(SceneObject carrier, ProjectileAim aim)
{
    public enum Leg { Out, Back, Done }

    /// <summary>So near to its aim it has arrived, in metres.</summary>
    const float Arrives = 1;

    public SceneObject Carrier { get; } = carrier;
    public ProjectileAim Aim { get; set; } = aim;
    public Leg On { get; set; }

    /// <summary>Its aim has left the world, or has outrun it.</summary>
    public bool IsLost => Carrier.Destroyed || Aim.IsLost;

    /// <summary>Goes on by so many metres, spinning by so many degrees or else pointing the way; true when it is there.</summary>
    public bool Fly(float step, float? spin)
    {
        var way = Aim.Point - Carrier.Position;
        if (spin is { } degrees) Carrier.Turn(Vector3.Up, degrees);
        else if (way != Vector3.Zero) Carrier.Forward = way;
        Carrier.Position += Vector3.ClampLength(way, step);
        return way.Length - step <= Arrives;
    }
}
