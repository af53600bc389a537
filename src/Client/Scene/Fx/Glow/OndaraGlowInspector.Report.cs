/*
 * Writes the parts of the glow report that describe the scene instead of scoring it. Trials calls
 * these methods between its trials, when the last change has been undone, and each appends to the
 * shared log that Save puts on disk. The general description comes before the first trial, the
 * list by screen area after the last.
 */
namespace Qel;

// What the report says of the scene, beside the scores.
public sealed partial class OndaraGlowInspector
{
    const int HighlightsListed = 40, RenderersListed = 60;

    void DescribeScene(Renderer[] all, Material[] materials)
    {
        var eye = Camera.Main;
        // Without a main camera this still gives a line, with NONE and zeros.
        log.AppendLine($"camera='{eye?.Name ?? "NONE"}' msaa={Quality.Samples} fov={eye?.FieldOfView ?? 0} pos={eye?.Object.Position ?? default} forward={eye?.Object.Forward ?? default}");
        log.AppendLine($"quality='{Quality.Levels[Quality.Level]}' mipLimit={Quality.TextureLimit} msaaQ={Quality.Samples} aniso={Quality.Anisotropy}");
        log.AppendLine($"fog={Fog.On} colour={Fog.Colour} start={Fog.Start} end={Fog.End} ambient={Ambient.Sky} "
            + $"dayNight={Shader.Globals.Float(dayNight)} dirLight={Shader.Globals.Float(dirLight)}");
        log.AppendLine($"visible renderers: {all.Length}");
        log.AppendLine("--- map materials at runtime ---");
        // IsMap passes only live materials that have a shader, so the shader's name can be read
        // unchecked.
        foreach (var material in materials.Where(IsMap))
            log.AppendLine($"  {material.Name}: shader='{material.Shader!.Name}' alphatest={material.HasKeyword("_ALPHATEST_ON")} wind={material.HasKeyword(WindKeyword)} "
                + $"cutoff={ValueOf(material, "_Cutoff")} brightness={ValueOf(material, "_Brightness")} queue={material.Queue} kw=[{string.Join(",", material.Keywords)}]");
    }

    void DescribeCutout(Material material) =>
        log.AppendLine($"  mat '{material.Name}' color={material.Tint} brightness={ValueOf(material, "_Brightness")} "
        + $"ambient={ValueOf(material, "_AmbientBrightness")} cutoff={ValueOf(material, "_Cutoff")} cull={ValueOf(material, "_Cull")} "
        + $"windStr={ValueOf(material, windStrength)} maxSway={ValueOf(material, windMaxSway)}");

    /// <summary>
    /// The caller must have made sure that the map has a library; Props does so by its pattern.
    /// </summary>
    void DescribeProps(OndaraInstancedMapRenderer map) =>
        log.AppendLine($"instanced: draws={map.lastDrawCalls} instances={map.lastInstances} cells={map.lastVisibleCells} "
        + $"combined={map.lastCombinedDraws} maxDist={map.maxDrawDistance} lodScale={map.lodDistanceScale} library='{map.library!.sourceMap}' props={map.library.props.Length}");

    void DescribeHighlights(Component[] highlights)
    {
        // The list is cut off, but the total below it counts all that were found.
        foreach (var one in highlights.Take(HighlightsListed))
            log.AppendLine($"  highlight comp: {one.GetType().Name} on {one.Object.Path} enabled={one.Enabled}");
        log.AppendLine($"highlight components in scene: {highlights.Length}");
    }

    void DescribeAreas(Renderer[] all)
    {
        log.AppendLine("--- visible renderers by screen area ---");
        if (Camera.Main is not { } eye) return;
        // The renderers were gathered before the first trial, many frames ago, so those destroyed
        // since are left out before their bounds are read.
        foreach (var (area, renderer) in all.Where(static renderer => !renderer.Destroyed)
            .Select(renderer => (ScreenArea(eye, renderer.Bounds), renderer)).OrderByDescending(static entry => entry.Item1).Take(RenderersListed))
        {
            var looks = renderer.Materials.OfType<Material>().Select(static material =>
                $"{material.Name}<{material.Shader?.Name ?? "?"}> q={material.Queue} kw=[{string.Join(",", material.Keywords)}]");
            log.AppendLine($"  {area,8:F0}px  {renderer.Object.Path}  [{renderer.GetType().Name}]  {string.Join(" | ", looks)}");
        }
    }

    /// <summary>In pixels, of the corners that lie ahead.</summary>
    static float ScreenArea(Camera eye, Bounds room)
    {
        // The three low bits of i choose the side on each axis: i = 5 gives (1, -1, 1). Corners
        // behind the camera have a negative Z and are dropped, as their screen positions would
        // mislead.
        Vector3[] seen = [.. Enumerable.Range(0, 8).Select(i => eye.WorldToScreen(room.Centre
            + Vector3.Scale(room.Extents, new((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1)))).Where(static corner => corner.Z >= 0)];
        // This is the rectangle around the corners, not the outline, and it is not cut to the
        // screen, so it can exceed the picture.
        return seen.Length == 0
            ? 0
            : (seen.Max(static at => at.X) - seen.Min(static at => at.X)) * (seen.Max(static at => at.Y) - seen.Min(static at => at.Y));
    }

    /// <summary>
    /// A -1 in the report stands for a property that the material lacks.
    /// </summary>
    static float ValueOf(Material material, ShaderProperty property) => material.Has(property) ? material.Float(property) : -1;
}
