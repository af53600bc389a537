using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>
/// Paints a vista from the back to the front, in flat shapes that grow darker as they come nearer. The edges stay quiet, for texts stand
/// there.
/// </summary>
sealed partial class VistaPainter(Sketch sketch, Vista vista, Random chance, bool isQuiet)
{
    public const int Width = 1280, Height = 720;

    /// <summary>Where the landmark stands.</summary>
    const float Middle = Width / 2f, Ground = 510;

    readonly Colour high = Hex(vista.High), low = Hex(vista.Low), lamp = Hex(vista.Lamp);

    /// <summary>The picture as a JPEG file. For any thread.</summary>
    /// <param name="isQuiet">Without the moon and the lit door, which would shine through what is written over them.</param>
    public static byte[] Paint(Vista vista, string name, bool isQuiet)
    {
        // The same name always gets the same hills.
        var seed = name.Aggregate(17, (sum, letter) => sum * 31 + letter);
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        new VistaPainter(new(surface.Canvas), vista, new(seed), isQuiet).Paint();
        using var picture = surface.Snapshot();
        using var file = picture.Encode(SKEncodedImageFormat.Jpeg, quality: 97);
        return file.ToArray();
    }

    void Paint()
    {
        var sky = new SKRect(0, 0, Width, Ground);
        sketch.Fill(sky, Tone.Down(sky, (0, high), (0.5f, Colour.Lerp(high, low, 0.35f)), (0.9f, low)));
        if (vista.Setting != Setting.Cavern) PaintNight();
        PaintHills();
        sketch.Pool(Middle, Ground - 30, 460, 170, lamp.WithAlpha(0.3f));
        PaintLandmark();
        if (vista.Setting == Setting.Lake) PaintLake();
        else PaintRoad();
        if (vista.Setting == Setting.Forest) PaintTrees();
        if (vista.Setting == Setting.Cavern) PaintVault();
        for (var i = 0; i < 36; i++) Spark(Middle + Between(-1, 1) * Between(60, 520), Between(300, 660), Between(0.6f, 1.6f));
    }

    float Between(float from, float to) => from + (to - from) * chance.NextSingle();

    /// <summary>The colour of the land, from the haze of the horizon at 0 to the dark before one's feet at 1.</summary>
    Colour Land(float nearness) => Colour.Lerp(Colour.Lerp(low, high, 0.3f), Colour.Lerp(high, Hex("#050406"), 0.72f), nearness);

    void Spark(float x, float y, float size)
    {
        sketch.Pool(x, y, size * 6, size * 6, lamp.WithAlpha(0.4f));
        sketch.Disc(x, y, size, Colour.Lerp(lamp, Colour.White, 0.5f));
    }

    void Shape(Tone tone, Action<SKPathBuilder> trace)
    {
        using var builder = new SKPathBuilder();
        trace(builder);
        builder.Close();
        using var shape = builder.Detach();
        sketch.Fill(shape, tone);
    }

    void PaintNight()
    {
        for (var i = 0; i < 150; i++)
        {
            var y = Between(0, 340);
            sketch.Disc(Between(0, Width), y, Between(0.4f, 1.2f), Colour.White.WithAlpha(Between(0.3f, 0.9f) * (1 - y / 340)));
        }
        PaintMoon();
    }

    /// <summary>Its place is drawn by lot also where it is not shown, so that the same hills follow.</summary>
    void PaintMoon()
    {
        var moon = new SKPoint(Middle + Between(-230, 230), Between(170, 230));
        var light = Colour.Lerp(Hex("#FFF6E4"), low, 0.12f);
        sketch.Pool(moon.X, moon.Y, 260, 260, Colour.Lerp(light, low, 0.5f).WithAlpha(0.42f));
        if (!isQuiet) sketch.Disc(moon.X, moon.Y, 62, light);
        for (var i = 0; i < 7; i++)
        {
            var spot = moon + new SKPoint(Between(-30, 30), Between(-30, 30));
            if (!isQuiet) sketch.Pool(spot.X, spot.Y, 20, 16, low.WithAlpha(0.14f));
        }
    }

    void PaintHills()
    {
        var tallest = vista.Setting switch { Setting.Peaks => 270, Setting.Cavern => 210, _ => 130 };
        for (var row = 0; row < 3; row++)
        {
            var rise = tallest * (1 - row * 0.3f);
            var haze = Tone.Along(new(0, Ground - rise), new(0, Ground), Land(0.12f + row * 0.2f), Colour.Lerp(Land(row * 0.2f), low, 0.3f));
            var outline = Ridge();
            Edge(haze, Ground, x => Ground - rise * outline(x));
        }
    }

    /// <summary>Heights from 0 to 1 along the picture: waves of several lengths, which are creased into crests where there is rock.</summary>
    Func<float, float> Ridge()
    {
        var waves = Enumerable.Range(0, 5)
            .Select(i => (Length: 210 / MathF.Pow(2.1f, i), Phase: Between(0, MathF.Tau), Share: 0.53f / (1 << i))).ToArray();
        var isRock = vista.Setting is Setting.Peaks or Setting.Cavern;
        return x => waves.Sum(wave =>
        {
            var swing = MathF.Sin(x / wave.Length + wave.Phase);
            return wave.Share * (isRock ? 1 - MathF.Abs(swing) : 0.6f + 0.4f * swing * wave.Share * 2);
        });
    }

    /// <summary>Fills what lies between a level line and an outline.</summary>
    void Edge(Tone tone, float level, Func<float, float> outline) => Shape(tone, path =>
    {
        path.MoveTo(0, level);
        for (var x = 0; x <= Width; x += 4) path.LineTo(x, outline(x));
        path.LineTo(Width, level);
    });
}
