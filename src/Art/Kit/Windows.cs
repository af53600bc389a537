using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>Boards, heads, tabs and rows: the grounds that windows are built on.</summary>
static class Windows
{
    static readonly BoxLook board = new()
    {
        Picture = GradientPicture.Linear(180, new(0, Hex("#1C1612")), new(0.35f, Palette.Panel), new(1, Hex("#100C0A"))),
        Radius = new(5), BorderWidth = new(2), BorderColour = new(Edge.WithAlpha(0.95f)),
    };

    static readonly BoxLook innerLine = new() { Radius = new(2), BorderWidth = new(2), BorderColour = new(Gold.WithAlpha(0.13f)) };

    public static ComposedPicture Frame()
    {
        const float Corner = 160;
        DrawnPicture Part(int across, int down) => new(new(Corner, Corner), (canvas, area) =>
            Ornaments.DrawCorner(new(canvas), across > 0 ? 1 : area.Right - 1, down > 0 ? 1 : area.Bottom - 1, across, down));
        DrawnPicture upperLeft = Part(1, 1), upperRight = Part(-1, 1), lowerLeft = Part(1, -1), lowerRight = Part(-1, -1);
        var crest = new DrawnPicture(new(520, 60), (canvas, area) => Ornaments.DrawCrest(new(canvas), area.MidX, area.Bottom - 10, area.Width));
        // Lamplight below the crest; a window with a head covers it.
        var light = new DrawnPicture(new(760, 200), (canvas, area) => new Sketch(canvas).Pool(area.MidX, 8, area.Width / 2, area.Height - 8, Hex("#FF9A50", 0.12f)));
        return new(new(800, 600), brush =>
        {
            var area = brush.Area;
            brush.Draw(board, area);
            var lit = MathF.Min(760, area.Width - 4);
            brush.Draw(light, new((area.Width - lit) / 2, 2, lit, MathF.Min(200, area.Height - 4)));
            brush.Draw(innerLine, area.Grown(-8));
            brush.Draw(upperLeft, new(0, 0, Corner, Corner));
            brush.Draw(upperRight, new(area.Width - Corner, 0, Corner, Corner));
            brush.Draw(lowerLeft, new(0, area.Height - Corner, Corner, Corner));
            brush.Draw(lowerRight, new(area.Width - Corner, area.Height - Corner, Corner, Corner));
            var width = CrestWidth(area.Width);
            brush.Draw(crest, new((area.Width - width) / 2, -50, width, 60));
        }) { Overhang = 50, SolidFrom = 5 };
    }

    static float CrestWidth(float window) => MathF.Min(520, window * 0.6f);

    /// <summary>The garnet head lies on the frame, so it repeats the part of the frame's lines and corners that it covers.</summary>
    public static void DrawHead(Sketch sketch, SKRect area)
    {
        var shape = new SKRect(area.Left, area.Top, area.Right, area.Bottom + 5);
        sketch.Within(area, () =>
        {
            sketch.Fill(shape, Tone.Down(area, Hex("#54191F"), Hex("#3A1519"), Hex("#241113")), 5);
            Ornaments.DrawJaali(sketch, area, Gold.WithAlpha(0.045f));
            sketch.Pool(area.MidX, area.Top, area.Width * 0.42f, area.Height * 0.95f, Hex("#FF9A50", 0.13f));
            sketch.Bar(area.Left, area.Bottom - 4, area.Width, 2, Hex("#0A0605"));
            sketch.Bar(area.Left, area.Bottom - 2, area.Width, 2, Tone.Across(area, (0, Brass.WithAlpha(0.25f)), (0.5f, Gold.WithAlpha(0.85f)), (1, Brass.WithAlpha(0.25f))));
        });
        sketch.Within(new SKRect(area.Left - 60, area.Top - 60, area.Right + 60, area.Bottom), () => DrawEdges(sketch, new(area.Left, area.Top, area.Right, area.Bottom + 800)));
    }

    static void DrawEdges(Sketch sketch, SKRect area)
    {
        sketch.Line(area, Edge.WithAlpha(0.95f), 2, 5);
        sketch.Line(SKRect.Inflate(area, -8, -8), Gold.WithAlpha(0.13f), 2, 2);
        Ornaments.DrawCorner(sketch, area.Left + 1, area.Top + 1, 1, 1);
        Ornaments.DrawCorner(sketch, area.Right - 1, area.Top + 1, -1, 1);
        Ornaments.DrawCrest(sketch, area.MidX, area.Top, CrestWidth(area.Width));
    }

    public static void DrawActiveTab(Sketch sketch, SKRect area)
    {
        sketch.Fill(area, Tone.Down(area, Gold.WithAlpha(0), Gold.WithAlpha(0.20f)));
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
