/*
 * Builds lights as meshes with colour and alpha painted into their corners, together with the
 * lamps and glows that light the stone around them. The meshes of light go through Show, which
 * puts each under one of three materials. Those are made at first use, shared by the pieces that
 * ask for them, and forgotten by Reset. HallFurniture draws its own lights with Still, Beam,
 * FlatRing and Show.
 */
namespace Diya.Art;

/// <summary>The lights below the ground: braziers, the streams along the walls, and daylight through the roof.</summary>
static class HallLights
{
    static Material? flowing, still, hazy;

    /// <summary>Laid over what is behind it, in the colours of its corners.</summary>
    public static Material Still => still ??= new("OFX/FX") { Name = "Still light", MainTexture = Texture.FromPixels(1, 1, [Colour.White]) };

    static Material Flowing => flowing ??= Flow();

    /// <summary>For walls of light: where one looks along them they fade, as if all within were lit, and not the walls alone.</summary>
    static Material Hazy => hazy ??= Haze();

    /// <summary>A warm one burns; in a cold one lies a shining stone.</summary>
    public static void Brazier(SceneObject brazier, HallLook look)
    {
        const float Rim = 1.5f;
        brazier.Post(0.45f, Rim);
        var bowl = brazier.Child("Bowl");
        GivesWay.Past(brazier, bowl, (new(-0.4f, 0, -0.4f), new(0.4f, Rim + 0.4f, 0.4f)));
        Works.Raise(bowl, look.Stone, (0, static works =>
        {
            works.Walls.Pillar(Vector3.Zero, 8, (0, 0.5f), (0.25f, 0.46f), (0.4f, 0.24f), (1.05f, 0.2f));
            works.Gilt.Lathe(Vector3.Zero, 10, (1, 0.2f), (1.2f, 0.5f), (Rim, 0.66f), (Rim - 0.04f, 0.56f), (Rim - 0.12f, 0));
        }));
        var fire = new SceneObject("Fire", bowl) { LocalPosition = Vector3.Up * (Rim - 0.1f) };
        // More red than blue counts as warm: (1, 0.6, 0.3) burns, (0.4, 0.8, 0.9) gets the stone,
        // and so does a grey, where the two are equal.
        if (look.Fire.R > look.Fire.B) fire.Add<Flame>(static flame => flame.Height = 1.15f);
        else Show(fire.Child("Stone"), Still, shape => shape.Paint(look.Fire).Lathe(Vector3.Zero, 5, (0, 0.16f), (0.4f, 0.3f), (1.1f, 0)));
        var heart = new SceneObject("Light", brazier) { LocalPosition = Vector3.Up * (Rim + 0.7f) };
        heart.Add<Glow>(glow =>
        {
            glow.Colour = look.Fire;
            glow.Radius = 3;
            glow.Intensity = 0.45f;
        });
        heart.Add<Light>(light =>
        {
            light.Colour = look.Fire;
            light.Intensity = 2.1f;
            light.Range = 11;
            light.Flicker = 0.08f;
        });
    }

    /// <param name="bed">Of X and Z.</param>
    public static void Stream(SceneObject stream, Rect bed, Colour colour) => Show(stream, Flowing, shape =>
    {
        (Vector3, Vector2) At(float x, float z) => (new(x, 0.05f, z), new Vector2(x / 4, z / bed.Height + 1));
        // One pattern spans the whole length, whatever that is: z from -10 to 10 in a bed 20 long
        // gives 0.5 to 1.5. Across, it repeats every 4 metres.
        shape.Paint(colour).Panel(At(bed.X, bed.Y), At(bed.X, bed.Bottom), At(bed.Right, bed.Bottom), At(bed.Right, bed.Y), Vector3.Up);
    });

    /// <summary>Daylight from an opening in the roof to the floor, where it fades.</summary>
    public static void Shaft(SceneObject shaft, float height, Colour colour)
    {
        const float Opening = 1.5f;
        Show(shaft, Still, shape => shape.Paint(colour).FlatRing(Opening, 0, height - 0.96f));
        // The wall widens from 1.5 to 3 on its way down. It needs a height above 2.5, or the faded
        // ring would lie above the bright one.
        Beam(shaft, colour.WithAlpha(0.2f), (height - 1, Opening), (1.5f, Opening * 2));
        var pool = new SceneObject("Light", shaft) { LocalPosition = Vector3.Up * 4.5f };
        pool.Add<Light>(light =>
        {
            light.Colour = colour;
            light.Intensity = 1.7f;
            light.Range = 11;
        });
        shaft.Child("Dust").Add<Embers>(static embers => embers.Radius = 9);
    }

    /// <summary>A wall of light all round, which fades out from one ring to the other.</summary>
    public static void Beam(SceneObject place, Colour colour, (float Height, float Radius) bright, (float Height, float Radius) gone)
    {
        const int Sides = 32;
        Show(place.Child("Beam"), Hazy, shape =>
        {
            // Corner 32 lands on corner 0 and closes the wall. Alpha runs from full at the bright
            // ring to 0 at the other, which may lie above or below it.
            for (var i = 0; i < Sides; i++) shape.Square(Corner(i, bright, 1), Corner(i + 1, bright, 1), Corner(i + 1, gone, 0), Corner(i, gone, 0));

            int Corner(int side, (float Height, float Radius) ring, float strength)
            {
                var outward = Quaternion.About(Vector3.Up, 360f * side / Sides) * Vector3.Forward;
                // Paint comes before Add because it colours the corners added after it. The
                // outward normal is what the fading of Hazy goes by.
                return shape.Paint(colour.WithAlpha(colour.A * strength)).Add(outward * ring.Radius + Vector3.Up * ring.Height, outward);
            }
        });
    }

    /// <summary>
    /// Takes the paint last set on the shape. An inner radius of 0 shrinks the inner edge to a
    /// point and gives a full disc.
    /// </summary>
    public static void FlatRing(this Shape shape, float outer, float inner, float height)
    {
        const int Sides = 40;
        Vector3 At(int side, float radius) => Quaternion.About(Vector3.Up, 360f * side / Sides) * new Vector3(0, height, radius);
        for (var i = 0; i < Sides; i++) shape.Face(At(i, outer), At(i + 1, outer), At(i + 1, inner), At(i, inner), Vector3.Up);
    }

    public static void Show(SceneObject place, Material material, Action<Shape> build)
    {
        // Without a screen the build action is not run at all, so it must do nothing but draw.
        if (Engine.Options.Screen == ScreenKind.None) return;
        var shape = new Shape();
        build(shape);
        var mesh = shape.ToMesh(place.Name);
        place.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
    }

    static Material Haze()
    {
        var material = Lights.Additive();
        material.Set("_Fresnel", -1f);
        material.Set("_FresnelPower", 1.4f);
        return material;
    }

    static Material Flow()
    {
        var material = new Material("OFX/FX") { Name = "Stream" };
        // Noise up to about 0.06 turns clear and from about 0.65 full, so gaps lie between the
        // streaks; 0.5 gives 0.75.
        material.MainTexture = Noise.Bake(64, static (x, y) => Colour.White.WithAlpha(Maths.Clamp01(1.7f * Noise.At(x, y, 6, 3, 11) - 0.1f)));
        material.Set("_UvScroll", new Vector4(0, 0.04f, 0, 0));
        return material;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        // Static fields can outlive a start of the game; once emptied, the next use makes new
        // materials.
        flowing = null;
        still = null;
        hazy = null;
    }
}
