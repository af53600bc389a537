using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

public sealed partial class TextBlock
{
    /// <summary>Neighbouring glyphs of one colour in one line. Without a colour of their own they have the style's.</summary>
    readonly record struct Piece(int Line, SKTextBlob Glyphs, Colour? Colour);

    /// <summary>A line under letters, from the beginning of their line.</summary>
    readonly record struct Underline(int Line, float From, float To, Colour? Colour);

    readonly List<Piece> pieces = [];
    readonly List<Underline> underlines = [];
    SKShader? fill;
    bool piecesReady;

    internal void Paint(SKCanvas canvas, float opacity = 1)
    {
        if (opacity <= 0 || text.Length == 0) return;
        Break(Area.Width);
        if (!piecesReady) MakePieces();
        if (style.Shadow.Colour.A > 0) PaintShadow(canvas, opacity);
        if (style.Outline is { Width: > 0, Colour.A: > 0 } outline)
        {
            var stroke = Paints.StrokeWith(outline.Colour, outline.Width, opacity);
            stroke.StrokeJoin = SKStrokeJoin.Round;
            foreach (var piece in pieces) Draw(canvas, piece, stroke);
            stroke.StrokeJoin = SKStrokeJoin.Miter;
        }
        foreach (var piece in pieces)
        {
            if (piece.Colour is null && style.FootColour is not null) DrawRunning(canvas, piece, opacity);
            else Draw(canvas, piece, Paints.FillWith(piece.Colour ?? style.Colour, opacity));
        }
        foreach (var line in underlines) DrawUnderline(canvas, line, Paints.FillWith(line.Colour ?? style.Colour, opacity));
    }

    void PaintShadow(SKCanvas canvas, float opacity)
    {
        var shadow = style.Shadow;
        var paint = Paints.FillWith(shadow.Colour, opacity);
        if (shadow.Blur > 0)
        {
            // Thin letters would blur away to almost nothing.
            paint.MaskFilter = Paints.Blur(shadow.Blur);
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = shadow.Blur / 2;
        }
        foreach (var piece in pieces) Draw(canvas, piece, paint, shadow.X, shadow.Y);
        paint.MaskFilter = null;
        paint.Style = SKPaintStyle.Fill;
    }

    void Draw(SKCanvas canvas, in Piece piece, SKPaint paint, float shiftX = 0, float shiftY = 0)
    {
        var line = lines[piece.Line];
        var origin = Origin(line);
        canvas.DrawText(piece.Glyphs, origin.X + shiftX, origin.Y + line.Baseline - line.Top + shiftY, paint);
    }

    /// <summary>Draws with colours that run from the top of the capitals to the baseline.</summary>
    void DrawRunning(SKCanvas canvas, in Piece piece, float opacity)
    {
        var line = lines[piece.Line];
        var origin = Origin(line);
        var height = Fonts.Face(style.Family, style.Weight, style.Italic).CapitalHeight * style.Size;
        fill ??= SKShader.CreateLinearGradient(new(0, -height), new(0, 0), [style.Colour.ToSkia(), style.FootColour!.Value.ToSkia()], SKShaderTileMode.Clamp);
        var paint = Paints.FillWith(Colour.White, opacity);
        paint.Shader = fill;
        canvas.Save();
        canvas.Translate(origin.X, origin.Y + line.Baseline - line.Top);
        canvas.DrawText(piece.Glyphs, 0, 0, paint);
        canvas.Restore();
        paint.Shader = null;
    }

    void DrawUnderline(SKCanvas canvas, in Underline underline, SKPaint paint)
    {
        var line = lines[underline.Line];
        var origin = Origin(line);
        var grid = PixelGrid.Of(canvas);
        var place = grid.Snap(new(origin.X + underline.From, origin.Y + line.Baseline - line.Top + style.Size * 0.12f, underline.To - underline.From, style.Size / 16));
        canvas.DrawRect(place.X, place.Y, place.Width, grid.Line(style.Size / 16), paint);
    }

    void MakePieces()
    {
        piecesReady = true;
        using var builder = new SKTextBlobBuilder();
        for (var at = 0; at < lines.Count; at++)
        {
            var line = lines[at];
            var x = 0f;
            for (var i = line.FirstGlyph; i < line.EndGlyph;)
            {
                var colour = ColourOf(glyphs[i].Start, out var colourEnd);
                while (i < line.EndGlyph && glyphs[i].Start < colourEnd) i = AddRun(builder, i, line.EndGlyph, colourEnd, ref x);
                if (i == line.EndGlyph && line.Dots > 0) AddDots(builder, line.Dots);
                if (builder.Build() is { } blob) pieces.Add(new(at, blob, colour));
            }
            foreach (var span in spans)
            {
                if (span.Tag != TextTag.Underline || span.End <= line.Start || span.Start >= line.End) continue;
                underlines.Add(new(at, Across(line, Math.Max(span.Start, line.Start)), Across(line, Math.Min(span.End, line.End)), ColourOf(Math.Max(span.Start, line.Start), out _)));
            }
        }
    }

    /// <summary>Adds glyphs of one typeface and size; returns the first that is of another.</summary>
    int AddRun(SKTextBlobBuilder builder, int from, int end, int textEnd, ref float x)
    {
        var (face, size) = (glyphs[from].Face, glyphs[from].Size);
        var to = from;
        while (to < end && glyphs[to].Face == face && glyphs[to].Size == size && glyphs[to].Start < textEnd) to++;
        var run = builder.AllocateRawPositionedRun(face.At(size), to - from);
        var all = CollectionsMarshal.AsSpan(glyphs);
        for (var i = from; i < to; i++)
        {
            run.Glyphs[i - from] = all[i].Id;
            run.Positions[i - from] = new(x + all[i].ShiftX, all[i].ShiftY);
            x += all[i].Advance;
        }
        return to;
    }

    void AddDots(SKTextBlobBuilder builder, float x)
    {
        var font = Fonts.Face(style.Family, style.Weight, style.Italic).At(style.Size);
        builder.AddRun([font.GetGlyph('…')], font, new(x, 0));
    }

    Colour? ColourOf(int index, out int end)
    {
        Colour? colour = null;
        end = int.MaxValue;
        foreach (var span in spans)
        {
            if (span.Tag != TextTag.Colour) continue;
            if (span.Start > index) end = Math.Min(end, span.Start);
            if (span.Start > index || span.End <= index) continue;
            end = Math.Min(end, span.End);
            colour = span.Colour;
        }
        return colour;
    }

    void ForgetPieces()
    {
        foreach (var piece in pieces) piece.Glyphs.Dispose();
        pieces.Clear();
        underlines.Clear();
        piecesReady = false;
        ForgetFills();
    }

    void ForgetFills()
    {
        fill?.Dispose();
        fill = null;
    }
}
