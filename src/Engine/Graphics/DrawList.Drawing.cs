using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

// How the list is drawn, once it is complete.
sealed partial class DrawList
{
    /// <summary>
    /// After so many draws a software renderer begins to colour what it has been given, while it is still being given the rest. Otherwise
    /// it would only begin with the whole picture. Every such beginning has its price, so there are few.
    /// </summary>
    const int DrawsAtOnce = 120;
    const int SourceAlpha = 5, OneMinusSourceAlpha = 10;
    /// <summary>The features that change the outline of a thing.</summary>
    const ShaderFeature Outline = ShaderFeature.Skin | ShaderFeature.Cutout | ShaderFeature.Wind | ShaderFeature.Dissolve;

    static readonly ShaderProperty sourceBlend = "_SrcBlend", targetBlend = "_DstBlend", writesDepth = "_ZWrite",
        depthTest = "_ZTest", cull = "_Cull";

    readonly DrawState state = new();
    SkyPainter? skyPainter;
    readonly SkinPose pose = new();
    Light? shadowLight;
    bool isSoft;

    /// <summary>Draws everything: the solid things, then the sky where they leave room, then what one can see through.</summary>
    public void Draw(Material? sky, SunShadows? shadows = null, Action? solidsStand = null)
    {
        Array.Sort(keys, order, 0, count);
        state.Begin();
        shadowLight = shadows?.Light;
        shadows?.Bind();
        JoinNeighbours();
        if (instances.Count > 0) state.UploadPlaces(CollectionsMarshal.AsSpan(instances));
        isSoft = false;
        var isSolid = true;
        var begun = 0;
        for (var i = 0; i < count; i++)
        {
            ref var item = ref items[order[i]];
            if (isSolid && (item.Material.Queue >= FirstSeeThrough || item.Pass != Pass.AsItIs))
            {
                isSolid = false;
                EndSolids(sky, shadows, solidsStand);
            }
            Draw(item);
            if (Quality.IsSoftware && Draws - begun >= DrawsAtOnce)
            {
                begun = Draws;
                Gl.Flush();
            }
            if (item.IsPlain) i += item.Instances - 1;
        }
        state.IgnoreDepth(false);
        if (isSolid) EndSolids(sky, shadows, solidsStand);
        // Nothing may be kept alive by the last picture.
        Array.Clear(items, 0, count);
    }

    /// <summary>
    /// Where things that differ only in place and tint follow one another, the first draws them all: each draw has its price, however small.
    /// One that stands alone is drawn in the same way, as drivers translate a shader anew for each, and so are the copies of a thing at one place.
    /// </summary>
    void JoinNeighbours()
    {
        for (int i = 0, next; i < count; i = next)
        {
            ref var first = ref items[order[i]];
            for (next = i + 1; next < count && first.Joins(items[order[next]]); next++) { }
            if (first.Instances > 0) continue;
            first.FirstInstance = instances.Count / 4;
            first.Instances = next - i;
            for (var k = i; k < next; k++)
                for (var copy = 0; copy < first.Material.Shader!.Copies; copy++) AddInstance(items[order[k]].Place, items[order[k]].Tint);
        }
    }

    void EndSolids(Material? sky, SunShadows? shadows, Action? solidsStand)
    {
        if (solidsStand is not null)
        {
            solidsStand();
            isSoft = Quality.SoftParticles;
            state.Begin();
            shadows?.Bind();
        }
        if (sky is null) return;
        skyPainter ??= new(state);
        skyPainter.Paint(sky, mirrored);
        state.Begin();
    }

    void Draw(in Item item)
    {
        var own = item.Overrides ?? item.Renderer?.OwnValues;
        var part = item.Renderer?.PartValues(item.Part) ?? item.Mesh.FinishOf(item.Part);
        var features = FeaturesOf(item, own, part);
        if (Prepare(item, features, out var first) is not { } program)
        {
            item.Renderer?.AwaitedIn = Clock.Frame;
            return;
        }
        SetValues(item, program, features, own, part);
        DrawMesh(item, program);
        if (first != 0)
            FirstUse.End(first, $"{item.Renderer?.Object.Name ?? item.Mesh.Name} in {item.Material.Name} ({item.Material.Shader!.Name}, {features})");
    }

    /// <summary>Only its depth is drawn, without any colour.</summary>
    static bool IsDepthAlone(in Item item) => item.Pass == Pass.FadedDepth && item.Material.Shader!.IsLit;

    ShaderFeature FeaturesOf(in Item item, PropertyBlock? own, PropertyBlock? part)
    {
        var features = item.Material.Features | (own?.Features ?? 0) | (part?.Features ?? 0);
        if (item.Renderer is SkinRenderer && item.Mesh.Weights.Length > 0) features |= ShaderFeature.Skin;
        if (item.Renderer is ParticleEmitter) features |= ShaderFeature.Soft;
        if (!isSoft) features &= ~ShaderFeature.Soft;
        if (throwsShadows || IsDepthAlone(item)) return features & Outline | ShaderFeature.Caster;
        if (!item.Material.Shader!.IsLit) return features;
        return features | lamps.FeaturesFor(item.Lamps) | ShadowsOn(item) | (Quality.IsSoftware ? ShaderFeature.Thrifty : ShaderFeature.None);
    }

    ShaderFeature ShadowsOn(in Item item) =>
        shadowLight is { } light && item.Renderer is null or { TakesShadow: true } && Layers.Contains(light.Mask, item.Layer)
            ? ShaderFeature.Shadows
            : ShaderFeature.None;

    /// <summary>Puts the program that draws such a thing to use; null while that has to wait its turn.</summary>
    /// <param name="first">When its first drawing has begun; 0 for any other.</param>
    ShaderProgram? Prepare(in Item item, ShaderFeature features, out long first)
    {
        var material = item.Material;
        var (source, target) = item.Pass == Pass.AsItIs ? (material.Int(sourceBlend), material.Int(targetBlend)) : (SourceAlpha, OneMinusSourceAlpha);
        var writes = material.Int(writesDepth) != 0;
        var ignoresDepth = material.Int(depthTest) == Material.AlwaysDrawn;
        var manner = Quality.IsSoftware ? DrawManner.Of(item.Mesh.Layout, source, target, writes, ignoresDepth, material.MainTexture) : default;
        first = 0;
        if (material.Shader!.ProgramInTurn(features, manner) is not { } program) return null;
        if (!FirstUse.MayDraw(program.Id, material.Id, item.Mesh.Layout, out first)) return null;

        state.Use(program);
        state.Blend(source, target);
        state.Depth(writes);
        state.IgnoreDepth(ignoresDepth);
        // Thin things throw shadows whichever side they turn to the light.
        state.Cull(throwsShadows ? 0 : material.Int(cull));
        if (program.Blending >= 0) state.Set(program.Blending, new(source == SourceAlpha ? 1 : 0, target == 1 ? 1 : 0, 0, 0));
        return program;
    }

    /// <summary>Hands the program its values: those of the thing, its material and the light on it.</summary>
    void SetValues(in Item item, ShaderProgram program, ShaderFeature features, PropertyBlock? own, PropertyBlock? part)
    {
        program.Apply(part, own, item.Material.Properties, item.Material.Shader!.Defaults);
        if (program.SunWay >= 0)
        {
            var sun = lamps.SunFor(item.Layer);
            state.Set(program.SunWay, sun.Way);
            state.Set(program.SunColour, sun.Colour);
        }
        if ((features & ShaderFeature.Lamps) != 0) lamps.Apply(program, item.Lamps);
        if (program.Slots >= 0) state.ApplySlots(program, own, item.Material.Properties);
    }

    unsafe void DrawMesh(in Item item, ShaderProgram program)
    {
        item.Mesh.Bind();
        if (program.Bones >= 0) pose.Apply(program, (SkinRenderer)item.Renderer!);
        var range = item.Mesh.Parts[item.Part];
        var length = Math.Min(range.Count, item.Mesh.UploadedIndices - range.Start);
        if (length <= 0) return;
        var start = (void*)(range.Start * item.Mesh.IndexSize);
        var times = item.Instances * (item.Renderer is null ? 1 : item.Material.Shader!.Copies);
        var isWatched = Watched is { } sight && sight.Begin(item.Renderer);
        var isDepthAlone = IsDepthAlone(item);
        if (isDepthAlone) Gl.ColorMask(false, false, false, false);
        var begin = state.ReadPlaces(item.Mesh, item.FirstInstance);
        if (begin == 0) Gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)length, item.Mesh.IndexType, start, (uint)times);
        else Gl.DrawElementsInstancedBaseInstance(PrimitiveType.Triangles, (uint)length, item.Mesh.IndexType, start, (uint)times, begin);
        if (isDepthAlone) Gl.ColorMask(true, true, true, true);
        if (isWatched) Watched!.End();
        Triangles += length / 3 * times;
        Draws++;
    }
}
