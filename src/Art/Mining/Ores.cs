namespace Diya.Art;

/// <summary>The six colours of crystal: in the rock, as a gem, and as a chamber's stone.</summary>
static class Ores
{
    /// <summary>The colour slot of a rock's crystals.</summary>
    public const string CrystalSlot = "_Color_Primary";

    const float GemWidth = 0.24f, GemHeight = 0.42f;

    static readonly Colour[] palettes = [.. ((string[])["#3FD69A", "#FFB238", "#4C8DFF", "#B873FF", "#FF5A48", "#A8D8FF"]).Select(Colour.Parse)];

    public static Material Ore(int shape, int palette)
    {
        var material = new Material("Qel/Mineral") { Name = "Ore", MainTexture = Resources.Load<Texture>("Mining/Streaks") };
        foreach (var property in (string[])[CrystalSlot, "_MineralTintNoise", "_GlowTint"]) material.Set(property, palettes[palette]);
        material.Set("_GlowStrength", 0.34f);
        material.Set("_Brightness", 0.85f);
        // Each shape has the streaks at a width of its own.
        material.SetTiling(Vector2.One * (0.85f + 0.08f * shape), Vector2.Zero);
        return material;
    }

    /// <summary>Grain, with an alpha that falls where ore runs through it. Its corner is clear white, for the crystals.</summary>
    public static Texture Streaks()
    {
        const int Size = 128;
        var (course, grain) = (Noise.Sheet(Size, 3, 3, 21), Noise.Sheet(Size, 24, 2, 22));
        return Noise.Bake(Size, (x, y) =>
        {
            var clear = Maths.Clamp01(2 - 22 * new Vector2(MathF.Min(x, 1 - x), MathF.Min(y, 1 - y)).Length);
            var streak = Maths.Clamp01(1.5f - MathF.Abs(course.At(x, y) - 0.5f) * 60) * (1 - clear);
            var grey = float.Lerp(0.7f + 0.45f * grain.At(x, y), 1, clear);
            return new(grey, grey, grey, 1 - streak);
        });
    }

    public static Material Crystal(string name, Colour colour)
    {
        var material = new Material("Qel/Crystal") { Name = name };
        material.Set("_Deep", (colour * 0.6f).WithAlpha(1));
        material.Set("_Mid", colour);
        material.Set("_Edge", Colour.Lerp(colour, Colour.White, 0.65f));
        material.Set("_Glow", colour);
        material.Set("_GlowStrength", 0.7f);
        material.Set("_Brightness", 1.15f);
        return material;
    }

    /// <summary>Clear enough for the rune within to show.</summary>
    public static Material VeinStone()
    {
        const int SourceAlpha = 5, OneMinusSourceAlpha = 10;
        var material = Crystal("Vein stone", Lights.Gold);
        material.Tint = Colour.White.WithAlpha(0.86f);
        material.Queue = 2900;
        material.Set("_SrcBlend", SourceAlpha);
        material.Set("_DstBlend", OneMinusSourceAlpha);
        material.Set("_ZWrite", 0);
        return material;
    }

    /// <summary>Pointed at both ends and centred; each palette has a cut of its own.</summary>
    public static Template Gem(int palette)
    {
        var sides = palette % 2 == 0 ? 6 : 8;
        var girdle = 0.05f + 0.025f * (palette % 3);
        var mesh = MiningArt.Model("Gem", shape =>
        {
            Vector3 At(int side, float height) =>
                Greenery.Heading((float)side / sides) * (GemWidth / 2 * (height > 0 ? 1 : 0.8f)) + Vector3.Up * height;
            for (var side = 0; side < sides; side++)
            {
                var light = side % 2 == 0 ? 1 : 0.72f;
                Face(light * 0.9f, At(side, girdle), At(side + 1, girdle), Vector3.Up * (GemHeight / 2));
                Face(light, At(side, girdle), At(side + 1, girdle), At(side, -girdle));
                Face(light * 0.85f, At(side + 1, girdle), At(side + 1, -girdle), At(side, -girdle));
                Face(light * 0.7f, At(side, -girdle), At(side + 1, -girdle), Vector3.Down * (GemHeight / 2));
            }

            void Face(float light, Vector3 a, Vector3 b, Vector3 c) => shape.Paint(new Colour(light, light, light)).Facet(Vector3.Zero, a, b, c);
        });
        var material = Crystal("Gem", palettes[palette]);
        return new("Gem", root => root.Show(mesh, material));
    }
}
