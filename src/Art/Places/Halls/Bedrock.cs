namespace Diya.Art;

/// <summary>The rock that a hall was cut from: it goes on where a wall gives way to a camera behind it.</summary>
static class Bedrock
{
    /// <summary>In metres: how far the ground is even enough for a camera, and where the rock closes above it.</summary>
    const float Ledge = 12, End = 16, Cell = 4;
    /// <summary>Below the floors of the halls, so that none shines through.</summary>
    const float Depth = 0.04f, Roughness = 0.9f;

    /// <param name="half">Of the hall's size along X and Z.</param>
    /// <param name="all">The halls of the place, of which one may lie behind an arch.</param>
    public static void Build(Shape shape, HallPlan hall, Vector2 half, HallPlan[] all, Colour stone)
    {
        var dice = new Random(5);
        var columns = Lines(half.X, opensLow: false, opensHigh: false);
        var rows = Lines(half.Y, hall.OpensSouth, hall.OpensNorth);
        for (var column = 1; column < columns.Length; column++)
            for (var row = 1; row < rows.Length; row++)
            {
                var (left, right, near, far) = (columns[column - 1], columns[column], rows[row - 1], rows[row]);
                if (left >= -half.X && right <= half.X && near >= -half.Y && far <= half.Y) continue;
                Facet(At(left, near), At(left, far), At(right, near));
                Facet(At(right, near), At(left, far), At(right, far));
            }

        if (hall.OpensSouth) Close(-1);
        if (hall.OpensNorth) Close(1);

        // Beside an arch the rock of the next hall goes on. Where that is narrower, beyond it is nothing, and the rock stands upright.
        void Close(int side)
        {
            var z = side * (half.Y + HallPlan.HalfWall);
            if (!all.Any(next => next.Size.X < hall.Size.X && next.Frame.Contains(new(hall.Position.X, hall.Position.Z + z + side * Cell)))) return;
            foreach (var away in (float[])[0, Cell, 2 * Cell, Ledge])
                foreach (var aside in (float[])[-1, 1])
                {
                    float near = aside * (half.X + away), far = aside * (half.X + away + Cell), top = hall.Height + 2;
                    shape.Paint((stone * dice.Between(0.42f, 0.56f)).WithAlpha(1));
                    shape.Face(new(near, -Depth, z), new(near, top, z), new(far, top, z), new(far, -Depth, z), new(0, 0, -side));
                }
        }

        void Facet(Vector3 a, Vector3 b, Vector3 c)
        {
            shape.Paint((stone * dice.Between(0.42f, 0.56f)).WithAlpha(1));
            shape.Facet((a + b + c) / 3 + new Vector3(a.X, 0, a.Z) - Vector3.Up * 100, a, b, c);
        }

        Vector3 At(float x, float z)
        {
            var beyond = MathF.Max(MathF.Abs(x) - half.X, MathF.Abs(z) - half.Y);
            // Even below the wall: in an arch it would stick out of the floor.
            var rough = Roughness * Maths.Clamp01((beyond - HallPlan.HalfWall) / (Cell - HallPlan.HalfWall));
            var rise = beyond > Ledge ? hall.Height + 2 : rough * Noise.At(x / 64 + 0.5f, z / 64 + 0.5f, 16, 2, 7);
            return new(x, rise - Depth, z);
        }
    }

    /// <summary>Where the rock has its corners along one side. An end that opens into another hall has rock below its wall alone.</summary>
    static float[] Lines(float half, bool opensLow, bool opensHigh)
    {
        float[] beyond = [Cell, 2 * Cell, Ledge, End], sill = [HallPlan.HalfWall];
        var inside = Enumerable.Range(0, (int)(2 * half / Cell) + 1).Select(i => i * Cell - half);
        return
        [
            .. (opensLow ? sill : beyond).Reverse().Select(away => -half - away), .. inside, .. (opensHigh ? sill : beyond).Select(away => half + away),
        ];
    }
}
