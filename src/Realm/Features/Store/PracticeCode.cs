using Material.Icons;
using SkiaSharp;

namespace Realm;

/// <summary>A picture in place of a shop's code to scan: a lotus in a field of squares. It encodes nothing.</summary>
static class PracticeCode
{
    const int Side = 600, Square = 24, Dot = 9;

    /// <summary>A realm may run where there is no typeface, so the word is set in dots: each letter five rows of three.</summary>
    static readonly string[] word =
    [
        "### ##  ### ### ### ### ### ###",
        "# # # # # # #    #   #  #   #  ",
        "### ##  ### #    #   #  #   ## ",
        "#   # # # # #    #   #  #   #  ",
        "#   # # # # ###  #  ### ### ###",
    ];

    public static byte[] Draw()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        using var ink = new SKPaint { Color = SKColor.Parse("#C9B694") };
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        DrawField(canvas, ink);
        ink.Color = SKColor.Parse("#4A171C");
        DrawWord(canvas, ink);
        DrawLotus(canvas, ink);
        using var picture = surface.Snapshot();
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    /// <summary>A plain chequer around a free middle.</summary>
    static void DrawField(SKCanvas canvas, SKPaint ink)
    {
        const int Squares = Side / Square, Border = 5;
        for (var row = 1; row < Squares - 1; row++)
            for (var column = 2 - row % 2; column < Squares - 1; column += 2)
                if (Math.Min(row, column) < Border || Math.Max(row, column) >= Squares - Border)
                    canvas.DrawRect(column * Square, row * Square, Square, Square, ink);
    }

    static void DrawWord(SKCanvas canvas, SKPaint ink)
    {
        const int Top = 400;
        var left = (Side - word[0].Length * Dot) / 2;
        foreach (var (row, dots) in word.Index())
            foreach (var (column, dot) in dots.Index())
                if (dot == '#') canvas.DrawRect(left + column * Dot, Top + row * Dot, Dot, Dot, ink);
    }

    static void DrawLotus(SKCanvas canvas, SKPaint ink)
    {
        const float Grid = 24, Scale = 10, Top = 140;
        using var lotus = SKPath.ParseSvgPathData(MaterialIconDataProvider.GetData(MaterialIconKind.Spa));
        ink.IsAntialias = true;
        canvas.Translate((Side - Grid * Scale) / 2, Top);
        canvas.Scale(Scale);
        canvas.DrawPath(lotus, ink);
    }
}
