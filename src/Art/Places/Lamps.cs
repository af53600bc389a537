namespace Diya.Art;

/// <summary>Burning lamps: tall ones beside the way, and clay bowls that float on the lake.</summary>
public static class Lamps
{
    static readonly Dictionary<string, Mesh> models = [];

    /// <summary>How much their light shows beside that of the sky, 0 to 1.</summary>
    public static float Brightness { get; set; } = 1;

    /// <summary>A bowl of oil on a gilt post, as high as a person's head.</summary>
    public static void Standing(SceneObject lamp, float light = 1)
    {
        Model(lamp, "Standing lamp", static shape => shape.Paint("_Color_Metal_Primary", 0.8f, Matter.Bright).Lathe(Vector3.Zero, 10,
            (0, 0.24f), (0.08f, 0.24f), (0.14f, 0.10f), (0.5f, 0.075f), (0.54f, 0.12f), (0.6f, 0.075f), (1.3f, 0.06f), (1.36f, 0.12f), (1.42f, 0.07f), (1.52f, 0.12f), (1.60f, 0.34f), (1.66f, 0.36f), (1.63f, 0.28f), (1.58f, 0)));
        Fire(lamp.Child("Flame"), new(0, 1.60f, 0), 0.62f, light);
    }

    /// <summary>A clay bowl with a small flame that rocks on the water.</summary>
    public static void Floating(SceneObject lamp)
    {
        Model(lamp, "Floating lamp", static shape => shape.Paint("_Color_Leather_Primary").Lathe(Vector3.Zero, 9, (-0.05f, 0.08f), (0.03f, 0.20f), (0.07f, 0.22f), (0.05f, 0.15f), (0.04f, 0)));
        Fire(lamp.Child("Flame"), new(0, 0.06f, 0), 0.30f, 0.35f);
        lamp.Add<Rocking>();
    }

    static void Model(SceneObject lamp, string name, Action<Shape> build)
    {
        if (!models.TryGetValue(name, out var mesh))
        {
            var shape = new Shape();
            build(shape);
            models[name] = mesh = shape.ToMesh(name);
            matters[name] = shape.Matters;
        }
        lamp.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (mesh, Surfaces.For(matters[name])));
    }

    static readonly Dictionary<string, Matter[]> matters = [];

    static void Fire(SceneObject fire, Vector3 at, float height, float light)
    {
        fire.LocalPosition = at;
        fire.Add<Flame>(flame => flame.Height = height);
        fire.Add<Glow>(glow => (glow.Radius, glow.Intensity) = (height * 4.8f, 0.62f));
        fire.Add<Light>(lamp => (lamp.Colour, lamp.Intensity, lamp.Range) = (new(1, 0.56f, 0.22f), 1.5f * light, 4 + 8 * light));
        fire.Add<Outshone>();
    }

    [OnLoad(LoadPhase.Reset, -490)]
    static void Reset()
    {
        models.Clear();
        Brightness = 1;
    }

    /// <summary>By day a flame is pale and lights little.</summary>
    sealed class Outshone : Component
    {
        float glow, light, shown = 1;

        protected override void OnCreated() => (glow, light) = (Get<Glow>()!.Intensity, Get<Light>()!.Intensity);

        protected override void OnFrame()
        {
            if (shown == Brightness) return;
            shown = Brightness;
            Get<Glow>()!.Intensity = glow * shown;
            Get<Light>()!.Intensity = light * shown;
        }
    }

    /// <summary>Rides on small waves.</summary>
    sealed class Rocking : Component
    {
        Vector3 rest;
        float phase;

        protected override void OnCreated()
        {
            rest = Object.LocalPosition;
            phase = Chance.Range(0f, 10f);
        }

        protected override void OnFrame()
        {
            var time = (float)Clock.Time + phase;
            Object.SetLocalPlace(rest + new Vector3(0, 0.02f * MathF.Sin(time * 1.1f), 0), Quaternion.FromAngles(3 * MathF.Sin(time * 0.9f), 0, 3 * MathF.Sin(time * 1.3f)));
        }
    }
}
