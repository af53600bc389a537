using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Diya;

/// <summary>
/// A glyph of a laid-out text: which character it began with, how far it moves on, and how it is shifted from where it would stand.
/// </summary>
struct Glyph
{
    public Typeface Face;
    public float Size;
    public ushort Id;
    public int Start;
    public float Advance, ShiftX, ShiftY;
}

/// <summary>Turns characters into placed glyphs: kerning, ligatures, marks, and other typefaces for what the wanted one lacks.</summary>
static class TextShaper
{
    /// <summary>How high a picture among letters is, as a share of their size.</summary>
    const float PictureHeight = 1.1f;

    // One buffer serves all: texts are shaped on the frame's thread.
    static readonly Buffer buffer = new();
    static readonly Feature[][] features = [.. Enumerable.Range(0, 4).Select(MakeFeatures)];

    /// <summary>Adds the glyphs of a text. Line feeds get none.</summary>
    public static void Shape(string text, in TextStyle style, List<TextSpan> spans, List<Glyph> glyphs)
    {
        var from = 0;
        while (from < text.Length)
        {
            if (text[from] is '\n' or '\r')
            {
                from++;
                continue;
            }
            var (face, size, picture) = LookAt(from, style, spans, out var spanEnd);
            var end = Math.Min(spanEnd, text.Length);
            if (text.AsSpan(from, end - from).IndexOfAny('\n', '\r') is >= 0 and var line) end = from + line;
            if (picture is not null) AddPicture(from++, picture, face, size, style, glyphs);
            else for (; from < end; from = AddRun(text, from, end, face, size, style, glyphs)) { }
        }
    }

    /// <summary>The typeface and size that hold at a character, or the picture that stands there, and how far at least.</summary>
    static (Typeface Face, float Size, string? Picture) LookAt(int index, in TextStyle style, List<TextSpan> spans, out int end)
    {
        string? picture = null;
        var weight = style.Weight;
        var italic = style.Italic;
        var size = style.Size;
        end = int.MaxValue;
        foreach (var span in spans)
        {
            if (span.Tag is not (TextTag.Bold or TextTag.Italic or TextTag.Size or TextTag.Picture)) continue;
            if (span.Start > index) end = Math.Min(end, span.Start);
            if (span.Start > index || span.End <= index) continue;
            end = Math.Min(end, span.End);
            if (span.Tag == TextTag.Bold) weight = Math.Max(700, weight);
            else if (span.Tag == TextTag.Italic) italic = true;
            else if (span.Tag == TextTag.Size) size = span.Size;
            else picture = span.Name;
        }
        return (Fonts.Face(style.Family, weight, italic), size, picture);
    }

    /// <summary>A picture has the room of a wide blank, and is painted there.</summary>
    static void AddPicture(int at, string picture, Typeface face, float size, in TextStyle style, List<Glyph> glyphs)
    {
        var own = Resources.Load<Picture>(picture)?.Size ?? default;
        var width = own.Y > 0 ? own.X / own.Y * size * PictureHeight + style.LetterSpacing : 0;
        glyphs.Add(new() { Face = face, Size = size, Id = face.At(size).GetGlyph(' '), Start = at, Advance = width });
    }

    /// <summary>Shapes as many characters as one typeface has; returns where it stopped.</summary>
    static int AddRun(string text, int from, int end, Typeface wanted, float size, in TextStyle style, List<Glyph> glyphs)
    {
        Typeface? face = null;
        var to = from;
        while (to < end)
        {
            Rune.DecodeFromUtf16(text.AsSpan(to, end - to), out var character, out var length);
            // Marks and joiners belong to the character they follow.
            if (face is null || !JoinsPrevious(character))
            {
                var own = wanted.Has(character.Value) ? wanted : Fonts.FallbackFor(character.Value, wanted.IsBold) ?? wanted;
                if (face is not null && own != face) break;
                face = own;
            }
            to += length;
        }
        Add(text, from, to, face!, size, style, glyphs);
        return to;
    }

    static bool JoinsPrevious(Rune character) => character.Value >= 0x300 && Rune.GetUnicodeCategory(character)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    static void Add(string text, int from, int to, Typeface face, float size, in TextStyle style, List<Glyph> glyphs)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text.AsSpan(), from, to - from);
        buffer.GuessSegmentProperties();
        buffer.Direction = Direction.LeftToRight;
        face.Shaper.Shape(buffer, features[(style.EqualFigures ? 1 : 0) + (style.LetterSpacing != 0 ? 2 : 0)]);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var scale = size / face.UnitsPerEm;
        for (var i = 0; i < infos.Length; i++)
        {
            var lastOfCharacter = i + 1 == infos.Length || infos[i + 1].Cluster != infos[i].Cluster;
            glyphs.Add(new()
            {
                Face = face, Size = size, Id = (ushort)infos[i].Codepoint, Start = (int)infos[i].Cluster,
                Advance = places[i].XAdvance * scale + (lastOfCharacter ? style.LetterSpacing : 0),
                ShiftX = places[i].XOffset * scale, ShiftY = -places[i].YOffset * scale,
            });
        }
    }

    static Feature[] MakeFeatures(int choice)
    {
        // Contextual alternates would turn "->" into an arrow while a player types.
        var chosen = new List<Feature> { new(Tag.Parse("calt"), 0) };
        if ((choice & 1) != 0) chosen.Add(new(Tag.Parse("tnum"), 1));
        if ((choice & 2) != 0) chosen.Add(new(Tag.Parse("liga"), 0));
        return [.. chosen];
    }
}
