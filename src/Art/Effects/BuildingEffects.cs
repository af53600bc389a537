using static Diya.Art.Lights;

namespace Diya.Art;

/// <summary>Smoke and dust of a house that is hurt or comes down. They darken what is behind them, unlike all lights.</summary>
static class BuildingEffects
{
    static readonly Colour soot = new(0.13f, 0.11f, 0.12f, 0.5f), dirt = new(0.62f, 0.52f, 0.42f, 0.4f);
    static Material? haze;

    static Material Haze => haze.Live() ?? (haze = new("OFX/FX") { MainTexture = Resources.Load<Texture>("Fx/Textures/Spirit")! });

    /// <summary>Smoke that rises for as long as nobody mends what it comes from.</summary>
    [Template("Buildings/Smoke")]
    static void Smoke(SceneObject root)
    {
        var smoke = root.Child("Smoke");
        smoke.LocalPosition = Vector3.Up * 0.9f;
        var stream = Stream(smoke, 9, soot, 0.2f, new(0.5f, 0.8f), new(1.8f, 2.8f));
        stream.Material = Haze;
        stream.Weight = -0.06f;
        stream.SizeOverLife = Curve.Linear((0, 0.5f), (1, 2));
        Halo(smoke, Ember, 0.6f, 0.3f);
    }

    [Template("Effects/Collapse")]
    static void Collapse(SceneObject root)
    {
        root.Child("Dust").LocalPosition = Vector3.Up * 0.6f;
        var dust = Burst(root.Child("Dust"), 16, dirt, new(0.9f, 1.8f), new(0.6f, 1.8f), new(1.2f, 2.4f));
        dust.Material = Haze;
        dust.Radius = 1;
        dust.ColourOverLife = FadingOut(dirt, dirt);
        dust.SizeOverLife = Curve.Linear((0, 0.6f), (1, 1.6f));
    }
}
