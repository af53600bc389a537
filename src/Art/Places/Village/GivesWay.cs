namespace Diya.Art;

/// <summary>A building, or something else that is large, is not drawn while it stands between the camera and whom that is kept on.</summary>
[Order(1)] // After the player, who takes the camera along: a house would flash up for a frame.
public sealed class GivesWay : Component
{
    /// <summary>It comes back a moment later, lest it flicker while somebody runs along it.</summary>
    const float StaysAway = 0.25f;

    readonly List<(Vector3 Min, Vector3 Max)> walls = [];
    SceneObject look = null!;
    double clearAgainAt = double.NegativeInfinity;

    /// <summary>From one corner to the other of what nobody can look through, as the building stands.</summary>
    public static void Past(SceneObject building, SceneObject look, params ReadOnlySpan<(Vector3 Min, Vector3 Max)> walls)
    {
        var way = building.Add<GivesWay>(way => way.look = look);
        way.walls.AddRange(walls);
    }

    protected override void OnLateFrame()
    {
        if (IsInTheWay()) clearAgainAt = Clock.UnscaledTime + StaysAway;
        look.Active = Clock.UnscaledTime >= clearAgainAt;
    }

    bool IsInTheWay()
    {
        if (Camera.Main is not { Subject: { } subject } camera) return false;
        var (eye, end) = (Object.LocalPoint(camera.Object.Position), Object.LocalPoint(subject));
        foreach (var (min, max) in walls)
            if (Crosses(eye, end - eye, min, max)) return true;
        return false;
    }

    static bool Crosses(Vector3 from, Vector3 way, Vector3 min, Vector3 max)
    {
        float enters = 0, leaves = 1;
        for (var axis = 0; axis < 3; axis++)
        {
            var (start, step, low, high) = axis switch
            {
                0 => (from.X, way.X, min.X, max.X),
                1 => (from.Y, way.Y, min.Y, max.Y),
                _ => (from.Z, way.Z, min.Z, max.Z),
            };
            if (MathF.Abs(step) < 1e-6f)
            {
                if (start < low || start > high) return false;
                continue;
            }
            float one = (low - start) / step, other = (high - start) / step;
            (enters, leaves) = (MathF.Max(enters, MathF.Min(one, other)), MathF.Min(leaves, MathF.Max(one, other)));
        }
        return enters < leaves;
    }
}
