namespace Diya.Art;

/// <summary>The stones that places are built of, as textures and materials.</summary>
static class Stone
{
    /// <summary>Sandstone in courses.</summary>
    public static Material Walls { get; private set; } = null!;
    /// <summary>The ledges of towers: blind arches, a row of beads, a round cornice. One texture is two ledges high.</summary>
    public static Material Carved { get; private set; } = null!;
    /// <summary>Worn slabs with dark joints.</summary>
    public static Material Floor { get; private set; } = null!;
    /// <summary>Openings with a lamp behind them, brightest at the foot.</summary>
    public static Material Lights { get; private set; } = null!;
    public static Material Gold { get; private set; } = null!;
    /// <summary>Wood, cloth and painted stone: all in the colour of the shape.</summary>
    public static Material Plain { get; private set; } = null!;
    public static Material Leaves { get; private set; } = null!;

    /// <summary>Floors under a roof mirror as much as wet ones would at this share of wetness.</summary>
    public const float Polish = 0.5f;

    /// <summary>The size of a texture and of its noise.</summary>
    const int Pixels = 512;

    // Broad clouds, long streaks and grain: all stones share them.
    static NoiseSheet clouds = null!, streaks = null!, grain = null!;
    static Task<Texture[]>? pictures;

    /// <summary>Stones take their time: they are cut while the window opens.</summary>
    [OnLoad(StartStep.Groundwork)]
    static void Cut() => pictures = Engine.Options.Screen == ScreenKind.None ? null : Quarry.Pictures.Value;

    /// <summary>Once is enough for all runs of a process.</summary>
    static class Quarry
    {
        public static readonly Lazy<Task<Texture[]>> Pictures = new(static () => Task.Run<Texture[]>(static () =>
        {
            clouds = Noise.Sheet(Pixels, 6, 5, 1);
            streaks = Noise.Sheet(Pixels, 12, 3, 9);
            grain = Noise.Sheet(Pixels, 64, 2, 4);
            return [Noise.Bake(Pixels, WallAt), Noise.Bake(Pixels, CarvedAt), Noise.Bake(Pixels, SlabsAt),
                Noise.Bake(64, LampBehind), Noise.Bake(128, Twigs())];
        }));
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        var plain = Texture.FromPixels(1, 1, [Colour.White]);
        var (wall, carved, slabs, lamp, twigs) = pictures?.Result is [var one, var two, var three, var four, var five]
            ? (one, two, three, four, five)
            : (plain, plain, plain, plain, plain);
        Walls = new("Lit") { Name = "Temple stone", MainTexture = wall };
        Carved = new("Lit") { Name = "Carved stone", MainTexture = carved };
        Floor = new("Lit") { Name = "Causeway stone", MainTexture = slabs };
        Floor.Set("_Shine", 0.5f);
        Floor.Set("_Gloss", 26f);
        Floor.Set("_Wet", Polish);
        Lights = new("Lit") { Name = "Lit windows" };
        Lights.Set("_EmissionColor", Colour.White);
        Lights.Set("_EmissionMap", lamp);
        Gold = new("Lit") { Name = "Gilt" };
        Gold.Set("_Shine", 0.7f);
        Plain = new("Lit") { Name = "Wood and cloth" };
        Leaves = new("Lit") { Name = "Leaves", MainTexture = twigs };
        Leaves.SetKeyword("_ALPHATEST_ON", true);
        Leaves.Set("_Cutoff", 0.4f);
        Leaves.Set("_Cull", 0);
    }

    /// <summary>The way from a place to the one above it by which the slope is taken.</summary>
    const float Down = 1.5f / Pixels;

    /// <summary>How much of the light from above a relief catches at a place, by the heights there and a little above.</summary>
    static float Relief(float above, float here) => Math.Clamp(1 + (here - above) * 0.55f, 0.45f, 1.45f);

    static Colour WallAt(float x, float y)
    {
        var stone = Stones(x, y, out var own);
        var grey = (0.46f + 0.16f * own + 0.24f * clouds.At(x, y) + 0.22f * grain.At(x, y)) * Relief(Stones(x, y + Down, out _),
            stone) * (0.55f + 0.45f * stone);
        // Black where the rain ran down.
        grey *= 1 - 0.40f * Maths.SmoothStep(0, 1, (streaks.At(x, y * 0.25f) - 0.48f) * 4);
        return new(grey, grey * (0.94f - 0.03f * own), grey * (0.90f - 0.06f * own));
    }

    /// <summary>How high a wall stands at a place, 0 in the joints and 1 on the stones; each stone has a number of its own.</summary>
    static float Stones(float x, float y, out float own)
    {
        const int Courses = 10, InCourse = 7;
        y += 0.006f * (clouds.At(x, y) - 0.5f);
        var course = MathF.Floor(y * Courses);
        // Stones of one course differ in length.
        var along = x * InCourse + 0.5f * course + 0.25f * MathF.Sin((x * 2 + course * 0.37f) * MathF.Tau);
        var stone = MathF.Floor(along);
        float up = y * Courses - course, across = along - stone;
        own = grain.At(Maths.Repeat(stone, InCourse) / 8, Maths.Repeat(course, Courses) / 16);
        return Maths.Clamp01(MathF.Min(MathF.Min(up, 1 - up) / Courses, MathF.Min(across, 1 - across) / InCourse) * 150);
    }

    static Colour CarvedAt(float x, float y)
    {
        float here = Carving(x, y), above = Carving(x, y + Down);
        var grey = (0.52f + 0.20f * clouds.At(x, y) + 0.22f * grain.At(x, y)) * Relief(above * 1.6f, here * 1.6f) * (0.30f + 0.70f * here);
        grey *= 1 - 0.30f * Maths.SmoothStep(0, 1, (streaks.At(x, y * 0.5f) - 0.5f) * 4);
        return new(grey, grey * 0.93f, grey * 0.89f);
    }

    /// <summary>The height of the relief on a tower's ledge, 0 deep in the shade to 1.</summary>
    static float Carving(float x, float y)
    {
        var ledge = MathF.Floor(y * 2);
        y = y * 2 - ledge;
        if (y > 0.80f) return 0.55f + 0.45f * Round(0.80f, 1, y);
        // A string of beads below the cornice.
        if (y > 0.70f) return 0.25f + 0.65f * Round(0.70f, 0.80f, y) * Maths.Clamp01(1.6f - 1.8f * Beat(x * 16));
        if (y < 0.06f) return 0.12f;
        if (y < 0.14f) return 0.35f + 0.5f * Round(0.06f, 0.14f, y);
        if (y < 0.20f) return 0.70f;
        // Blind arches, in every second ledge shifted by half of one.
        const float Wide = 0.30f, Spring = 0.42f;
        var arch = y < Spring ? Wide : Wide * MathF.Sqrt(MathF.Max(0, 1 - (y - Spring) * (y - Spring) * 25));
        var side = Beat(x * 4 + ledge * 0.5f + 0.5f) * 0.5f;
        return side > arch ? 0.66f : side > arch - 0.06f ? 0.95f : 0.28f + 0.10f * y;
    }

    /// <summary>The height of a half round that lies between two places.</summary>
    static float Round(float from, float to, float at)
    {
        var off = 2 * (at - from) / (to - from) - 1;
        return MathF.Sqrt(MathF.Max(0, 1 - off * off));
    }

    /// <summary>0 in the middle of each whole step, 1 at its ends.</summary>
    static float Beat(float value) => MathF.Abs(value - MathF.Floor(value) - 0.5f) * 2;

    static Colour SlabsAt(float x, float y)
    {
        var slab = Slabs(x, y, out var own);
        var grey = (0.38f + 0.30f * clouds.At(x, y) + 0.18f * own + 0.18f * grain.At(x, y)) * Relief(Slabs(x, y + Down, out _),
            slab) * (0.42f + 0.58f * slab);
        return new(grey, grey * 0.95f, grey * (0.95f - 0.03f * own));
    }

    static float Slabs(float x, float y, out float own)
    {
        const int Rows = 5;
        // Edges that wander a little, as stones do that were cut by hand.
        var wander = 0.014f * (clouds.At(x, y) - 0.5f);
        x += wander;
        y += wander;
        var row = MathF.Floor(y * Rows);
        int columns = row % 2 == 0 ? 3 : 4;
        float along = x * columns + 0.31f * row, up = y * Rows - row, across = along - MathF.Floor(along);
        own = grain.At(Maths.Repeat(MathF.Floor(along), columns) / 8, Maths.Repeat(row, Rows) / 8);
        return Maths.Clamp01(MathF.Min(MathF.Min(up, 1 - up) / Rows, MathF.Min(across, 1 - across) / columns) * 130);
    }

    static Colour LampBehind(float x, float y)
    {
        var away = new Vector2((x - 0.5f) * 1.5f, y - 0.22f).Length;
        var light = MathF.Exp(-away * away * 4.5f);
        return Colour.Lerp(Colour.Lerp(new(0.62f, 0.26f, 0.06f), new(1, 0.66f, 0.24f), light * 1.7f), new(1, 0.93f, 0.70f), (light - 0.55f) * 2.4f);
    }

    /// <summary>Leaves all over a round pane, denser in its middle.</summary>
    static Func<float, float, Colour> Twigs()
    {
        var dice = new Random(8);
        var leaves = Enumerable.Range(0, 90).Select(_ =>
        {
            var turn = dice.NextSingle() * MathF.Tau;
            var away = 0.44f * MathF.Sqrt(dice.NextSingle());
            var (sin, cos) = MathF.SinCos(dice.NextSingle() * MathF.Tau);
            return (Middle: new Vector2(0.5f + MathF.Cos(turn) * away, 0.5f + MathF.Sin(turn) * away),
                Sin: sin, Cos: cos, Light: 0.7f + 0.3f * dice.NextSingle());
        }).ToArray();
        return (x, y) =>
        {
            var light = 0f;
            foreach (var leaf in leaves)
            {
                float dx = x - leaf.Middle.X, dy = y - leaf.Middle.Y, along = (dx * leaf.Cos + dy * leaf.Sin) / 0.062f,
                    across = (dy * leaf.Cos - dx * leaf.Sin) / 0.026f;
                if (along * along + across * across < 1) light = leaf.Light * (1 - 0.25f * MathF.Abs(across));
            }
            return light > 0 ? new(light, light, light) : new(0.7f, 0.7f, 0.7f, 0);
        };
    }
}
