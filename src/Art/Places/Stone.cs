namespace Diya.Art;

/// <summary>The stones that places are built of, as textures and materials.</summary>
static class Stone
{
    /// <summary>Old sandstone in courses, black where the rain ran down.</summary>
    public static Texture Wall { get; private set; } = null!;
    /// <summary>Worn slabs with dark joints.</summary>
    public static Texture Slabs { get; private set; } = null!;

    public static Material Walls { get; private set; } = null!;
    public static Material Floor { get; private set; } = null!;
    public static Material Lights { get; private set; } = null!;
    public static Material Gold { get; private set; } = null!;

    [OnLoad(LoadPhase.Reset, -480)]
    static void Reset()
    {
        if (Engine.Options.Screen == ScreenKind.None) (Wall, Slabs) = (Plain(), Plain());
        else (Wall, Slabs) = (Noise.Bake(256, WallAt), Noise.Bake(256, SlabsAt));
        Walls = new("Lit") { Name = "Temple stone", MainTexture = Wall };
        Floor = new("Lit") { Name = "Causeway stone", MainTexture = Slabs };
        Floor.Set("_Shine", 0.5f);
        Floor.Set("_Gloss", 26f);
        Lights = new("Lit") { Name = "Lit windows" };
        Lights.Set("_EmissionColor", new Colour(1.0f, 0.66f, 0.28f));
        Gold = new("Lit") { Name = "Gilt" };
        Gold.Set("_Shine", 0.7f);
    }

    static Texture Plain() => Texture.FromPixels(1, 1, [Colour.White]);

    static Colour WallAt(float x, float y)
    {
        const int Courses = 8, Stones = 5;
        var course = MathF.Floor(y * Courses);
        float along = x * Stones + (course % 2) * 0.5f, inCourse = y * Courses - course, inStone = along - MathF.Floor(along);
        var joint = MathF.Min(MathF.Min(inCourse, 1 - inCourse) * 5, MathF.Min(inStone, 1 - inStone) * 8);
        var own = Noise.At(MathF.Floor(along) % Stones / Stones + 0.01f, course / Courses + 0.01f, 13, 1, 3);
        var grey = (0.52f + 0.32f * Noise.At(x, y, 9, 4, 1) + 0.18f * own) * (0.62f + 0.38f * Maths.Clamp01(joint * 1.6f));
        var stain = Maths.SmoothStep(0.45f, 0.75f, Noise.At(x, y * 0.25f, 12, 3, 9));
        grey *= 1 - 0.35f * stain;
        return new(grey, grey * 0.93f, grey * 0.90f);
    }

    static Colour SlabsAt(float x, float y)
    {
        const int Rows = 5;
        // Edges that wander a little, as stones do that were cut by hand.
        x += 0.012f * (Noise.At(x, y, 7, 2, 21) - 0.5f);
        y += 0.012f * (Noise.At(x, y, 7, 2, 22) - 0.5f);
        var row = MathF.Floor(y * Rows);
        int columns = row % 2 == 0 ? 3 : 4;
        float along = x * columns + 0.31f * row, inRow = y * Rows - row, inSlab = along - MathF.Floor(along);
        var joint = MathF.Min(MathF.Min(inRow, 1 - inRow) / Rows, MathF.Min(inSlab, 1 - inSlab) / columns) * 110;
        var own = Noise.At(Maths.Repeat(MathF.Floor(along), columns) / columns + 0.03f, Maths.Repeat(row, Rows) / Rows + 0.03f, 17, 1, 5);
        var grey = (0.50f + 0.34f * Noise.At(x, y, 10, 5, 2) + 0.26f * own) * (0.45f + 0.55f * Maths.Clamp01(joint));
        return new(grey, grey * 0.95f, grey * 0.95f);
    }
}
