/*
 * Draws a brass urn from SVG outlines and offers two gradient textures for the liquid in it. The
 * textures are only registered at start, and DrawFill paints one when its path is asked for. Draw
 * moves to the corner of the area and scales the grid to its size, so that all its later numbers
 * are grid units. It paints from back to front, each layer covering part of the one before.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The urn that all players feed, with a lotus on its belly.</summary>
static class BrassUrn
{
    /// <summary>The side of the square that its outlines are written for.</summary>
    const float Grid = 200;

    /// <summary>
    /// The outline mirrors itself about x = 100, as do the handles and bands: 74 answers 126, and
    /// 68 answers 132. Change both sides together.
    /// </summary>
    const string Body = "M74 38C80 52 78 60 68 66C18 88 30 152 84 168L80 180H120L116 168C170 152 182 88 132 66C122 60 120 52 126 38Z";
    const string Handles = "M72 52C36 34 14 66 42 94M128 52C164 34 186 66 158 94";
    const string Bands = "M50 79Q100 96 150 79M44 87Q100 105 156 87M58 154Q100 170 142 154";

    static readonly Colour outline = Hex("#1E1008");

    [OnLoad(StartStep.GameParts)]
    static void OfferFills()
    {
        Resources.AddMaker<Texture>("UIFx/urn_fill_red", static _ => DrawFill("#FFC48A", "#F24D38", "#7A1A14"));
        Resources.AddMaker<Texture>("UIFx/urn_fill_blue", static _ => DrawFill("#B4DCFF", "#5C8FFF", "#24388C"));
    }

    /// <summary>The liquid in its gauge: bright at the surface, dark in the depth.</summary>
    static Texture DrawFill(string surface, string body, string depth)
    {
        var area = SKRect.Create(16, 128);
        var fill = Texture.Draw(16, 128, canvas =>
            new Sketch(canvas).Fill(area, Tone.Down(area, (0, Hex(surface)), (0.14f, Hex(body)), (1, Hex(depth)))));
        // Clamping repeats the outermost pixels, so that filtering cannot blend the dark foot into
        // the bright surface.
        fill.Wrap = TextureWrap.Clamp;
        return fill;
    }

    public static void Draw(Sketch sketch, SKRect area) => sketch.Shifted(area.Left, area.Top, () =>
    {
        // Each axis has its own scale: an area of 100 by 200 halves the widths and keeps the
        // heights.
        sketch.Canvas.Scale(area.Width / Grid, area.Height / Grid);
        using SKPath body = SKPath.ParseSvgPathData(Body), handles = SKPath.ParseSvgPathData(Handles), bands = SKPath.ParseSvgPathData(Bands);
        var brass = Tone.Across(new(34, 0, 166, Grid), (0, Bronze), (0.24f, GoldHi), (0.45f, Hex("#D8A850")), (1, Hex("#40220F")));

        sketch.Shadow(body, 5, 4, Colour.Black.WithAlpha(0.7f));
        // The handles come before the body, whose belly then covers their lower ends.
        sketch.Edge(handles, outline, 9);
        sketch.Line(handles, brass, 6);
        sketch.Edge(body, outline, 3);
        sketch.Fill(body, brass);
        sketch.Within(body, () =>
        {
            // The clip to the body lets a plain square do for the shade, which grows from nothing
            // at y = 110 to 0.6 at 180.
            sketch.Fill(new SKRect(0, 0, Grid, Grid), Tone.Down(new(0, 110, 0, 180), outline.WithAlpha(0), outline.WithAlpha(0.6f)));
            sketch.Line(bands, outline.WithAlpha(0.7f), 1.5f);
        });
        sketch.Disc(100, 127, 25, Tone.Around(new(100, 127), 25, (0, Hex("#54191F")), (1, Hex("#241113"))));
        sketch.Ring(100, 127, 25, GoldHi, 1.5f);
        Ornaments.DrawLotus(sketch, 100, 138, 24);

        // The rims come last, as they hide the body's cut edges at y = 38 and 180.
        Rim(new(62, 28, 138, 40));
        Rim(new(66, 178, 134, 189));

        void Rim(SKRect rim)
        {
            sketch.Fill(SKRect.Inflate(rim, 1.5f, 1.5f), outline, 6);
            sketch.Fill(rim, brass, 5);
        }
    });
}
