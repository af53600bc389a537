namespace Qel;

/// <summary>The boxes around the figure: as it was modelled, as it stands now, and as a clip would pose it.</summary>
/// <param name="who">How the log's lines about the figure begin.</param>
sealed class FigureBox(SceneObject clone, string who)
{
    /// <summary>A part that reaches farther, or lies farther from the root, is a stray and no piece of the body. In metres.</summary>
    public const float StrayMetres = 4;
    const float LeastPosedHeight = 0.01f, Tiny = 0.0001f;

    /// <summary><see cref="StrayMetres"/> for the figure as it is scaled.</summary>
    public float GuardMetres { get; set; } = StrayMetres;

    /// <summary>The meshes that show, as they were modelled, in the clone's own space.</summary>
    public Bounds? MeasureBind(float srcScale)
    {
        var toRoot = clone.ToWorld.Inverse;
        Bounds? all = null;
        foreach (var renderer in Shown)
        {
            if (MeshOf(renderer)?.Bounds is not { } own || !IsFinite(own) || Longest(own.Extents) * srcScale > StrayMetres) continue;
            var box = own.Transformed(toRoot * renderer.Object.ToWorld);
            if (IsFinite(box) && box.Centre.Length * srcScale <= StrayMetres) all = Union(all, box);
        }
        return all?.Size.Y > Tiny ? all : null;
    }

    /// <summary>The figure's box in the world, as it stands now.</summary>
    public Bounds? MeasurePosed()
    {
        if (clone.Destroyed) return null;
        Bounds? all = null;
        foreach (var renderer in Shown)
        {
            var box = (renderer is SkinRenderer skin ? BakePosedBounds(skin) : null) ?? renderer.Bounds;
            var belongs = Longest(box.Extents) <= GuardMetres && Vector3.Distance(box.Centre, clone.Position) <= GuardMetres;
            if (IsFinite(box) && belongs) all = Union(all, box);
        }
        return all?.Size.Y > LeastPosedHeight ? all : null;
    }

    static Bounds? BakePosedBounds(SkinRenderer smr) =>
        smr.MeasurePose()?.Transformed(smr.Object.ToWorld) is { } box && IsFinite(box) ? box : null;

    /// <summary>The box around all poses between two times of a clip. The clone is left in the last of them.</summary>
    public Bounds? SampleUnion(Clip clip, float from, float to, int samples)
    {
        Bounds? all = null;
        for (var i = 0; i < samples; i++)
        {
            Sample(clip, Maths.Lerp(from, to, i / MathF.Max(samples - 1, 1)));
            if (MeasurePosed() is { } box) all = Union(all, box);
        }
        return all;
    }

    /// <summary>Poses the body alone: a clip cannot move the clone's root.</summary>
    public void Sample(Clip clip, float time)
    {
        if (clone.Destroyed) return;
        var position = clone.LocalPosition;
        var rotation = clone.LocalRotation;
        var scale = clone.LocalScale;
        clip.PoseAt(Math.Clamp(time, 0, clip.Length), clone);
        clone.LocalPosition = position;
        clone.LocalRotation = rotation;
        clone.LocalScale = scale;
    }

    /// <summary>Gives all skinned meshes one roomy box, so that none is measured anew in every frame.</summary>
    public void Pin(Bounds seatedWorld)
    {
        const float Room = 5, LargestFigure = 10000;
        var size = Longest(seatedWorld.Size);
        if (!seatedWorld.Centre.IsFinite || size is not (> Tiny and <= LargestFigure)) return;
        var cube = new Bounds(seatedWorld.Centre, Vector3.One * (Room * size));
        var (pinned, failed) = (0, 0);
        foreach (var skin in clone.GetAllInChildren<SkinRenderer>(inactive: true))
        {
            if (skin.Mesh.Live() is { VertexCount: > 0 } && ToLocalBounds(cube, skin.RootBone.Live() ?? skin.Object) is { } local)
            {
                skin.LocalBounds = local;
                skin.UpdatesOffScreen = false;
                pinned++;
            }
            else failed++;
        }
        if (pinned == 0) return;
        var rest = failed == 0 ? "." : $"; {failed} member(s) would not bake and keep {nameof(SkinRenderer.UpdatesOffScreen)}.";
        Log.Info($"{who} pinned {pinned} skinned member(s) to a static {Room * size:F2}m bounds cube — no per-frame bounds skinning{rest}");
    }

    static Bounds? ToLocalBounds(Bounds world, SceneObject basis) =>
        world.Transformed(basis.ToWorld.Inverse) is var local && IsFinite(local) ? local : null;

    IEnumerable<Renderer> Shown => clone.GetAllInChildren<Renderer>().Where(renderer => renderer.Enabled);

    static Mesh? MeshOf(Renderer renderer) => ((renderer as SkinRenderer)?.Mesh ?? (renderer as MeshRenderer)?.Mesh).Live();

    static Bounds Union(Bounds? all, Bounds box) => all?.Including(box) ?? box;
    static bool IsFinite(Bounds box) => box.Centre.IsFinite && box.Extents.IsFinite;
    static float Longest(Vector3 size) => MathF.Max(size.X, MathF.Max(size.Y, size.Z));
}
