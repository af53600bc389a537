/*
 * Draws the recurring ornaments onto a Sketch, each method placing its shape from the coordinates
 * it is given and keeping nothing between calls. Petal is the base form: DrawPetal turns, fills
 * and outlines it, DrawLotus fans seven of those, and DrawCrest sets a lotus on a line.
 * DrawCorners calls DrawCorner four times with mirrored signs, while DrawMandala uses bare petal
 * outlines. Y grows downwards, so upward shapes have negative y. The path that Petal returns
 * belongs to the caller, who disposes it.
 */
using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>The small forms that return everywhere: petal, lotus, corner, lattice, divider.</summary>
static class Ornaments
{
    /// <summary>A petal that stands on the origin and points upwards.</summary>
    public static SKPath Petal(float length, float width)
    {
        // The second curve mirrors the first. The width is where the handles stand, not the
        // petal's breadth: halfway along a curve x is 0.375 * (1 + 0.92) = 0.72 of it, so a width
        // of 10 gives a petal about 14 across.
        using var shape = new SKPathBuilder();
        shape.MoveTo(0, 0);
        shape.CubicTo(width, -length * 0.18f, width * 0.92f, -length * 0.66f, 0, -length);
        shape.CubicTo(-width * 0.92f, -length * 0.66f, -width, -length * 0.18f, 0, 0);
        shape.Close();
        return shape.Detach();
    }

    /// <summary>
    /// The point (x, y) is the foot, and 0 degrees points up. The tone runs in the petal's own
    /// coordinates, from tip to foot, so it turns with the petal. The line argument is the
    /// outline's opacity, not its thickness, and 0 leaves the outline out.
    /// </summary>
    public static void DrawPetal(Sketch sketch, float x, float y, float degrees, float length, float width,
        Colour tip, Colour foot, float line = 0.5f) =>
        sketch.Turned(x, y, degrees, () =>
        {
            using var petal = Petal(length, width);
            sketch.Fill(petal, Tone.Along(new(0, -length), new(0, 0), tip, foot));
            if (line > 0) sketch.Line(petal, Palette.Hex("#1A0E08", line), 1.6f);
        });

    /// <summary>The emblem: seven petals from one foot, seen from the side.</summary>
    public static void DrawLotus(Sketch sketch, float x, float foot, float height)
    {
        // The outermost pair comes first and the upright petal last, so that each petal overlaps
        // the ones further out. The lengths are shares of the height: at 46 the middle petal is
        // 1.06 * 46, about 49 long.
        foreach (var (degrees, length) in new[] { (-74f, 0.78f), (74, 0.78f), (-50, 0.90f), (50, 0.90f), (-25, 0.98f), (25, 0.98f), (0, 1.06f) })
            DrawPetal(sketch, x, foot, degrees, height * length, height * 0.23f, degrees == 0 ? Palette.GoldHi : Palette.Gold, Palette.Bronze, 0.55f);
    }

    /// <summary>A lotus on a bright line that fades out, standing on the top edge of a window.</summary>
    public static void DrawCrest(Sketch sketch, float x, float edge, float width = 520, float size = 1)
    {
        sketch.FadingLine(x - width / 2, x + width / 2, edge - 1, Palette.GoldHi, 3);
        // The foot dips 7 below the edge, so at size 1 the tip ends about 42 above it. Size
        // changes the lotus only; the line keeps its width.
        DrawLotus(sketch, x, edge + 7 * size, 46 * size);
    }

    /// <summary>Three petals and a quarter ring; lines run out along both edges. The signs say into which way they go.</summary>
    public static void DrawCorner(Sketch sketch, float x, float y, int across, int down, float size = 1)
    {
        // A sign of -1 mirrors all that follows, so one drawing serves four corners. Save and
        // Restore keep the mirrored scale from reaching later drawing.
        var canvas = sketch.Canvas;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(across * size, down * size);
        // The tone is measured from the corner and is clear at 150, just before the bar's end at
        // 154, so the line has no visible end.
        sketch.Fill(new SKRect(14, 0, 154, 3), Tone.Along(new(0, 0), new(150, 0), Palette.Gold, Palette.Gold.WithAlpha(0)));
        sketch.Fill(new SKRect(0, 14, 3, 154), Tone.Along(new(0, 0), new(0, 150), Palette.Gold, Palette.Gold.WithAlpha(0)));
        using (var ring = new SKPathBuilder())
        {
            // From 0 through 90 degrees runs from right to down, which is the quarter inside the
            // box.
            ring.AddArc(new(-30, -30, 30, 30), 0, 90);
            using var arc = ring.Detach();
            sketch.Line(arc, Palette.Gold.WithAlpha(0.85f), 2.4f);
        }
        // With 90 degrees to the right and 180 down, the side petals lie 10 degrees inside the two
        // lines. The longer one on the diagonal comes last, to lie over both.
        DrawPetal(sketch, 4, 4, 100, 25, 7, Palette.GoldHi, Palette.Bronze);
        DrawPetal(sketch, 4, 4, 170, 25, 7, Palette.GoldHi, Palette.Bronze);
        DrawPetal(sketch, 4, 4, 135, 36, 9, Palette.GoldHi, Palette.Bronze);
        canvas.Restore();
    }

    public static void DrawCorners(Sketch sketch, SKRect area)
    {
        // In small boxes the lines of two corners would run into each other.
        var size = MathF.Min(1, MathF.Min(area.Width, area.Height) / 330);
        // A box 165 high gets size 0.5, so a line ends 1 + 154 * 0.5 = 78 from its edge and two of
        // them leave a gap.
        DrawCorner(sketch, area.Left + 1, area.Top + 1, 1, 1, size);
        DrawCorner(sketch, area.Right - 1, area.Top + 1, -1, 1, size);
        DrawCorner(sketch, area.Left + 1, area.Bottom - 1, 1, -1, size);
        DrawCorner(sketch, area.Right - 1, area.Bottom - 1, -1, -1, size);
    }

    /// <summary>A pierced screen of overlapping circles.</summary>
    public static void DrawJaali(Sketch sketch, SKRect area, Colour colour, float step = 56) => sketch.Within(area, () =>
    {
        // The second grid is half a step off, so its circles cross the first ones and make the
        // lattice. Both loops start a step outside the area, and the clip trims what sticks out.
        // The step must be above zero, since the loops advance by it.
        using var rings = new SKPathBuilder();
        for (var y = area.Top - step; y < area.Bottom + step; y += step)
            for (var x = area.Left - step; x < area.Right + step; x += step)
            {
                rings.AddCircle(x, y, step / 2);
                rings.AddCircle(x + step / 2, y + step / 2, step / 2);
            }
        using var lattice = rings.Detach();
        sketch.Line(lattice, colour);
    });

    /// <summary>A fading line with a diamond and two beads in its middle.</summary>
    public static void DrawDivider(Sketch sketch, SKRect area)
    {
        // Boxes lower than 20 shrink the ornament: a height of 10 gives size 0.5. The lines stop
        // 30 * size from the middle, beyond the beads at 20.
        float x = area.MidX, y = area.MidY, size = MathF.Min(1, area.Height / 20);
        sketch.FadingLine(area.Left, x - 30 * size, y - 1, Palette.Brass.WithAlpha(0.64f));
        sketch.FadingLine(x + 30 * size, area.Right, y - 1, Palette.Brass.WithAlpha(0.64f));
        sketch.Diamond(x, y, 8 * size, Palette.Gold.WithAlpha(0.8f));
        sketch.Diamond(x - 20 * size, y, 4 * size, Palette.Brass.WithAlpha(0.8f));
        sketch.Diamond(x + 20 * size, y, 4 * size, Palette.Brass.WithAlpha(0.8f));
    }

    /// <summary>Rings of petals and beads, faint behind people and rare things.</summary>
    public static void DrawMandala(Sketch sketch, float x, float y, float radius, Colour colour)
    {
        Colour faint = colour.Times(0.55f), bead = colour.Times(0.8f);
        // Rings come in pairs, a full line with a faint one close inside it.
        foreach (var (share, line) in new[] { (1f, colour), (0.965f, faint), (0.74f, colour), (0.70f, faint), (0.42f, colour), (0.39f, faint) })
            sketch.Ring(x, y, radius * share, line);
        using var outer = Petal(radius * 0.225f, radius * 0.070f);
        using var inner = Petal(radius * 0.28f, radius * 0.085f);
        using var small = Petal(radius * 0.17f, radius * 0.075f);
        void Around(int count, float from, Action draw)
        {
            // Spreads the copies evenly from the starting angle; 32 of them stand 11.25 degrees
            // apart.
            for (var i = 0; i < count; i++) sketch.Turned(x, y, from + i * 360f / count, draw);
        }
        // The shares fit the rings: these petals stand on 0.74 and reach 0.74 + 0.225 = 0.965. The
        // inner ones go from 0.42 to 0.70. Change a length together with its ring.
        Around(32, 0, () => sketch.Shifted(0, -radius * 0.74f, () => sketch.Line(outer, faint)));
        // About half of 11.25 degrees, which sets the beads between the petals.
        Around(32, 5.6f, () => sketch.Disc(0, -radius * 0.925f, radius * 0.011f, bead));
        Around(16, 0, () => sketch.Shifted(0, -radius * 0.42f, () => sketch.Line(inner, colour)));
        Around(16, 11.25f, () =>
        {
            sketch.Disc(0, -radius * 0.655f, radius * 0.014f, bead);
            sketch.Shifted(0, -radius * 0.42f, () => sketch.Line(small, faint));
        });
        Around(8, 0, () => sketch.Line(inner, colour));
    }
}
