using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>The light around a seated figure. Both pictures are white, and take their colour from a tint.</summary>
static class Sanctum
{
    const int Rays = 24;

    /// <summary>A mandala on the ground, as flat as its area.</summary>
    public static void DrawFloor(Sketch sketch, SKRect area)
    {
        sketch.Canvas.Save();
        sketch.Canvas.Scale(1, area.Height / area.Width);
        Ornaments.DrawMandala(sketch, area.MidX, area.MidX, area.Width / 2 - 2, Colour.White);
        sketch.Canvas.Restore();
    }

    /// <summary>A soft core with long and short rays in turn.</summary>
    public static void DrawAura(Sketch sketch, SKRect area)
    {
        var x = area.MidX;
        var y = area.MidY;
        var radius = MathF.Min(area.Width, area.Height) / 2;
        sketch.Pool(x, y, radius, radius, Colour.White.WithAlpha(0.75f));
        for (var ray = 0; ray < Rays; ray++)
        {
            var length = radius * (ray % 2 == 0 ? 0.5f : 0.38f);
            sketch.Turned(x, y, ray * 360f / Rays, () => sketch.Pool(0, -length, radius * 0.035f, length, Colour.White.WithAlpha(0.55f)));
        }
    }
}
