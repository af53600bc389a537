using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>
/// The gilt digits of level seals, <c>carved/0</c> to <c>carved/9</c>, and <c>carved/R</c> for the Ridez levels.
/// They are strokes of a broad chisel, so that they look the same whatever typefaces a machine has.
/// </summary>
static class CarvedDigits
{
    const string Folder = "carved/";
    const float Height = 100, ChiselWide = 17, ChiselHigh = 7.5f;

    static readonly Dictionary<string, (float Width, string Stroke)> glyphs = new()
    {
        ["0"] = (66, "M33 3C17 3 9 24 9 50S17 97 33 97S57 76 57 50S49 3 33 3Z"),
        ["1"] = (52, "M8 18L26 4V97M10 97H42"),
        ["2"] = (64, "M11 24C13 10 22 3 33 3C46 3 53 13 53 26C53 50 26 68 9 96H53L55 86"),
        ["3"] = (64, "M12 16C16 8 23 3 32 3C44 3 51 12 51 24C51 37 41 46 27 47C44 47 55 56 55 71C55 87 44 97 30 97C20 97 13 93 9 86"),
        ["4"] = (70, "M49 97V4L7 69H63M37 97H61"),
        ["5"] = (64, "M52 4H16L13 45C19 41 25 39 31 39C46 39 55 51 55 67C55 85 44 97 30 97C20 97 13 93 9 86"),
        ["6"] = (65, "M48 4C24 8 9 32 9 62C9 84 18 97 33 97C47 97 56 85 56 68C56 51 48 40 34 40C22 40 12 49 9 62"),
        ["7"] = (63, "M9 15L11 4H55C42 32 30 62 25 97"),
        ["8"] = (66, "M33 47C20 41 13 34 13 24C13 11 21 3 33 3S53 11 53 23C53 34 45 41 33 47"
            + "C18 53 9 61 9 74C9 88 19 97 33 97S57 88 57 73C57 60 47 53 33 47Z"),
        ["9"] = (65, "M17 96C41 92 56 68 56 38C56 16 47 3 32 3C18 3 9 15 9 32C9 49 17 60 31 60C43 60 53 51 56 38"),
        ["R"] = (76, "M18 97V3M8 3H36C50 3 58 12 58 26C58 41 48 51 32 51H18M34 51C48 60 52 84 68 97M8 97H28"),
    };

    [OnLoad(StartStep.GameParts)]
    static void Offer() => Resources.AddMaker<Picture>(Folder, path => glyphs.TryGetValue(path[Folder.Length..], out var glyph)
        ? new DrawnPicture(new(glyph.Width, Height), (canvas, area) => Draw(new(canvas), area, glyph.Stroke)) { Overhang = 10 }
        : null);

    static void Draw(Sketch sketch, SKRect area, string stroke)
    {
        var scale = area.Height / Height;
        using var shape = Carve(stroke, scale);
        sketch.Shadow(shape, 3 * scale, 4 * scale, Colour.Black.WithAlpha(0.8f));
        sketch.Fill(shape, Bronze);
        // The face lies a little above the cut, whose dark side shows below and to the right.
        sketch.Shifted(-1.2f * scale, -1.8f * scale, () => sketch.Fill(shape, Tone.Down(area, Hex("#FFF6DC"), GoldHi, Gold, Hex("#DDB168"))));
    }

    /// <summary>A round pen draws like a broad one on a path that is pressed together meanwhile.</summary>
    static SKPath Carve(string stroke, float scale)
    {
        const float Pressed = ChiselHigh / ChiselWide;
        using var line = SKPath.ParseSvgPathData(stroke);
        line.Transform(SKMatrix.CreateScale(Pressed, 1));
        using var pen = new SKPaint { IsStroke = true, StrokeWidth = ChiselHigh, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        var shape = pen.GetFillPath(line, resScale: 8);
        shape.Transform(SKMatrix.CreateScale(scale / Pressed, scale));
        return shape;
    }
}
