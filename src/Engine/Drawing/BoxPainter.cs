/*
 * Paints a box in layers, from shadows at the back through ground, picture and border to the
 * outline in front. Paint first aligns the area to the pixel grid and fits the corners to it, then
 * either takes a short way, when only the middle of the box is to be drawn, or hands the layers
 * one by one to the private methods. Clip and Reach serve callers: one limits what is drawn after
 * the box, the other tells how far the layers stick out. The class holds no state, but Clip leaves
 * its mark on the canvas.
 */
using SkiaSharp;

namespace Diya;

/// <summary>Paints the boxes that both kinds of user interface are made of.</summary>
static class BoxPainter
{
    public static void Paint(SKCanvas canvas, Rect area, in BoxLook look, float opacity = 1)
    {
        if (area.IsEmpty || opacity <= 0) return;
        var grid = PixelGrid.Of(canvas);
        // Snapped before anything is measured from it, so that all layers share the same edges.
        // Clip snaps in the same way, which keeps content in line with the box painted here.
        area = grid.Snap(area);
        var radius = Fit(look.Radius, area);
        // The canvas's clip bounds, in local units, tell which part can show at all. When they lie
        // wholly in the middle, shadows, border and outline are left out, and the picture is given
        // sharp corners, which spares a rounded clip.
        if (Inside(area, radius, look.BorderWidth).Holds(canvas.LocalClipBounds.FromSkia()))
        {
            // Only a part of its inside is painted, where there are no corners, lines and shadows.
            if (look.Ground.A > 0) canvas.DrawRect(area.ToSkia(), Paints.FillWith(look.Ground, opacity));
            if (look.Picture is { } inside) PaintPicture(canvas, area, default, inside, look, opacity);
            return;
        }
        // Runs from the last to the first, so the first shadow in the array ends up on top. Each
        // is also told whether the box hides what lies behind it.
        if (look.Shadows is { } shadows)
            for (var i = shadows.Length - 1; i >= 0; i--)
                ShadowPainter.Paint(canvas, area, radius, shadows[i], CoversItself(look, radius, opacity), opacity);
        if (look.Ground.A > 0) Paints.RoundRect(canvas, area, radius, Paints.FillWith(look.Ground, opacity));
        if (look.Picture is { } picture) PaintPicture(canvas, area, radius, picture, look, opacity);
        PaintBorder(canvas, area, radius, look, grid, opacity);
        if (look.Outline is { Width: > 0, Colour.A: > 0 } outline)
        {
            // A stroke lies half on either side of its path. With a distance of 3 and a width of 2
            // the path runs 4 outside the box and the line covers 3 to 5, the same 5 that Reach
            // counts.
            var away = outline.Distance + outline.Width / 2;
            var round = radius.AreSharp
                ? default
                : new Corners(radius.TopLeft + away, radius.TopRight + away, radius.BottomRight + away, radius.BottomLeft + away);
            Paints.RoundRect(canvas, area.Grown(away), round, Paints.StrokeWith(outline.Colour, grid.Line(outline.Width), opacity));
        }
    }

    /// <summary>Whether nothing behind the box can be seen through it.</summary>
    static bool CoversItself(in BoxLook look, Corners radius, float opacity) =>
        look.Ground.A * opacity >= 1
        || look is { PictureArea: null, Picture: { } picture } && look.Tint.A * opacity >= 1 && picture.OpaqueFrom <= radius.TopLeft;

    /// <summary>Cuts off what is painted next outside the inner edge of a box's border.</summary>
    public static void Clip(SKCanvas canvas, Rect area, in BoxLook look)
    {
        // The canvas is neither saved nor restored here: the clip stays until the caller restores
        // the canvas, so the caller must save it first.
        area = PixelGrid.Of(canvas).Snap(area);
        // A picture that has a shape of its own decides alone; border widths and corner radii then
        // play no part.
        if (look.Picture?.ShapeOf(area) is { } shape)
        {
            using (shape) canvas.ClipPath(shape, SKClipOperation.Intersect, true);
            return;
        }
        // With a radius of 8 all round, a left border of 4 and the others 1, the inner corners
        // shrink to 4, 7, 7 and 4, and Even makes them all 7.
        var radius = Fit(look.Radius, area);
        var border = look.BorderWidth;
        var inner = Rect.FromEdges(area.X + border.Left, area.Y + border.Top, area.Right - border.Right, area.Bottom - border.Bottom);
        if (radius.AreSharp) canvas.ClipRect(inner.ToSkia());
        else Paints.Clip(canvas, inner, Even(Shrunk(radius, border), radius.AreEqual));
    }

    /// <summary>
    /// Within a border that is wider on one side, corners that were alike differ by its width. Cutting off all as far as the largest is hardly
    /// seen, and spares the painter another kind of shader for each thing inside.
    /// </summary>
    static Corners Even(Corners radius, bool wereAlike) => !wereAlike || radius.AreEqual ? radius
        : new(MathF.Max(MathF.Max(radius.TopLeft, radius.TopRight), MathF.Max(radius.BottomLeft, radius.BottomRight)));

    /// <summary>How far a box paints beyond its own area.</summary>
    public static float Reach(in BoxLook look)
    {
        // The layers overlap instead of adding up, so the farthest one counts. A shadow moved down
        // by 4 with a spread of 2 and a blur of 10 reaches 4 + 2 + 15 = 21.
        var reach = MathF.Max(look.Picture?.Overhang ?? 0, look.Outline.Width > 0 ? look.Outline.Distance + look.Outline.Width : 0);
        if (look.Shadows is { } shadows)
            foreach (var shadow in shadows)
                reach = MathF.Max(reach, MathF.Max(MathF.Abs(shadow.X), MathF.Abs(shadow.Y)) + shadow.Spread + shadow.Blur * 1.5f);
        return reach;
    }

    /// <summary>
    /// Takes the cheapest way that still gives the right edges: a gradient rounds its own corners,
    /// and a picture that fills a sharp box or brings its own edges needs no clip. Anything else is
    /// painted within a clip.
    /// </summary>
    static void PaintPicture(SKCanvas canvas, Rect area, Corners radius, Picture picture, in BoxLook look, float opacity)
    {
        var tint = look.Tint.WithAlpha(look.Tint.A * opacity);
        if (look.PictureArea is null && picture is GradientPicture gradient)
        {
            gradient.Paint(canvas, area, radius, tint);
            return;
        }
        if (look.PictureArea is null && (radius.AreSharp || picture.HasOwnEdges))
        {
            picture.Paint(canvas, area, tint);
            return;
        }
        canvas.Save();
        if (radius.AreSharp) canvas.ClipRect(area.ToSkia());
        else Paints.Clip(canvas, area, radius);
        // PictureArea counts from the box's corner, so it is moved to where the box stands.
        var place = look.PictureArea ?? new(0, 0, area.Width, area.Height);
        place = new(area.X + place.X, area.Y + place.Y, place.Width, place.Height);
        // An empty place must not get to PaintCopies, which divides by its size and steps on by
        // it.
        if (look.PictureRepeats is (false, false) || place.IsEmpty) picture.Paint(canvas, place, tint);
        else PaintCopies(canvas, area, place, picture, look.PictureRepeats, tint);
        canvas.Restore();
    }

    static void PaintCopies(SKCanvas canvas, Rect area, Rect place, Picture picture, (bool Across, bool Down) repeats, Colour tint)
    {
        // Goes back by whole copies to the last one that begins at or before the box's edge. For a
        // box at 0, a place at 50 and a width of 20 that is 50 - 3 * 20 = -10; from -50 it comes
        // to -10 as well.
        var left = repeats.Across ? place.X - MathF.Ceiling((place.X - area.X) / place.Width) * place.Width : place.X;
        var top = repeats.Down ? place.Y - MathF.Ceiling((place.Y - area.Y) / place.Height) * place.Height : place.Y;
        for (var y = top; y < area.Bottom; y += place.Height)
        {
            for (var x = left; x < area.Right; x += place.Width)
            {
                picture.Paint(canvas, new(x, y, place.Width, place.Height), tint);
                if (!repeats.Across) break;
            }
            if (!repeats.Down) break;
        }
    }

    /// <summary>
    /// Has two ways: a single stroke when all sides are alike, otherwise one filled rectangle for
    /// each side, cut to the ring between outer and inner edge if corners are round.
    /// </summary>
    static void PaintBorder(SKCanvas canvas, Rect area, Corners radius, in BoxLook look, PixelGrid grid, float opacity)
    {
        var width = look.BorderWidth;
        var colour = look.BorderColour;
        if (width is { Left: <= 0, Top: <= 0, Right: <= 0, Bottom: <= 0 }) return;
        width = new(grid.Line(width.Left), grid.Line(width.Top), grid.Line(width.Right), grid.Line(width.Bottom));
        if (width.AreEqual && colour.AreEqual)
        {
            if (colour.Left.A <= 0) return;
            // The path runs half a width inside the edge, so the line stays within the box. A
            // width of 2 and a radius of 8 give a path 1 further in with a radius of 7.
            var half = width.Left / 2;
            // A stroke touches only the pixels of the line; filling the gap between two boxes would touch all within.
            Paints.RoundRect(canvas, area.Grown(-half), Shrunk(radius, new(half)), Paints.StrokeWith(colour.Left, width.Left, opacity));
            return;
        }
        if (!radius.AreSharp)
        {
            canvas.Save();
            Paints.Clip(canvas, area, radius);
            var inner = Rect.FromEdges(area.X + width.Left, area.Y + width.Top, area.Right - width.Right, area.Bottom - width.Bottom);
            // Taking the inner shape out of the clip leaves only the ring. When the borders meet
            // there is no inside, and the whole box stays open to them.
            if (!inner.IsEmpty) Paints.Clip(canvas, inner, Shrunk(radius, width), SKClipOperation.Difference);
        }
        // With rounded corners a side reaches into them as far as they go.
        var reach = radius.AreSharp ? 0 : MathF.Max(MathF.Max(radius.TopLeft, radius.TopRight), MathF.Max(radius.BottomLeft, radius.BottomRight));
        // Top and bottom run the full width and so give the corners their colour.
        Side(width.Top, colour.Top, new(area.X, area.Y, area.Width, MathF.Max(width.Top, reach)));
        Side(width.Bottom, colour.Bottom, Rect.FromEdges(area.X, area.Bottom - MathF.Max(width.Bottom, reach), area.Right, area.Bottom));
        // The left and right sides begin below the top strip and end above the bottom one, so that
        // translucent colours don't add up in the corners.
        float top = area.Y + MathF.Max(width.Top, reach), bottom = area.Bottom - MathF.Max(width.Bottom, reach);
        Side(width.Left, colour.Left, Rect.FromEdges(area.X, top, area.X + width.Left, bottom));
        Side(width.Right, colour.Right, Rect.FromEdges(area.Right - width.Right, top, area.Right, bottom));
        if (!radius.AreSharp) canvas.Restore();

        void Side(float wide, Colour line, Rect place)
        {
            if (wide > 0 && line.A > 0) canvas.DrawRect(place.ToSkia(), Paints.FillWith(line, opacity));
        }
    }

    /// <summary>The part that neither border nor round corners touch; a corner takes less than a third of its radius from each side.</summary>
    static Rect Inside(Rect area, Corners radius, Sides<float> border)
    {
        // At 45 degrees a round corner stands about 0.293 of its radius away from both sides, so
        // 0.3 is just enough.
        var corner = 0.3f * MathF.Max(MathF.Max(radius.TopLeft, radius.TopRight), MathF.Max(radius.BottomLeft, radius.BottomRight));
        // Corner and border are both measured from the outer edge, so the larger counts, not their
        // sum. A radius of 20 and a border of 2 leave out 6, and one unit more for the margin.
        return Rect.FromEdges(area.X + MathF.Max(corner, border.Left), area.Y + MathF.Max(corner, border.Top),
            area.Right - MathF.Max(corner, border.Right), area.Bottom - MathF.Max(corner, border.Bottom)).Grown(-1);
    }

    /// <summary>Corners that would overlap shrink together.</summary>
    static Corners Fit(Corners radius, Rect area)
    {
        if (radius.AreSharp) return radius;
        // The tightest side sets one factor for all corners, which keeps their proportions; it is
        // never above 1, so corners don't grow. Radii of 30 in a box 40 wide and 100 high give 40
        // / 60, and each becomes 20. The tiny lower bound keeps the divisor above zero.
        var share = MathF.Min(1, MathF.Min(
            area.Width / MathF.Max(1e-6f, MathF.Max(radius.TopLeft + radius.TopRight, radius.BottomLeft + radius.BottomRight)),
            area.Height / MathF.Max(1e-6f, MathF.Max(radius.TopLeft + radius.BottomLeft, radius.TopRight + radius.BottomRight))));
        return share == 1 ? radius : new(radius.TopLeft * share, radius.TopRight * share, radius.BottomRight * share, radius.BottomLeft * share);
    }

    /// <summary>
    /// Each corner loses the wider of the two borders that meet in it, and stops at 0, where it is
    /// sharp.
    /// </summary>
    static Corners Shrunk(Corners radius, Sides<float> by) => new(
        MathF.Max(0, radius.TopLeft - MathF.Max(by.Left, by.Top)), MathF.Max(0, radius.TopRight - MathF.Max(by.Right, by.Top)),
        MathF.Max(0, radius.BottomRight - MathF.Max(by.Right, by.Bottom)), MathF.Max(0, radius.BottomLeft - MathF.Max(by.Left, by.Bottom)));
}
