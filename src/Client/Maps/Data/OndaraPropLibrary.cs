namespace Qel;

/// <summary>The things that a map repeats many times over: each once with all its placements, which are sorted into cells.</summary>
public sealed class OndaraPropLibrary
{
    public sealed class Prop
    {
        public string? name;
        /// <summary>The most detailed first.</summary>
        public Mesh?[] lods = [];
        public Material? material;
        /// <summary>Up to how many metres each of the meshes is used.</summary>
        public float[] lodDistances = [];
        public Placement[] placements = [];
        public Bounds localBounds;
    }

    public record struct Placement(Vector3 position, Quaternion rotation, float scale)
    {
        public readonly Matrix ToMatrix() => Matrix.From(position, rotation, Vector3.One * scale);
    }

    /// <summary>The three lists run in step: a prop, and the range of its placements that lies in the cell.</summary>
    public sealed class Cell
    {
        public Bounds bounds;
        public int[] propIndices = [], placementStart = [], placementCount = [];
    }

    public Prop?[] props = [];
    /// <summary>Without any, every placement is looked at in every frame.</summary>
    public Cell[] cells = [];
    public string? sourceMap;
    public float globalScale = 0.12f;
    public int totalPlacements, uniqueVertices, uniqueTriangles;

    public IEnumerable<Prop> EnumerateProps() => props.OfType<Prop>().Where(static prop => prop.lods is [not null, ..]);
}
