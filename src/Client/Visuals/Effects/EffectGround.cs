namespace Qel;

/// <summary>The ground on which an effect lies.</summary>
static class EffectGround
{
    const float ProbeAbove = 3, ProbeLength = 12;

    static readonly Hit[] hits = new Hit[32];

    /// <summary>
    /// Its height below a place; that of the place where there is none. Neither whom the effect is on nor a bystander is ground: a circle
    /// must not jump onto the head of whoever walks through its middle.
    /// </summary>
    public static float HeightAt(Vector3 place, SceneObject? owner, SceneObject? rig = null)
    {
        var count = Physics.RayAll(place + Vector3.Up * ProbeAbove, Vector3.Down, hits, ProbeLength, triggers: false);
        var highest = float.NegativeInfinity;
        foreach (var hit in hits.AsSpan(0, count))
            if (hit.Collider is not Mover && owner?.Holds(hit.Object) != true && rig?.Holds(hit.Object) != true) highest = MathF.Max(highest, hit.Point.Y);
        return float.IsFinite(highest) ? highest : place.Y;
    }
}
