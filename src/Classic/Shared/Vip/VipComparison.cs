namespace Selvane;

/// <summary>Two neighbouring levels of patronage, side by side.</summary>
public sealed class VipComparison
{
    /// <summary>The lower one.</summary>
    public int levDisplay { get; private set; } = 1;

    static IReadOnlyDictionary<int, Vip> Levels => SelvaneVip.Instance?.GetVips ?? new Dictionary<int, Vip>();

    public Vip? Left => Levels.GetValueOrDefault(levDisplay);
    public Vip? Right => Levels.GetValueOrDefault(levDisplay + 1);

    public bool HasPrevious => levDisplay > 1;
    public bool HasNext => levDisplay < Levels.Count - 1;

    public void Turn(int by) => levDisplay = Math.Max(1, Math.Min(levDisplay + by, Levels.Count - 1));

    /// <summary>The table may have grown shorter.</summary>
    public void Fit()
    {
        if (levDisplay >= Levels.Count) levDisplay = 1;
    }
}
