namespace Qel;

// Which mesh of a weapon is its blade, and the points along it that leave light behind.
public sealed partial class QelSlashTrail
{
    /// <summary>From base to tip, in the mesh's own space.</summary>
    /// <param name="Source">"fitter" and "ondara" are the two tables, "shape" is the box around the mesh.</param>
    public readonly record struct BladePoints(Vector3[] Points, string Source)
    {
        public static BladePoints None => new([], "none");

        public bool Found => Points.Length > 0;
        public float Length => Vector3.Distance(Points[0], Points[^1]);

        public bool IsBetterThan(BladePoints other) =>
            !other.Found || (Source == other.Source ? Length > other.Length : other.Source == ByShape);
    }

    /// <summary>The points of all names follow each other, three numbers for each. A name without a count has two.</summary>
    sealed class TableJson
    {
        public string?[]? names = null;
        public int[]? counts = null;
        public float[]? points = null;
    }

    const string Folder = "Qel/SlashTrail/", ByShape = "shape";
    /// <summary>The share of a weapon that is taken for its grip, where no table knows better.</summary>
    const float BaseFrac = 0.25f;
    const float FindEvery = 0.5f;

    static Dictionary<string, Vector3[]>? table, overrides;

    SceneObject? part;
    BladePoints blade = BladePoints.None;
    double nextFind;

    public static void ReloadTables() => table = overrides = null;

    public static BladePoints PointsFor(Mesh? mesh)
    {
        if (mesh is null) return BladePoints.None;
        table ??= LoadTable(Resources.Load<string>(Folder + "QelSlashTrailTable"));
        overrides ??= LoadTable(Resources.Load<string>(Folder + "QelSlashTrailOverrides"));
        if (overrides.TryGetValue(mesh.Name, out var fitted)) return new(fitted, "fitter");
        return table.TryGetValue(mesh.Name, out var listed) ? new(listed, "ondara") : ShapePoints(mesh);
    }

    /// <summary>Reads the blades' points. After a fault, those before it are kept.</summary>
    public static Dictionary<string, Vector3[]> LoadTable(string? text)
    {
        Dictionary<string, Vector3[]> rows = [];
        if (EffectTable.Read<TableJson>(text) is not { names: { } names, points: { } numbers } json) return rows;
        var at = 0;
        foreach (var (row, name) in names.Index())
        {
            var count = row < json.counts?.Length ? json.counts[row] : 2;
            if (count < 2 || count > (numbers.Length - at) / 3) break;
            rows[name ?? ""] = [.. numbers[at..(at + 3 * count)].Chunk(3).Select(point => new Vector3(point[0], point[1], point[2]))];
            at += 3 * count;
        }
        return rows;
    }

    static BladePoints ShapePoints(Mesh mesh) =>
        BladeFrame.Of(mesh.Bounds) is { HasLength: true } frame ? new([frame.At(BaseFrac), frame.At(1)], ByShape) : BladePoints.None;

    bool FindPart()
    {
        if (part is { Destroyed: false, ActiveInTree: true }) return true;
        if (Clock.UnscaledTime < nextFind) return false;
        nextFind = Clock.UnscaledTime + FindEvery;

        (SceneObject? Part, BladePoints Blade) best = (null, BladePoints.None);
        foreach (var renderer in Object.GetAllInChildren<MeshRenderer>())
        {
            if (!renderer.Enabled || renderer.Name == QelWeaponGlow.ShellName) continue;
            if (PointsFor(renderer.Mesh) is { Found: true } points && points.IsBetterThan(best.Blade)) best = (renderer.Object, points);
        }
        if (best.Part is null) return false;
        if (!best.Blade.Points.SequenceEqual(blade.Points) || part is not null) Clear();
        (part, blade) = best;
        return true;
    }
}
