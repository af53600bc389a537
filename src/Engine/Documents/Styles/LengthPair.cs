namespace Diya;

/// <summary>Two lengths: across and down.</summary>
public readonly record struct LengthPair(Length X, Length Y)
{
    public static LengthPair Centre => new(Length.Percent(50), Length.Percent(50));

    /// <summary>In layout units, for an area of that size; what is left open counts as 0.</summary>
    public Vector2 Of(Vector2 whole) => new(X.IsAuto ? 0 : X.Of(whole.X), Y.IsAuto ? 0 : Y.Of(whole.Y));

    public static implicit operator LengthPair(Vector2 units) => new(units.X, units.Y);
}
