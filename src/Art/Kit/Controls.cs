/*
 * Paints bar fills, ticks and knobs straight into the rectangle given, and keeps nothing between
 * calls. Each method lays translucent or smaller shapes over a base, so the order of its calls
 * decides the look.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>Parts of controls that style sheets cannot draw: filled bars, knobs, ticks.</summary>
static class Controls
{
    /// <summary>The filled part of a bar: dark to bright, with gloss and a live edge at its end.</summary>
    public static void DrawFill(Sketch sketch, SKRect area, string dark, string bright)
    {
        Colour low = Hex(dark), high = Hex(bright);
        // The bright end goes only 35% of the way to the bright colour, which leaves the live edge
        // room to stand out.
        sketch.Fill(area, Tone.Across(area, (0, Colour.Lerp(low, Colour.Black, 0.35f)), (1, Colour.Lerp(low, high, 0.35f))));
        // Gloss takes the upper 46% and shade starts at 55%: on a bar 20 high they cover 0 to 9.2
        // and 11 to 20.
        var gloss = new SKRect(area.Left, area.Top, area.Right, area.Top + area.Height * 0.46f);
        sketch.Fill(gloss, Tone.Down(gloss, Colour.White.WithAlpha(0.30f), Colour.White.WithAlpha(0.03f)));
        var shade = new SKRect(area.Left, area.Top + area.Height * 0.55f, area.Right, area.Bottom);
        sketch.Fill(shade, Tone.Down(shade, Colour.Black.WithAlpha(0), Colour.Black.WithAlpha(0.30f)));
        // The limit on the left keeps the glow inside short fills: one from 0 to 20 glows over all
        // its 20, not from -26.
        var edge = new SKRect(MathF.Max(area.Left, area.Right - 46), area.Top, area.Right, area.Bottom);
        sketch.Fill(edge, Tone.Across(edge, (0, high.WithAlpha(0)), (1, high.WithAlpha(0.75f))));
        sketch.Bar(area.Right - 3, area.Top, 3, area.Height, Colour.Lerp(high, Colour.White, 0.7f));
    }

    public static void DrawCheck(Sketch sketch, SKRect area)
    {
        sketch.Fill(area, Tone.Down(area, Hex("#F3D68E"), Hex("#BE8A3E")), 4);
        Reliefs.DrawIcon(sketch, "CheckBold", SKRect.Inflate(area, -area.Width * 0.1f, -area.Height * 0.1f), Ink);
    }

    public static void DrawKnob(Sketch sketch, SKRect area, bool bright)
    {
        var radius = MathF.Min(area.Width, area.Height) / 2;
        // The gradient's centre lies above the middle, which makes the knob look lit from above.
        sketch.Disc(area.MidX, area.MidY, radius,
            Tone.Around(new(area.MidX, area.MidY - radius * 0.35f), radius * 1.5f, (0, GoldHi), (1, bright ? Gold : Brass)));
        if (bright) sketch.Ring(area.MidX, area.MidY, radius - 1, GoldHi);
    }
}
