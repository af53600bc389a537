using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>Glyphs struck in metal or cut from stone: for items, skills and seals.</summary>
static class Reliefs
{
    public static void Draw(Sketch sketch, string icon, SKRect area, Colour material)
    {
        if (Icons.Path(icon) is not { } glyph) return;
        OnGrid(sketch, area, () =>
        {
            sketch.Shadow(glyph, 1, 0.9f, Colour.Black.WithAlpha(0.75f));
            Colour light = Colour.Lerp(material, GoldHi, 0.70f), middle = Colour.Lerp(material, Hex("#FFF6E0"), 0.12f),
                dark = Colour.Lerp(material, Hex("#1A0D12"), 0.58f);
            sketch.Fill(glyph, Tone.Along(new(4, 1), new(17, 23), (0, light), (0.42f, middle), (1, dark)));
            sketch.Within(glyph, () =>
            {
                // Lit from the upper left: a light inner edge there, a dark one opposite, and a gleam across.
                sketch.Shifted(0.42f, 0.46f, () => sketch.Line(glyph, Colour.White.WithAlpha(0.62f), 1));
                sketch.Shifted(-0.40f, -0.46f, () => sketch.Line(glyph, Hex("#12070A", 0.55f), 1));
                sketch.Fill(new SKRect(0, 0, 24, 24), Tone.Along(new(0, 0), new(24, 24),
                    (0.30f, Colour.White.WithAlpha(0)), (0.40f, Colour.White.WithAlpha(0.30f)), (0.47f, Colour.White.WithAlpha(0))));
            });
        });
    }

    /// <summary>The plain glyph in one colour.</summary>
    public static void DrawIcon(Sketch sketch, string icon, SKRect area, Colour colour)
    {
        if (Icons.Path(icon) is { } glyph) OnGrid(sketch, area, () => sketch.Fill(glyph, colour));
    }

    static void OnGrid(Sketch sketch, SKRect area, Action draw)
    {
        var size = MathF.Min(area.Width, area.Height);
        sketch.Shifted(area.MidX - size / 2, area.MidY - size / 2, () =>
        {
            sketch.Canvas.Scale(size / Icons.Grid);
            draw();
        });
    }
}
