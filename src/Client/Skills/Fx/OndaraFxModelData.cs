namespace Qel;

/// <summary>A small mesh with bones and their movement, which a model stage skins by itself.</summary>
public sealed class OndaraFxModelData
{
    /// <summary>A shaft of light around the upright axis: one sees no edge where it turns away.</summary>
    public bool IsShaft { get; init; }

    /// <summary>One that is not counts as absent.</summary>
    public bool valid;
    public Vector3[] verts = [];
    public Vector2[] uvs = [];
    public int[] tris = [];

    // The four bones that each vertex follows, and how much.
    public int[] bi0 = [], bi1 = [], bi2 = [], bi3 = [];
    public float[] w0 = [], w1 = [], w2 = [], w3 = [];

    public string[] boneNames = [];
    /// <summary>Below 0 for a root. Parents come before their children.</summary>
    public int[] boneParent = [];
    /// <summary>In the space of the model.</summary>
    public Matrix[] boneBind = [];

    /// <summary>The times of the frames, in seconds.</summary>
    public float[] tabTimes = [];
    public int[] chanBone = [];
    /// <summary>All frames of the first channel, then those of the second, and so on.</summary>
    public Vector3[] chanPos = [];
    public Quaternion[] chanRot = [];

    public int Frames => tabTimes.Length;
    public float TabDuration => tabTimes.Length > 0 ? tabTimes[^1] : 0;

    /// <summary>Makes the model safe to skin, and tells what was wrong with it.</summary>
    internal string? Mend()
    {
        if (!valid) return null;
        if (!FitsTogether())
        {
            valid = false;
            return "has tables that do not fit together";
        }
        var strays = CutStrays(bi0, w0) + CutStrays(bi1, w1) + CutStrays(bi2, w2) + CutStrays(bi3, w3);
        return strays > 0 ? "has vertices that follow a missing bone" : null;
    }

    bool FitsTogether()
    {
        Array[] perVertex = [verts, uvs, bi0, bi1, bi2, bi3, w0, w1, w2, w3], perBone = [boneNames, boneParent, boneBind];
        Array[] keys = [chanPos, chanRot];
        if (perVertex.Concat(perBone).Concat(keys).Concat([tris, tabTimes, chanBone]).Any(table => table is null)) return false;
        return perVertex.All(table => table.Length == verts.Length)
            && boneNames.Length > 0 && perBone.All(table => table.Length == boneNames.Length)
            && keys.All(table => table.Length >= (long)chanBone.Length * Frames)
            && tris.All(corner => corner >= 0 && corner < verts.Length)
            && boneParent.Index().All(bone => bone.Item < bone.Index);
    }

    /// <summary>Ties corners of missing bones to the first one instead: without a weight they would fall into the origin.</summary>
    int CutStrays(int[] bones, float[] weights)
    {
        var strays = 0;
        for (var i = 0; i < bones.Length; i++)
        {
            if (bones[i] >= 0 && bones[i] < boneNames.Length) continue;
            bones[i] = 0;
            if (weights[i] != 0) strays++;
        }
        return strays;
    }
}
