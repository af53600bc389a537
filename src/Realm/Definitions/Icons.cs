using System.Collections.Concurrent;
using Material.Icons;
using SkiaSharp;

namespace Realm;

/// <summary>An icon in an answer, drawn when the answer is sent.</summary>
sealed record Icon(string Name);

/// <summary>
/// Draws the icons of definitions: a glyph struck in a material, such as "steel/Sword", for whatever ground the client puts behind it.
/// "gilt/own-coin/Crown" has a second glyph sunk into the first.
/// Materials and glyphs of the game's own are in icons.json; all others are those of the icon package.
/// </summary>
sealed class Icons(Definition sheet)
{
    const int Size = 128;
    /// <summary>Glyphs are drawn on a square of this size.</summary>
    const float Grid = 24;

    /// <summary>
    /// PNG files by what they look like, for all realms of the process: tests open hundreds. As texts they would take 10 megabytes more.
    /// </summary>
    static readonly ConcurrentDictionary<Look, byte[]> drawn = [];

    /// <summary>Of the package's glyphs. Its 7,500 names would be read anew for most questions.</summary>
    static readonly ConcurrentDictionary<string, string?> outlines = [];

    readonly Dictionary<string, string> materials = sheet.Entries("materials"), glyphs = sheet.Entries("glyphs");

    /// <summary>A picture's description. Overlapping parts of the game's own glyphs cut each other out.</summary>
    public sealed record Look(string Colour, string Outline, bool IsOwn, string? Sign);

    /// <summary>All that definitions have named.</summary>
    readonly HashSet<string> named = [];
    int isAhead;

    /// <summary>An icon that can be drawn; the description of any other is at fault.</summary>
    public Icon Named(string icon, Definition definition)
    {
        var parts = icon.Split('/');
        if (icon.Length > 0 && (parts.Length is not (2 or 3) || !materials.ContainsKey(parts[0]) || parts[1..].Any(glyph => Outline(glyph) is null)))
            throw definition.Fault($"has the icon \"{icon}\", of which either the material or the glyph is unknown");
        named.Add(icon);
        return new(icon);
    }

    /// <summary>For a client that has none yet, and will want one after the other: they are drawn on all processors meanwhile.</summary>
    public void DrawAhead()
    {
        if (Interlocked.Exchange(ref isAhead, 1) == 0) _ = Task.Run(() => Parallel.ForEach(named, icon => Draw(new Icon(icon))));
    }

    /// <summary>The PNG file of an icon in Base64; empty for none.</summary>
    public string Draw(Icon icon) => LookOf(icon) is { } look ? Convert.ToBase64String(drawn.GetOrAdd(look, Draw)) : "";

    /// <summary>Null for no picture.</summary>
    public Look? LookOf(Icon icon) => icon.Name.Split('/') is [var material, var glyph, .. var signs]
        ? new(materials[material], Outline(glyph)!, glyphs.ContainsKey(glyph), signs is [var sign] ? Outline(sign) : null)
        : null;

    static byte[] Draw(Look icon)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        var canvas = surface.Canvas;
        // A margin for the shadow.
        canvas.Scale(Size / (Grid + 2));
        canvas.Translate(1, 1);
        using var path = SKPath.ParseSvgPathData(icon.Outline);
        if (icon.IsOwn) path.FillType = SKPathFillType.EvenOdd;
        var material = SKColor.Parse(icon.Colour);
        Relief(canvas, path, material);
        if (icon.Sign is not null) Sink(canvas, icon.Sign, material);
        using var pixels = surface.PeekPixels();
        // The first start waits for all icons. Packed in a quarter of the time, they are a quarter larger.
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 2))!;
        return png.ToArray();
    }

    string? Outline(string glyph) => glyphs.GetValueOrDefault(glyph) ?? outlines.GetOrAdd(glyph, static glyph =>
        Enum.TryParse<MaterialIconKind>(glyph, out var kind) ? MaterialIconDataProvider.GetData(kind) : null);

    static void Relief(SKCanvas canvas, SKPath glyph, SKColor material)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using (paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.6f))
        {
            paint.Color = SKColors.Black.WithAlpha(190);
            canvas.Save();
            canvas.Translate(0, 0.7f);
            canvas.DrawPath(glyph, paint);
            canvas.Restore();
        }
        paint.MaskFilter = null;
        paint.Color = SKColors.Black;
        Fill(canvas, glyph, paint, new(4, 1), new(17, 23),
            [Mix(material, 0xFFFFEBB8, 0.7f), Mix(material, 0xFFFFF6E0, 0.12f), Mix(material, 0xFF1A0D12, 0.58f)], [0, 0.42f, 1]);
        canvas.ClipPath(glyph, antialias: true);
        // Lit from the upper left: a light inner edge there, a dark one opposite, and a gleam across.
        Edge(canvas, glyph, paint, 0.42f, SKColors.White.WithAlpha(158));
        Edge(canvas, glyph, paint, -0.42f, new SKColor(0x12, 0x07, 0x0A, 140));
        Fill(canvas, glyph, paint, new(0, 0), new(24, 24),
            [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(76), SKColors.White.WithAlpha(0)], [0.3f, 0.4f, 0.47f]);
    }

    static void Sink(SKCanvas canvas, string outline, SKColor material)
    {
        const float Share = 0.72f;
        using var sign = SKPath.ParseSvgPathData(outline);
        sign.FillType = SKPathFillType.EvenOdd;
        canvas.Scale(Share, Share, Grid / 2, Grid / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = Mix(material, 0xFF3A1C08, 0.75f) };
        canvas.DrawPath(sign, paint);
    }

    static void Fill(SKCanvas canvas, SKPath glyph, SKPaint paint, SKPoint from, SKPoint to, SKColor[] colours, float[] places)
    {
        paint.Style = SKPaintStyle.Fill;
        using (paint.Shader = SKShader.CreateLinearGradient(from, to, colours, places, SKShaderTileMode.Clamp)) canvas.DrawPath(glyph, paint);
        paint.Shader = null;
    }

    static void Edge(SKCanvas canvas, SKPath glyph, SKPaint paint, float shift, SKColor colour)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 1;
        paint.Color = colour;
        canvas.Save();
        canvas.Translate(shift, shift);
        canvas.DrawPath(glyph, paint);
        canvas.Restore();
        paint.Color = SKColors.Black;
    }

    public static SKColor Mix(SKColor colour, SKColor other, float share)
    {
        byte Part(byte a, byte b) => (byte)(a + (b - a) * share);
        return new(Part(colour.Red, other.Red), Part(colour.Green, other.Green), Part(colour.Blue, other.Blue));
    }
}
