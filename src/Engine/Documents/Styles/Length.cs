using System.Globalization;

namespace Diya;

/// <summary>A size or distance in a style: layout units, a share of the parent, or left to the layout.</summary>
public readonly struct Length : IEquatable<Length>
{
    enum Unit : byte { Auto, Units, Percent }

    readonly float value;
    readonly Unit unit;

    Length(float value, Unit unit)
    {
        this.value = value;
        this.unit = unit;
    }

    public static Length Auto => default;
    public static Length Zero => new(0, Unit.Units);
    // What follows from a size that is not known yet is no number, and left to the layout.
    public static Length Units(float value) => float.IsFinite(value) ? new(value, Unit.Units) : Auto;
    public static Length Percent(float value) => float.IsFinite(value) ? new(value, Unit.Percent) : Auto;

    public bool IsAuto => unit == Unit.Auto;
    public bool IsPercent => unit == Unit.Percent;
    /// <summary>The number as written: 50 for 50 %.</summary>
    public float Value => value;

    /// <summary>In layout units; not a number when it is left to the layout, or a share of something unknown.</summary>
    public float Of(float whole) => unit switch { Unit.Units => value, Unit.Percent => value / 100 * whole, _ => float.NaN };

    /// <summary>Between two lengths of one unit; other pairs jump.</summary>
    public static Length Lerp(Length a, Length b, float share) =>
        CanLerp(a, b) ? new(a.value + (b.value - a.value) * share, b.value == 0 ? a.unit : b.unit) : b;

    public static bool CanLerp(Length a, Length b) => !a.IsAuto && !b.IsAuto && (a.unit == b.unit || a.value == 0 || b.value == 0);

    public static implicit operator Length(float units) => Units(units);

    public static bool operator ==(Length a, Length b) => a.Equals(b);
    public static bool operator !=(Length a, Length b) => !a.Equals(b);
    public bool Equals(Length other) => unit == other.unit && value.Equals(other.value);
    public override bool Equals(object? other) => other is Length length && Equals(length);
    public override int GetHashCode() => HashCode.Combine(value, unit);
    public override string ToString() => unit switch
    {
        Unit.Auto => "auto",
        Unit.Percent => value.ToString(CultureInfo.InvariantCulture) + "%",
        _ => value.ToString(CultureInfo.InvariantCulture) + "px",
    };
}
