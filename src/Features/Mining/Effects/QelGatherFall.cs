namespace Qel;

/// <summary>A fruit drops from its tree, bounces, lies a moment and shrinks away.</summary>
public sealed class QelGatherFall : Component
{
    const float Gravity = 9.8f, ShrinksFrom = 2.2f, Life = 2.8f;

    /// <summary>The height of the ground under the tree.</summary>
    public float floorY;

    Vector3 v, s0;
    float t, rest;

    protected override void OnStarted()
    {
        (s0, v) = (Object.LocalScale, new(Chance.Range(-0.6f, 0.6f), Chance.Range(0, 0.8f), Chance.Range(-0.6f, 0.6f)));
        rest = floorY + (GetInChildren<Renderer>() is { } fruit ? Math.Clamp(fruit.Bounds.Size.Y / 2, 0.03f, 0.4f) : 0.05f);
    }

    protected override void OnFrame()
    {
        t += Clock.Step;
        v.Y -= Gravity * Clock.Step;
        var place = Object.Position + v * Clock.Step;
        if (place.Y < rest) (place.Y, v) = (rest, new(0.3f * v.X, 0.12f * MathF.Abs(v.Y), 0.3f * v.Z));
        Object.Position = place;
        if (t > ShrinksFrom) Object.LocalScale = s0 * Maths.Clamp01((Life - t) / (Life - ShrinksFrom));
        if (t > Life) Object.Destroy();
    }
}
