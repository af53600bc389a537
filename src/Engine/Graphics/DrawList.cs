namespace Diya;

/// <summary>All that a camera is going to draw, in its order.</summary>
sealed partial class DrawList
{
    const int FirstSeeThrough = 2500;
    /// <summary>A body that is nearly gone throws no shadow any more.</summary>
    const float FaintestShadow = 0.5f;

    /// <summary>Solid things that fade are drawn twice: first their depth alone, so that nobody sees the arm through the sleeve.</summary>
    enum Pass { AsItIs, FadedDepth, FadedColour }

    /// <summary>
    /// Fading bodies are drawn among the things that one can see through, from far to near. That is too early for somebody who is hardly there:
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
        eye = from.Eye;
        forward = from.Forward;
        mirrored = from.IsMirrored;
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
}
