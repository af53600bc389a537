namespace Diya.Art;

/// <summary>Burning lamps: tall ones beside the way, and clay bowls that float on the lake.</summary>
public static class Lamps
{
    /// <summary>The distance from which on a post is not worth many sides.</summary>
    const float RoundWithin = 16;

    static readonly Colour firelight = new(1, 0.56f, 0.22f);
    static readonly ShaderProperty paintedLight = "_Lamplight";
    static readonly Dictionary<(string, int), (Mesh Mesh, Matter[] Matters)> models = [];

    /// <summary>How much their light shows beside that of the sky, 0 to 1.</summary>
    public static float Brightness
    {
        get;
        set => Shader.Globals.Set(paintedLight, (Vector4)firelight * (field = value));
    } = 1;

    internal static IEnumerable<Light> FiresIn(SceneObject place) =>
        place.GetAllInChildren<Outshone>(inactive: true).Select(static fire => fire.Get<Light>()!);

    /// <summary>A bowl of oil on a gilt post, as high as a person's head.</summary>
    public static void Standing(SceneObject lamp, float light = 1)
    {
        static void Near(Shape shape) => shape.Paint("_Color_Metal_Primary", 0.8f, Matter.Bright).Lathe(Vector3.Zero, 16,
            (0, 0.25f), (0.05f, 0.25f), (0.08f, 0.20f), (0.16f, 0.10f), (0.5f, 0.072f), (0.52f, 0.11f),
            (0.56f, 0.12f), (0.60f, 0.072f), (1.3f, 0.058f), (1.33f, 0.11f), (1.38f, 0.11f),
            (1.42f, 0.07f), (1.48f, 0.10f), (1.55f, 0.24f), (1.61f, 0.35f), (1.66f, 0.37f), (1.65f, 0.33f), (1.60f, 0.25f), (1.58f, 0));
        static void Far(Shape shape) => shape.Paint("_Color_Metal_Primary", 0.8f, Matter.Bright).Lathe(Vector3.Zero, 6,
            (0, 0.25f), (0.16f, 0.10f), (1.42f, 0.065f), (1.52f, 0.14f), (1.66f, 0.37f), (1.58f, 0));
        Model(lamp, "Standing lamp", (RoundWithin, Near), (0, Far));
        Fire(lamp.Child("Flame"), new(0, 1.60f, 0), 0.62f, light);
        lamp.Post(0.15f, 1.6f);
        GivesWay.Past(lamp, lamp, (new(-0.1f, 0, -0.1f), new(0.1f, 1.7f, 0.1f)));
    }

    /// <summary>A clay bowl with a small flame that rocks on the water.</summary>
    public static void Floating(SceneObject lamp)
    {
        Model(lamp, "Floating lamp", (0, static shape => shape.Paint("_Color_Leather_Primary")
            .Lathe(Vector3.Zero, 9, (-0.05f, 0.08f), (0.03f, 0.20f), (0.07f, 0.22f), (0.05f, 0.15f), (0.04f, 0))));
        var flame = lamp.Child("Flame");
        Fire(flame, new(0, 0.06f, 0), 0.30f, 0.35f);
        flame.Get<Glow>()!.Above = 0.06f;
        lamp.Add<Afloat>();
    }

    /// <summary>A small flame in a dish, for boats and altars.</summary>
    public static void Lantern(SceneObject lamp, Vector3 at)
    {
        lamp.LocalPosition = at;
        Model(lamp, "Lantern", (0, static shape => shape.Paint("_Color_Metal_Primary", 0.7f, Matter.Bright)
            .Lathe(Vector3.Zero, 8, (-0.10f, 0.02f), (-0.02f, 0.08f), (0, 0.09f), (-0.01f, 0.03f), (-0.02f, 0))));
        Fire(lamp.Child("Flame"), new(0, -0.01f, 0), 0.26f, 0.35f);
    }

    /// <summary>All lamps of a kind share their meshes: one for each distance.</summary>
    static void Model(SceneObject lamp, string name, params (float Until, Action<Shape> Build)[] forms)
    {
        var all = forms.Select((form, i) =>
        {
            if (!models.TryGetValue((name, i), out var model))
            {
                var shape = new Shape();
                form.Build(shape);
                models[(name, i)] = model = (shape.ToMesh(name), shape.Matters);
            }
            var place = lamp.Child($"Form {i}");
            place.Add<MeshRenderer>(renderer =>
            {
                renderer.Mesh = model.Mesh;
                renderer.Materials = Surfaces.For(model.Matters);
            });
            return (form.Until, place);
        }).ToArray();
        if (all.Length > 1) lamp.Add<FormByDistance>(detail => detail.Forms = all);
    }

    internal static void Fire(SceneObject fire, Vector3 at, float height, float light)
    {
        fire.Add<Flame>(flame => flame.Height = height);
        Shine(fire, at, height * 4.8f, light);
    }

    /// <summary>The halo and the light of a flame that is hidden or drawn elsewhere.</summary>
    internal static void Shine(SceneObject fire, Vector3 at, float halo, float light)
    {
        fire.LocalPosition = at;
        fire.Add<Glow>(glow => (glow.Radius, glow.Intensity) = (halo, 0.62f));
        fire.Add<Light>(lamp =>
        {
            lamp.Colour = firelight;
            lamp.Intensity = 1.5f * light;
            lamp.Range = 4 + 8 * light;
        });
        fire.Add<Outshone>();
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        models.Clear();
        Brightness = 1;
    }

    /// <summary>Pales a flame by day, when it lights little.</summary>
    sealed class Outshone : Component
    {
        float glow, light, shown = 1;

        protected override void OnCreated()
        {
            glow = Get<Glow>()!.Intensity;
            light = Get<Light>()!.Intensity;
        }

        protected override void OnFrame()
        {
            if (shown == Brightness) return;
            shown = Brightness;
            Get<Glow>()!.Intensity = glow * shown;
            Get<Light>()!.Intensity = light * shown;
        }
    }
}
