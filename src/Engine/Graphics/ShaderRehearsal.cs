using System.Diagnostics;
using System.Globalization;
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>
/// Drivers translate a shader when something is first drawn with it, and without a graphics processor that takes a tenth of a second for
/// each kind of thing. Told what a game is going to draw, this does it beforehand, where nobody waits. The driver keeps what it has
/// translated, so later starts are done at once.
/// </summary>
public static class ShaderRehearsal
{
    /// <summary>In milliseconds: how much of a frame it may take, unless one shader alone takes longer.</summary>
    const double Share = 8;

    static readonly Dictionary<int, Mesh> meshes = [];
    static readonly Dictionary<int, Texture> textures = [];

    /// <summary>A line for each kind of thing that was drawn in this run, the first drawn first.</summary>
    public static IEnumerable<string> Drawn =>
        from use in Shader.Uses
        where use.Program.Samplers is not null
        orderby use.Program.Id
        select $"{use.Shader}|{use.Features}|{use.Manner.Number:x}|{string.Join(' ', use.Program.Samplers!)}";

    /// <summary>Draws a triangle without any size for each line, some in each frame in which that is allowed.</summary>
    public static async Task Play(IEnumerable<string> lines, Func<bool> mayDraw)
    {
        if (!Gpu.IsReady || !Quality.IsSoftware) return;
        var picture = new FrameBuffer(1, 1);
        var state = new DrawState();
        var start = Stopwatch.GetTimestamp();
        foreach (var line in lines)
        {
            while (!mayDraw() || Stopwatch.GetElapsedTime(start).TotalMilliseconds > Share)
            {
                await Task.Yield();
                start = Stopwatch.GetTimestamp();
                if (!Gpu.IsReady || picture.Generation != Generation) return;
            }
            Draw(line.Split('|'), picture, state);
        }
        picture.Release();
        Log.Info("All shaders that the game is known to need are translated.");
    }

    static unsafe void Draw(string[] line, FrameBuffer picture, DrawState state)
    {
        // The list may be older than the shaders.
        if (line is not [var name, var words, var number, var samplers] || !Enum.TryParse(words, out ShaderFeature features)
            || !int.TryParse(number, NumberStyles.HexNumber, null, out var manner)
            || Shader.Find(name)?.Program(features, new(manner)) is not { } program) return;
        var look = new DrawManner(manner);
        var mesh = MeshOf(look.Layout);
        using var turn = Gpu.Draw();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, picture.Id);
        Gl.Viewport(0, 0, 1, 1);
        state.Begin();
        state.UploadPlaces([default, default, default, default]);
        state.Use(program);
        state.Blend(look.Blend.Source, look.Blend.Target);
        state.Depth(look.WritesDepth);
        state.IgnoreDepth(look.IgnoresDepth);
        foreach (var (unit, kind) in samplers.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index()) TextureOf(int.Parse(kind)).Bind(unit);
        mesh.Bind();
        state.ReadPlaces(mesh, 0);
        // Without shadows, as here, an outline only gives a depth to what fades.
        var isDepthAlone = (features & ShaderFeature.Caster) != 0;
        if (isDepthAlone) Gl.ColorMask(false, false, false, false);
        Gl.DrawElementsInstanced(PrimitiveType.Triangles, 3, mesh.IndexType, null, 1);
        if (isDepthAlone) Gl.ColorMask(true, true, true, true);
    }

    static Mesh MeshOf(int layout)
    {
        if (meshes.TryGetValue(layout, out var known)) return known;
        T[] Data<T>(int bit) => (layout & bit) != 0 ? new T[3] : [];
        return meshes[layout] = new("Rehearsal")
        {
            Positions = new Vector3[3], Normals = Data<Vector3>(1), Uv = Data<Vector2>(2), Uv2 = Data<Vector2>(4),
            Colours = Data<Colour>(8), Slots = Data<byte>(16),
            Weights = (layout & 32) != 0 ? [new(0, 1), new(0, 1), new(0, 1)] : [], Triangles = [0, 1, 2],
        };
    }

    static Texture TextureOf(int kind) =>
        textures.TryGetValue(kind, out var known) && known.Exists() ? known : textures[kind] = Texture.WithSamplerKind(kind);

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        meshes.Clear();
        textures.Clear();
    }
}
