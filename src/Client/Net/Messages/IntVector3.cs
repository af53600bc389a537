namespace Selvane;

/// <summary>A place on a grid.</summary>
public readonly record struct IntVector3(int x, int y, int z)
{
    /// <summary>Drops the fractions.</summary>
    public IntVector3(Vector3 vector) : this((int)vector.X, (int)vector.Y, (int)vector.Z) { }

    public Vector3 ToVector3() => new(x, y, z);

    public override string ToString() => $"IntVector3({x}, {y}, {z})";
}
