/*
 * Paints two textures in code and hands them out through Resources; any other path under the
 * prefix gets null. Both go through Paint, which gives all pixels one colour and asks a function
 * for the alpha. Smoke gets its alpha from noise of four sizes over one lattice.
 */
namespace Diya.Art;

/// <summary>Pictures over the eyes of the blinded: "Blindness/Dark", and "Blindness/Smoke", which can be laid side by side.</summary>
static class Blindness
{
    const float CentreAlpha = 0.86f, EdgeAlpha = 0.99f, EdgeRadius = 0.62f;
    const int DarkSide = 128, SmokeSide = 256, LatticeSide = 64;

    static readonly Colour DarkColour = Colour.FromBytes(6, 4, 8), SmokeColour = Colour.FromBytes(58, 52, 66);

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Texture>("Blindness/", static path => path switch
    {
        "Blindness/Dark" => Dark(),
        "Blindness/Smoke" => Smoke(),
        _ => null,
    });

    static Texture Dark() => Paint(DarkSide, DarkColour, TextureWrap.Clamp, static (x, y) =>
    {
        // Squared below, so that the dark gathers at the rim: the middle of a side gives about
        // 0.81 and an alpha near 0.94, while the corners reach the full 0.99.
        var outwards = MathF.Min(1, new Vector2((x + 0.5f) / DarkSide - 0.5f, (y + 0.5f) / DarkSide - 0.5f).Length / EdgeRadius);
        return Maths.Lerp(CentreAlpha, EdgeAlpha, outwards * outwards);
    });

    static Texture Smoke()
    {
        var random = new Random(7);
        float[] lattice = [.. Enumerable.Range(0, LatticeSide * LatticeSide).Select(_ => (float)random.NextDouble())];
        return Paint(SmokeSide, SmokeColour, TextureWrap.Repeat, (x, y) =>
        {
            var density = 0f;
            for (var period = 4; period <= 32; period *= 2)
                density += 2f / period * ValueNoise(lattice, (float)x * period / SmokeSide, (float)y * period / SmokeSide, period);
            // The four weights, 1/2 to 1/16, add up to 0.94 at most. Up to 0.38 it is clear, and
            // from 0.78 on solid.
            return Maths.SmoothStep(0, 1, Maths.Clamp01((density - 0.38f) / 0.4f));
        });
    }

    /// <summary>
    /// Corners wrap at the period: with 4, cell 3 blends into column 0, so opposite edges of the
    /// picture meet. The period must not exceed LatticeSide, nor x or y be negative.
    /// </summary>
    static float ValueNoise(float[] lattice, float x, float y, int period)
    {
        var (column, row) = ((int)x, (int)y);
        float At(int right, int up) => lattice[(row + up) % period * LatticeSide + (column + right) % period];
        float Along(int up) => Maths.SmoothStep(At(0, up), At(1, up), x - column);
        return Maths.SmoothStep(Along(0), Along(1), y - row);
    }

    static Texture Paint(int side, Colour colour, TextureWrap wrap, Func<int, int, float> alphaAt)
    {
        var pixels = new Colour[side * side];
        for (var i = 0; i < pixels.Length; i++) pixels[i] = colour.WithAlpha(alphaAt(i % side, i / side));
        var texture = Texture.FromPixels(side, side, pixels);
        texture.Wrap = wrap;
        texture.Filter = TextureFilter.Linear;
        return texture;
    }
}
