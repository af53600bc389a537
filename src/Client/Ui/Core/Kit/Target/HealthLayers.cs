namespace Qel;

/// <summary>A target's stack of health bars at this moment: the top one drains first, and a trail follows its fill more slowly.</summary>
public sealed class HealthLayers
{
    /// <summary>How many bars the whole health has; 0 before anything was shown.</summary>
    public int Bars { get; private set; }

    /// <summary>With the one that drains now: the number behind the "x".</summary>
    public int BarsLeft { get; private set; }

    /// <summary>Which bar drains now, counted from the top: the place of its colours.</summary>
    public int FromTop => Bars - BarsLeft;

    // Shares of one bar.
    public float Fill { get; private set; }
    public float Trail { get; private set; }

    /// <summary>Whether there is enough of a fill for a glow to ride on its end.</summary>
    public bool HasEdge => Fill > 0.002f;

    /// <summary>For another target, whose bar must not slide from where the last one's stood.</summary>
    public void Reset() => Bars = 0;

    /// <summary>Moves on by some seconds. Within a bar the fill slides; into another bar it jumps.</summary>
    public void Follow(float health, float healthMax, int bars, float seconds, float fillSpeed, float trailSpeed)
    {
        var inBars = healthMax > 0 ? (float)((double)health * bars / healthMax) : 0;
        var left = Math.Clamp((int)MathF.Ceiling(inBars), 1, bars);
        var fill = Maths.Clamp01(inBars - (left - 1));
        if (bars != Bars || left != BarsLeft)
        {
            Bars = bars;
            BarsLeft = left;
            Fill = fill;
            Trail = fill;
            return;
        }
        Fill = Maths.MoveTowards(Fill, fill, fillSpeed * seconds);
        Trail = MathF.Max(Fill, Trail - trailSpeed * seconds);
    }
}
