using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The moving parts in the seal of the waiting screens.</summary>
static class WaitingSeal
{
    /// <summary>A wreath of beads, with a diamond at each quarter.</summary>
    public static void DrawBeads(Sketch sketch, SKRect area)
    {
        const int Beads = 40;
        var radius = MathF.Min(area.Width, area.Height) / 2;
        for (var i = 0; i < Beads; i++)
        {
            var isQuarter = i % (Beads / 4) == 0;
            sketch.Turned(area.MidX, area.MidY, i * 360f / Beads, () =>
            {
                if (isQuarter) sketch.Diamond(0, -radius * 0.94f, radius * 0.055f, Gold);
                else sketch.Disc(0, -radius * 0.94f, radius * 0.014f, Gold.WithAlpha(0.6f));
            });
        }
    }

    /// <summary>A whole ring, from ember at the top round to bright gold. It is cut into shares, so it is made of pixels.</summary>
    static Texture Ring()
    {
        const int Size = 256;
        const float Radius = 0.9f, HalfWidth = 0.055f, Soft = 3f / Size;
        var pixels = new Colour[Size * Size];
        for (var i = 0; i < pixels.Length; i++)
        {
            var at = new Vector2(i % Size + 0.5f, i / Size + 0.5f) * (2f / Size) - Vector2.One;
            var round = Maths.Repeat(MathF.Atan2(at.X, at.Y) / MathF.Tau, 1);
            var cover = Maths.Clamp01((HalfWidth - MathF.Abs(at.Length - Radius)) / Soft);
            pixels[i] = Colour.Lerp(Hex("#D98A3A"), GoldHi, round).WithAlpha(cover);
        }
        return Texture.FromPixels(Size, Size, pixels);
    }

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker("loader/ring", _ => Ring());
}
