using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The white pictures that flares, twinkles and shimmers are tinted from, and the seal that lies on a skill while it rests.</summary>
static class Sparks
{
    const string Folder = "UIFx/";

    /// <summary>How bright each is at a point from -1 to 1.</summary>
    static readonly Dictionary<string, (int Size, Func<Vector2, float> Light)> sprites = new()
    {
        ["fxp_soft"] = (64, static at => Bell(at.Length, 0.45f)),
        ["fxp_twinkle"] = (64, static at => Cross(at, 0.09f) + Bell(at.Length, 0.2f)),
        ["fxp_star"] = (192, Star),
        ["fxp_ring"] = (192, Ring),
        ["fxp_rays"] = (192, Rays),
        // Brightest at the rim of the button that it lies over, and clear where its icon is.
        ["bloom"] = (128, static at => Bell(at.Length - 0.77f, 0.13f)),
    };

    [OnLoad(StartStep.GameParts)]
    static void Offer()
    {
        Resources.AddMaker<Texture>(Folder, path => sprites.TryGetValue(path[Folder.Length..], out var sprite)
            // All of them end before the edge, or their square would show.
            ? Bake(sprite.Size, at => sprite.Light(at) * Maths.SmoothStep(1, 0, (at.Length - 0.85f) / 0.15f))
            : null);
        Resources.AddMaker<Texture>(Folder + "fxp_sheen", _ => Bake(64, static at => Bell(at.X - 0.3f * at.Y, 0.3f)));
        Resources.AddMaker<Texture>("UI/qel_cd_ondara", _ => DrawTimerSeal());
    }

    static Texture Bake(int size, Func<Vector2, float> light)
    {
        var texture = Noise.Bake(size, (x, y) => Colour.White.WithAlpha(Maths.Clamp01(light(new(2 * x - 1, 2 * y - 1)))));
        texture.Wrap = TextureWrap.Clamp;
        return texture;
    }

    static float Bell(float away, float width) => MathF.Exp(-away * away / (width * width));

    static Vector2 Slanted(Vector2 at) => new Vector2(at.X + at.Y, at.X - at.Y) / MathF.Sqrt(2);

    /// <summary>Four beams that grow thinner and fainter towards their ends.</summary>
    static float Cross(Vector2 at, float width)
    {
        float Beam(float along, float aside) => 1 - MathF.Abs(along) is > 0 and var left ? left * Bell(aside, width * left) : 0;
        return MathF.Max(Beam(at.X, at.Y), Beam(at.Y, at.X));
    }

    /// <summary>It never reaches full strength but in its heart: over a whole page it would lie on the words like a cut-out otherwise.</summary>
    static float Star(Vector2 at)
    {
        static float Soft(Vector2 at, float width) => Cross(at, width) * (1 - MathF.Min(1, at.Length)) * MathF.Min(1, 4 * at.Length + 0.3f);
        return 0.85f * Soft(at, 0.06f) + 0.5f * Soft(Slanted(at) * 1.5f, 0.08f) + 0.25f * Bell(at.Length, 0.09f) + 0.28f * Bell(at.Length, 0.36f);
    }

    /// <summary>A bright circle in its own glow, with a fine one within.</summary>
    static float Ring(Vector2 at) =>
        Bell(at.Length - 0.78f, 0.022f) + 0.45f * Bell(at.Length - 0.76f, 0.1f) + 0.4f * Bell(at.Length - 0.62f, 0.012f);

    /// <summary>Twelve long rays with short ones between them.</summary>
    static float Rays(Vector2 at)
    {
        var wave = MathF.Cos(12 * MathF.Atan2(at.Y, at.X));
        var length = wave > 0 ? 1 : 0.66f;
        return 0.9f * wave * wave * Maths.Clamp01(1 - at.Length / length) * Maths.Clamp01(4 * at.Length) + 0.9f * Bell(at.Length, 0.3f);
    }

    /// <summary>Dark to its corners, for slots are round or square; the lines are bright, for a veil lies over them.</summary>
    static Texture DrawTimerSeal()
    {
        const int Size = 192;
        const float Middle = Size / 2f;
        return Texture.Draw(Size, Size, canvas =>
        {
            var sketch = new Sketch(canvas);
            sketch.Fill(SKRect.Create(Size, Size), Hex("#160C12", 0.38f));
            for (var petal = 0; petal < 16; petal++)
                sketch.Turned(Middle, Middle, petal * 22.5f, () => Ornaments.DrawPetal(sketch, 0, -62, 0, 26, 11, GoldHi, Bronze.WithAlpha(0.5f)));
            sketch.Ring(Middle, Middle, 92, GoldHi, 4);
            sketch.Ring(Middle, Middle, 61, Gold, 3);
        });
    }
}
