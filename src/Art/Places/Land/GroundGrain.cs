namespace Diya.Art;

/// <summary>
/// The grain of the ground at one's feet, around a middle grey: blades of grass in red, pebbles and dust in green, and the layers of a cliff in blue.
/// It repeats without a seam.
/// </summary>
static class GroundGrain
{
    const int Size = 512;

    public static Texture Make()
    {
        float[] grass = new float[Size * Size], bare = new float[Size * Size], cliff = new float[Size * Size];
        Parallel.Invoke(() => Grow(grass), () => Strew(bare), () => Lay(cliff));
        // From afar only their mean is seen, and that must leave the country's colours as they are.
        foreach (var sheet in (float[][])[grass, bare, cliff])
        {
            var off = 0.5f - sheet.Average();
            for (var i = 0; i < sheet.Length; i++) sheet[i] += off;
        }
        var pixels = new Colour[Size * Size];
        for (var i = 0; i < pixels.Length; i++) pixels[i] = new(Maths.Clamp01(grass[i]), Maths.Clamp01(bare[i]), Maths.Clamp01(cliff[i]));
        return Texture.FromPixels(Size, Size, pixels);
    }

    static ref float At(float[] sheet, float x, float y) =>
        ref sheet[((int)MathF.Floor(y) & Size - 1) * Size + ((int)MathF.Floor(x) & Size - 1)];

    /// <summary>Blade lies over blade, each darker at its root, and they lean together in tufts.</summary>
    static void Grow(float[] sheet)
    {
        const int Blades = 15000;
        NoiseSheet tufts = Noise.Sheet(Size, 7, 2, 3), lean = Noise.Sheet(Size, 5, 2, 4);
        Array.Fill(sheet, 0.34f);
        var dice = new Random(5);
        for (var blade = 0; blade < Blades; blade++)
        {
            float x = dice.NextSingle() * Size, y = dice.NextSingle() * Size;
            var (aside, up) = MathF.SinCos((lean.At(x / Size, y / Size) - 0.5f) * 5 + dice.Between(-0.5f, 0.5f));
            var light = 0.47f + 0.28f * (tufts.At(x / Size, y / Size) - 0.5f) + dice.Between(-0.09f, 0.13f);
            var length = dice.Between(9, 20);
            for (var along = 0f; along < length; along += 0.7f)
            {
                var shade = light * (0.72f + 0.36f * along / length);
                At(sheet, x + aside * along, y + up * along) = shade;
                if (along < length * 0.6f) At(sheet, x + aside * along + up, y + up * along - aside) = shade * 0.94f;
            }
        }
    }

    /// <summary>Trodden dust with pebbles in it, each lit from one side and with its shadow on the other.</summary>
    static void Strew(float[] sheet)
    {
        const int Pebbles = 620;
        NoiseSheet stains = Noise.Sheet(Size, 5, 3, 8), dust = Noise.Sheet(Size, 90, 2, 9);
        for (var i = 0; i < sheet.Length; i++)
        {
            float u = (float)(i % Size) / Size, v = (float)(i / Size) / Size;
            sheet[i] = 0.5f + 0.22f * (stains.At(u, v) - 0.5f) + 0.17f * (dust.At(u, v) - 0.5f);
        }
        var dice = new Random(7);
        for (var pebble = 0; pebble < Pebbles; pebble++)
        {
            float x = dice.NextSingle() * Size, y = dice.NextSingle() * Size, wide = 1.4f + 5.5f * MathF.Pow(dice.NextSingle(), 4), flat = dice.Between(0.6f, 1);
            var own = dice.Between(0.46f, 0.64f);
            for (var down = -wide - 2; down <= wide + 2; down++)
                for (var across = -wide - 2; across <= wide + 2; across++)
                {
                    float away = new Vector2(across, down / flat).Length / wide, shadow = new Vector2(across - 1.5f, (down - 1.5f) / flat).Length / wide;
                    ref var place = ref At(sheet, x + across, y + down);
                    if (away < 1) place = own - 0.12f * (across + down) / wide;
                    else if (shadow < 1) place *= 0.76f;
                }
        }
    }

    /// <summary>Beds of stone, thick ones and thin ones, with dark joints between them that wander, and cracks across.</summary>
    static void Lay(float[] sheet)
    {
        NoiseSheet warp = Noise.Sheet(Size, 4, 3, 12), rough = Noise.Sheet(Size, 24, 3, 13), cracks = Noise.Sheet(Size, 16, 2, 14);
        for (var row = 0; row < Size; row++)
            for (var column = 0; column < Size; column++)
            {
                float u = (float)column / Size, v = (float)row / Size;
                var height = v * 9 + 1.1f * (warp.At(u, v) - 0.5f);
                var bed = MathF.Floor(height);
                var within = height - bed;
                // Nine beds, and then the first one again.
                var own = Maths.Repeat(MathF.Sin(Maths.Repeat(bed, 9) * 12.99f) * 43.7f, 1);
                var joint = Maths.SmoothStep(1, 0, within / 0.10f) + 0.5f * Maths.SmoothStep(1, 0, MathF.Abs(within - 0.3f - 0.4f * own) / 0.05f);
                var crack = Maths.SmoothStep(1, 0, MathF.Abs(cracks.At(Maths.Repeat(u + own, 1), v * 0.25f) - 0.5f) / 0.035f);
                sheet[row * Size + column] = 0.46f + 0.16f * own + 0.10f * within + 0.30f * (rough.At(u, v) - 0.5f) - 0.24f * joint - 0.13f * crack;
            }
    }
}
