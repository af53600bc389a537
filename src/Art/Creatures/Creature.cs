namespace Diya.Art;

/// <summary>A creature as it is modelled: its skin, its skeleton, how large it and its shadow are, and what it does.</summary>
public sealed record Creature(string Name, BonePlan Plan, float Size, Vector2 Shadow, Action<Shape> Build,
    Func<Clip[]> Clips, Dictionary<string, string> Colours)
{
    /// <summary>The beginning of its clips' names. Its kin keep it.</summary>
    public string Body { get; } = Name;

    /// <summary>Where a rider sits, if it carries one.</summary>
    public Vector3? Saddle { get; init; }

    /// <summary>The name of its sound.</summary>
    public string? Call { get; init; }

    /// <summary>How many times as much as others it has of the light that comes from everywhere, and so of what a night leaves.</summary>
    public float Ambient { get; init; } = 1;

    /// <summary>The same body under another name, so many times as large, and with some of its colours changed.</summary>
    public Creature Kin(string name, float times, params (string Slot, string Colour)[] colours) => this with
    {
        Name = name,
        Size = Size * times,
        Colours = colours.Concat(Colours.Select(static own => (Slot: own.Key, Colour: own.Value)))
            .DistinctBy(static entry => entry.Slot).ToDictionary(),
    };
}

/// <summary>
/// Makes creatures on demand: "Creatures/Stonewarden" is a template whose body is baked and played by a <see cref="VATPlayer"/>.
/// Its clips end in _STD, _IDL, _WLK, _RUN, _ATK1, _HIT and _DIE; the dummy only stands and is hit.
/// </summary>
public static class Creatures
{
    /// <summary>The part that all kin of a body share, at that body's own size. One mesh for each detail; all of them play the same frames.</summary>
    sealed record Baked(Mesh[] Forms, IReadOnlyList<Matter> Matters, Texture Frames, List<VATPlayer.Clip> Clips, float Height);

    /// <summary>A body as one of its kin wears it.</summary>
    sealed record Worn(Baked Body, Mesh[] Forms, Material?[] Materials, float Height);

    /// <summary>Radii in metres, up to which these show from within a body. In front of a small one, a flash would blot it out.</summary>
    const float ThickestForAHit = 0.6f, ThickestForAStatus = 0.4f;
    /// <summary>Bodies are somewhat thicker than the capsules that stand for them.</summary>
    const float SkinOverCapsule = 1.25f;

    static readonly Dictionary<string, Task<Baked>> baked = [];
    static readonly Dictionary<string, Worn> worn = [];

    public static IReadOnlyDictionary<string, Creature> All { get; } =
        new[] { Stonewarden.Make(), Lion.Make(saddled: false), Lion.Make(saddled: true), Mire.Make(), Dummy.Make() }
            .Append(Lion.Make(saddled: false)
                .Kin("NightCub", 0.4f, ("_Color_Primary", "#4B4F8C"), ("_Color_Secondary", "#D9D2EA"), ("_Color_Eyes", "#F6D060")))
            .Append(Mire.Make().Kin("MireMother", 2.8f, ("_Color_Primary", "#4A3A78")))
            .Append(Stonewarden.Make().Kin("DrownedKing", 2.2f, ("_Color_Primary", "#34545C"), ("_Color_Secondary", "#7FA08C")))
            .Concat([Wolf.Make(), Totem.Make()])
            .Append(Wolf.Make().Kin("Jackal", 0.9f, ("_Color_Primary", "#B08850"), ("_Color_Secondary", "#5E4830")))
            .Append(Lion.Make(saddled: false).Kin("Kudu", 0.85f, ("_Color_Primary", "#A9C4DE"), ("_Color_Secondary", "#35558C")))
            .Append(Mire.Make().Kin("Kalia", 1.2f, ("_Color_Primary", "#B0482C")))
            .Concat([Wraith.Make("Wraith", 1.1f, crowned: false), Wraith.Make("WraithLord", 1.6f, crowned: true)])
            .Append(Wraith.Make("Wraith", 1.1f, crowned: false).Kin("Mourner", 0.86f))
            // Grey, so that the game can give a ghost any colour.
            .Append(Wolf.Make().Kin("Shade", 1.3f, ("_Color_Primary", "#565656"), ("_Color_Secondary", "#424242")) with { Ambient = 2 })
            .Append(Mire.Make()
                .Kin("EmberMire", 1.1f, ("_Color_Primary", "#9A3A1E"), ("_Color_Secondary", "#3A2A2A"), ("_Color_Tertiary", "#FFB040")))
            .Append(Lion.Make(saddled: false)
                .Kin("AshLion", 1, ("_Color_Primary", "#77706E"), ("_Color_Secondary", "#8E3418"), ("_Color_Eyes", "#FFB040")))
            .Append(Stonewarden.Make().Kin("Colossus", 1.9f, ("_Color_Primary", "#57505E"), ("_Color_Secondary", "#D8A850")))
            .ToDictionary(creature => creature.Name, StringComparer.OrdinalIgnoreCase);

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        baked.Clear();
        worn.Clear();
        Resources.AddMaker("Creatures/", static path => All.TryGetValue(path[(path.IndexOf('/') + 1)..], out var creature)
            ? new Template(creature.Name, root => Build(root, creature)) { IsReady = () => Bake(All[creature.Body]).IsCompleted } : null);
    }

    static void Build(SceneObject root, Creature creature)
    {
        if (!worn.TryGetValue(creature.Name, out var body)) worn[creature.Name] = body = Wear(creature);
        // Below the root, so that a corpse can sink while the creature's place stays.
        var model = root.Child("Model");
        model.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = body.Forms[0];
            renderer.Materials = body.Materials;
        });
        model.Add<VATPlayer>(player =>
        {
            player.clips = [.. body.Body.Clips];
            player.totalFrames = body.Body.Frames.Height;
        });
        model.Add<CreatureDetail>(detail =>
        {
            detail.Forms = body.Forms;
            detail.Bulk = MathF.Max(0.6f, body.Forms[0].Bounds.Size.Y / 1.9f);
        });
        var radius = 0.27f * (creature.Shadow.X + creature.Shadow.Y) * creature.Size;
        model.Add<CreatureBuild>(build =>
        {
            build.Radius = radius;
            build.Height = MathF.Max(body.Height, 2 * radius);
            build.Call = creature.Call;
        });
        // Where effects appear over it, hit it and leave it.
        root.Child("Head").LocalPosition = new(0, body.Height * 0.85f, 0);
        AddBodySocket(root, "Din", body.Height * 0.55f, radius, ThickestForAHit);
        AddBodySocket(root, "SFX1", body.Height * 0.5f, radius, ThickestForAStatus);
        root.Child("Dout").LocalPosition = new(0, body.Height * 0.55f, radius);
        if (creature.Saddle is { } saddle) new SceneObject("Saddle", root).LocalPosition = saddle * creature.Size;
        model.Add<GroundShadow>(shadow => shadow.Size = creature.Shadow * creature.Size);
    }

    static void AddBodySocket(SceneObject root, string name, float height, float radius, float thickest)
    {
        var socket = root.Child(name);
        socket.LocalPosition = Vector3.Up * height;
        if (radius > thickest) socket.Add<NearSide>(side => side.Reach = radius * SkinOverCapsule);
    }

    /// <summary>Where a mount's saddle is and how it leans, at evenly spaced moments of each clip that loops.</summary>
    public static IEnumerable<(string Clip, BonePlace[] Places)> SaddleWays(Creature creature)
    {
        const int Moments = 16;
        if (creature.Saddle is not { } saddle) yield break;
        var pose = new Matrix[creature.Plan.Names.Length];
        foreach (var clip in creature.Clips().Where(clip => clip.Loops))
            yield return (clip.Name, [.. Enumerable.Range(0, Moments).Select(moment => At(clip, clip.Length * moment / Moments))]);

        BonePlace At(Clip clip, float time)
        {
            creature.Plan.PoseAt(clip, time, pose);
            var back = pose[(int)BeastBone.Back];
            return new(back.Point(saddle) * creature.Size, Quaternion.Look(back.Direction(Vector3.Forward), back.Direction(Vector3.Up)));
        }
    }

    /// <summary>Each body is baked once, beside the frame: somebody may be fighting while a new one arrives.</summary>
    static Task<Baked> Bake(Creature original) =>
        baked.TryGetValue(original.Name, out var begun) ? begun : baked[original.Name] = Task.Run(() => Model(original));

    static Worn Wear(Creature creature)
    {
        var original = All[creature.Body];
        var body = Bake(original).Result;
        var times = creature.Size / original.Size;
        // Each kind of matter looks as it does elsewhere, but its vertices come from the texture.
        var materials = Surfaces.For(body.Matters, creature.Name, creature.Colours).Select(usual =>
        {
            var material = new Material(usual!) { Shader = Shader.Find("Qel/VertexAnimated") };
            material.Set("_VAT", body.Frames);
            material.Set("_Grown", times);
            material.Set("_AmbientBrightness", creature.Ambient);
            return (Material?)material;
        }).ToArray();
        return new(body, [.. body.Forms.Select(form => form.Grown(times))], materials, body.Height * times);
    }

    static Baked Model(Creature creature)
    {
        var shape = new Shape();
        creature.Build(shape);
        var mesh = shape.ToMesh(creature.Name);
        var height = mesh.Bounds.Max.Y * creature.Size;
        var (frames, clips) = VertexBaker.Bake(mesh, creature.Plan, creature.Clips(), size: creature.Size);
        var head = Array.FindIndex(creature.Plan.Names, name => name.EndsWith("Head", StringComparison.Ordinal));
        var glowing = new HashSet<int>(shape.Matters.Index()
            .Where(part => part.Item == Matter.Glowing).SelectMany(part => mesh.TrianglesOf(part.Index).ToArray()));
        float Dear(int corner) => glowing.Contains(corner) ? 60 : mesh.Weights[corner].Bone0 == head ? 10 : 1;
        int[] triangles = [800, 250];
        var thin = new Mesh[triangles.Length];
        Parallel.For(0, thin.Length, form => thin[form] = mesh.Thin(triangles[form], Dear));
        return new([mesh, .. thin], shape.Matters, frames, clips, height);
    }

    /// <summary>The same corners and triangles, with room for a body so many times as large.</summary>
    static Mesh Grown(this Mesh form, float times) => times == 1 ? form : new(form.Name)
    {
        Positions = form.Positions, Normals = form.Normals, Uv = form.Uv, Uv2 = form.Uv2, Colours = form.Colours,
        Slots = form.Slots, Weights = form.Weights,
        BindPoses = form.BindPoses, BoneNames = form.BoneNames, Triangles = form.Triangles, Parts = form.Parts, Finishes = form.Finishes,
        Bounds = new(form.Bounds.Centre * times, form.Bounds.Size * times),
    };
}
