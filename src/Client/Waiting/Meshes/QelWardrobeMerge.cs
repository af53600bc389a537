/*
 * Joins the fitting skinned pieces among its object's direct children into a single skin. OnFrame
 * calls Refresh at intervals, which gathers the pieces, turns their names into a signature and
 * goes on to MergeNow only when that differs from the stored one. MergeNow takes the old join off
 * first, then checks the pieces and puts up a new one. Switching the component off undoes the join
 * through Unmerge.
 */
using System.Text;

namespace Qel;

/// <summary>
/// Draws the worn pieces right below it as one, in the first one's material. It looks four times a second whether they are still the same;
/// what cannot be joined is named once, and stays as it is until they change.
/// </summary>
public sealed class QelWardrobeMerge : Component
{
    public const string MERGED_NAME = "Qel_WardrobeMerged";
    const string Tag = "[QEL-WARDROBE-MERGE]";

    /// <summary>In seconds.</summary>
    public float checkInterval = 0.25f;
    /// <summary>Of pieces with any other shader it knows nothing.</summary>
    public string wardrobeShaderName = "Qel/Wardrobe";
    public bool mergeEnabled;

    readonly List<SkinRenderer> sources = [];
    readonly JoinedSkin merged = new(MERGED_NAME);
    readonly StringBuilder names = new();
    /// <summary>
    /// The names in ordinal order, a bar after each, such as "Boots|Chest|". A full Unmerge empties
    /// it, so the next Refresh that finds pieces merges again.
    /// </summary>
    string signature = "";
    double nextCheck;

    public void Refresh()
    {
        if (!mergeEnabled)
        {
            Unmerge();
            return;
        }
        CollectSources();
        names.Clear();
        foreach (var source in sources) names.Append(source.Name).Append('|');
        if (names.Equals(signature)) return;
        signature = names.ToString();
        MergeNow();
    }

    public void MergeNow()
    {
        CollectSources();
        // The signature has to survive here: were it cleared, the next check would see a change
        // and merge, or warn, all over again.
        Unmerge(keepSignature: true);
        if (sources.Count < 2) return;
        // One unfit piece stops the whole join, and only the first reason found is logged.
        if (sources.Select(WhyNot).FirstOrDefault(static reason => reason is not null) is { } fault)
        {
            Log.Warning($"{Tag} {Name}: {fault}, merge skipped", this);
            return;
        }
        var join = new SkinJoin();
        foreach (var source in sources) join.Add(source, join.Place(source, keepsPoses: false), sources[0].Material);
        var whole = merged.PutOn(Object, join, like: sources[0], sources);
        // If even one piece lacks a normal for each vertex, those of the whole mesh are computed.
        if (sources.Exists(static piece => piece.Mesh!.Normals.Length != piece.Mesh.Positions.Length)) whole.Mesh!.RecomputeNormals();
        Log.Info($"{Tag} {Name}: merged {sources.Count} groups, {join.Vertices} verts, {join.Bones.Length} bones, "
            + $"mat {whole.Material!.Name}/{whole.Material.Shader!.Name}", this);
    }

    public void Unmerge(bool keepSignature = false)
    {
        merged.TakeOff();
        if (!keepSignature) signature = "";
    }

    public void CollectSources()
    {
        sources.Clear();
        foreach (var child in Object.Children)
            if (child.Active && child.Name != MERGED_NAME && child.Get<SkinRenderer>() is { } piece && IsWardrobe(piece)) sources.Add(piece);
        // Sorting makes the signature independent of the order of the children, and settles which
        // piece comes first and so lends its material and overrides.
        sources.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
        // One renderer has room for the values of one.
        if (sources is [var first, ..]) sources.RemoveAll(piece => !piece.Overrides.Matches(first.Overrides));
    }

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < nextCheck) return;
        nextCheck = Clock.UnscaledTime + checkInterval;
        Refresh();
    }

    protected override void OnDisabled() => Unmerge();

    bool IsWardrobe(SkinRenderer piece) =>
        piece is { Mesh: { Destroyed: false, IsReadable: true, Parts.Length: 1 }, Bones.Length: > 0, ForcedOff: false }
        && piece.Material.Live()?.Shader?.Name == wardrobeShaderName;

    /// <summary>
    /// Null means that the piece can be joined. It relies on CollectSources having let through only
    /// pieces with a live mesh.
    /// </summary>
    static string? WhyNot(SkinRenderer piece)
    {
        var mesh = piece.Mesh!;
        var bones = piece.Bones;
        if (mesh.BindPoses.Length != bones.Length) return $"{piece.Name} has no usable bindposes";
        if (Array.FindIndex(bones, static bone => !bone.Exists()) is >= 0 and var missing) return $"{piece.Name} bone {missing} is null";
        if (mesh.Weights.Length != mesh.Positions.Length) return $"{piece.Name} weights/vertices mismatch";
        // Bone indices count from 0, so with 20 bones a vertex may name 19 at most.
        return Array.Exists(mesh.Weights, of => Math.Max(Math.Max(of.Bone0, of.Bone1), Math.Max(of.Bone2, of.Bone3)) >= bones.Length)
            ? $"{piece.Name} follows a bone that it does not have" : null;
    }
}
