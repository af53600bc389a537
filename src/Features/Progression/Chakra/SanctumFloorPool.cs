/*
 * Paints an oval of six colour stops from pale gold to a rim that fades to nothing. The owner sets
 * Tint, Flare and Gain and then calls Repaint, as the setters don't.
 */
namespace Qel;

/// <summary>The breathing pool of gold light on which the figure sits. In a flare its rim takes a chakra's colour.</summary>
public sealed class SanctumFloorPool : Element
{
    public static readonly Colour GoldPale = new(1, 0.89f, 0.561f), Gold = new(0.89f, 0.737f, 0.467f);

    const int SEG = 64;
    /// <summary>
    /// At full flare the rim is 55% Tint, and the stop at 0.72 half of that, 27.5%.
    /// </summary>
    const float FlarePeakMix = 0.55f;

    public SanctumFloorPool()
    {
        IgnoresPointer = true;
        AddPaintStep(Draw);
    }

    public Colour Tint { get; set; } = Gold;
    public float Gain { get; set; } = 1;
    /// <summary>From 0 to 1.</summary>
    public float Flare { get; set; }

    void Draw(Brush brush)
    {
        var radii = ContentArea.Size / 2;
        // Too small to show, as before the first layout.
        if (radii.X < 8 || radii.Y < 2) return;
        // Calm motion holds the breath at time 0, so the light is steady.
        var light = Gain * QelHudFx.Breath(CalmMotion.IsOn ? 0 : Clock.UnscaledTime, seed: 0);
        var mix = FlarePeakMix * Flare;
        var rim = Colour.Lerp(Gold, Tint, mix);
        // Gain can pass 1 in a flare, so Stop clamps each alpha.
        brush.Mesh().Oval(ContentArea.Centre, radii, SEG,
            Stop(0, GoldPale, 0.10f),
            Stop(0.34f, Colour.Lerp(GoldPale, Gold, 0.45f), 0.19f),
            Stop(0.58f, Colour.Lerp(GoldPale, Gold, 0.8f), 0.35f),
            Stop(0.72f, Colour.Lerp(Gold, Tint, mix / 2), 0.51f),
            Stop(0.87f, rim, 0.23f),
            Stop(1, rim, 0));

        (float, Colour) Stop(float radius, Colour colour, float alpha) => (radius, colour.WithAlpha(Maths.Clamp01(light * alpha)));
    }
}
