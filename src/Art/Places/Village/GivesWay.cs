namespace Diya.Art;

/// <summary>A building, or something else that is large, is not drawn while it hides the player or his foe.</summary>
public sealed class GivesWay : InTheWay
{
    /// <summary>Half a body, in metres: one half of the player is not enough to see. Whoever runs along a wall is farther from it.</summary>
    const float HalfBody = 0.25f;
    /// <summary>The look goes to the head. One that passes less than this above a wall, in metres, does not see the rest.</summary>
    const float Headroom = 0.6f;
    /// <summary>From these sizes on, in metres, it is a wall: whoever runs along it wants to see it, however close to the camera.</summary>
    const float WallLength = 4.8f, WallHeight = 2;

    readonly List<(Vector3 Min, Vector3 Max)> walls = [];
    SceneObject look = null!;
    bool forBoth;
    /// <summary>No look passes through it that stays farther from its own place.</summary>
    float reach;

    /// <summary>From one corner to the other of what nobody can look through, as the building stands.</summary>
    public static void Past(SceneObject building, SceneObject look, params ReadOnlySpan<(Vector3 Min, Vector3 Max)> walls) =>
        Watch(building, look, forBoth: true, walls);

    /// <summary>
    /// An arch goes as a whole while the player is behind it or in it: otherwise its jambs would stand on both sides of him. A foe is seen through it.
    /// </summary>
    /// <param name="whole">From one corner to the other, with the opening.</param>
    public static void PastArch(SceneObject building, SceneObject look, (Vector3 Min, Vector3 Max) whole,
        params ReadOnlySpan<(Vector3 Min, Vector3 Max)> walls)
    {
        Watch(building, look, forBoth: true, walls);
        Watch(building, look, forBoth: false, whole);
    }

    static void Watch(SceneObject building, SceneObject look, bool forBoth, params ReadOnlySpan<(Vector3 Min, Vector3 Max)> walls)
    {
        var way = building.Add<GivesWay>(way => (way.look, way.forBoth) = (look, forBoth));
        way.walls.AddRange(walls);
        foreach (var (min, max) in walls)
        {
            var box = Bounds.FromCorners(min, max);
            way.reach = MathF.Max(way.reach, box.Centre.Length + box.Extents.Length + HalfBody + Headroom);
        }
    }

    protected override SceneObject Look => look;
    protected override bool ShowsBoth => forBoth;

    protected override bool Hides(Vector3 eye, Vector3 end)
    {
        // A town has hundreds of them.
        var far = reach * Object.Scale.Y + Vector3.Distance(eye, end);
        if (Vector3.SquaredDistance(eye, Object.Position) > far * far) return false;
        Vector3 sides = new(HalfBody, 0, HalfBody), above = Vector3.Up * Headroom;
        eye = Object.LocalPoint(eye);
        end = Object.LocalPoint(end);
        foreach (var (min, max) in walls)
        {
            if (Crosses(eye, end - eye, min - sides, max + sides + above)) return true;
            var box = Bounds.FromCorners(min, max);
            if (!IsWall(box.Size) && IsRightBefore(eye, end, box)) return true;
        }
        return false;
    }

    static bool IsWall(Vector3 size) => size.Y > WallHeight && MathF.Max(size.X, size.Z) > WallLength;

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
