using static System.Runtime.CompilerServices.MethodImplOptions;
using MethodImpl = System.Runtime.CompilerServices.MethodImplAttribute;

namespace Diya;

/// <summary>Cloudy numbers from 0 to 1 that fit together at the edges, for textures that repeat.</summary>
public static class Noise
{
    [MethodImpl(AggressiveInlining)]
    static float Hash(int x, int y, int seed)
    {
        var h = (uint)(x * 374761393 + y * 668265263 + seed * 1442695041);
        h = (h ^ h >> 13) * 1274126177;
        return ((h ^ h >> 16) & 0xFFFFFF) / (float)0xFFFFFF;
    }

    // Half a million calls before the first frame: too many to wait until the runtime finds out that they deserve fast code.
    [MethodImpl(AggressiveOptimization)]
    static float Smooth(float x, float y, int period, int seed)
    {
        int left = (int)MathF.Floor(x), bottom = (int)MathF.Floor(y);
        float u = x - left, v = y - bottom;
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        int Wrap(int value) => (value % period + period) % period;
        float At(int dx, int dy) => Hash(Wrap(left + dx), Wrap(bottom + dy), seed);
        return Maths.LerpUnclamped(Maths.LerpUnclamped(At(0, 0), At(1, 0), u), Maths.LerpUnclamped(At(0, 1), At(1, 1), u), v);
    }

    /// <summary>The value at a place from 0 to 1, made of so many layers; the first has <paramref name="period"/> waves.</summary>
    public static float At(float x, float y, int period, int layers, int seed = 0)
    {
        float sum = 0, share = 0.5f, total = 0;
        for (var i = 0; i < layers; i++, share /= 2, period *= 2)
        {
            sum += share * Smooth(x * period, y * period, period, seed + i);
            total += share;
        }
        return sum / total;
    }

    /// <summary>Fills a square texture from a function of the place, 0 to 1.</summary>
    public static Texture Bake(int size, Func<float, float, Colour> at)
    {
        var pixels = new Colour[size * size];
        Parallel.For(0, size, y =>
        {
            for (var x = 0; x < size; x++) pixels[y * size + x] = at((x + 0.5f) / size, (y + 0.5f) / size);
        });
        return Texture.FromPixels(size, size, pixels);
    }

    /// <summary>The values of <see cref="At"/> for every pixel of a square picture, in a small share of the time.</summary>
    [MethodImpl(AggressiveOptimization)]
    public static NoiseSheet Sheet(int size, int period, int layers, int seed = 0)
    {
        var values = new float[size * size];
        var total = 2 - MathF.Pow(2, 1 - layers);
        var share = 1f;
        for (var layer = 0; layer < layers; layer++, share /= 2, period *= 2)
        {
            var waves = period;
            var number = seed + layer;
            var strength = share / total;
            Parallel.For(0, 8, part =>
            {
                Span<float> row = new float[waves + 1];
                for (var y = size * part / 8; y < size * (part + 1) / 8; y++)
                {
                    var v = (y + 0.5f) / size * waves;
                    var below = (int)v;
                    v -= below;
                    v = v * v * (3 - 2 * v);
                    for (var i = 0; i <= waves; i++)
                        row[i] = strength * Maths.LerpUnclamped(Hash(i % waves, below, number), Hash(i % waves, (below + 1) % waves, number), v);
                    var line = values.AsSpan(y * size, size);
                    for (var x = 0; x < size; x++)
                    {
                        var u = (x + 0.5f) / size * waves;
                        var left = (int)u;
                        u -= left;
                        line[x] += row[left] + (row[left + 1] - row[left]) * (u * u * (3 - 2 * u));
                    }
                }
            });
        }
        return new(size, values);
    }
}

/// <summary>Noise worked out beforehand, for pictures whose size is a power of two.</summary>
public sealed class NoiseSheet(int size, float[] values)
{
    /// <summary>The value at the pixel around a place; the sheet repeats beyond 0 to 1.</summary>
    public float At(float x, float y) => values[((int)MathF.Floor(y * size) & size - 1) * size + ((int)MathF.Floor(x * size) & size - 1)];
}
