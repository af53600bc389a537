/*
 * Draws the medallion and the two layers of the arch. DrawSeal stacks petals and discs, sized as
 * shares of one radius. Arch builds the outline that both DrawNiche and DrawArchRim clip to: the
 * first is the background, the second goes over the person, so they need the same area and must be
 * drawn in that order. The path from Arch is the caller's to dispose.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The round medallion of levels, loaders and rosters, and the arch that people stand in.</summary>
static class Seals
{
    public static void DrawSeal(Sketch sketch, SKRect area, Colour ring)
    {
        const int Petals = 20;
        float x = area.MidX, y = area.MidY;
        // The petals reach a little further than the ring.
        var radius = MathF.Min(area.Width, area.Height) / 2 / 1.09f;
        // The shadow comes from a plain circle beneath everything, not from each petal, so it does
        // not fall on neighbouring petals.
        using (var round = new SKPathBuilder())
        {
            round.AddCircle(x, y, radius * 1.02f);
            using var disc = round.Detach();
            sketch.Shadow(disc, radius * 0.14f, radius * 0.08f, Colour.Black.WithAlpha(0.65f));
        }
        Colour tip = Colour.Lerp(ring, GoldHi, 0.25f), foot = Colour.Lerp(ring, Hex("#2A1408"), 0.72f);
        // The petals stand at 0.84 and end at 0.84 + 0.25 = 1.09 of the radius, which is why the
        // radius was divided by 1.09. The metal disc drawn next covers their feet.
        for (var i = 0; i < Petals; i++)
            sketch.Turned(x, y, i * 360f / Petals, () =>
                Ornaments.DrawPetal(sketch, 0, -radius * 0.84f, 0, radius * 0.25f, radius * 0.135f, tip, foot, 0.7f));
        sketch.Disc(x, y, radius * 0.885f, Tone.Along(new(x - radius, y - radius), new(x + radius, y + radius),
            (0, GoldHi), (0.30f, GoldLow), (0.55f, Hex("#5A3A18")), (0.75f, Gold), (1, Hex("#6A4420"))));
        // The discs shrink from 0.885 to 0.815 to 0.775, which leaves a metal rim and a thin dark
        // groove inside it.
        sketch.Disc(x, y, radius * 0.815f, Hex("#120C09"));
        sketch.Disc(x, y, radius * 0.775f,
            Tone.Around(new(x, y - radius * 0.25f), radius * 0.95f, (0, Hex("#43222A")), (0.6f, Hex("#201013")), (1, Hex("#0E0808"))));
        sketch.Ring(x, y, radius * 0.70f, Hex("#2B2019"), radius * 0.06f);
    }

    /// <summary>Three foils on each side and a pointed top.</summary>
    public static SKPath Arch(SKRect area, float inset = 0)
    {
        // The rise follows the whole arch, so that inner lines stay level with the outer one.
        var rise = MathF.Min(area.Width * 0.36f, area.Height * 0.5f);
        // Shrinks by the inset on each side. From here on the area is the inner one, while the
        // rise still belongs to the outer.
        area = SKRect.Inflate(area, -inset, -inset);
        float half = area.Width / 2, middle = area.MidX, spring = area.Top + rise;
        (float X, float Y)[] cusps = [(0.085f, 0.02f), (0.115f, 0.36f), (0.275f, 0.63f), (0.54f, 0.80f)];
        using var shape = new SKPathBuilder();
        // X is a share of the half width, counted from the side, and y a share of the rise above
        // the spring line. With a half width of 100 and a rise of 72, the last cusp lies 54 in and
        // 57.6 up.
        SKPoint Left(float x, float y) => new(area.Left + x * half, spring - y * rise);
        SKPoint Right(float x, float y) => new(2 * middle - (area.Left + x * half), spring - y * rise);
        void Foil(SKPoint from, SKPoint to)
        {
            // An arc needs a radius of at least half the distance; 0.58 makes it a little flatter
            // than a half circle. The outline runs clockwise, so clockwise arcs bulge outwards on
            // both sides.
            var radius = SKPoint.Distance(from, to) * 0.58f;
            shape.ArcTo(radius, radius, 0, SKPathArcSize.Small, SKPathDirection.Clockwise, to.X, to.Y);
        }
        // The outline goes up the left side, over the point and down the right, each piece
        // starting where the last one ended.
        shape.MoveTo(area.Left, area.Bottom);
        shape.LineTo(area.Left, spring + rise * 0.05f);
        shape.LineTo(Left(cusps[0].X, cusps[0].Y));
        for (var i = 1; i < cusps.Length; i++) Foil(Left(cusps[i - 1].X, cusps[i - 1].Y), Left(cusps[i].X, cusps[i].Y));
        // The first handle lies above the cusp and the second below the point, so the curve swells
        // and then sweeps up to a sharp top.
        shape.CubicTo(Left(0.68f, 0.955f), Left(0.90f, 0.80f), new(middle, area.Top));
        shape.CubicTo(Right(0.90f, 0.80f), Right(0.68f, 0.955f), Right(0.54f, 0.80f));
        // Goes through the cusps backwards, because the pen already stands on the last one.
        for (var i = cusps.Length - 2; i >= 0; i--) Foil(Right(cusps[i + 1].X, cusps[i + 1].Y), Right(cusps[i].X, cusps[i].Y));
        shape.LineTo(area.Right, spring + rise * 0.05f);
        shape.LineTo(area.Right, area.Bottom);
        shape.Close();
        return shape.Detach();
    }

    /// <summary>Night inside an arch, with lamplight at the feet.</summary>
    public static void DrawNiche(Sketch sketch, SKRect area)
    {
        using var arch = Arch(area);
        sketch.Within(arch, () =>
        {
            sketch.Fill(area, Tone.Down(area, Hex("#191A32"), Hex("#1C0F12")));
            sketch.Pool(area.MidX, area.Top + area.Height * 0.38f, area.Width * 0.55f, area.Width * 0.55f, Hex("#7E8CD8", 0.36f));
            // The radius follows the tighter of width and height, so the mandala fits narrow and
            // low arches.
            Ornaments.DrawMandala(sketch, area.MidX, area.Top + area.Height * 0.39f, MathF.Min(area.Width * 0.475f, area.Height * 0.34f),
                Hex("#B9C2F0", 0.22f));
            sketch.Pool(area.MidX, area.Bottom - area.Height * 0.13f, area.Width * 0.55f, area.Height * 0.15f, Hex("#FF9646", 0.42f));
        });
    }

    /// <summary>The darkened foot for a name, and the arch's two lines: this lies over the person.</summary>
    public static void DrawArchRim(Sketch sketch, SKRect area)
    {
        // An inset of 1.5 keeps the line of 3 wholly inside the area.
        using var arch = Arch(area, 1.5f);
        // An area 400 high gets a foot of 160; from 625 up it stays at 250.
        var foot = new SKRect(area.Left, area.Bottom - MathF.Min(250, area.Height * 0.4f), area.Right, area.Bottom);
        // Starts fully clear, so the dark foot has no visible upper edge.
        sketch.Within(arch, () =>
            sketch.Fill(foot, Tone.Down(foot, (0, Hex("#120B0A", 0)), (0.55f, Hex("#120B0A", 0.82f)), (1, Hex("#120B0A", 0.96f)))));
        sketch.Line(arch, Gold.WithAlpha(0.85f), 3);
        using var inner = Arch(area, 12);
        sketch.Line(inner, Gold.WithAlpha(0.25f));
    }
}
