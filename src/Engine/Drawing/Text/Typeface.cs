using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Diya;

/// <summary>A typeface with what it takes to shape and paint its glyphs. Lengths are shares of the font size.</summary>
sealed class Typeface
{
    readonly SKFont font;
    readonly Lazy<Font> shaper;

    /// <param name="slanted">Whether upright letters are leaned over, for want of real italics.</param>
    /// <param name="thickened">Whether thin letters are made bold, for want of real bold ones.</param>
    public Typeface(SKTypeface skia, bool slanted, bool thickened = false)
    {
        Skia = skia;
        IsBold = skia.FontWeight >= 600;
        font = new(skia, 1000)
        {
            Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, SkewX = slanted ? -0.2f : 0, Embolden = thickened,
        };
        shaper = new(() => MakeShaper(skia));
        var metrics = font.Metrics;
        var height = (metrics.Descent - metrics.Ascent) / 1000;
        var capitals = (metrics.CapHeight > 0 ? metrics.CapHeight : -metrics.Ascent * 0.75f) / 1000;
        // The line is centred on its capitals, so that captions in different typefaces stand level.
        Ascent = (height + capitals) / 2;
        Descent = (height - capitals) / 2;
        CapitalHeight = capitals;
        UnitsPerEm = skia.UnitsPerEm;
    }

    public SKTypeface Skia { get; }
    public bool IsBold { get; }
    public float Ascent { get; }
    public float Descent { get; }
    public float CapitalHeight { get; }
    public int UnitsPerEm { get; }
    public Font Shaper => shaper.Value;

    public bool Has(int character) => font.ContainsGlyph(character);

    /// <summary>The font at a size, until the next call.</summary>
    public SKFont At(float size)
    {
        font.Size = size;
        return font;
    }

    static Font MakeShaper(SKTypeface skia)
    {
        using var blob = skia.OpenStream(out var index).ToHarfBuzzBlob();
        var font = new Font(new Face(blob, index));
        font.SetFunctionsOpenType();
        return font;
    }
}
