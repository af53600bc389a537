namespace Qel;

/// <summary>Makes one mesh of several that hang on the same bones. Whatever a piece lacks is filled in for it.</summary>
sealed class SkinJoin
{
    const float SameWithin = 0.0001f;

    readonly List<Vector3> positions = [], normals = [];
    readonly List<Vector4> tangents = [];
    readonly List<Vector2> uv = [], uv2 = [];
    readonly List<Colour> colours = [];
    readonly List<byte> slots = [];
    readonly List<BoneWeights> weights = [];
    readonly List<(Material Material, PropertyBlock Finish, List<int> Corners)> parts = [];
    readonly List<SceneObject> bones = [];
    readonly List<Matrix> bindPoses = [];
    Drape? drape;

    /// <summary>Bones that stand twice among those of the whole, as two pieces were modelled around different poses of them.</summary>
    public int Duplicates { get; private set; }

    public int Vertices => positions.Count;
    public SceneObject[] Bones => [.. bones];
    public Material[] Materials => [.. parts.Select(static part => part.Material)];

    /// <summary>Where each bone of a piece stands among those of the whole. For a missing one that is the first place.</summary>
    /// <param name="keepsPoses">Gives a bone a second place rather than bend a piece that was modelled around another pose.</param>
    public int[] Place(SkinRenderer piece, bool keepsPoses)
    {
        var poses = piece.Mesh!.BindPoses;
        return [.. piece.Bones.Select((bone, i) =>
            bone.Live() is { } live ? Place(live, i < poses.Length ? poses[i] : Matrix.Identity, keepsPoses) : 0)];
    }

    int Place(SceneObject bone, in Matrix bindPose, bool keepsPoses)
    {
        var isThere = false;
        for (var i = 0; i < bones.Count; i++)
        {
            if (bones[i] != bone) continue;
            if (!keepsPoses || IsSame(bindPoses[i], bindPose)) return i;
            isThere = true;
        }
        if (isThere) Duplicates++;
        bones.Add(bone);
        bindPoses.Add(bindPose);
        return bones.Count - 1;
    }

    /// <summary>Adds a piece in the build that it has now. Parts without a material are left out.</summary>
    /// <param name="cloth">The material for all of it, in place of its own.</param>
    public void Add(SkinRenderer piece, int[] places, Material? cloth = null)
    {
        if (piece.Shape is not { } mesh) return;
        var first = positions.Count;
        var count = mesh.Positions.Length;
        positions.AddRange(mesh.Positions);
        Append(normals, mesh.Normals, count, Vector3.Up);
        Append(tangents, mesh.Tangents, count, new(1, 0, 0, -1));
        Append(uv, mesh.Uv, count, default);
        Append(uv2, mesh.Uv2, count, default);
        Append(colours, mesh.Colours, count, Colour.White);
        Append(slots, mesh.Slots, count, default);

        int PlaceOf(int bone) => places.Length == 0 ? 0 : places[Math.Clamp(bone, 0, places.Length - 1)];
        if (mesh.Drape is { } over && places.Length > 0)
            drape ??= new(PlaceOf(over.FirstCloth), [.. over.Limbs.Select(limb => limb with { Bone = PlaceOf(limb.Bone) })]);
        if (mesh.Weights.Length != count) weights.AddRange(Enumerable.Repeat(new BoneWeights(PlaceOf(0), 1), count));
        else foreach (var of in mesh.Weights)
            weights.Add(of with { Bone0 = PlaceOf(of.Bone0), Bone1 = PlaceOf(of.Bone1), Bone2 = PlaceOf(of.Bone2), Bone3 = PlaceOf(of.Bone3) });

        for (var part = 0; part < mesh.Parts.Length; part++)
        {
            if ((cloth ?? piece.Materials.ElementAtOrDefault(Math.Min(part, piece.Materials.Length - 1))).Live() is not { } material) continue;
            var corners = CornersOf(material, mesh.Finishes.ElementAtOrDefault(part) ?? new());
            foreach (var corner in mesh.TrianglesOf(part)) corners.Add(first + corner);
        }
    }

    public Mesh ToMesh(string name)
    {
        var mesh = new Mesh(name)
        {
            Positions = [.. positions], Normals = [.. normals], Tangents = [.. tangents], Uv = [.. uv], Uv2 = [.. uv2],
            Colours = [.. colours], Slots = [.. slots], Weights = [.. weights],
            BindPoses = [.. bindPoses], BoneNames = [.. bones.Select(static bone => bone.Name)], Drape = drape,
            Finishes = [.. parts.Select(static part => part.Finish)],
        };
        mesh.SetParts([.. parts.Select(static part => part.Corners.ToArray())]);
        return mesh;
    }

    List<int> CornersOf(Material material, PropertyBlock finish)
    {
        var known = parts.FindIndex(part => part.Material == material && part.Finish.Matches(finish));
        if (known < 0) parts.Add((material, finish, []));
        return parts[known < 0 ? ^1 : known].Corners;
    }

    static void Append<T>(List<T> all, T[] own, int count, T pad)
    {
        if (own.Length == count) all.AddRange(own);
        else all.AddRange(Enumerable.Repeat(pad, count));
    }

    static bool IsSame(in Matrix a, in Matrix b)
    {
        static bool Near(Vector4 a, Vector4 b) => MathF.Max(MathF.Max(MathF.Abs(a.X - b.X), MathF.Abs(a.Y - b.Y)),
            MathF.Max(MathF.Abs(a.Z - b.Z), MathF.Abs(a.W - b.W))) <= SameWithin;
        return Near(a.X, b.X) && Near(a.Y, b.Y) && Near(a.Z, b.Z) && Near(a.W, b.W);
    }
}
