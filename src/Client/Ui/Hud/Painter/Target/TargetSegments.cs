namespace Qel;

/// <summary>A great health as a stack of equal bars, of which the top one drains first.</summary>
/// <param name="Left">With the one that drains now.</param>
/// <param name="Fill">A share of that one.</param>
public readonly record struct TargetSegments(int Bars, int Left, double Fill)
{
    public int Lost => Bars - Left;

    public static TargetSegments Of(HudTarget target, float hpPerBar, int maxBars)
    {
        double most = Math.Max(target.HpMax, 1);
        var bars = hpPerBar <= 0 ? 1 : (int)Math.Clamp(Math.Ceiling(most / hpPerBar), 1, Math.Max(maxBars, 1));
        // Counted in whole points, so that a health on the border of two bars fills the lower one.
        var inBars = Math.Round(most * Math.Clamp(target.Hp, 0, 1)) * bars / most;
        var left = Math.Clamp((int)Math.Ceiling(inBars), 1, bars);
        return new(bars, left, inBars - (left - 1));
    }
}
