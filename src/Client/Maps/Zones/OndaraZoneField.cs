namespace Qel;

/// <summary>Tells for any point of a map which named zones it lies in, and how far it is from the edge of the safe area.</summary>
public sealed class OndaraZoneField
{
    public const int DistanceBias = 128;
    public const string Safe = "safe", Indoor = "indoor";

    public sealed class Layer
    {
        public string? name;
        public int cells;
        /// <summary>One for each cell, row by row, the least significant first.</summary>
        public byte[]? bits;
    }

    public string? mapName;
    public int mapId;
    public int grid = 1024;
    public float cellSize = 1.2f;
    public Vector3 origin;
    /// <summary>Rows count from the far edge.</summary>
    public bool flipZ = true;
    public Layer[] layers = [];
    public int distanceDownsample = 4;
    /// <summary>In cells, plus <see cref="DistanceBias"/>; below that inside.</summary>
    public byte[]? safeDistance;

    Vector3? runtimeOrigin;

    public Vector3 ActiveOrigin => runtimeOrigin ?? origin;
    public bool HasDistanceField => safeDistance is { Length: > 0 };

    public void SetRuntimeOrigin(Vector3 o) => runtimeOrigin = o;
    public void ClearRuntimeOrigin() => runtimeOrigin = null;

    /// <summary>False off the grid.</summary>
    public bool WorldToCell(Vector3 point, out int x, out int z)
    {
        static int Whole(float cells) => float.IsFinite(cells) ? (int)MathF.Floor(cells) : int.MinValue;
        var off = point - ActiveOrigin;
        (x, z) = (Whole(off.X / cellSize), Flipped(Whole(off.Z / cellSize)));
        return IsOnGrid(x, z);
    }

    public Vector3 CellToWorld(int x, int z) => ActiveOrigin + new Vector3(x + 0.5f, 0, Flipped(z) + 0.5f) * cellSize;

    public Layer? GetLayer(string name)
    {
        foreach (var layer in layers)
            if (string.Equals(layer.name, name, StringComparison.OrdinalIgnoreCase)) return layer;
        return null;
    }

    public bool Contains(Layer? layer, int x, int z)
    {
        var cell = x + z * grid;
        return layer?.bits is { } bits && IsOnGrid(x, z) && cell >> 3 < bits.Length && (bits[cell >> 3] >> (cell & 7) & 1) != 0;
    }

    public bool Contains(Layer? layer, Vector3 point) => WorldToCell(point, out var x, out var z) && Contains(layer, x, z);
    public bool IsSafe(Vector3 point) => Contains(GetLayer(Safe), point);

    /// <summary>In metres, negative inside; infinite without a distance field.</summary>
    public float SignedDistanceToSafe(Vector3 point)
    {
        if (!HasDistanceField) return float.PositiveInfinity;
        var cell = (point - ActiveOrigin) / cellSize;
        float x = cell.X / distanceDownsample - 0.5f, z = (flipZ ? grid - 1 - cell.Z : cell.Z) / distanceDownsample - 0.5f;
        int u = (int)MathF.Floor(x), v = (int)MathF.Floor(z);
        return cellSize * Maths.Lerp(Maths.Lerp(Tap(u, v), Tap(u + 1, v), x - u), Maths.Lerp(Tap(u, v + 1), Tap(u + 1, v + 1), x - u), z - v);
    }

    /// <summary>1 from <paramref name="fade"/> metres inside on, 0.5 on the edge, 0 as far outside.</summary>
    public float SafeBlend(Vector3 point, float fade) => fade > 0 && SignedDistanceToSafe(point) is var away && float.IsFinite(away)
        ? Maths.Clamp01(1 - (away + fade) / (2 * fade))
        : IsSafe(point) ? 1 : 0;

    int Flipped(int z) => flipZ ? grid - 1 - z : z;
    bool IsOnGrid(int x, int z) => x >= 0 && z >= 0 && x < grid && z < grid;

    float Tap(int u, int v)
    {
        var side = Math.Max(1, grid / Math.Max(1, distanceDownsample));
        var index = Math.Clamp(u, 0, side - 1) + Math.Clamp(v, 0, side - 1) * side;
        return index < safeDistance!.Length ? safeDistance[index] - DistanceBias : DistanceBias;
    }
}
