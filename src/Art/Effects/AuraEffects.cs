/*
 * Builds the glows that templates hang under a root: wings, shields, the glint at a sword's guard
 * and a gem's light. Each template method fills named children of the root, and Bubble and Glint
 * hold what the shields and the enchantments have in common. What opens gradually is handed to
 * Playing, which calls back with the share of the time gone by. Both shields draw with one film,
 * so their colours are set on the renderer.
 */
using static Diya.Art.Lights;

namespace Diya.Art;

/// <summary>Lights that last around a person or a blade. Their roots stay empty, so that all that is seen can be switched below them.</summary>
static class AuraEffects
{
    /// <summary>
    /// Kept between calls and made anew once Live finds nothing in it, so it is read through Film
    /// and not directly.
    /// </summary>
    static Material? film;

    /// <summary>Clear in the middle and bright at the rim, as a bubble is.</summary>
    static Material Film
    {
        get
        {
            if (film.Live() is { } made) return made;
            film = Additive();
            film.Set("_Fresnel", 12f);
            film.Set("_FresnelPower", 2.5f);
            return film;
        }
    }

    /// <summary>Hangs from the middle of the back.</summary>
    [Template("Effects/Wings")]
    static void Wings(SceneObject root)
    {
        // Only the pair is scaled while it opens; halo and motes are its siblings and are left out
        // of that.
        var pair = root.Child("Pair");
        Resources.Load<Template>("Gear/Wings")!.Fill(pair);
        Playing.Add(pair, 0.4f, share => pair.LocalScale = Vector3.One * Maths.SmoothStep(0.2f, 1, share));
        Halo(root.Child("Halo"), Gold, radius: 1.2f, intensity: 0.3f);
        Stream(root.Child("Motes"), 16, Gold, radius: 0.8f, size: new(0.05f, 0.11f), life: new(0.8f, 1.5f)).Weight = 0.04f;
    }

    /// <summary>The same wings in gold, for the highest patrons.</summary>
    [Template("Effects/WingSkin")]
    static void WingSkin(SceneObject root)
    {
        var (mesh, matters) = Gear.Cut("Wings", Detail.Near);
        var gilded = Surfaces.Of("Gilded", new Dictionary<string, string> { ["_Color_Metal_Secondary"] = "#F6C65A" });
        // Or they would be brown at night.
        foreach (var material in gilded) material.Set("_EmissionColor", new Colour(0.30f, 0.21f, 0.06f));
        var pair = root.Child("Pair");
        pair.Add<MeshRenderer>(wings =>
        {
            wings.Mesh = mesh;
            // Gilded is indexed by the number of the matter, so the materials come out in the
            // order of the mesh's matters.
            wings.Materials = [.. matters.Select(matter => gilded[(int)matter])];
        });
        Playing.Add(pair, 0.4f, share => pair.LocalScale = Vector3.One * Maths.SmoothStep(0.2f, 0.95f, share));
    }

    [Template("Effects/Shield")]
    static void Shield(SceneObject root) => Bubble(root, Lake, radius: 1.1f);

    [Template("Effects/SpecialShield")]
    static void SpecialShield(SceneObject root)
    {
        Bubble(root, Gold, radius: 1.25f);
        root.Child("Ring").Add<GroundMark>(ring =>
        {
            ring.Radius = 1.3f;
            ring.Colour = Gold;
            ring.Spin = 18;
        });
        root.Child("Motes").LocalPosition = Vector3.Up;
        // A weight below zero lets the motes rise, where those of the wings, at 0.04, slowly sink.
        Stream(root.Child("Motes"), 24, Gold, radius: 1.1f, size: new(0.06f, 0.14f), life: new(0.8f, 1.4f)).Weight = -0.05f;
    }

    // At a sword's guard. The blade is left to the weapon's glow, whose colour tells the level.
    [Template("Effects/Enchant1")]
    static void FirstEnchant(SceneObject root) => Glint(root, strength: 0.4f, motes: 0);

    [Template("Effects/Enchant2")]
    static void SecondEnchant(SceneObject root) => Glint(root, strength: 0.6f, motes: 2);

    [Template("Effects/Enchant3")]
    static void ThirdEnchant(SceneObject root) => Glint(root, strength: 0.8f, motes: 4);

    [Template("Effects/Gem")]
    static void Gem(SceneObject root)
    {
        var green = Colour.Parse("#6ECEB8");
        root.Child("Gem").LocalPosition = Vector3.Up * 0.05f;
        Halo(root.Child("Gem"), green, radius: 0.14f, intensity: 1.8f);
        Stream(root.Child("Gem"), 8, green, radius: 0.04f, size: new(0.03f, 0.07f), life: new(0.4f, 0.8f));
    }

    /// <summary>
    /// Both shields ask for the ball under one name, so its shape must not depend on the radius,
    /// which comes in only through the scale. A radius of 1.1 opens from 0.44 to 1.1.
    /// </summary>
    static void Bubble(SceneObject root, Colour colour, float radius)
    {
        var bubble = root.Child("Bubble");
        bubble.LocalPosition = Vector3.Up * 0.95f;
        var renderer = bubble.Add<MeshRenderer>();
        renderer.Mesh = Modelled("Bubble", shape => shape.Paint(Colour.White).Ball(Vector3.Zero, Vector3.One, 24, 14));
        renderer.Material = Film;
        renderer.CastsShadow = false;
        // Set here and not on the shared film, or one shield would tint the other.
        renderer.Overrides.Set("_Color", (colour * 0.07f).WithAlpha(1));
        Playing.Add(bubble, 0.25f, share => bubble.LocalScale = Vector3.One * (radius * Maths.SmoothStep(0.4f, 1, share)));
    }

    static void Glint(SceneObject root, float strength, float motes)
    {
        var guard = root.Child("Guard");
        guard.LocalPosition = Vector3.Up * 0.05f;
        Halo(guard, Gold, radius: 0.07f, strength);
        // With no motes, as for the first enchantment, the stream is left out altogether.
        if (motes > 0) Stream(guard, motes, Gold, radius: 0.04f, size: new(0.02f, 0.04f), life: new(0.4f, 0.8f)).Weight = -0.05f;
    }
}
