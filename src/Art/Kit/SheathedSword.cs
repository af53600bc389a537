/*
 * Draws a sword and its sheath as two separate pictures. Both public methods move the origin to
 * the middle of the area's top edge, so x = 0 is the upright axis and y counts downwards. Only the
 * area's height stretches the drawing, by way of the tip; the widths are fixed numbers. Parts go
 * on from back to front.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The sword of the lock screen, point down, and the sheath that it is drawn from.</summary>
static class SheathedSword
{
    /// <summary>Where the hilt ends and the blade begins.</summary>
    const float Guard = 270;

    static readonly Colour Lacquer = Hex("#54191F"), Shadow = Hex("#1A0B0C");

    public static void DrawSword(Sketch sketch, SKRect area) => sketch.Shifted(area.MidX, area.Top, () =>
    {
        // Blade and grip come first, for the guard hides their ends: the blade starts at 260 and
        // the grip stops at 240, while the guard spans 222 to 284 on the axis.
        DrawBlade(sketch, area.Height);
        DrawGrip(sketch);

        using var guard = SKPath.ParseSvgPathData(
            "M0 222C26 240 70 244 104 230C116 224 122 212 118 198C140 214 138 250 108 262C80 272 40 268 0 284"
            + "C-40 268-80 272-108 262C-138 250-140 214-118 198C-122 212-116 224-104 230C-70 244-26 240 0 222Z");
        sketch.Fill(guard, Tone.Down(guard.Bounds, GoldHi, Gold, Bronze));
        sketch.Line(guard, Ink);
        sketch.Diamond(0, 253, 20, Ink);
        sketch.Diamond(0, 253, 15, Hex("#C8402F"));
        Ornaments.DrawLotus(sketch, 0, 72, 62);
    });

    public static void DrawSheath(Sketch sketch, SKRect area) => sketch.Shifted(area.MidX, area.Top, () =>
    {
        var tip = area.Height - 2;
        using var sheath = SKPath.ParseSvgPathData($"M-50 0H50L45 {tip - 110}Q42 {tip - 40} 0 {tip}Q-42 {tip - 40} -45 {tip - 110}Z");
        sketch.Fill(sheath, Round(50, Lacquer, Hex("#7A262C"), Shadow));
        sketch.Within(sheath, () =>
        {
            // The pattern comes before the bands, which cover it; the clip trims their width of
            // 100 to the taper.
            Ornaments.DrawJaali(sketch, sheath.Bounds, Gold.WithAlpha(0.14f), step: 32);
            foreach (var (top, height) in new[] { (0, 48), (58, 8), (tip - 138, 8), (tip - 120, 120) })
                sketch.Fill(SKRect.Create(-50, top, 100, height), Round(50, GoldLow, GoldHi, Bronze));
        });
        sketch.Line(sheath, Ink);
        sketch.Diamond(0, tip - 78, 16, Lacquer);
    });

    static void DrawBlade(Sketch sketch, float tip)
    {
        // The shoulders lie 80 above the tip, so an area must be higher than 340, or the outline
        // folds back.
        using var blade = SKPath.ParseSvgPathData($"M-36 {Guard - 10}H36L32 {tip - 80}L0 {tip}L-32 {tip - 80}Z");
        var steel = Hex("#B3BECB");
        var gleam = Hex("#F4F7FB");
        var shade = Hex("#7D8896");
        // The two middle stops nearly touch: on a blade 72 wide the change takes about 1.4, which
        // gives a sharp ridge.
        sketch.Fill(blade, Tone.Across(blade.Bounds, (0, steel), (0.49f, gleam), (0.51f, shade), (1, steel)));
        for (var i = 0; i < 4; i++) sketch.Diamond(0, Guard + 50 + i * 44, 12 - 2 * i, GoldLow);
    }

    static void DrawGrip(Sketch sketch)
    {
        var grip = new SKRect(-21, 74, 21, 240);
        sketch.Fill(grip, Round(21, Lacquer, Hex("#8A3036"), Shadow), radius: 10);
        sketch.Within(grip, () =>
        {
            // Bars of 60 overshoot the grip's width of 42 and are clipped; y runs from 96 to 222,
            // which makes eight.
            for (var y = grip.Top + 22; y < grip.Bottom; y += 18) sketch.Turned(0, y, -16, () => sketch.Bar(-30, 0, 60, 3, GoldLow));
        });
        sketch.Fill(new SKRect(-28, 66, 28, 86), Round(28, GoldLow, GoldHi, Bronze), radius: 6);
    }

    /// <summary>Lit from the left, as something round about the upright axis is.</summary>
    static Tone Round(float radius, Colour left, Colour gleam, Colour right) =>
        Tone.Across(new(-radius, 0, radius, 1), (0, left), (0.32f, gleam), (1, right));
}
