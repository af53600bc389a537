/*
 * Draws the grounds of windows and the marks on their parts. Frame and Head return pictures that
 * are laid out from the area of the brush, so one picture serves windows of many sizes, while
 * corners and crest come from shared static parts. Head is meant to lie over the top of a frame of
 * the same width, and it uses the same looks and helpers as Frame so that the lines of both meet.
 * The methods that take a Sketch paint straight into the given area and keep nothing.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>Boards, heads, tabs and rows: the grounds that windows are built on.</summary>
static class Windows
{
    /// <summary>
    /// Static fields are set in the order in which they are written, and board copies this one, so
    /// it has to stay above board.
    /// </summary>
    static readonly BoxLook edge = new() { Radius = new(5), BorderWidth = new(2), BorderColour = new(Edge.WithAlpha(0.95f)) };

    static readonly BoxLook board = edge with
    {
        Picture = GradientPicture.Linear(180, new(0, Hex("#1C1612")), new(0.35f, Palette.Panel), new(1, Hex("#100C0A"))),
    };

    static readonly BoxLook innerLine = new() { Radius = new(2), BorderWidth = new(2), BorderColour = new(Gold.WithAlpha(0.13f)) };

    /// <summary>How far a corner's petals and lines reach along the edges.</summary>
    const float Corner = 160;

    /// <summary>Each part keeps its size and is drawn once, however many windows of other widths and heights are opened.</summary>
    static readonly DrawnPicture upperLeft = CornerOf(1, 1), upperRight = CornerOf(-1, 1), lowerLeft = CornerOf(1, -1), lowerRight = CornerOf(-1, -1);

    /// <summary>
    /// The crest is drawn 10 above the picture's lower end. DrawCrest places the picture at -50, so
    /// that line falls on -50 + 60 - 10 = 0, the window's upper edge.
    /// </summary>
    static readonly DrawnPicture crest =
        new(new(520, 60), static (canvas, area) => Ornaments.DrawCrest(new(canvas), area.MidX, area.Bottom - 10, area.Width));

    /// <summary>
    /// The signs choose the corner: 1 starts one unit in from the left or the top, -1 one unit in
    /// from the right or the bottom.
    /// </summary>
    static DrawnPicture CornerOf(int across, int down) => new(new(Corner, Corner), (canvas, area) =>
        Ornaments.DrawCorner(new(canvas), across > 0 ? 1 : area.Right - 1, down > 0 ? 1 : area.Bottom - 1, across, down));

    public static ComposedPicture Frame()
    {
        // Lamplight below the crest; a window with a head covers it.
        var light = new DrawnPicture(new(760, 200), (canvas, area) =>
            new Sketch(canvas).Pool(area.MidX, 8, area.Width / 2, area.Height - 8, Hex("#FF9A50", 0.12f)));
        return new(new(800, 600), brush =>
        {
            var area = brush.Area;
            brush.Draw(board, area);
            // Two units stay free on each side for the border: a window 600 wide gets a light of
            // 596 that starts at 2, one of 1000 a light of 760 that starts at 120.
            var lit = MathF.Min(760, area.Width - 4);
            brush.Draw(light, new((area.Width - lit) / 2, 2, lit, MathF.Min(200, area.Height - 4)));
            brush.Draw(innerLine, area.Grown(-8));
            DrawCorners(brush, area);
            DrawCrest(brush, area);
        }) { Overhang = 50, SolidFrom = 5 };
    }

    /// <summary>
    /// Places are counted from 0, as only the width and height of the area are read. The corners do
    /// not shrink, so they overlap in a window less than 320 wide or high.
    /// </summary>
    static void DrawCorners(Brush brush, Rect area)
    {
        brush.Draw(upperLeft, new(0, 0, Corner, Corner));
        brush.Draw(upperRight, new(area.Width - Corner, 0, Corner, Corner));
        brush.Draw(lowerLeft, new(0, area.Height - Corner, Corner, Corner));
        brush.Draw(lowerRight, new(area.Width - Corner, area.Height - Corner, Corner, Corner));
    }

    static void DrawCrest(Brush brush, Rect area)
    {
        // Below a width of about 867 the crest narrows, to 480 for a window of 800, but its height
        // stays 60. The 50 units above the edge go with the Overhang of Frame and Head; change
        // them together.
        var width = MathF.Min(520, area.Width * 0.6f);
        brush.Draw(crest, new((area.Width - width) / 2, -50, width, 60));
    }

    /// <summary>The garnet head lies on the frame, so it repeats the part of the frame's lines and corners that it covers.</summary>
    public static ComposedPicture Head()
    {
        // The lattice begins anew after each 56 units.
        const float Bale = 30 * 56, Below = 800;
        // The bale is 1680 units long, 30 whole turns of the lattice, so its end meets its
        // beginning without a seam when a wider head repeats it.
        var cloth = new DrawnPicture(new(Bale, 112), static (canvas, area) =>
        {
            var sketch = new Sketch(canvas);
            sketch.Fill(area, Tone.Down(area, Hex("#54191F"), Hex("#3A1519"), Hex("#241113")));
            Ornaments.DrawJaali(sketch, area, Gold.WithAlpha(0.045f));
        });
        var light = new DrawnPicture(new(800, 112), static (canvas, area) =>
            new Sketch(canvas).Pool(area.MidX, area.Top, area.Width * 0.42f, area.Height * 0.95f, Hex("#FF9A50", 0.13f)));
        var hem = new DrawnPicture(new(800, 4), static (canvas, area) =>
        {
            var sketch = new Sketch(canvas);
            sketch.Bar(area.Left, area.Top, area.Width, 2, Hex("#0A0605"));
            sketch.Bar(area.Left, area.Top + 2, area.Width, 2,
                Tone.Across(area, (0, Brass.WithAlpha(0.25f)), (0.5f, Gold.WithAlpha(0.85f)), (1, Brass.WithAlpha(0.25f))));
        });
        // This stands for a whole window, 800 higher than the head, of which only the top shows.
        // For a head of 112 it is 912 high, so its lower corners begin at 752 and stay out of
        // sight, as does the lower border.
        var edges = new ComposedPicture(new(800, Below), static brush =>
        {
            brush.Draw(edge, brush.Area);
            brush.Draw(innerLine, brush.Area.Grown(-8));
            DrawCorners(brush, brush.Area);
        });
        return new(new(800, 112), brush =>
        {
            var area = brush.Area;
            // Only the upper corners are rounded, with the radius of edge, since the frame goes on
            // below the head.
            brush.Draw(new BoxLook { Picture = cloth, PictureArea = new(0, 0, Bale, area.Height), PictureRepeats = (true, false),
                Radius = new(5, 5, 0, 0) }, area);
            brush.Draw(light, area);
            brush.Draw(hem, new(0, area.Height - 4, area.Width, 4));
            brush.Draw(new BoxLook { Picture = edges, PictureArea = new(0, 0, area.Width, area.Height + Below) }, area);
            // The cloth covers the lowest 10 units of the frame's own crest, so the crest is drawn
            // once more on top.
            DrawCrest(brush, area);
        }) { Overhang = 50 };
    }

    public static void DrawActiveTab(Sketch sketch, SKRect area)
    {
        sketch.Fill(area, Tone.Down(area, Gold.WithAlpha(0), Gold.WithAlpha(0.20f)));
        // The glow is centred on the lower edge, so only its upper half falls within the tab. The
        // bar comes after it and stays plain gold.
        sketch.Pool(area.MidX, area.Bottom, area.Width / 2, 30, Ember.WithAlpha(0.5f));
        sketch.Bar(area.Left, area.Bottom - 4, area.Width, 4, Gold);
    }

    public static void DrawChosenRow(Sketch sketch, SKRect area)
    {
        sketch.Fill(area, Tone.Across(area, (0, Gold.WithAlpha(0.16f)), (1, Gold.WithAlpha(0))));
        sketch.Bar(area.Left, area.Top, 4, area.Height, Gold);
    }

    /// <summary>The beak of a spoken line's card, pointing up at the speaker. Its foot covers the card's own edge.</summary>
    public static void DrawBeak(Sketch sketch, SKRect area)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(area.Left, area.Bottom - 2);
        shape.LineTo(area.MidX, area.Top + 1);
        shape.LineTo(area.Right, area.Bottom - 2);
        // Taken before the foot is added, so the line follows the two slopes only and does not
        // cross the card. Snapshot leaves the builder as it is, and the foot can still be joined
        // on for the filled shape.
        using var sides = shape.Snapshot();
        shape.LineTo(area.Right, area.Bottom);
        shape.LineTo(area.Left, area.Bottom);
        using var whole = shape.Detach();
        sketch.Fill(whole, Hex("#241C16"));
        sketch.Line(sides, Brass.WithAlpha(0.4f));
    }

    /// <summary>The light of a lamp that stands below.</summary>
    public static void DrawLamp(Sketch sketch, SKRect area) =>
        sketch.Pool(area.MidX, area.MidY, area.Width / 2, area.Height / 2, Ember.WithAlpha(0.5f));
}
