/*
 * Fills the roots of the mining effects' templates with particle emitters. Debris, Pluck and Shake
 * throw bursts of bits, with Tumbling and Leaves for those that have a mesh, while the others send
 * out stars, motes or lines at a steady rate through Stars and Rising. Tumbling and Leaves return
 * their emitter, so that a template can change a setting after the common ones are in place. The
 * glowing materials come through Shining, which relies on Register having added the maker for its
 * paths at loading.
 */
using static Diya.Art.Lights;

namespace Diya.Art;

/// <summary>Splinters from a struck rock, leaves from a shaken plant, and the light around the rare ones.</summary>
static class MiningEffects
{
    static readonly Colour leaf = Colour.Parse("#7FC458");

    /// <summary>At full size for a vein that breaks. A blow shows it at a third, where it still has to get out of the rock.</summary>
    [Template("Mining/Fx/Debris")]
    static void Debris(SceneObject root)
    {
        Burst(root.Child("Sparks"), 30, Gold, size: new(0.12f, 0.3f), speed: new(5, 11), life: new(0.25f, 0.55f)).Weight = 1.2f;
        var dust = Burst(root.Child("Dust"), 7, Dust.WithAlpha(0.22f), size: new(1, 1.8f), speed: new(1, 2.4f), life: new(0.5f, 1));
        dust.Radius = 0.7f;
        // The fixed seed gives the same chip each time, and passing a colour makes Lump lay no
        // picture on the faces.
        var chip = Modelled("Stone chip", static shape =>
            OreRocks.Lump(shape, new(3), default, new(0.5f, 0.35f, 0.4f), 4, 2, new Colour(0.5f, 0.47f, 0.52f)));
        Tumbling(root.Child("Chips"), chip, Stone.Plain, 12, size: new(0.12f, 0.3f), speed: new(4, 7.5f), weight: 1.6f, life: new(0.6f, 1));
    }

    [Template("Mining/Fx/Sparkle")]
    static void Sparkle(SceneObject root) => Stars(root, rate: 9, radius: 0.8f, size: new(0.22f, 0.5f));

    /// <summary>The halo and the rising motes by which a rich vein is known across a cave.</summary>
    [Template("Mining/Fx/GlowDust")]
    static void GlowDust(SceneObject root)
    {
        root.Child("Halo").LocalPosition = Vector3.Up * 0.3f;
        Halo(root.Child("Halo"), Gold, radius: 3.4f, intensity: 0.4f);
        Rising(root.Child("Motes"), "Point", rate: 16, radius: 0.65f, size: new(0.06f, 0.15f), speed: new(0.5f, 1.2f), life: new(1.8f, 3), Gold);
    }

    [Template("Mining/Fx/GlowLines")]
    static void GlowLines(SceneObject root)
    {
        Rising(root.Child("Lines"), "tLine", rate: 9, radius: 0.7f, size: new(0.3f, 0.55f),
            speed: new(0.5f, 0.9f), life: new(1.2f, 1.9f), White * 0.55f);
    }

    [Template("Mining/Fx/Pluck")]
    static void Pluck(SceneObject root)
    {
        // The radius replaces the 0.4 that Tumbling has set, so that the leaves start close
        // together.
        Leaves(root, 9, size: new(0.1f, 0.18f), speed: new(1.2f, 2.2f), weight: 0.3f, life: new(0.7f, 1.2f)).Radius = 0.2f;
        Burst(root.Child("Pollen"), 14, leaf, size: new(0.05f, 0.12f), speed: new(0.6f, 1.6f), life: new(0.5f, 0.9f));
    }

    [Template("Mining/Fx/Shake")]
    static void Shake(SceneObject root) =>
        Leaves(root, 46, size: new(0.22f, 0.36f), speed: new(0.2f, 0.7f), weight: 0.17f, life: new(2, 2.7f)).Radius = 2.8f;

    [Template("Mining/Fx/Sacred")]
    static void Sacred(SceneObject root)
    {
        Stars(root, rate: 9, radius: 0.42f, size: new(0.12f, 0.28f));
        Halo(root.Child("Halo"), Gold, radius: 1.5f, intensity: 0.5f);
    }

    /// <summary>
    /// At a rate of 9 and a life of 0.5 to 0.9 seconds, about six stars show at once. Each grows
    /// from nothing until 35% of its life and then shrinks to nothing again, so none pops in or
    /// out.
    /// </summary>
    static void Stars(SceneObject at, float rate, float radius, NumberRange size) => at.Add<ParticleEmitter>(stars =>
    {
        stars.Shape = EmitterShape.Sphere;
        stars.Radius = radius;
        stars.Rate = rate;
        stars.Material = Shining("Alare3");
        stars.StartSize = size;
        stars.Speed = new(0.05f, 0.2f);
        stars.Lifetime = new(0.5f, 0.9f);
        stars.Spin = new(-60, 60);
        stars.StartColour = White;
        stars.SizeOverLife = Curve.Linear((0, 0), (0.35f, 1), (1, 0));
    });

    static ParticleEmitter Rising(SceneObject at, string picture, float rate, float radius,
        NumberRange size, NumberRange speed, NumberRange life, Colour colour)
    {
        // The quarter turn points the emitter's cone upwards. It overwrites the rotation of the
        // object passed in, which is why the templates pass a child and not their root.
        at.LocalRotation = Quaternion.FromAngles(-90, 0, 0);
        return at.Add<ParticleEmitter>(motes =>
        {
            motes.Shape = EmitterShape.Cone;
            motes.Radius = radius;
            motes.ConeAngle = 3;
            motes.Material = Shining(picture);
            motes.Rate = rate;
            motes.StartSize = size;
            motes.Speed = speed;
            motes.Lifetime = life;
            // The colour holds while alpha climbs to 0.9 in the first fifth of life and fades to 0
            // at the end, which hides both the birth and the death of a mote.
            motes.ColourOverLife = new([(0, colour), (1, colour)], [(0, 0), (0.2f, 0.9f), (1, 0)]);
        });
    }

    static ParticleEmitter Leaves(SceneObject at, int count, NumberRange size, NumberRange speed, float weight, NumberRange life)
    {
        // The leaf is one unit long and centred on the origin, so that the start size is its
        // length and it tumbles about its middle.
        var one = Modelled("Loose leaf", static shape => Herbs.Leaf(shape, Vector3.Back / 2, Vector3.Forward, 0.28f, leaf * 0.6f, leaf));
        return Tumbling(at.Child("Leaves"), one, Resources.Load<Material>("Mining/Living"), count, size, speed, weight, life);
    }

    static ParticleEmitter Tumbling(
        SceneObject at, Mesh mesh, Material? material, int count, NumberRange size, NumberRange speed, float weight, NumberRange life) =>
        at.Add<ParticleEmitter>(bits =>
        {
            bits.Shape = EmitterShape.Sphere;
            bits.Radius = 0.4f;
            // With no loop and a rate of 0, the burst at time 0 is the only source. The duration
            // limits the emitting and not the bits, which live out their own lifetime.
            bits.Loops = false;
            bits.Rate = 0;
            bits.Bursts = [new(0, count)];
            bits.Duration = 0.1f;
            bits.Mesh = mesh;
            bits.Material = material;
            bits.StartSize = size;
            bits.Speed = speed;
            bits.Weight = weight;
            bits.Lifetime = life;
            bits.RotationX = new(0, 360);
            bits.RotationY = new(0, 360);
            bits.Spin = new(-300, 300);
            bits.SizeOverLife = Curve.Linear((0, 1), (0.8f, 1), (1, 0));
        });

    /// <summary>Light in the shape of one of the staged effects' pictures.</summary>
    static Material? Shining(string picture) => Resources.Load<Material>($"Mining/Light/{picture}");

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker("Mining/Light/", static path =>
    {
        var material = Additive();
        // The slash stays in the slice, so Mining/Light/Point becomes Fx/Textures/Point.
        material.MainTexture = Resources.Load<Texture>("Fx/Textures" + path[path.LastIndexOf('/')..]);
        return material;
    });
}
