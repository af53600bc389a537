/*
 * Throws the meshes of its object apart and moves them with a small physics of its own until the
 * object is destroyed after 2.5 seconds. OnStarted fixes the floor and gives each piece its
 * velocity and spin; OnFrame then lets Fly advance each piece that still exists.
 */
namespace Qel;

/// <summary>The pieces of a broken vein fly apart, bounce, spin down and shrink away.</summary>
public sealed class QelMineShatter : Component
{
    const float Gravity = 12, StillFrom = 1.5f, ShrinksFrom = 1.6f, Shrinking = 0.8f, Life = 2.5f;

    /// <param name="Spin">In degrees a second, about its own axes.</param>
    record struct Piece(SceneObject Object, Vector3 Velocity, Vector3 Spin, Vector3 BaseScale);

    /// <summary>The flatter rocks lie so deep that their pieces would bounce below the ground, out of sight.</summary>
    public float groundY = float.MinValue;

    Piece[] parts = [];
    float t, floorY;

    protected override void OnStarted()
    {
        // A running animation could overwrite the places that Fly sets.
        foreach (var animator in Object.GetAllInChildren<SkeletonPlayer>(inactive: true)) animator.Enabled = false;
        // The higher floor wins: at height 10 and scale 2 the first is 9.2, so a ground at 9.5 is
        // taken.
        floorY = MathF.Max(Object.Position.Y - 0.4f * Object.Scale.Y, groundY);
        // An object with two renderers would otherwise be moved twice a frame.
        parts = [.. Object.GetAllInChildren<MeshRenderer>(inactive: true).Select(static piece => piece.Object).Distinct().Select(Throw)];
    }

    protected override void OnFrame()
    {
        t += Clock.Step;
        // By reference, since Fly stores the new velocity in the array's own element.
        foreach (ref var piece in parts.AsSpan())
            if (!piece.Object.Destroyed) Fly(ref piece);
        if (t > Life) Object.Destroy();
    }

    Piece Throw(SceneObject piece)
    {
        var outwards = (piece.Position - Object.Position).Flat;
        // A piece right above or below the centre has no outward direction, so chance picks one.
        if (outwards.SquaredLength < 0.001f) outwards = Chance.InsideSphere.Flat;
        var velocity = outwards.Normalised * Chance.Range(1.5f, 3.2f) + Vector3.Up * Chance.Range(2.5f, 4.5f);
        return new(piece, velocity, Chance.InsideSphere * 360, piece.LocalScale);
    }

    void Fly(ref Piece piece)
    {
        var velocity = piece.Velocity + Vector3.Down * (Gravity * Clock.Step);
        var place = piece.Object.Position + velocity * Clock.Step;
        // Sideways 0.35 of the speed remains, upwards 0.3 × 0.35: a fall at 4 m/s rebounds at
        // 0.42.
        if (place.Y < floorY) (place.Y, velocity) = (floorY, (velocity with { Y = 0.3f * MathF.Abs(velocity.Y) }) * 0.35f);
        piece.Object.Position = place;
        piece.Velocity = velocity;
        // Full spin for the first half second, half of it at 1 second, none from 1.5 on.
        piece.Object.LocalRotation *= Quaternion.FromAngles(piece.Spin * (Clock.Step * Maths.Clamp01(StillFrom - t)));
        if (t > ShrinksFrom) piece.Object.LocalScale = piece.BaseScale * Maths.Clamp01(1 - (t - ShrinksFrom) / Shrinking);
    }
}
