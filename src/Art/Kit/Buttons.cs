/*
 * Draws the grounds of buttons and the ornament beside captions. Notched builds the plaque with
 * bitten corners, which DrawGold and the private Draw then fill, outline and light along the upper
 * edge. DrawQuiet, DrawDanger and DrawOff differ only in the colours and light that they hand to
 * Draw. DrawWing and DrawTool work without a plaque.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>Buttons have no round corners: a quarter circle is bitten off each.</summary>
static class Buttons
{
    /// <summary>
    /// The path belongs to the caller, who has to dispose it.
    /// </summary>
    public static SKPath Notched(SKRect area, float notch = 10)
    {
        // A notch over half the shorter side would make neighbouring bites overlap. An area of 30
        // by 12 cuts a notch of 10 down to 6, which leaves its left and right sides no straight
        // part.
        notch = MathF.Min(notch, MathF.Min(area.Width, area.Height) / 2);
        using var shape = new SKPathBuilder();
        // The outline runs clockwise and the arcs against it, which puts their centres on the
        // corners and bends them inwards. Clockwise arcs would give ordinary round corners.
        void Bite(float x, float y) => shape.ArcTo(notch, notch, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, x, y);
        shape.MoveTo(area.Left + notch, area.Top);
        shape.LineTo(area.Right - notch, area.Top);
        Bite(area.Right, area.Top + notch);
        shape.LineTo(area.Right, area.Bottom - notch);
        Bite(area.Right - notch, area.Bottom);
        shape.LineTo(area.Left + notch, area.Bottom);
        Bite(area.Left, area.Bottom - notch);
        shape.LineTo(area.Left, area.Top + notch);
        Bite(area.Left + notch, area.Top);
        shape.Close();
        return shape.Detach();
    }

    /// <summary>A gold button stands over a lamp; while it is pressed the lamp is covered.</summary>
    public static void DrawGold(Sketch sketch, SKRect area, bool lit)
    {
        using var plaque = Notched(area);
        // The glow has to lie under the plaque. It reaches 0.55 of the width to either side, so a
        // button 200 wide shows 10 of it past each end.
        if (lit) sketch.Pool(area.MidX, area.Bottom + 4, area.Width * 0.55f, 36, Ember.WithAlpha(0.5f));
        sketch.Shadow(plaque, 8, 6, Colour.Black.WithAlpha(0.6f));
        sketch.Fill(plaque, Tone.Down(area, (0, Hex("#F4DA9A")), (0.35f, Hex("#E6BE6C")), (0.75f, Hex("#CD9A48")), (1, Hex("#B07C36"))));
        // The same outline, moved down by 2 and clipped to the plaque, leaves a bright line just
        // inside the upper edge.
        sketch.Within(plaque, () => sketch.Shifted(0, 2, () => sketch.Line(plaque, Hex("#FFF1CC", 0.9f))));
        using (var inner = Notched(SKRect.Inflate(area, -8, -8), 8)) sketch.Line(inner, Hex("#5A3614", 0.42f));
        sketch.Line(plaque, Hex("#4A2C12"));
    }

    /// <summary>A small diamond and a line that fades away from the caption, towards the left (-1) or right (1).</summary>
    public static void DrawWing(Sketch sketch, SKRect area, int way)
    {
        // With way -1 and an area from 100 to 300, the diamond sits at 292 and the line runs from
        // 276 to 100, fading as it goes.
        float start = way < 0 ? area.Right : area.Left, end = way < 0 ? area.Left : area.Right;
        sketch.Diamond(start + way * 8, area.MidY, 7, Ink.WithAlpha(0.72f));
        var from = start + way * 24;
        // The bar needs its left end first, whereas the tone keeps the direction from the diamond
        // outwards.
        sketch.Bar(MathF.Min(from, end), area.MidY - 1, MathF.Max(0, MathF.Abs(end - from)),
            2, Tone.Along(new(from, 0), new(end, 0), Ink.WithAlpha(0.55f), Ink.WithAlpha(0)));
    }

    public static void DrawQuiet(Sketch sketch, SKRect area) =>
        Draw(sketch, area, Hex("#2A211A", 0.94f), Hex("#15100D", 0.94f), Edge.WithAlpha(0.95f), 0.07f);
    public static void DrawDanger(Sketch sketch, SKRect area) =>
        Draw(sketch, area, Hex("#6E231F", 0.96f), Hex("#3E1412", 0.96f), Hex("#D8665A", 0.9f), 0.07f);
    public static void DrawOff(Sketch sketch, SKRect area) =>
        Draw(sketch, area, Hex("#1A1512", 0.8f), Hex("#14100D", 0.8f), Brass.WithAlpha(0.20f), 0);

    /// <summary>
    /// The inset of 1 leaves room for the outline inside the area. A light of 0, as DrawOff passes,
    /// leaves out the highlight.
    /// </summary>
    static void Draw(Sketch sketch, SKRect area, Colour top, Colour foot, Colour line, float light)
    {
        using var plaque = Notched(SKRect.Inflate(area, -1, -1));
        sketch.Fill(plaque, Tone.Down(area, top, foot));
        sketch.Line(plaque, line);
        if (light > 0) sketch.Within(plaque, () => sketch.Shifted(0, 3, () => sketch.Line(plaque, Colour.White.WithAlpha(light))));
    }

    /// <summary>The round button of the tools beside the world.</summary>
    public static void DrawTool(Sketch sketch, SKRect area, bool active)
    {
        var radius = MathF.Min(area.Width, area.Height) / 2;
        // The light sits 0.3 of the radius above the middle, so the lowest point is 1.3 radii
        // away, just where the dark tone is reached.
        sketch.Disc(area.MidX, area.MidY, radius, Tone.Around(new(area.MidX, area.MidY - radius * 0.3f), radius * 1.3f,
            (0, Hex(active ? "#6A4622" : "#2A211B", 0.90f)), (1, Hex(active ? "#2E1A10" : "#0D0A08", 0.88f))));
        sketch.Ring(area.MidX, area.MidY, radius - 1, active ? Gold : Edge.WithAlpha(0.9f));
    }
}
