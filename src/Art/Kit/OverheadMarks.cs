/*
 * Supplies the marks asked for by name under one folder; a name that is not listed gives null.
 * Register picks the drawing, and Make wraps it in a picture 28 units wide whose origin is the
 * middle. Quest and Service then draw their ground around that origin and let Glyph lay the icon
 * on top.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The marks over people who have something to offer: gold for quests, cream for services. What is only under way is dull.</summary>
static class OverheadMarks
{
    const string Folder = "Sprite Assets/Marks/";
    const float Side = 28;

    static readonly Colour cream = Hex("#EADFC8"), dark = Hex("#120B07");

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Picture>(Folder, static path => path[Folder.Length..] switch
    {
        "offered" => Make(static sketch => Quest(sketch, "ExclamationThick", isLit: true)),
        "begun" => Make(static sketch => Quest(sketch, "DotsHorizontal", isLit: false)),
        "done" => Make(static sketch => Quest(sketch, "CheckBold", isLit: true)),
        "merchant" => Make(static sketch => Service(sketch, "ScaleBalance")),
        "vault" => Make(static sketch => Service(sketch, "Safe")),
        _ => null,
    });

    /// <summary>Drawn around its middle.</summary>
    static DrawnPicture Make(Action<Sketch> draw) => new(new(Side, Side), (canvas, area) =>
    {
        // Scaling comes first, so the shift is in units of the 28 grid and the origin lands in the
        // middle at any size.
        canvas.Scale(area.Width / Side, area.Height / Side);
        canvas.Translate(Side / 2, Side / 2);
        draw(new(canvas));
    });

    /// <summary>A petal that points down at whoever is meant.</summary>
    static void Quest(Sketch sketch, string icon, bool isLit)
    {
        // Spans -13 to 13 in height, which leaves one unit free at top and bottom.
        using var petal = SKPath.ParseSvgPathData("M0 13C-4 8 -10.5 4.5 -10.5 -2.5A10.5 10.5 0 0 1 10.5 -2.5C10.5 4.5 4 8 0 13Z");
        sketch.Edge(petal, dark, 1.8f);
        sketch.Fill(petal, isLit ? Tone.Down(petal.Bounds, GoldHi, Gold, Hex("#E09A34")) : Tone.Down(petal.Bounds, Hex("#3A2E22"), Palette.Panel));
        // The clip hides the outer half of the line, so 1.2 of its 2.4 shows, inside the petal.
        sketch.Within(petal, () => sketch.Line(petal, isLit ? GoldHi : Brass, 2.4f));
        // Raised by 2, because the round part of the petal is centred at -2.5.
        Glyph(sketch, icon, isLit ? Ink : Gold, size: 16, down: -2);
    }

    static void Service(Sketch sketch, string icon)
    {
        // The smaller disc on top leaves a dark rim of 1.6, and the brass ring covers the join.
        sketch.Disc(0, 0, 12.6f, dark);
        sketch.Disc(0, 0, 11, Tone.Along(new(0, -11), new(0, 11), Hex("#3A2E22"), Palette.Panel));
        sketch.Ring(0, 0, 11.2f, Brass, 1.2f);
        Glyph(sketch, icon, cream, size: 16, down: 0);
    }

    static void Glyph(Sketch sketch, string icon, Colour colour, float size, float down) => sketch.Shifted(-size / 2, down - size / 2, () =>
    {
        // At size 16 the corner lies at -8, so the scaled grid is centred. The icon's name must be
        // one that Icons knows.
        sketch.Canvas.Scale(size / Icons.Grid);
        sketch.Fill(Icons.Path(icon)!, colour);
    });
}
