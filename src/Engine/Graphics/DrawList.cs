using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>What a camera is going to draw, in the order in which it does.</summary>
sealed class DrawList
{
    const int FirstSeeThrough = 2500;
    /// <summary>
    /// After so many draws a software renderer begins to colour what it has been given, while it is still being given the rest. Otherwise
    /// it would only begin with the whole picture. Every such beginning has its price, so there are few.
    /// </summary>
    const int DrawsAtOnce = 120;
    const int SourceAlpha = 5, OneMinusSourceAlpha = 10;
    /// <summary>Who is nearly gone throws no shadow any more.</summary>
    const float FaintestShadow = 0.5f;
    /// <summary>What decides about the outline of a thing.</summary>
    const ShaderFeature Outline = ShaderFeature.Skin | ShaderFeature.Cutout | ShaderFeature.Wind | ShaderFeature.Dissolve;

    /// <summary>Solid things that fade are drawn twice: first their depth alone, so that nobody sees the arm through the sleeve.</summary>
    enum Pass { AsItIs, FadedDepth, FadedColour }

    /// <summary>
    /// What fades is drawn among the things that one can see through, from far to near. That is too early for somebody who is hardly there:
    /// whatever shines behind would be cut out along the body. So the faintest come last of all.
    /// </summary>
    const float Faint = 0.5f;
    const int SeeThrough = 3000, LastOfAll = 4095;

    struct Item
    {
        public Renderer? Renderer;
        public Mesh Mesh;
        public int Part;
        public Material Material;
        public PropertyBlock? Overrides;
        public Matrix Place;
        public Vector4 Tint;
        public Lamps Lamps;
        public Pass Pass;
        public int Layer, FirstInstance, Instances;
        /// <summary>Only place and tint tell it from others of its kind.</summary>
        public bool IsPlain;

        /// <summary>Whether one draw can do for both.</summary>
        public readonly bool Joins(in Item other) =>
            IsPlain && other.IsPlain && Mesh == other.Mesh && Part == other.Part && Material == other.Material && Lamps == other.Lamps
            && Layer == other.Layer && Renderer!.TakesShadow == other.Renderer!.TakesShadow;
    }

    static readonly ShaderProperty sourceBlend = "_SrcBlend", targetBlend = "_DstBlend", writesDepth = "_ZWrite",
        depthTest = "_ZTest", cull = "_Cull";

    readonly DrawState state = new();
    SkyPainter? skyPainter;
    readonly SkinPose pose = new();
    readonly LampPicker lamps = new();
    readonly List<Vector4> instances = [];
    Item[] items = new Item[256];
    ulong[] keys = new ulong[256];
    int[] order = new int[256];
    int count;
    Vector3 eye, forward;
    bool mirrored, throwsShadows;
    int layer;
    Lamps touching;
    Light? shadowLight;
    bool isSoft;

    /// <summary>Wants to know whether its thing shows in the picture.</summary>
    public Sight? Watched { get; set; }

    public int Triangles { get; private set; }
    public int Draws { get; private set; }

    /// <summary>Starts a new picture.</summary>
    /// <param name="throwsShadows">The picture is a light's: it takes only what is solid, and only its depth.</param>
    public void Begin(in Viewpoint from, bool throwsShadows = false)
    {
        this.throwsShadows = throwsShadows;
        count = 0;
        instances.Clear();
        (eye, forward, mirrored) = (from.Eye, from.Forward, from.IsMirrored);
        lamps.Begin();
        Triangles = Draws = 0;
    }

    /// <summary>Lets a renderer add what it draws.</summary>
    public void Collect(Renderer renderer, in Bounds bounds, in Viewpoint from)
    {
        if (renderer.Opacity <= (throwsShadows ? FaintestShadow : 0)) return;
        layer = renderer.Object.Layer;
        touching = throwsShadows ? default : lamps.Pick(bounds, layer);
        renderer.Collect(this, from);
    }

    /// <summary>One draw for each part of a mesh that has a material.</summary>
    public void Add(Renderer renderer, Mesh mesh, in Matrix place) => Add(renderer, mesh, place, Vector4.One);

    /// <summary>The same, with a colour of its own over that of the material.</summary>
    public void Add(Renderer renderer, Mesh mesh, in Matrix place, Vector4 tint)
    {
        var parts = Math.Min(mesh.Parts.Length, renderer.Materials.Length);
        for (var part = 0; part < parts; part++)
        {
            if (renderer.Materials[part].Live() is not { Shader: not null } material) continue;
            if (throwsShadows && !ThrowsShadow(material)) continue;
            var fades = renderer.Opacity < 1 && material.Queue < FirstSeeThrough && !throwsShadows;
            if (fades) AddPart(renderer, mesh, part, material, place, tint, Pass.FadedDepth);
            AddPart(renderer, mesh, part, material, place, tint, fades ? Pass.FadedColour : Pass.AsItIs);
        }
    }

    void AddPart(Renderer renderer, Mesh mesh, int part, Material material, in Matrix place, Vector4 tint, Pass pass)
    {
        var turn = pass == Pass.AsItIs ? material.Queue : renderer.Opacity < Faint ? LastOfAll : SeeThrough;
        // All parts of a body take their turn together, or one would hide what another has yet to colour.
        var centre = pass == Pass.AsItIs ? place.Point(mesh.Bounds.Centre) : (renderer.FadesWith.Live() ?? renderer.Object).Position;
        ref var item = ref Next(mesh, material, turn, centre, renderer.Order, pass);
        item.Renderer = renderer;
        item.Mesh = mesh;
        item.Part = part;
        item.Material = material;
        item.Place = place;
        item.Tint = tint;
        item.Tint.W *= pass == Pass.FadedDepth ? 0 : renderer.Opacity;
        item.IsPlain = pass == Pass.AsItIs && renderer is not SkinRenderer && material.Shader!.Copies == 1
            && renderer.OwnValues is null && renderer.PartValues(part) is null;
        item.Lamps = material.Shader!.IsLit ? touching : default;
        item.Pass = pass;
        item.Layer = layer;
    }

    /// <summary>Draws a mesh many times at once. Each instance may bring a colour, or one colour serves all.</summary>
    public void Add(Mesh mesh, int part, Material material, ReadOnlySpan<Matrix> places, ReadOnlySpan<Vector4> tints,
        PropertyBlock? overrides, int layer)
    {
        if (places.Length == 0 || material.Shader is null || throwsShadows && !ThrowsShadow(material)) return;
        ref var item = ref Next(mesh, material, material.Queue, places[0].Position, 0);
        item.Mesh = mesh;
        item.Part = part;
        item.Material = material;
        item.Overrides = overrides;
        item.Layer = layer;
        item.FirstInstance = instances.Count / 4;
        item.Instances = places.Length;
        for (var i = 0; i < places.Length; i++) AddInstance(places[i], i < tints.Length ? tints[i] : Vector4.One);
    }

    void AddInstance(in Matrix place, Vector4 tint)
    {
        var rows = place.Transposed;
        instances.Add(rows.X);
        instances.Add(rows.Y);
        instances.Add(rows.Z);
        instances.Add(tint);
    }

    static bool ThrowsShadow(Material material) => material.Queue < FirstSeeThrough && material.Shader!.IsLit && material.HasPass("ShadowCaster");

    ref Item Next(Mesh mesh, Material material, int turn, Vector3 centre, int rank, Pass pass = Pass.AsItIs)
    {
        if (count == items.Length)
        {
            Array.Resize(ref items, count * 2);
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref order, count * 2);
        }
        var distance = BitConverter.SingleToUInt32Bits(MathF.Max(0, Vector3.Dot(centre - eye, forward)));
        var queue = (ulong)Math.Clamp(turn, 0, 4095) << 52;
        keys[count] = queue | (turn < FirstSeeThrough
            ? SolidKey(mesh, material, distance)
            : (ulong)Math.Clamp(rank + 2048, 0, 4095) << 40 | (ulong)~distance << 8 | (uint)pass);
        order[count] = count;
        items[count] = default;
        return ref items[count++];
    }

    /// <summary>
    /// Solid things by material, then from near to far, which hides much of what lies behind; see-through ones from far to near.
    /// Without a graphics processor a hidden pixel saves more than a change of material costs, so nearness comes first there, in steps
    /// of a fifth. Within a step, things of one kind come together, to be drawn at once. Small things hide little: they come last, all of a
    /// kind together.
    /// </summary>
    ulong SolidKey(Mesh mesh, Material material, uint distance)
    {
        const int Bits = 14, Kind = (1 << Bits) - 1, Step = 21;
        const float Small = 1;
        const ulong Last = uint.MaxValue;
        const uint Scatter = 2_654_435_761;
        var kinds = (ulong)((uint)(material.Id & Kind) << Bits | (uint)(mesh.Id & Kind));
        if (!Quality.IsSoftware) return kinds << 24 | distance >> 8;
        // Only things that are lit alike can be drawn at once.
        if (mesh.Bounds.Extents.SquaredLength < Small * Small)
            return Last >> Step << 42 | kinds << Bits | (touching.Numbers * Scatter) >> (32 - Bits);
        return (ulong)(distance >> Step) << 42 | kinds << Bits | distance >> 7 & Kind;
    }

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
        var begun = 0;
        for (var i = 0; i < count; i++)
        {
            ref var item = ref items[order[i]];
            if (solidsStand is not null && (item.Material.Queue >= FirstSeeThrough || item.Pass != Pass.AsItIs)) EndSolids(ref solidsStand, shadows);
            if (sky is not null && (item.Material.Queue >= FirstSeeThrough || item.Pass != Pass.AsItIs))
            {
                PaintSky(sky);
                sky = null;
            }
            Draw(ref item);
            if (Quality.IsSoftware && Draws - begun >= DrawsAtOnce)
            {
                begun = Draws;
                Gl.Flush();
            }
            if (item.IsPlain) i += item.Instances - 1;
        }
        state.IgnoreDepth(false);
        if (solidsStand is not null) EndSolids(ref solidsStand, shadows);
        if (sky is not null) PaintSky(sky);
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
            (first.FirstInstance, first.Instances) = (instances.Count / 4, next - i);
            for (var k = i; k < next; k++)
                for (var copy = 0; copy < first.Material.Shader!.Copies; copy++) AddInstance(items[order[k]].Place, items[order[k]].Tint);
        }
    }

    void EndSolids(ref Action? solidsStand, SunShadows? shadows)
    {
        solidsStand!();
        solidsStand = null;
        isSoft = Quality.SoftParticles;
        state.Begin();
        shadows?.Bind();
    }

    ShaderFeature ShadowsOn(in Item item) =>
        shadowLight is { } light && item.Renderer is null or { TakesShadow: true } && Layers.Contains(light.Mask, item.Layer)
            ? ShaderFeature.Shadows
            : ShaderFeature.None;

    void PaintSky(Material sky)
    {
        skyPainter ??= new(state);
        skyPainter.Paint(sky, mirrored);
        state.Begin();
    }

    unsafe void Draw(ref Item item)
    {
        var material = item.Material;
        var shader = material.Shader!;
        var own = item.Overrides ?? item.Renderer?.OwnValues;
        var part = item.Renderer?.PartValues(item.Part) ?? item.Mesh.FinishOf(item.Part);
        var features = material.Features | (own?.Features ?? 0) | (part?.Features ?? 0);
        var skin = item.Renderer as SkinRenderer;
        if (skin is not null && item.Mesh.Weights.Length > 0) features |= ShaderFeature.Skin;
        if (item.Renderer is ParticleEmitter) features |= ShaderFeature.Soft;
        if (!isSoft) features &= ~ShaderFeature.Soft;
        var isDepthAlone = item.Pass == Pass.FadedDepth && shader.IsLit;
        if (throwsShadows || isDepthAlone) features = features & Outline | ShaderFeature.Caster;
        else if (shader.IsLit)
            features |= lamps.FeaturesFor(item.Lamps) | ShadowsOn(item) | (Quality.IsSoftware ? ShaderFeature.Thrifty : ShaderFeature.None);
        var (source, target) = item.Pass switch
        {
            Pass.FadedDepth or Pass.FadedColour => (SourceAlpha, OneMinusSourceAlpha),
            _ => (material.Int(sourceBlend), material.Int(targetBlend)),
        };
        var (writes, ignoresDepth) = (material.Int(writesDepth) != 0, material.Int(depthTest) == Material.AlwaysDrawn);
        var manner = Quality.IsSoftware ? DrawManner.Of(item.Mesh.Layout, source, target, writes, ignoresDepth, material.MainTexture) : default;
        if (shader.ProgramInTurn(features, manner) is not { } program || !FirstUse.MayDraw(program.Id, material.Id, item.Mesh.Layout, out var first))
        {
            item.Renderer?.AwaitedIn = Clock.Frame;
            return;
        }

        state.Use(program);
        state.Blend(source, target);
        state.Depth(writes);
        state.IgnoreDepth(ignoresDepth);
        // Thin things throw shadows whichever side they turn to the light.
        state.Cull(throwsShadows ? 0 : material.Int(cull));
        if (program.Blending >= 0) state.Set(program.Blending, new(source == SourceAlpha ? 1 : 0, target == 1 ? 1 : 0, 0, 0));
        program.Apply(part, own, material.Properties, shader.Defaults);
        if (program.SunWay >= 0)
        {
            var sun = lamps.SunFor(item.Layer);
            state.Set(program.SunWay, sun.Way);
            state.Set(program.SunColour, sun.Colour);
        }
        if ((features & ShaderFeature.Lamps) != 0) lamps.Apply(program, item.Lamps);
        if (program.Slots >= 0) state.ApplySlots(program, own, material.Properties);

        item.Mesh.Bind();
        if (program.Bones >= 0) pose.Apply(program, skin!);
        var range = item.Mesh.Parts[item.Part];
        var length = Math.Min(range.Count, item.Mesh.UploadedIndices - range.Start);
        if (length <= 0) return;
        var start = (void*)(range.Start * item.Mesh.IndexSize);
        var isWatched = Watched is { } sight && sight.Begin(item.Renderer);
        var times = item.Instances * (item.Renderer is null ? 1 : shader.Copies);
        if (isDepthAlone) Gl.ColorMask(false, false, false, false);
        var begin = state.ReadPlaces(item.Mesh, item.FirstInstance);
        if (begin == 0) Gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)length, item.Mesh.IndexType, start, (uint)times);
        else Gl.DrawElementsInstancedBaseInstance(PrimitiveType.Triangles, (uint)length, item.Mesh.IndexType, start, (uint)times, begin);
        if (isDepthAlone) Gl.ColorMask(true, true, true, true);
        if (isWatched) Watched!.End();
        if (first != 0) FirstUse.End(first, $"{item.Renderer?.Object.Name ?? item.Mesh.Name} in {material.Name} ({shader.Name}, {features})");
        Triangles += length / 3 * times;
        Draws++;
    }
}
