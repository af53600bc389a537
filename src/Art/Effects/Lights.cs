namespace Diya.Art;

/// <summary>The few strokes with which all effects of a fight are painted.</summary>
static class Lights
{
    public static readonly Colour Gold = Colour.Parse("#FFD27A"), Ember = Colour.Parse("#FF8A3A"), White = Colour.Parse("#FFF3DA");
    public static readonly Colour Lake = Colour.Parse("#6FB4F0"), Spirit = Colour.Parse("#B493EA"), Dust = Colour.Parse("#C9B08A");

    static readonly Dictionary<string, Mesh> meshes = [];
    static Material? added, veiled;

    /// <summary>Light that is added to what is behind it, in the colours of a mesh's corners.</summary>
    public static Material Added => added.Live() ?? (added = Additive());

    /// <summary>The same, but brightest in the middle of the mesh's picture and gone at its edges.</summary>
    static Material Veiled
    {
        get
        {
            if (veiled.Live() is { } made) return made;
            veiled = Additive();
            veiled.MainTexture = Resources.Load<Texture>("Fx/Textures/Light");
            return veiled;
        }
    }

    public static Material Additive()
    {
        var material = new Material("OFX/FX");
        material.Set("_DstBlend", 1);
        return material;
    }

    /// <summary>Made at its first use, and shared from then on.</summary>
    public static Mesh Shared(string name, Func<Mesh> make) => meshes.GetValueOrDefault(name).Live() ?? (meshes[name] = make());

    public static Mesh Modelled(string name, Action<Shape> model) => Shared(name, () =>
    {
        var shape = new Shape { Allowed = [Matter.Dull] };
        model(shape);
        return shape.ToMesh(name);
    });

    public static Gradient FadingOut(Colour from, Colour to) => new([(0, from), (1, to)], [(0, from.A), (0.5f, 0.8f * from.A), (1, 0)]);

    /// <summary>So many motes at once, to all sides. They are there in the very frame in which they are made.</summary>
    public static ParticleEmitter Burst(SceneObject at, int count, Colour colour, NumberRange size, NumberRange speed, NumberRange life)
    {
        var emitter = at.Add<ParticleEmitter>();
        emitter.Shape = EmitterShape.Sphere;
        emitter.Radius = 0.04f;
        emitter.Loops = false;
        emitter.Rate = 0;
        emitter.Bursts = [new(0, count)];
        emitter.StartSize = size;
        emitter.Speed = speed;
        emitter.Lifetime = life;
        emitter.Duration = 0.1f;
        emitter.ColourOverLife = FadingOut(Colour.Lerp(colour, White.WithAlpha(colour.A), 0.6f), colour);
        at.Add<HeadStart>();
        return emitter;
    }

    /// <summary>So many motes a second, which stay behind where they were made.</summary>
    public static ParticleEmitter Stream(SceneObject at, float rate, Colour colour, float radius, NumberRange size, NumberRange life) =>
        at.Add<ParticleEmitter>(emitter =>
        {
            emitter.Shape = EmitterShape.Sphere;
            emitter.Radius = radius;
            emitter.Rate = rate;
            emitter.MovesParticles = false;
            emitter.StartSize = size;
            emitter.Speed = new(0.05f, 0.35f);
            emitter.Lifetime = life;
            emitter.ColourOverLife = FadingOut(colour, colour);
            emitter.SizeOverLife = Curve.Linear((0, 1), (1, 0.3f));
        });

    public static void Halo(SceneObject at, Colour colour, float radius, float intensity) =>
        at.Add<Glow>(glow =>
        {
            glow.Colour = colour;
            glow.Radius = radius;
            glow.Intensity = intensity;
            glow.Flicker = 0.1f;
        });

    /// <param name="begins">The share of its length over which it comes up, where nothing bright hides its head.</param>
    public static void Tail(SceneObject at, Colour colour, float width, float seconds, float begins = 0) => at.Add<Trail>(trail =>
    {
        var bright = Colour.Lerp(colour, White, 0.5f);
        trail.Material = begins > 0 ? Veiled : Added;
        trail.Colours = begins > 0
            ? new([(0, bright), (1, colour)], [(0, 0), (begins, 0.5f * colour.A), (0.5f, 0.3f * colour.A), (1, 0)])
            : FadingOut(bright, colour);
        trail.Width = width;
        trail.Time = seconds;
        trail.WidthAlong = begins > 0 ? Curve.Linear((0, 0), (begins, 1), (1, 0)) : Curve.Linear((0, 1), (1, 0));
    });

    /// <summary>Without it a burst would be seen a frame after the blow that it belongs to.</summary>
    sealed class HeadStart : Component
    {
        protected override void OnCreated() => Get<ParticleEmitter>()!.Simulate(0.03f, children: false);
    }
}
