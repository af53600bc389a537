namespace Qel;

// An indicator shows through slopes and stairs, and is faint enough for what stands in it to be seen.
public static partial class QelAoECircle
{
    /// <summary>The factor on the colours of its particles, and on those of its materials.</summary>
    public const float Opacity = 0.35f;

    public static bool DrawOverGround = true;
    public static readonly string[] ColorProps = ["_TintColor", "_Color", "_BaseColor", "_MainColor"];

    static readonly Colour dimmer = new(Opacity, Opacity, Opacity, Opacity);
    static readonly Dictionary<Material, Material> overGround = [];

    /// <summary>Also for the mark with which an area is placed.</summary>
    public static void PrepareIndicator(SceneObject? go) => QelMobOndaraFx.Warnings.Guard("indicator prep", () =>
    {
        if (go.Live() is not { } root) return;
        foreach (var generator in root.GetAllInChildren<ProceduralMeshGenerator>(inactive: true))
            if (!generator.Enabled) generator.GenerateMesh();
        foreach (var emitter in root.GetAllInChildren<ParticleEmitter>(inactive: true))
            if (emitter.StartColour.Gradient is null) emitter.StartColour *= dimmer;
        if (!DrawOverGround) return;
        foreach (var renderer in root.GetAllInChildren<Renderer>(inactive: true))
            renderer.Materials = [.. renderer.Materials.Select(OverGround)];
    });

    static Material? OverGround(Material? source)
    {
        if (source is null || !source.Has("_ZTest")) return source;
        if (overGround.TryGetValue(source, out var known)) return known;
        var copy = new Material(source) { Name = source.Name + " (over ground)" };
        copy.Set("_ZTest", Material.AlwaysDrawn);
        if (copy.Has("_ZTestTransparent")) copy.Set("_ZTestTransparent", Material.AlwaysDrawn);
        foreach (var colour in ColorProps.Where(name => copy.Has(name))) copy.Set(colour, copy.Colour(colour) * dimmer);
        return overGround[source] = copy;
    }
}
