namespace Diya;

/// <summary>The few pictures that effects of the engine itself are made of.</summary>
static class EffectTextures
{
    static Texture? dot, ring, smoke;

    public static Texture SoftDot => dot.Live() ?? (dot = Round(static away =>
    {
        var near = Maths.Clamp01(1 - away);
        return near * near * (3 - 2 * near);
    }));

    /// <summary>Two thin circles with a faint light between them.</summary>
    public static Texture Ring => ring.Live() ?? (ring = Round(static away =>
    {
        static float Line(float away, float at, float width) => Maths.Clamp01(1 - MathF.Abs(away - at) / width);
        return MathF.Min(1, Line(away, 0.93f, 0.045f) + 0.55f * Line(away, 0.80f, 0.02f) + (away < 0.93f ? 0.16f * away * away * away : 0));
    }));

    /// <summary>Cloudy grey that repeats without a seam.</summary>
    public static Texture Smoke
    {
        get
        {
            if (smoke.Live() is { } ready) return ready;
            smoke = Noise.Bake(256, static (x, y) =>
            {
                var value = Noise.At(x, y, 4, 6, 11);
                return new(value, value, value);
            });
            // Soft by itself: smaller copies would only cost time.
            smoke.Filter = TextureFilter.Linear;
            return smoke;
        }
    }

    static Texture Round(Func<float, float> strength)
    {
        var texture = Noise.Bake(128, (x, y) => new(1, 1, 1, strength(new Vector2(x * 2 - 1, y * 2 - 1).Length)));
        texture.Wrap = TextureWrap.Clamp;
        return texture;
    }
}
