/*
 * Paints the laid-out text from pieces that are made once and kept until the lines are broken
 * anew. Paint first has Break bring glyphs and lines up to date, then MakePieces turns them into
 * glyph blobs, underlines and pictures, each with the index of its line. Positions count from the
 * beginning of the line, and Origin is asked only while drawing, so a moved area needs no new
 * pieces. The layout calls ForgetPieces whenever it replaces the lines, since the indexes would no
 * longer hold.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

public sealed partial class TextBlock
{
    /// <summary>The colour of letters, the style's unless they have one of their own, and how far they show.</summary>
    readonly record struct Ink(Colour? Own, float Opacity);

    /// <summary>Neighbouring glyphs of one colour in one line.</summary>
    readonly record struct Piece(int Line, SKTextBlob Glyphs, Ink Ink);

    /// <summary>A line under letters, from the beginning of their line.</summary>
    readonly record struct Underline(int Line, float From, float To, Ink Ink);

    /// <summary>A picture among letters, from the beginning of their line.</summary>
    readonly record struct Inset(int Line, float From, float Width, Picture Picture, Colour Tint);

    readonly List<Piece> pieces = [];
    readonly List<Underline> underlines = [];
    readonly List<Inset> insets = [];
    /// <summary>
    /// Made by DrawRunning when first needed and owned here; ForgetFills disposes it.
    /// </summary>
    SKShader? fill;
    /// <summary>
    /// A flag of its own, because empty lists can be a finished result, as for a text of line feeds
    /// alone.
    /// </summary>
    bool piecesReady;

    internal void Paint(SKCanvas canvas, float opacity = 1)
    {
        if (opacity <= 0 || text.Length == 0) return;
        // Must come before the check of piecesReady, since breaking the lines anew throws the
        // pieces away.
        Break(Area.Width);
        if (!piecesReady) MakePieces();
        if (style.Shadow.Colour.A > 0) PaintShadow(canvas, opacity);
        if (style.Outline is { Width: > 0, Colour.A: > 0 } outline)
        {
            // All outlines are drawn before any letters are filled, so that the outline of one
            // piece does not cover the letters of its neighbour.
            foreach (var piece in pieces)
            {
                // Letters whose own colour is the one named in Other get the line colour that
                // belongs to it.
                var line = piece.Ink.Own == outline.Other.Letters ? outline.Other.Line : outline.Colour;
                var stroke = Paints.StrokeWith(line, outline.Width, opacity * piece.Ink.Opacity);
                stroke.StrokeJoin = SKStrokeJoin.Round;
                Draw(canvas, piece, stroke);
                // Set back so that the round joins do not carry over if the paint is used again.
                stroke.StrokeJoin = SKStrokeJoin.Miter;
            }
        }
        foreach (var piece in pieces)
        {
            // Only letters without a colour of their own run from one colour to the other;
            // underlines take the plain style colour even then.
            if (piece.Ink.Own is null && style.FootColour is not null) DrawRunning(canvas, piece, opacity * piece.Ink.Opacity);
            else Draw(canvas, piece, Fill(piece.Ink, opacity));
        }
        foreach (var line in underlines) DrawUnderline(canvas, line, Fill(line.Ink, opacity));
        foreach (var inset in insets) DrawInset(canvas, inset, opacity);
    }

    SKPaint Fill(in Ink ink, float opacity) => Paints.FillWith(ink.Own ?? style.Colour, opacity * ink.Opacity);

    void PaintShadow(SKCanvas canvas, float opacity)
    {
        var shadow = style.Shadow;
        var paint = Paints.FillWith(shadow.Colour, opacity);
        if (shadow.Blur > 0)
        {
            // Thin letters would blur away to almost nothing.
            paint.MaskFilter = Paints.Blur(shadow.Blur);
            paint.Style = SKPaintStyle.StrokeAndFill;
            // The stroke lies half outside the letter's edge: a blur of 4 gives a stroke of 2,
            // which thickens the letters by 1 on each side.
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
        // Baseline counts from the top of the whole text and Origin already includes the line's
        // Top, so Top is taken off once. With Top 30 and Baseline 54, the letters stand 24 below
        // the origin.
        canvas.DrawText(piece.Glyphs, origin.X + shiftX, origin.Y + line.Baseline - line.Top + shiftY, paint);
    }

    /// <summary>Draws with colours that run from the top of the capitals to the baseline.</summary>
    void DrawRunning(SKCanvas canvas, in Piece piece, float opacity)
    {
        var line = lines[piece.Line];
        var origin = Origin(line);
        var height = Fonts.Face(style.Family, style.Weight, style.Italic).CapitalHeight * style.Size;
        // The gradient is laid around a baseline at 0, so one shader serves all lines and the
        // canvas is moved instead. Clamping gives parts below the baseline the foot colour and
        // parts above the capitals the style's colour.
        fill ??= SKShader.CreateLinearGradient(new(0, -height), new(0, 0), [style.Colour.ToSkia(), style.FootColour!.Value.ToSkia()],
            SKShaderTileMode.Clamp);
        // The shader brings the colours; of the paint only the opacity has an effect.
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
        // At size 32 the line lies 3.84 below the baseline and is 2 thick before it is fitted to
        // the pixels.
        var place = grid.Snap(new(origin.X + underline.From, origin.Y + line.Baseline - line.Top + style.Size * 0.12f,
            underline.To - underline.From, style.Size / 16));
        canvas.DrawRect(place.X, place.Y, place.Width, grid.Line(style.Size / 16), paint);
    }

    /// <summary>Draws a picture with its middle beside that of the capitals.</summary>
    void DrawInset(SKCanvas canvas, in Inset inset, float opacity)
    {
        var line = lines[inset.Line];
        var origin = Origin(line);
        // Keeps the picture's proportions: one of 40 by 60 at a width of 20 becomes 30 high.
        var height = inset.Width * inset.Picture.Size.Y / inset.Picture.Size.X;
        var middle = origin.Y + line.Baseline - line.Top - Fonts.Face(style.Family, style.Weight, style.Italic).CapitalHeight * style.Size / 2;
        inset.Picture.Paint(canvas, new(origin.X + inset.From, middle - height / 2, inset.Width, height),
            inset.Tint.WithAlpha(inset.Tint.A * opacity));
    }

    void MakePieces()
    {
        piecesReady = true;
        using var builder = new SKTextBlobBuilder();
        for (var at = 0; at < lines.Count; at++)
        {
            var line = lines[at];
            // Runs on through all pieces of the line, as they share one origin.
            var x = 0f;
            for (var i = line.FirstGlyph; i < line.EndGlyph;)
            {
                // The end returned lies behind the glyph's start, so AddRun takes at least one
                // glyph and the loop moves on.
                var ink = InkOf(glyphs[i].Start, out var inkEnd);
                while (i < line.EndGlyph && glyphs[i].Start < inkEnd) i = AddRun(builder, i, line.EndGlyph, inkEnd, ref x);
                // The dots join the last piece of the line and so take its colour. RoomForDots
                // returns at least 0.01, which keeps 0 free to mean none.
                if (i == line.EndGlyph && line.Dots > 0) AddDots(builder, line.Dots);
                // Build hands over what was gathered and leaves the builder empty for the next
                // piece.
                if (builder.Build() is { } blob) pieces.Add(new(at, blob, ink));
            }
            foreach (var span in spans)
            {
                // A span over several lines is met again in each of them and cut to that line
                // below.
                if (span.Tag is not (TextTag.Underline or TextTag.Picture) || span.End <= line.Start || span.Start >= line.End) continue;
                var start = Math.Max(span.Start, line.Start);
                float from = Across(line, start), to = Across(line, Math.Min(span.End, line.End));
                // The advance of a picture includes the letter spacing: from 40 to 62 with a
                // spacing of 2 it is 20 wide. A picture whose glyph gave way to the dots has no
                // width left and is skipped, as is one that does not load.
                if (span.Tag == TextTag.Underline) underlines.Add(new(at, from, to, InkOf(start, out _)));
                else if (to - from - style.LetterSpacing is > 0 and var width && Resources.Load<Picture>(span.Name) is { } picture)
                    insets.Add(new(at, from, width, picture, span.Colour));
            }
        }
    }

    /// <summary>Adds glyphs of one typeface and size; returns the first that is of another.</summary>
    int AddRun(SKTextBlobBuilder builder, int from, int end, int textEnd, ref float x)
    {
        var face = glyphs[from].Face;
        var size = glyphs[from].Size;
        var to = from;
        while (to < end && glyphs[to].Face == face && glyphs[to].Size == size && glyphs[to].Start < textEnd) to++;
        // A run has one font, so a change of typeface or size starts another within the same blob.
        var run = builder.AllocateRawPositionedRun(face.At(size), to - from);
        var all = CollectionsMarshal.AsSpan(glyphs);
        for (var i = from; i < to; i++)
        {
            run.Glyphs[i - from] = all[i].Id;
            run.Positions[i - from] = new(x + all[i].ShiftX, all[i].ShiftY);
            // The shifts move only the glyph itself; the advance alone decides where the next one
            // stands.
            x += all[i].Advance;
        }
        return to;
    }

    void AddDots(SKTextBlobBuilder builder, float x)
    {
        // The same typeface and size with which RoomForDots measured, or the dots would not fit
        // the room left for them.
        var font = Fonts.Face(style.Family, style.Weight, style.Italic).At(style.Size);
        builder.AddRun([font.GetGlyph('…')], font, new(x, 0));
    }

    /// <summary>
    /// Goes through the spans in order, so an inner one overrides an outer one. The end is the
    /// nearest place where the ink may change. With a colour over 0 to 10 and an opacity over 4 to
    /// 6, index 0 gives end 4, index 4 gives 6 and index 6 gives 10.
    /// </summary>
    Ink InkOf(int index, out int end)
    {
        var ink = new Ink(null, 1);
        end = int.MaxValue;
        foreach (var span in spans)
        {
            if (span.Tag is not (TextTag.Colour or TextTag.Opacity)) continue;
            if (span.Start > index) end = Math.Min(end, span.Start);
            if (span.Start > index || span.End <= index) continue;
            end = Math.Min(end, span.End);
            // A colour brings its own opacity, and an opacity takes the place of the colour's.
            ink = span.Tag == TextTag.Colour ? new(span.Colour, 1) : new(ink.Own?.WithAlpha(1), span.Colour.A);
        }
        return ink;
    }

    void ForgetPieces()
    {
        // The pieces own their blobs, which hold native memory, so they are disposed before the
        // list lets go of them.
        foreach (var piece in pieces) piece.Glyphs.Dispose();
        pieces.Clear();
        underlines.Clear();
        insets.Clear();
        piecesReady = false;
        // A new layout may bring another size or typeface, and the gradient depends on the height
        // of the capitals.
        ForgetFills();
    }

    /// <summary>
    /// Called alone when only the style's colours change: the pieces can stay, because letters
    /// without their own colour look it up while painting.
    /// </summary>
    void ForgetFills()
    {
        fill?.Dispose();
        fill = null;
    }
}
