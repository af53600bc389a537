namespace Diya.Art;

/// <summary>A creature as it is modelled: its skin at each detail, its skeleton, what it does, and how large it is.</summary>
public sealed record Creature(string Name, BonePlan Plan, float Size, Action<Shape, Detail> Build, Func<Clip[]> Clips, Dictionary<string, string> Colours);

/// <summary>
/// Makes creatures on demand: "Creatures/Stonewarden" is a template whose body is baked and played by a <see cref="VATPlayer"/>.
/// Its clips end in _STD, _IDL, _WLK, _RUN, _ATK1, _HIT and _DIE.
/// </summary>
public static class Creatures
{
    sealed record Baked(Mesh Mesh, Material?[] Materials, List<VATPlayer.Clip> Clips, int Rows);

    static readonly Dictionary<(string, Detail), Baked> baked = [];

    public static IReadOnlyDictionary<string, Creature> All { get; } =
        new[] { Stonewarden.Make(), Lion.Make(saddled: false), Lion.Make(saddled: true), Mire.Make() }.ToDictionary(creature => creature.Name, StringComparer.OrdinalIgnoreCase);

    [OnLoad(LoadPhase.Reset, -500)]
    static void Reset()
    {
        baked.Clear();
        Resources.AddMaker<Template>("Creatures/", path => All.TryGetValue(path[(path.IndexOf('/') + 1)..], out var creature) ? new(creature.Name, root => Build(root, creature)) : null);
    }

    static void Build(SceneObject root, Creature creature)
    {
        var near = Bake(creature, Detail.Near);
        root.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (near.Mesh, near.Materials));
        root.Add<VATPlayer>(player => (player.clips, player.totalFrames) = ([.. near.Clips], near.Rows));
        root.Add<CreatureDetail>(detail => detail.Forms = form => Bake(creature, form) is var other ? (other.Mesh, other.Materials) : default);
    }

    static Baked Bake(Creature creature, Detail detail)
    {
        if (detail == Detail.Crowd) detail = Detail.Near;
        if (baked.TryGetValue((creature.Name, detail), out var known)) return known;
        var shape = new Shape();
        creature.Build(shape, detail);
        var mesh = shape.ToMesh(creature.Name);
        var (frames, clips) = VertexBaker.Bake(mesh, creature.Plan, creature.Clips(), size: creature.Size);
        // Each kind of matter looks as it does elsewhere, but its vertices come from the texture.
        var materials = Surfaces.For(shape.Matters, creature.Name, creature.Colours).Select(usual =>
        {
            var material = new Material(usual!) { Shader = Shader.Find("Qel/VertexAnimated") };
            material.Set("_VAT", frames);
            return (Material?)material;
        }).ToArray();
        return baked[(creature.Name, detail)] = new(mesh, materials, clips, frames.Height);
    }
}
