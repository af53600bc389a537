/*
 * Draws a picture for each named event in code, and keeps the PNG bytes for the life of the
 * process. Find looks up the scene and draws it at the first request; later callers get the same
 * array, so they must not write to it. Draw paints from back to front: sky, sign, land, water,
 * lamps. All steps share one paint, and each that sets a shader, a blur or a stroke has to put it
 * back, or the next step would draw with it.
 */
using System.Collections.Concurrent;
using Material.Icons;
using SkiaSharp;
using static Realm.Icons;

namespace Realm;

/// <summary>The pictures that the web site puts over its events: a night on the lake, and over it the sign of the event.</summary>
static class Banner
{
    const int Width = 1024, Height = 512;
    /// <summary>Where the water begins.</summary>
    const float Shore = 352;
    /// <summary>Glyphs are drawn on a square of this size.</summary>
    const float Grid = 24;

    /// <summary>
    /// The sign also seeds the dice, the two colours are hex codes that tint the whole picture, and
    /// Lamps is how many lights float on the water.
    /// </summary>
    sealed record Scene(MaterialIconKind Sign, string Sky, string Light, int Lamps);

    static readonly Dictionary<string, Scene> scenes = new()
    {
        ["season"] = new(MaterialIconKind.Fire, "#1A1740", "#FFB04A", 30),
        ["lamps"] = new(MaterialIconKind.Spa, "#241A4A", "#FFC06A", 110),
        ["river"] = new(MaterialIconKind.Waves, "#123A4C", "#8CE0D0", 14),
        ["tide"] = new(MaterialIconKind.Crown, "#0E2A46", "#78C0E8", 8),
        ["ghosts"] = new(MaterialIconKind.Ghost, "#30184E", "#C49CFF", 46),
        ["bell"] = new(MaterialIconKind.Bell, "#15304E", "#F0D88A", 22),
        ["hunt"] = new(MaterialIconKind.Paw, "#4E1C20", "#FF9A5A", 12),
        ["bowl"] = new(MaterialIconKind.BowlMix, "#3E2626", "#FFC080", 16),
        ["tea"] = new(MaterialIconKind.Tea, "#1E3A2A", "#D4EC96", 16),
        ["road"] = new(MaterialIconKind.Hiking, "#262C50", "#F0D0A0", 20),
        ["silk"] = new(MaterialIconKind.Feather, "#481C3C", "#FFB0C4", 26),
        ["nets"] = new(MaterialIconKind.Fish, "#1C3E48", "#B8DCD4", 10),
    };

    /// <summary>For all realms of the process: tests open hundreds.</summary>
    static readonly ConcurrentDictionary<string, byte[]> drawn = [];

    /// <summary>
    /// Answers from the table alone, so asking draws nothing.
    /// </summary>
    public static bool Exists(string name) => scenes.ContainsKey(name);

    /// <summary>A PNG file; null for a name that no event has.</summary>
    public static byte[]? Find(string name) => scenes.TryGetValue(name, out var scene) ? drawn.GetOrAdd(name, _ => Draw(scene)) : null;

    static byte[] Draw(Scene scene)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        using var paint = new SKPaint { IsAntialias = true };
        var canvas = surface.Canvas;
        // Sky, land and lamps draw from the same dice in turn. One more throw in an early step
        // shifts everything that is thrown after it.
        var dice = new Dice((int)scene.Sign);
        var (sky, light) = (SKColor.Parse(scene.Sky), SKColor.Parse(scene.Light));
        DrawSky(canvas, paint, dice, sky, light);
        DrawSign(canvas, paint, scene.Sign, light);
        DrawLand(canvas, paint, dice, sky);
        DrawWater(canvas, paint, sky, light);
        // Nearness grows from 0 to just below 1, so larger lamps are painted over the smaller ones
        // behind them. With 8 lamps the last has 7/8.
        for (var lamp = 0; lamp < scene.Lamps; lamp++) DrawLamp(canvas, paint, dice, lamp / (float)scene.Lamps);
        using var picture = surface.Snapshot();
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    static void DrawSky(SKCanvas canvas, SKPaint paint, Dice dice, SKColor sky, SKColor light)
    {
        Wash(canvas, paint, 0, Shore, [Mix(sky, SKColors.Black, 0.45f), sky, Mix(sky, light, 0.38f)]);
        paint.Color = SKColors.White;
        for (var star = 0; star < 130; star++)
        {
            // Stars differ in strength as well as in size, and stay above 250, well clear of the
            // shore at 352.
            paint.Color = SKColors.White.WithAlpha((byte)dice.Between(40, 190));
            canvas.DrawCircle(dice.Between(0, Width), dice.Between(0, 250), dice.Between(4, 13) / 10f, paint);
        }
    }

    /// <summary>It stands in the sky like a moon, with a ring of petals around it.</summary>
    static void DrawSign(SKCanvas canvas, SKPaint paint, MaterialIconKind sign, SKColor light)
    {
        // The glyph is 24 * 6.2 = 148.8 wide. Its square has a diagonal of about 210 and so fits
        // into the circle, which is 224 across.
        const float X = 720, Y = 160, Radius = 112, Scale = 6.2f;
        // The glow reaches 330 from the centre, down to 490, so the rectangle ends at the shore to
        // keep it off the water.
        using (paint.Shader = SKShader.CreateRadialGradient(new(X, Y), 330, [light.WithAlpha(150), light.WithAlpha(38), light.WithAlpha(0)],
            [0, 0.42f, 1], SKShaderTileMode.Clamp))
            canvas.DrawRect(0, 0, Width, Shore, paint);
        // While a shader is set, it decides the colour in place of paint.Color, so the ring needs
        // it gone.
        paint.Shader = null;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 2;
        paint.Color = light.WithAlpha(150);
        canvas.DrawCircle(X, Y, Radius, paint);
        // 24 petals at 15 degrees make the full turn. Each is drawn at the top, from 22 to 48,
        // where its foot touches the circle, and the canvas is turned about the centre.
        for (var petal = 0; petal < 24; petal++)
        {
            canvas.Save();
            canvas.RotateDegrees(petal * 15, X, Y);
            canvas.DrawOval(X, Y - Radius - 13, 7, 13, paint);
            canvas.Restore();
        }
        paint.Style = SKPaintStyle.Fill;
        using var glyph = SKPath.ParseSvgPathData(MaterialIconDataProvider.GetData(sign));
        canvas.Save();
        // Moves the origin to the glyph's upper left corner before scaling. From here on, lengths
        // are in units of the glyph's own grid, those of the gradient below too.
        canvas.Translate(X - Grid * Scale / 2, Y - Grid * Scale / 2);
        canvas.Scale(Scale);
        // The glyph is drawn twice: blurred as a halo, then sharp on top. The blur must be cleared
        // in between.
        using (paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.6f))
        {
            paint.Color = light.WithAlpha(190);
            canvas.DrawPath(glyph, paint);
        }
        paint.MaskFilter = null;
        using (paint.Shader = SKShader.CreateLinearGradient(new(4, 0), new(20, Grid),
            [SKColors.White, Mix(light, SKColors.White, 0.35f), light], SKShaderTileMode.Clamp))
            canvas.DrawPath(glyph, paint);
        paint.Shader = null;
        canvas.Restore();
    }

    /// <summary>Two ranges of hills, and the temple town before them.</summary>
    static void DrawLand(SKCanvas canvas, SKPaint paint, Dice dice, SKColor sky)
    {
        // The higher range comes first, so that the lower one stands before it.
        foreach (var (height, shade) in (ReadOnlySpan<(int, float)>)[(104, 0.35f), (66, 0.58f)])
        {
            using var hills = new SKPathBuilder();
            hills.MoveTo(0, Shore);
            // 1024 is 16 steps of 64, so the last point falls on the right edge. The first range
            // rises between 34 and 104 above the shore.
            for (var x = 0; x <= Width; x += 64) hills.LineTo(x, Shore - dice.Between(height / 3, height));
            hills.LineTo(Width, Shore);
            paint.Color = Mix(sky, SKColors.Black, shade);
            using var range = hills.Detach();
            canvas.DrawPath(range, paint);
        }
        paint.Color = Mix(sky, SKColors.Black, 0.78f);
        // The town ends before the sign, whose petals begin at about 582. The strip below joins
        // the feet of the towers.
        for (var x = 30; x < 430; x += dice.Between(44, 74)) DrawTower(canvas, paint, x, dice.Between(40, 150));
        canvas.DrawRect(0, Shore - 12, 470, 12, paint);
    }

    /// <summary>Tiers that get narrower, and a spire.</summary>
    static void DrawTower(SKCanvas canvas, SKPaint paint, float x, float height)
    {
        // The four tiers take 0.3, 0.255, 0.21 and 0.165 of the height, 0.93 together, and the
        // spire adds 0.24. A tower of height 100 thus rises 117 above the shore.
        var wide = height * 0.36f;
        var y = Shore;
        for (var tier = 0; tier < 4; tier++, wide *= 0.74f)
        {
            var tall = height * (0.3f - tier * 0.045f);
            // One more in height, so that no seam shows between a tier and the one below.
            canvas.DrawRect(x - wide / 2, y - tall, wide, tall + 1, paint);
            canvas.DrawRoundRect(x - wide * 0.64f, y - tall, wide * 1.28f, 5, 3, 3, paint);
            y -= tall;
        }
        using var spire = new SKPathBuilder();
        // By now the width has shrunk a fourth time. At height 100 it is about 10.8 and is taken
        // to both sides, so the roof of 21.6 juts out over the top tier of 14.6.
        spire.MoveTo(x - wide, y + 1);
        spire.QuadTo(x - wide * 0.2f, y - height * 0.08f, x, y - height * 0.24f);
        spire.QuadTo(x + wide * 0.2f, y - height * 0.08f, x + wide, y + 1);
        using var roof = spire.Detach();
        canvas.DrawPath(roof, paint);
    }

    static void DrawWater(SKCanvas canvas, SKPaint paint, SKColor sky, SKColor light)
    {
        Wash(canvas, paint, Shore, Height, [Mix(sky, light, 0.24f), Mix(sky, SKColors.Black, 0.35f), Mix(sky, SKColors.Black, 0.62f)]);
        // The sign's reflection: bars that get shorter, from 190 to 85, and fainter towards the
        // viewer, and sway by up to 26. They are centred on 720, the X of DrawSign, and both have
        // to move together.
        for (var ripple = 0; ripple < 22; ripple++)
        {
            var depth = ripple / 22f;
            var wide = 190 - ripple * 5;
            paint.Color = light.WithAlpha((byte)(90 * (1 - depth)));
            canvas.DrawRoundRect(720 - wide / 2f + MathF.Sin(ripple * 2.1f) * 26, Shore + 4 + ripple * 7, wide, 2 + depth * 2, 2, 2, paint);
        }
    }

    /// <summary>A light on the water; the nearer, the larger.</summary>
    static void DrawLamp(SKCanvas canvas, SKPaint paint, Dice dice, float nearness)
    {
        var x = dice.Between(0, Width);
        // The square crowds the lamps towards the shore: at nearness 0.5 a lamp lies 35 of the 140
        // down, at 395, with size 5.5.
        var y = Shore + 8 + nearness * nearness * 140;
        var size = 2 + nearness * 7;
        using (paint.Shader = SKShader.CreateRadialGradient(new(x, y), size * 5,
            [new(255, 196, 110, 190), new(255, 140, 60, 50), new(255, 120, 40, 0)], [0, 0.35f, 1], SKShaderTileMode.Clamp))
            canvas.DrawCircle(x, y, size * 5, paint);
        paint.Shader = null;
        paint.Color = new(255, 236, 190);
        canvas.DrawOval(x, y - size * 0.5f, size * 0.42f, size * 0.8f, paint);
        paint.Color = new(120, 60, 40, 230);
        // The bowl comes after the flame and covers its foot.
        canvas.DrawOval(x, y + size * 0.35f, size, size * 0.32f, paint);
    }

    /// <summary>
    /// Fills a band across the full width, with the colours spread evenly from top to foot. Foot is
    /// a position, not a height.
    /// </summary>
    static void Wash(SKCanvas canvas, SKPaint paint, float top, float foot, SKColor[] colours)
    {
        using (paint.Shader = SKShader.CreateLinearGradient(new(0, top), new(0, foot), colours, SKShaderTileMode.Clamp))
            canvas.DrawRect(0, top, Width, foot - top, paint);
        paint.Shader = null;
    }
}
