using Qel;

namespace Selvane;

/// <summary>
/// Draws the pieces of a body that hang on one skeleton as one. It undoes that whenever the body changes, and joins them anew shortly after.
/// Faces stay by themselves, as they blink; so do pieces that are switched off by distance or coloured one by one.
/// </summary>
public sealed class RuntimeSkinnedMeshCombiner : Component
{
    public const string CombinedChildName = "__CombinedBody";
    const string Tag = "[QEL-MESHCOMBINE]";

    /// <summary>Set by a scene's <see cref="RuntimeSkinnedMeshCombinerToggle"/>.</summary>
    public static bool GloballyEnabled;
    public static HashSet<string> DisabledScenes = [];

    static readonly HashSet<string> warned = [];

    /// <summary>How long nothing has to change before the pieces are joined, in seconds.</summary>
    public float debounceSeconds = 0.2f;
    public bool updateWhenOffscreen, logSummary;

    readonly JoinedSkin combined = new(CombinedChildName);
    double? due;

    public bool SceneAllowsCombine => !DisabledScenes.Contains(Object.Scene.Name);

    /// <summary>Joins the pieces soon. Several requests in a row lead to one joining.</summary>
    public void RequestCombine()
    {
        if (GloballyEnabled && SceneAllowsCombine) due = Clock.UnscaledTime + Math.Max(0, debounceSeconds);
    }

    public void CombineNow()
    {
        Revert();
        if (!GloballyEnabled || !SceneAllowsCombine) return;
        var rig = LargestConnectedRig(Object.GetAllInChildren<SkinRenderer>().FindAll(CanJoin));
        if (rig.Count < 2) return;
        var join = new SkinJoin();
        foreach (var piece in rig) join.Add(piece, join.Place(piece, keepsPoses: true));
        // A shader takes no more, and the rest would stay behind.
        if (join.Bones.Length > SkinRenderer.MostBones) return;
        combined.PutOn(Object, join, like: rig.MaxBy(static piece => piece.Bones.Length)!, rig).UpdatesOffScreen = updateWhenOffscreen;
        if (!logSummary) return;
        if (join.Duplicates > 0)
            Log.Info($"{Tag} {Name}: {join.Duplicates} bone slot(s) duplicated for differing bindposes (handled cleanly, no offset).", this);
        Log.Info($"{Tag} {Name}: merged {rig.Count} body parts -> 1 renderer, {join.Materials.Length} submeshes. "
            + "Cloth/blendshape/foreign-rig parts left separate.", this);
    }

    /// <summary>Shows the pieces again, each by itself.</summary>
    public void Revert() => combined.TakeOff();

    // A copy of a joined body has the mesh of all and every piece switched off.
    protected override void OnCreated()
    {
        var stale = Object.Children.Where(static child => child.Name == CombinedChildName).ToArray();
        foreach (var child in stale) JoinedSkin.Discard(child);
        if (stale.Length == 0) return;
        foreach (var piece in Object.GetAllInChildren<SkinRenderer>(inactive: true))
            if (piece.Name != CombinedChildName) piece.Enabled = true;
    }

    protected override void OnEnabled()
    {
        Scenes.SceneLoaded += OnAnySceneLoaded;
        RequestCombine();
    }

    protected override void OnDisabled()
    {
        Scenes.SceneLoaded -= OnAnySceneLoaded;
        due = null;
        Revert();
    }

    protected override void OnFrame()
    {
        if (due is not { } moment || Clock.UnscaledTime < moment) return;
        due = null;
        CombineNow();
    }

    void OnAnySceneLoaded(Scene scene, SceneMode mode) => RequestCombine();

    bool CanJoin(SkinRenderer piece)
    {
        if (piece is not { IsActive: true, ForcedOff: false, Bones.Length: > 0 }
            || piece.Name == CombinedChildName || piece.Mesh.Live() is not { } mesh)
            return false;
        if (mesh.IsReadable) return !Array.Exists(mesh.Morphs, static shape => shape.GoesBothWays);
        if (logSummary && warned.Add(mesh.Name))
            Log.Warning($"{Tag} Mesh '{mesh.Name}' has Read/Write disabled - left un-combined. Enable Read/Write on its model to include it.", this);
        return false;
    }

    /// <summary>The most pieces that are bound to each other by common bones, and have the same values of their own.</summary>
    static List<SkinRenderer> LargestConnectedRig(List<SkinRenderer> pieces)
    {
        List<(List<SkinRenderer> Pieces, HashSet<SceneObject> Bones)> rigs = [];
        foreach (var piece in pieces)
        {
            var own = (Pieces: new List<SkinRenderer>(), Bones: piece.Bones.OfType<SceneObject>().Where(static bone => !bone.Destroyed).ToHashSet());
            foreach (var rig in rigs.FindAll(rig => rig.Bones.Overlaps(own.Bones) && rig.Pieces[0].Overrides.Matches(piece.Overrides)))
            {
                own.Pieces.AddRange(rig.Pieces);
                own.Bones.UnionWith(rig.Bones);
                rigs.Remove(rig);
            }
            own.Pieces.Add(piece);
            rigs.Add(own);
        }
        var largest = rigs.Select(static rig => rig.Pieces).OrderBy(rig => rig.Min(pieces.IndexOf)).MaxBy(static rig => rig.Count) ?? [];
        return pieces.FindAll(largest.Contains);
    }
}
