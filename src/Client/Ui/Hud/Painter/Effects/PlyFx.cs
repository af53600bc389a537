using System.Globalization;

namespace Qel;

/// <summary>An effect as the HUD shows it. Its times are seconds.</summary>
/// <param name="pos">Its place in the list that the server knows.</param>
public sealed record PlyFx(int id, string name, float length, int pos)
{
    const float Minute = 60, Hour = 3600, DayS = 86_400;

    static readonly int[] PaidIds = [220082, 221112];

    public bool removable;
    public float left;
    public int stack = 1;
    public Picture? sprite;

    public bool IsEndless => length <= 0;
    public bool IsLong => length >= Hour;
    public bool IsPaid => PaidIds.Contains(id) || name.Contains("Tikoy") || name.Contains("Auto Loot Detector") || length >= DayS;

    /// <summary>By which rows are sorted: what ends first comes first, what never ends last.</summary>
    public float Urgency => IsEndless ? float.PositiveInfinity : left;

    public string Remaining => IsEndless ? "" : left switch
    {
        >= DayS => $"{(long)(left / DayS)}d",
        >= Hour => $"{(int)(left / Hour)}h",
        >= Minute => $"{MathF.Ceiling(left / Minute)}m",
        >= 10 => $"{MathF.Ceiling(left)}",
        _ => left.ToString("0.0", CultureInfo.InvariantCulture),
    };
}
