using static Qel.QelHudFx;

namespace Qel;

/// <summary>The one beat of all effects. It belongs to the UI as a whole: no window that closes can take it along.</summary>
static class FxTicker
{
    /// <summary>Seconds from one tick to the next.</summary>
    const double Beat = 0.033;

    /// <summary>A longer gap between two ticks counts as this long, so that nothing jumps after a hitch.</summary>
    const double LongestTick = 0.25;

    /// <summary>No eye tells finer steps of a glow apart, and a tick that stays on its step costs no painting.</summary>
    const float BreathLevels = 50;

    static readonly List<FxNode> nodes = [];
    static bool ticker;
    static double lastTick = -1;

    /// <summary>
    /// Has the ticker drive an element until it has left its panel: its opacity, when it only <paramref name="pulses"/>,
    /// or the colour of its ground, when it <paramref name="tints"/>. One that does not tint is painted again when its colour has changed.
    /// </summary>
    public static FxNode Register(Element el, Func<Colour>? colour, bool pulses, bool tints = false, float tintBase = 0.55f)
    {
        var node = new FxNode(el, colour, pulses, tints, tintBase);
        nodes.Add(node);
        EnsureTicker();
        return node;
    }

    /// <summary>Starts the beat, which also follows day and night, if no effect has done so yet.</summary>
    public static void EnsureTicker()
    {
        if (ticker) return;
        ticker = true;
        // Before the documents are styled, so that what a tick sets is drawn in the same frame.
        Engine.Each(FrameStep.Animation, static () =>
        {
            if (Clock.UnscaledTime - lastTick >= Beat) TickAll();
        });
    }

    public static void TickAll()
    {
        var now = Clock.UnscaledTime;
        var step = (float)(lastTick < 0 ? Beat : Math.Clamp(now - lastTick, 0, LongestTick));
        lastTick = now;
        FxNight.FollowTheSun(step);
        var calm = CalmMotion.IsOn;
        for (var i = nodes.Count - 1; i >= 0; i--)
        {
            var node = nodes[i];
            if (node.el.Panel is null) nodes.RemoveAt(i);
            else if (node.el.Resolved.Display != Display.None && !HiddenAbove(node.el) && !TryTick(node, step, calm)) nodes.RemoveAt(i);
        }
    }

    /// <summary>A colour source is some window's code; when it fails, its own glow stops and no other.</summary>
    static bool TryTick(FxNode node, float step, bool calm)
    {
        try
        {
            var breath = MathF.Round(Breath(Clock.UnscaledTime, node.seed) * BreathLevels) / BreathLevels;
            node.Tick(step, calm ? RestingBreath : Math.Clamp(breath, 0.35f, 0.98f));
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"The effect {node.el} failed", exception);
            return false;
        }
    }

    /// <summary>Whether anything above an element is not displayed, or invisible.</summary>
    public static bool HiddenAbove(Element el)
    {
        for (var above = el.Parent; above is not null; above = above.Parent)
            if (above.Resolved.Display == Display.None || above.Resolved.Visibility == Visibility.Hidden) return true;
        return false;
    }
}
