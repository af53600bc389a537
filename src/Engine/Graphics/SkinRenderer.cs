namespace Diya;

/// <summary>Draws a mesh that follows the objects of a skeleton, and whose morph shapes can be dialled in from 0 to 100.</summary>
public sealed class SkinRenderer : Renderer
{
    static readonly ShaderProperty drapes = "_Drapes";

    Mesh? mesh, shaped, shapedFrom;
    float[] morphs = [];
    bool reshape, hasShape;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            if (mesh == value) return;
            // Shapes keep their weights by name: a finer cut of the same thing may list them differently.
            if (mesh is not null && value is not null && morphs.Length > 0) morphs = [.. value.Morphs.Select(shape => Morph(shape.Name))];
            mesh = value;
            if (morphs.Length > 0) Reshape();
        }
    }

    /// <summary>Those that a mesh has beyond this number are not followed.</summary>
    public const int MostBones = SkinPose.MostBones;

    /// <summary>The bones in the mesh's order. Where one is missing, the object itself stands in.</summary>
    public SceneObject?[] Bones { get; set; } = [];
    public SceneObject? RootBone { get; set; }

    /// <summary>
    /// The box around every pose, in the space of the root bone, or of the object without one. When not set, the box is measured as the
    /// bones stand.
    /// </summary>
    public Bounds? LocalBounds { get; set; }

    /// <summary>Keeps following the bones while no camera sees it.</summary>
    public bool UpdatesOffScreen { get; set; }

    /// <summary>How many bones a vertex follows: 1, 2 or 4.</summary>
    public int Quality { get; set; } = 4;

    /// <summary>For cloth: what would hang into the floor comes to lie on it. The floor is where the object stands.</summary>
    public bool Drapes
    {
        get => OwnValues?.Float(drapes) > 0;
        set => Overrides.Set(drapes, value ? 1 : 0f);
    }

    public override Bounds Bounds
    {
        get
        {
            if (LocalBounds is { } set) return set.Transformed((RootBone.Live() ?? Object).ToWorld);
            if (mesh.Live() is not { } shape) return new(Object.Position, Vector3.Zero);
            Bounds? all = null;
            foreach (var (bone, room) in shape.BoneRooms)
            {
                var now = room.Transformed(bone < Bones.Length && Bones[bone].Live() is { } follows ? follows.ToWorld : Object.ToWorld);
                all = all?.Including(now) ?? now;
            }
            return all ?? shape.Bounds.Transformed(Object.ToWorld);
        }
    }

    // Morph shapes

    public float Morph(string name) => Morph(ShapeNamed(name));
    public float Morph(int shape) => shape >= 0 && shape < morphs.Length ? morphs[shape] : 0;

    /// <summary>Dials a shape in, 0 to 100; false when the mesh has none of that name.</summary>
    public bool SetMorph(string name, float weight)
    {
        var shape = ShapeNamed(name);
        if (shape >= 0) SetMorph(shape, weight);
        return shape >= 0;
    }

    /// <summary>Faces ask in every frame, so this leaves nothing behind.</summary>
    int ShapeNamed(string name)
    {
        for (var i = 0; i < mesh?.Morphs.Length; i++)
            if (mesh.Morphs[i].Name == name) return i;
        return -1;
    }

    public void SetMorph(int shape, float weight)
    {
        if (Morph(shape) == weight) return;
        if (shape >= morphs.Length) Array.Resize(ref morphs, Math.Max(shape + 1, mesh?.Morphs.Length ?? 0));
        morphs[shape] = weight;
        Reshape();
    }

    void Reshape() => reshape = true;

    /// <summary>The mesh with its morph shapes, at rest.</summary>
    public Mesh? Shape
    {
        get
        {
            if (mesh.Live() is not { } source) return null;
            if (reshape) Apply(source);
            return hasShape ? shaped : source;
        }
    }

    void Apply(Mesh source)
    {
        reshape = false;
        // The copy stays when no shape is on: eyes that blink need it again soon.
        hasShape = morphs.AsSpan().ContainsAnyExcept(0);
        if (!hasShape) return;
        if (shaped is null || shapedFrom != source)
        {
            shaped?.Destroy();
            shaped = source.Copy();
            shapedFrom = source;
        }
        source.Positions.CopyTo(shaped.Positions, 0);
        source.Normals.CopyTo(shaped.Normals, 0);
        for (var i = 0; i < Math.Min(morphs.Length, source.Morphs.Length); i++)
        {
            var morph = source.Morphs[i];
            var share = Math.Clamp(morphs[i] / 100, morph.GoesBothWays ? -1 : 0, 1);
            if (share == 0) continue;
            for (var k = 0; k < morph.Vertices.Length; k++)
            {
                shaped.Positions[morph.Vertices[k]] += morph.Moves[k] * share;
                if (morph.NormalMoves is { } turns && shaped.Normals.Length > 0) shaped.Normals[morph.Vertices[k]] += turns[k] * share;
            }
        }
        shaped.MarkChanged();
    }

    // Skeleton

    /// <summary>
    /// Hangs the mesh onto another skeleton: each bone is the object of the same name at or below a root. Names that are not there are
    /// returned.
    /// </summary>
    public IReadOnlyList<string> FollowBonesOf(SceneObject skeleton)
    {
        var names = mesh is { BoneNames.Length: > 0 } ? mesh.BoneNames : [.. Bones.Select(bone => bone?.Name ?? "")];
        var places = new Dictionary<string, SceneObject>();
        foreach (var place in skeleton.Tree()) places.TryAdd(place.Name, place);
        Bones = [.. names.Select(name => places.GetValueOrDefault(name))];
        if (RootBone is { } root) RootBone = places.GetValueOrDefault(root.Name, root);
        return [.. names.Where(name => !places.ContainsKey(name))];
    }

    /// <summary>For each bone, what takes a point of the mesh at rest to its place in the world.</summary>
    internal int Pose(Span<Matrix> pose)
    {
        var binds = mesh!.BindPoses;
        var count = Math.Min(binds.Length, pose.Length);
        for (var i = 0; i < count; i++)
            pose[i] = i < Bones.Length && Bones[i].Live() is { } bone ? bone.ToWorld * binds[i] : Object.ToWorld;
        return count;
    }

    /// <summary>Writes the mesh as it stands now, in the object's own space, into another one.</summary>
    public void Bake(Mesh into)
    {
        if (Shape is not { } source) return;
        var pose = OwnPose(source);
        var limbs = LimbsOf(source, pose);
        var lies = Drapes;
        var positions = new Vector3[source.Positions.Length];
        var normals = new Vector3[source.Normals.Length];
        for (var i = 0; i < positions.Length; i++)
        {
            positions[i] = Posed(source, i, pose, limbs, lies);
            if (i < normals.Length) normals[i] = Follow(source, i, pose, source.Normals[i], static (bone, way) => bone.Direction(way)).Normalised;
        }
        into.Positions = positions;
        into.Normals = normals;
        into.Uv = [.. source.Uv];
        into.Uv2 = [.. source.Uv2];
        into.Colours = [.. source.Colours];
        into.Slots = [.. source.Slots];
        into.Triangles = [.. source.Triangles];
        into.Parts = [.. source.Parts];
        into.Finishes = source.Finishes;
    }

    /// <summary>The exact box around the mesh as it stands now, in the object's own space; null without a mesh.</summary>
    public Bounds? MeasurePose()
    {
        if (Shape is not { Positions.Length: > 0 } source) return null;
        var pose = OwnPose(source);
        var limbs = LimbsOf(source, pose);
        var lies = Drapes;
        var min = Posed(source, 0, pose, limbs, lies);
        var max = min;
        for (var i = 1; i < source.Positions.Length; i++)
        {
            var place = Posed(source, i, pose, limbs, lies);
            (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
        }
        return Diya.Bounds.FromCorners(min, max);
    }

    Matrix[] OwnPose(Mesh source)
    {
        var pose = new Matrix[Math.Max(1, source.BindPoses.Length)];
        pose[0] = Object.ToWorld;
        Pose(pose);
        var home = Object.ToWorld.Inverse;
        for (var i = 0; i < pose.Length; i++) pose[i] = home * pose[i];
        return pose;
    }

    static Vector4[] LimbsOf(Mesh source, Matrix[] pose)
    {
        var limbs = new Vector4[2 * Drape.MostLimbs + 1];
        Drape.Write(source.Drape, pose, limbs);
        return limbs;
    }

    /// <summary>The place of a vertex in a pose, as the shader works it out.</summary>
    static Vector3 Posed(Mesh source, int vertex, Matrix[] pose, Vector4[] limbs, bool lies)
    {
        var place = Follow(source, vertex, pose, source.Positions[vertex], static (bone, point) => bone.Point(point));
        if (source.Drape is not null && vertex < source.Weights.Length)
        {
            var normal = vertex < source.Normals.Length ? source.Normals[vertex] : Vector3.Zero;
            normal = Follow(source, vertex, pose, normal, static (bone, way) => bone.Direction(way)).Normalised;
            place = Drape.Lay(place, normal, source.Weights[vertex], limbs);
        }
        if (lies && place.Y < 0.036f) place.Y = 0.014f + 0.022f * MathF.Exp((place.Y - 0.036f) * 45);
        return place;
    }

    static Vector3 Follow(Mesh source, int vertex, Matrix[] pose, Vector3 rest, Func<Matrix, Vector3, Vector3> by)
    {
        var weights = vertex < source.Weights.Length ? source.Weights[vertex] : new(0, 1);
        return by(pose[weights.Bone0], rest) * weights.Weight0
            + (weights.Weight1 > 0 ? by(pose[weights.Bone1], rest) * weights.Weight1 : default)
            + (weights.Weight2 > 0 ? by(pose[weights.Bone2], rest) * weights.Weight2 : default)
            + (weights.Weight3 > 0 ? by(pose[weights.Bone3], rest) * weights.Weight3 : default);
    }

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (Shape is { } shape) list.Add(this, shape, Object.ToWorld);
    }

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        shaped?.Destroy();
    }

    protected internal override void OnCopied(Component original)
    {
        base.OnCopied(original);
        var other = (SkinRenderer)original;
        mesh = other.mesh;
        morphs = [.. other.morphs];
        if (morphs.Length > 0) Reshape();
    }
}
