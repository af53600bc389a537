/*
 * Scatters a set of light specks over the host once, then moves them by the clock alone. Each Mote
 * holds its own fixed period, phase, sway and peak, so Tick works out opacity and place afresh
 * from the time it is given and keeps no state between frames. Without a host there are no motes.
 */
namespace Qel;

/// <summary>Pale and warm lights that drift up over the picture; the larger, the fainter.</summary>
sealed class LoaderMotes
{
    const int Count = 24, Seed = 29;

    /// <param name="peak">Its greatest opacity.</param>
    /// <param name="rise">The share of the host's height that it travels.</param>
    sealed record Mote(Element el, float period, float phase, float sway, float swayHz, float rise, float peak);

    readonly Element? host;
    readonly Mote[] motes;

    public LoaderMotes(Element? host)
    {
        this.host = host;
        // The fixed seed repeats the same scatter. All motes share these dice, so an added or
        // moved Roll changes those that follow.
        var dice = new Random(Seed);
        motes = host is null ? [] : [.. Enumerable.Range(0, Count).Select(i => Scatter(host, i % 4 == 0, dice))];
    }

    static Mote Scatter(Element host, bool isPale, Random dice)
    {
        float Roll(float from, float span) => from + span * dice.NextSingle();
        var size = Roll(14, 26);
        var element = Speck.Add(host, size, Roll(0, 100), Roll(38, 66), "ld-mote", isPale ? "ld-mote--pale" : "ld-mote--warm");
        // Size 14 peaks at 0.85, and a size near 40 at about 0.35.
        return new(element, Roll(9, 9), Roll(0, 20), Roll(18, 46), Roll(0.12f, 0.25f), Roll(0.4f, 0.35f), 0.85f - 0.5f * (size - 14) / 26);
    }

    public void Tick(float time)
    {
        if (CalmMotion.IsOn || host?.Box.Height is not (> 0 and var height)) return;
        foreach (var mote in motes)
        {
            // Share of the climb done: phase 5, time 10 and period 12 give 1.25, so 0.25 of the
            // second climb.
            var way = (mote.phase + time) / mote.period % 1;
            var flicker = 0.78f + 0.22f * MathF.Sin(2.3f * time + 3.1f * mote.phase);
            mote.el.Style.Opacity = flicker * mote.peak * Speck.Light(way, litAt: 0.18f, dimsAt: 0.62f);
            var aside = mote.sway * MathF.Sin(mote.phase + mote.swayHz * time * MathF.Tau);
            mote.el.Style.Translate = new Vector2(aside, -mote.rise * way * height);
        }
    }
}
