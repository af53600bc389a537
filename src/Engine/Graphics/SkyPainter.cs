/*
 * Builds all its meshes and the moon's picture once, when a painter is made, then draws them with
 * the programs that a sky material's shader holds under layer names. Paint chooses the layers from
 * the material's values and hands each to Layer, which sets the state and issues one draw call.
 * The layers go from back to front and share the same two pictures. Haze stands apart: it is
 * static, reads the current Sky.Material instead of a given one, and draws nothing.
 */
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>Paints the sky in layers: a dome of colour and clouds, stars, the moon, ranges of hills and the mist before them.</summary>
sealed class SkyPainter
{
    const int Ranges = 3, Headings = 240;

    static readonly ShaderProperty moonPicture = "_MoonTex", clouds = "_CloudTex", cloudColour = "_CloudColor",
        moonWay = "_MoonDir", moonColour = "_MoonColor", ridgeHeight = "_RidgeHeight", mist = "_Mist",
        toSun = "_OndaraSunDir", sunsetTint = "_SunsetTint", moonPhase = "_MoonPhase", overcast = "_Overcast";

    readonly Mesh dome = Dome(), stars = Stars(), quad = Glow.Quad, ridges = Ridges(), mists = Mists();
    readonly PropertyBlock pictures = new();
    readonly DrawState state;

    public SkyPainter(DrawState state)
    {
        this.state = state;
        // The noise decides where the seas lie: at 0.38 the ground has its darkest base of 0.80,
        // and by 0.64 it has risen to 0.99. Green and blue are a little lower than red, which
        // makes the grey slightly warm.
        pictures.Set(moonPicture, Noise.Bake(256, static (x, y) =>
        {
            // Seas are darker and run into one another; a few bright craters.
            var sea = Maths.SmoothStep(0, 1, (Noise.At(x, y, 3, 5, 7) - 0.38f) / 0.26f);
            var bright = 0.80f + 0.19f * sea + 0.05f * (Noise.At(x, y, 16, 3, 3) - 0.5f);
            return new(bright, bright * 0.992f, bright * 0.965f);
        }));
        pictures.Set(clouds, EffectTextures.Smoke);
    }

    /// <summary>The light that the moon, or the low sun, leaves in the air: the direction it comes from and its colour.</summary>
    public static (Vector3 From, Colour Colour) Haze()
    {
        // Without a live material there is still a usable direction, and the default colour.
        if (Sky.Material.Live() is not { } material) return (Vector3.Up, default);
        var height = SunHeight(material);
        // The sun's share falls to nothing at -0.14, just where the moon's share starts from
        // nothing. So the direction can jump from one to the other there without a visible step.
        // At -0.07, with a tint of alpha 1, the factor is 0.4 × 0.5 = 0.2.
        if (height > -0.14f) return (SunWay(material),
            material.Colour(sunsetTint) * (0.4f * material.Colour(sunsetTint).A * Maths.SmoothStep(0, 1, (height + 0.14f) / 0.14f)));
        Vector3 way = material.Vector(moonWay);
        var night = Maths.SmoothStep(0, 1, (-0.14f - height) / 0.3f);
        // Phase 0 and 1 give no light and 0.5 gives all of it; a full overcast leaves a fifth.
        var lit = (0.5f - 0.5f * MathF.Cos(material.Float(moonPhase) * MathF.Tau)) * (1 - 0.8f * material.Float(overcast));
        // The last factor fades the moon out below the horizon: 1 at height 0, nothing from -0.125
        // down.
        return (way, material.Colour(moonColour) * new Colour(0.085f, 0.095f, 0.125f) * (night * lit * Maths.Clamp01(way.Y * 8 + 1)));
    }

    /// <summary>
    /// The material's own direction wins; the global one counts only where the material has none.
    /// </summary>
    static Vector3 SunWay(Material material) =>
        !material.Properties.Has(toSun) && Shader.Globals.Has(toSun) ? Shader.Globals.Vector(toSun) : material.Vector(toSun);

    /// <summary>1 straight above, 0 at the horizon.</summary>
    static float SunHeight(Material material) => SunWay(material).Y;

    public void Paint(Material material, bool mirrored)
    {
        Gl.Disable(EnableCap.CullFace);
        // They take three more looks at the texture, for every pixel of the sky.
        Layer(material, material.Vector(cloudColour).W > 0 ? "DOME SUNLIT" : "DOME", dome, 1, 0);
        // Ripples would draw them out into scratches.
        if (!mirrored) Layer(material, "STARS", stars, 1, 1);
        if (SunHeight(material) > -0.2f) Layer(material, "SUN", quad, 1, 1);
        if (material.Vector(moonWay).Y > -0.3f) Layer(material, "MOON", quad, 1, 10);
        // This ends the mist too: without hills it is not drawn, whatever its own value.
        if (material.Float(ridgeHeight) <= 0) return;
        Layer(material, "RIDGE", ridges, 1, 10);
        if (material.Float(mist) > 0) Layer(material, "MIST", mists, 1, 10);
    }

    /// <summary>
    /// The order of calls decides what covers what, as depth is switched off for each layer. A
    /// layer that the shader lacks, or that FirstUse holds back, is skipped silently; only a draw
    /// that was let through reaches FirstUse.End.
    /// </summary>
    unsafe void Layer(Material material, string layer, Mesh mesh, int source, int target)
    {
        if (material.Shader?.Layer(layer) is not { } program || !FirstUse.MayDraw(program.Id, 0, 0, out var first)) return;
        state.Begin();
        state.Use(program);
        state.Blend(source, target);
        state.Depth(false);
        program.Apply(null, null, material.Properties, material.Shader.Defaults, pictures);
        // Must come before the draw, whose null means the start of the bound index buffer.
        mesh.Bind();
        Gl.DrawElements(PrimitiveType.Triangles, (uint)mesh.IndexCount, mesh.IndexType, null);
        FirstUse.End(first);
    }

    static Mesh Dome()
    {
        const int Around = 72, Rings = 26;
        var positions = new Vector3[(Around + 1) * (Rings + 1)];
        for (var ring = 0; ring <= Rings; ring++)
        {
            // Most rings lie near the horizon, where the colours change fastest; one lies below it.
            var height = ring == 0 ? -30 : 90 * MathF.Pow((ring - 1f) / (Rings - 1), 1.7f);
            for (var i = 0; i <= Around; i++)
                positions[ring * (Around + 1) + i] = Quaternion.FromAngles(-height, i * 360f / Around, 0) * Vector3.Forward;
        }
        return new() { Positions = positions, Triangles = Grid(Around, Rings) };
    }

    /// <summary>
    /// Expects across + 1 points in each of up + 1 rows, stored row by row; the extra column closes
    /// a ring on its first place. With 72 across, the cell at x 2, y 1 starts at 75 and gives 75,
    /// 148, 76 and 76, 148, 149.
    /// </summary>
    static int[] Grid(int across, int up)
    {
        var triangles = new List<int>();
        for (var y = 0; y < up; y++)
            for (var x = 0; x < across; x++)
            {
                var corner = y * (across + 1) + x;
                triangles.AddRange([corner, corner + across + 1, corner + 1, corner + 1, corner + across + 1, corner + across + 2]);
            }
        return [.. triangles];
    }

    static Mesh Stars()
    {
        const int Count = 1600;
        // A fixed seed gives the same stars each time. One more or one fewer call to the dice in
        // the loop moves the stars after it.
        var dice = new Random(5);
        float Next(float from, float to) => from + (to - from) * dice.NextSingle();
        var positions = new Vector3[Count * 4];
        var corners = new Vector2[Count * 4];
        var kinds = new Vector2[Count * 4];
        var colours = new Colour[Count * 4];
        var triangles = new int[Count * 6];
        for (var i = 0; i < Count; i++)
        {
            var heading = Next(0, 2 * MathF.PI);
            // Even steps in height cover even areas of a sphere, so the stars do not crowd
            // overhead. The flat part keeps the length at 1: height 0.6 goes with 0.8.
            var height = Next(0.02f, 1);
            var flat = MathF.Sqrt(1 - height * height);
            var way = new Vector3(MathF.Sin(heading) * flat, height, MathF.Cos(heading) * flat);
            // A few bright ones, many faint ones.
            var bright = MathF.Pow(dice.NextSingle(), 3.5f);
            var kind = new Vector2(1.1f + 1.3f * bright, dice.NextSingle());
            var colour = Colour.Lerp(new(0.78f, 0.86f, 1), new(1, 0.93f, 0.82f), dice.NextSingle()).WithAlpha(0.30f + 0.70f * bright);
            for (var k = 0; k < 4; k++)
            {
                var at = i * 4 + k;
                // All four corners share one place, so the square has no area in the mesh itself;
                // only the corner values tell them apart.
                positions[at] = way;
                kinds[at] = kind;
                colours[at] = colour;
                corners[at] = new(k is 0 or 1 ? -1 : 1, k is 0 or 3 ? -1 : 1);
            }
            ReadOnlySpan<int> order = [0, 1, 2, 0, 2, 3];
            for (var k = 0; k < 6; k++) triangles[i * 6 + k] = i * 4 + order[k];
        }
        return new() { Positions = positions, Uv = corners, Uv2 = kinds, Colours = colours, Triangles = triangles };
    }

    /// <summary>Hills all around, the farthest range first.</summary>
    static Mesh Ridges()
    {
        var positions = new List<Vector3>();
        var heights = new List<Vector2>();
        var colours = new List<Colour>();
        var triangles = new List<int>();
        for (var range = 0; range < Ranges; range++)
        {
            var far = 1 - range / (Ranges - 1f);
            for (var i = 0; i <= Headings; i++)
            {
                var at = (float)i / Headings;
                var (sin, cos) = MathF.SinCos(at * 2 * MathF.PI);
                // Broad mountains with crests on them; the nearer ones are lower and rounder.
                var hills = 0.72f * Noise.At(at, range * 0.31f, 4 + range * 3, 2, range * 17)
                    + 0.28f * Noise.At(at, range * 0.31f, 24, 4, range * 17 + 5);
                // Noise up to 0.26 is flat land, and about 0.74 reaches the full height, which is
                // 1 for the farthest range and 0.42 for the nearest.
                var height = (0.42f + 0.58f * far) * Maths.Clamp01((hills - 0.26f) * 2.1f);
                // A crest that fades out within a pixel or two has no jagged edge.
                for (var row = 0; row < 3; row++) positions.Add(new(sin, 0, cos));
                // Foot, crest and faded crest of one column. Their positions are equal, so the
                // height travels in the second number; the first marks the faded row, whose alpha
                // is 0.
                heights.AddRange([new(0, 0), new(0, MathF.Max(0.02f, height)), new(1, MathF.Max(0.02f, height))]);
                colours.AddRange([new(far, 0, 0), new(far, 0, 0), new(far, 0, 0, 0)]);
                if (i == Headings) continue;
                // Counts on exactly three points a column, so that row + 3 is the same row one
                // column on. Range 1, column 2 starts at (241 + 2) × 3 = 729.
                var first = (range * (Headings + 1) + i) * 3;
                for (var row = first; row < first + 2; row++) triangles.AddRange([row, row + 1, row + 3, row + 3, row + 1, row + 4]);
            }
        }
        return new() { Positions = [.. positions], Uv = [.. heights], Colours = [.. colours], Triangles = [.. triangles] };
    }

    /// <summary>A ring of mist that is thickest at the feet of the hills.</summary>
    static Mesh Mists()
    {
        const int Around = 48, Rows = 9;
        var positions = new List<Vector3>();
        var places = new List<Vector2>();
        var colours = new List<Colour>();
        for (var row = 0; row <= Rows; row++)
        {
            // Row 0 reaches below the horizon; rows 1 to 9 climb evenly from 0 to 0.9.
            var height = row == 0 ? -0.5f : 0.9f * (row - 1) / (Rows - 1);
            for (var i = 0; i <= Around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Around);
                positions.Add(new(sin, height, cos));
                // Three whole turns of the picture fit around the ring, so a repeating one meets
                // itself at the seam.
                places.Add(new(i * 3f / Around, height * 0.35f));
                colours.Add(new(1, 1, 1, 0.85f * Maths.SmoothStep(1, 0, height / 0.9f)));
            }
        }
        return new() { Positions = [.. positions], Uv = [.. places], Colours = [.. colours], Triangles = Grid(Around, Rows) };
    }
}
