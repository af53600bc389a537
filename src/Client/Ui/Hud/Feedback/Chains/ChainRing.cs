/*
 * Draws a pulsing ring around a skill slot. QelChainHint keeps one per slot and calls Show with
 * the share of time left, or Hide. Show changes the opacity on each call but repaints only when
 * the share has moved enough, and Draw reads the stored share.
 */
namespace Qel;

/// <summary>The red ring that runs out around a skill which would follow the open chain.</summary>
sealed class ChainRing
{
    /// <summary>How far it reaches beyond its slot.</summary>
    const float RingReach = 7;
    /// <summary>
    /// Of the 3.7 s window this is about 0.03 s, so the arc is redrawn some 34 times a second at
    /// most.
    /// </summary>
    const float LeastChange = 0.008f;
    static readonly Colour RingColour = Colour.FromBytes(255, 58, 42);

    readonly Element slot;
    readonly Element ring = new()
    {
        Name = "qel-chain-ring", IgnoresPointer = true, Displayed = false, Style = { Position = Placement.Absolute, Inset = -RingReach },
    };
    float drawn = -1;

    public ChainRing(Element slot)
    {
        this.slot = slot;
        ring.AddPaintStep(Draw);
    }

    public void Show(float left)
    {
        if (ring.Parent != slot) slot.Add(ring);
        else if (!ring.Displayed) ring.BringToFront();
        ring.Displayed = true;
        ring.Style.Opacity = 0.78f + 0.22f * (float)Math.Sin(7.5 * Clock.UnscaledTime);
        if (MathF.Abs(left - drawn) <= LeastChange) return;
        drawn = left;
        ring.Repaint();
    }

    public void Hide() => ring.Displayed = false;

    void Draw(Brush brush)
    {
        var area = ring.ContentArea;
        var across = MathF.Min(area.Width, area.Height);
        if (across <= 2 * RingReach + 8) return;
        // A slot of 60 gives 74 across and a radius of 31.5, just outside the slot's half width of
        // 30.
        var radius = across / 2 - RingReach + 1.5f;
        brush.Dial(area.Centre, radius, 1, 1.6f * RingReach, RingColour.WithAlpha(0.38f));
        brush.Dial(area.Centre, radius, 1, 2, RingColour.WithAlpha(0.9f));
        brush.Dial(area.Centre, radius, drawn, 4.5f, Colour.Lerp(RingColour, Colour.White, 0.35f), LineCap.Round);
    }
}
