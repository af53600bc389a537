using static Diya.Art.Lights;

namespace Diya.Art;

/// <summary>What is seen of a house that is hurt or comes down.</summary>
static class BuildingEffects
{
    static readonly Colour soot = new(0.16f, 0.14f, 0.15f, 0.45f);

    /// <summary>It rises for as long as nobody mends what it comes from.</summary>
    [Template("Buildings/Smoke")]
    static void Smoke(SceneObject root)
    {
        var smoke = root.Child("Smoke");
        smoke.LocalPosition = Vector3.Up * 0.9f;
        var stream = Stream(smoke, 14, soot, 0.35f, new(0.5f, 0.9f), new(1.6f, 2.6f));
        (stream.Weight, stream.SizeOverLife) = (-0.06f, Curve.Linear((0, 0.5f), (1, 1.8f)));
        Halo(smoke, Ember, 0.9f, 0.35f);
    }

    [Template("Effects/Collapse")]
    static void Collapse(SceneObject root)
    {
        root.Child("Dust").LocalPosition = Vector3.Up * 0.6f;
        var dust = Burst(root.Child("Dust"), 46, Dust.WithAlpha(0.4f), new(0.7f, 1.5f), new(0.8f, 2.6f), new(0.9f, 1.8f));
        (dust.Radius, dust.SizeOverLife) = (1.1f, Curve.Linear((0, 0.6f), (1, 1.6f)));
        Burst(root.Child("Grit"), 24, Dust, new(0.06f, 0.18f), new(2, 5), new(0.5f, 0.9f)).Weight = 0.9f;
    }
}
