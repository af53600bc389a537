/*
 * Builds what is seen of arrows, bolts, a whirling blade, a mount's tail and its dust, from the
 * halos, trails and streams in Lights. A template method is handed an empty root and hangs the
 * lights on named children, so that one object can carry several at different places. Nothing here
 * moves the root: the trails only show once something else carries it along.
 */
using static Diya.Art.Lights;

namespace Diya.Art;

/// <summary>Arrows and bolts, which fly along +Z.</summary>
static class ShotEffects
{
    /// <summary>Stouter than a real one, and with a thread of light behind it: it has to be followed across a field.</summary>
    [Template("Effects/Arrow")]
    static void Arrow(SceneObject root)
    {
        root.Add<MeshRenderer>(renderer =>
        {
            // Fletch runs at the first arrow only; later ones share the mesh kept under this name.
            // Modelled allows no matter but Dull, so the materials below must list just that one.
            renderer.Mesh = Modelled("Arrow", Fletch);
            renderer.Materials = Surfaces.For([Matter.Dull]);
        });
        Tail(root.Child("Tail"), Gold, width: 0.09f, seconds: 0.16f);
        root.Child("Head").LocalPosition = Vector3.Forward * 0.7f;
        Halo(root.Child("Head"), Gold, radius: 0.25f, intensity: 0.6f);
    }

    [Template("Effects/Bolt")]
    static void Bolt(SceneObject root) => Orb(root, Ember);

    [Template("Effects/SpiritBolt")]
    static void SpiritBolt(SceneObject root) => Orb(root, Spirit);

    /// <summary>For the carrier of a spinning blade: the ring that its tip draws.</summary>
    [Template("Effects/Whirl")]
    static void Whirl(SceneObject root)
    {
        Halo(root.Child("Halo"), Gold, radius: 0.6f, intensity: 0.4f);
        // Off the axis, so that a turning carrier makes the trail draw a circle of radius 0.8.
        root.Child("Tip").LocalPosition = Vector3.Right * 0.8f;
        Tail(root.Child("Tip"), Gold, width: 0.12f, seconds: 0.2f);
    }

    /// <summary>The light at the tail of a mount.</summary>
    [Template("Effects/TailLight")]
    static void TailLight(SceneObject root)
    {
        // No halo covers the head of this band, so begins lets it swell from nothing to full width
        // over the first 18% of its length.
        Tail(root.Child("Band"), Gold, width: 0.1f, seconds: 0.3f, begins: 0.18f);
        Stream(root.Child("Sparks"), 5, Gold, radius: 0.12f, size: new(0.06f, 0.14f), life: new(0.4f, 0.8f));
    }

    [Template("Effects/DustTrack")]
    static void DustTrack(SceneObject root) =>
        Stream(root, 60, Dust.WithAlpha(0.35f), radius: 0.25f, size: new(0.4f, 0.8f), life: new(0.3f, 0.6f));

    static void Orb(SceneObject root, Colour colour)
    {
        Halo(root.Child("Heart"), White, radius: 0.28f, intensity: 1.6f);
        Halo(root.Child("Halo"), colour, radius: 0.85f, intensity: 0.9f);
        Tail(root.Child("Tail"), colour, width: 0.3f, seconds: 0.16f);
        Stream(root.Child("Motes"), 90, colour, radius: 0.2f, size: new(0.08f, 0.22f), life: new(0.2f, 0.4f));
    }

    static void Fletch(Shape shape)
    {
        shape.Paint(Colour.Parse("#C08A58")).Tube(5, 1, (Along(-0.1f), 0.012f), (Along(0.64f), 0.012f));
        shape.Paint(Colour.Parse("#E8EEF4")).Tube(4, 0.4f, (Along(0.6f), 0.012f), (Along(0.64f), 0.04f), (Along(0.8f), 0));
        shape.Paint(Colour.Parse("#E2685C"));
        for (var feather = 0; feather < 3; feather++)
        {
            // Feathers stand at 0, 120 and 240 degrees, 0.03 off the shaft; their last point
            // leaves out the offset, so they run into it.
            var outwards = Quaternion.About(Vector3.Forward, feather * 120) * Vector3.Up * 0.03f;
            shape.Tube(3, 0.3f, (Along(-0.1f) + outwards, 0.02f), (Along(0.02f) + outwards, 0.02f), (Along(0.14f), 0));
        }

        static Vector3 Along(float metres) => Vector3.Forward * metres;
    }
}
