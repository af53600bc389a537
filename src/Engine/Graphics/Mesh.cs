using System.Runtime.InteropServices;

namespace Diya;

/// <summary>Up to four bones that a vertex follows, with shares that add up to 1.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct BoneWeights(int Bone0, float Weight0, int Bone1 = 0, float Weight1 = 0, int Bone2 = 0,
    float Weight2 = 0, int Bone3 = 0, float Weight3 = 0);

/// <summary>Triangles of a mesh that one material draws: a range of <see cref="Mesh.Triangles"/>.</summary>
public readonly record struct MeshPart(int Start, int Count);

/// <summary>How far each vertex moves when a named shape is fully on; a vertex that is not listed stays.</summary>
public sealed record MorphShape(string Name, int[] Vertices, Vector3[] Moves, Vector3[]? NormalMoves = null)
{
    /// <summary>A weight below 0 moves the vertices the other way. Other shapes do nothing then: they have a twin for that.</summary>
    public bool GoesBothWays { get; init; }
}

/// <summary>
/// Vertices and triangles, front faces clockwise. Arrays other than <see cref="Positions"/> may be empty.
/// After changing an array's contents in place call <see cref="MarkChanged"/>; setting an array does so by itself.
/// </summary>
public sealed partial class Mesh : EngineObject
{
    int? vertexCount, indexCount;
    Bounds? bounds;
    (int Bone, Bounds Room)[]? boneRooms;

    public Mesh() { }

    public Mesh(string name) => Name = name;

    public Vector3[] Positions { get; set { field = value; vertexCount = null; MarkChanged(); } } = [];
    public Vector3[] Normals { get; set { field = value; MarkChanged(); } } = [];
    /// <summary>Along the texture's U; W tells the side of V.</summary>
    public Vector4[] Tangents { get; set; } = [];
    public Vector2[] Uv { get; set { field = value; MarkChanged(); } } = [];
    public Vector2[] Uv2 { get; set { field = value; MarkChanged(); } } = [];
    public Colour[] Colours { get; set { field = value; MarkChanged(); } } = [];
    /// <summary>One of the <see cref="ColourSlots"/> for each vertex.</summary>
    public byte[] Slots { get; set { field = value; MarkChanged(); } } = [];
    public BoneWeights[] Weights { get; set { field = value; MarkChanged(); } } = [];

    /// <summary>For each bone, what takes a point of the mesh at rest into the bone's own space.</summary>
    public Matrix[] BindPoses { get; set; } = [];
    /// <summary>The names of the bones, by which a garment finds them on another skeleton.</summary>
    public string[] BoneNames { get; set; } = [];
    public MorphShape[] Morphs { get; set; } = [];
    /// <summary>For what has cloth over limbs.</summary>
    public Drape? Drape { get; set; }

    /// <summary>Three vertex numbers for each triangle.</summary>
    public int[] Triangles { get; set { field = value; parts = null; indexCount = null; MarkChanged(); } } = [];

    MeshPart[]? parts;

    /// <summary>One range of triangles for each material; all of them when not set.</summary>
    public MeshPart[] Parts
    {
        get => parts ??= [new(0, Triangles.Length)];
        set => parts = value;
    }

    /// <summary>
    /// For each part, what light does on it whatever material draws it: the gleam of gold, the glow of skin.
    /// One material can then colour a whole garment.
    /// </summary>
    public PropertyBlock?[] Finishes { get; set; } = [];

    internal PropertyBlock? FinishOf(int part) => part < Finishes.Length ? Finishes[part] : null;

    public ReadOnlySpan<int> TrianglesOf(int part) => Triangles.AsSpan(Parts[part].Start, Parts[part].Count);

    /// <summary>Sets the triangles as one list for each material.</summary>
    public void SetParts(params IReadOnlyList<int[]> lists)
    {
        var ranges = new MeshPart[lists.Count];
        var start = 0;
        for (var i = 0; i < ranges.Length; i++)
        {
            ranges[i] = new(start, lists[i].Length);
            start += lists[i].Length;
        }
        Triangles = [.. lists.SelectMany(list => list)];
        parts = ranges;
    }

    public int VertexCount => vertexCount ?? Positions.Length;
    public int IndexCount => indexCount ?? Triangles.Length;

    /// <summary>Uses only the first vertices and triangle corners of the arrays, so that a mesh that changes every frame can keep them.</summary>
    public void Use(int vertices, int indices)
    {
        vertexCount = vertices;
        indexCount = indices;
        MarkChanged();
    }

    /// <summary>Its data lies in memory for all to read. Some code leaves out meshes that say no.</summary>
    public bool IsReadable { get; set; } = true;

    /// <summary>It will change in most frames.</summary>
    public bool IsDynamic { get; set; }

    /// <summary>The box around all vertices at rest; worked out when not set.</summary>
    public Bounds Bounds
    {
        get => bounds ??= Measure();
        set => bounds = value;
    }

    /// <summary>For each bone that moves anything, the box around what follows it, in the bone's own space.</summary>
    internal (int Bone, Bounds Room)[] BoneRooms => boneRooms ??= MeasureBones();

    (int Bone, Bounds Room)[] MeasureBones()
    {
        // Who follows a bone this little hardly moves with it.
        const float Little = 0.15f;
        var corners = new (Vector3 Min, Vector3 Max)?[BindPoses.Length];
        void Follow(int bone, float weight, Vector3 place)
        {
            if (weight < Little || bone >= corners.Length) return;
            var own = BindPoses[bone].Point(place);
            corners[bone] = corners[bone] is { } room ? (Vector3.Min(room.Min, own), Vector3.Max(room.Max, own)) : (own, own);
        }
        for (var i = 0; i < Math.Min(VertexCount, Weights.Length); i++)
        {
            var weights = Weights[i];
            var place = Positions[i];
            Follow(weights.Bone0, weights.Weight0, place);
            Follow(weights.Bone1, weights.Weight1, place);
            Follow(weights.Bone2, weights.Weight2, place);
            Follow(weights.Bone3, weights.Weight3, place);
        }
        return [.. corners.Index().Where(entry => entry.Item is not null)
            .Select(entry => (entry.Index, Bounds.FromCorners(entry.Item!.Value.Min, entry.Item.Value.Max)))];
    }

    /// <summary>Says that an array's contents are not what they were.</summary>
    public void MarkChanged()
    {
        Version++;
        bounds = null;
        boneRooms = null;
    }

    /// <summary>Counts up with every change.</summary>
    internal int Version { get; private set; } = 1;

    Bounds Measure()
    {
        Vector3 min = new(float.MaxValue, float.MaxValue, float.MaxValue), max = -min;
        var lost = 0;
        foreach (var position in Positions.AsSpan(0, VertexCount))
        {
            if (!position.IsFinite)
            {
                lost++;
                continue;
            }
            min = Vector3.Min(min, position);
            max = Vector3.Max(max, position);
        }
        if (lost > 0) Log.Warning(
            $"{lost} of {VertexCount} vertices of the mesh \"{Name}\" are nowhere: a number in them is infinite or none.", this);
        return lost == VertexCount ? default : Bounds.FromCorners(min, max);
    }

    /// <summary>Gives every vertex the mean direction of the triangles around it.</summary>
    public void RecomputeNormals()
    {
        var normals = new Vector3[Positions.Length];
        for (var i = 0; i + 2 < Triangles.Length; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var normal = Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }
        // Scaled up first: the faces of a small thing are tiny, and their normals shorter than what counts as zero.
        for (var i = 0; i < normals.Length; i++) normals[i] = (normals[i] * 1e6f).Normalised;
        Normals = normals;
    }

    /// <summary>A copy that can be changed by itself.</summary>
    public Mesh Copy() => new(Name)
    {
        Positions = [.. Positions], Normals = [.. Normals], Tangents = [.. Tangents], Uv = [.. Uv], Uv2 = [.. Uv2],
        Colours = [.. Colours], Slots = [.. Slots],
        Weights = [.. Weights], BindPoses = [.. BindPoses], BoneNames = [.. BoneNames], Morphs = [.. Morphs], Drape = Drape,
        Triangles = [.. Triangles], Parts = [.. Parts],
        Finishes = Finishes, IsReadable = IsReadable, IsDynamic = IsDynamic,
    };
}
