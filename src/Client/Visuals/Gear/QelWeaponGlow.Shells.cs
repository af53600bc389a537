namespace Qel;

// A shell draws one of the weapon's meshes a second time, in light.
public sealed partial class QelWeaponGlow
{
    public const string ShellName = "~glow";

    /// <summary>A mesh laid along X, with U running from the grip to the tip; and where that copy stands to cover its source.</summary>
    public sealed record ShellMesh(Mesh mesh, Vector3 centre, Quaternion rot);

    /// <param name="Copied">The mesh that the source showed when the shell was built.</param>
    readonly record struct Shell(SceneObject Object, Renderer Source, Mesh Copied)
    {
        public bool SourceOn => Source is { Destroyed: false, Enabled: true, ForcedOff: false };

        /// <summary>Gear has coarser meshes at a distance.</summary>
        public bool IsOutgrown => Source is MeshRenderer plain && plain.Mesh != Copied;
    }

    static readonly ShaderProperty IdGlowAxis = "_GlowAxis", IdGlowGrip = "_GlowGrip", IdGlowThin = "_GlowThin", IdGlowCentre = "_GlowCentre";

    static readonly Dictionary<Mesh, ShellMesh> ShellMeshes = [];

    readonly List<Shell> shells = [];
    int builtHierarchy = -1;

    /// <summary>Null for a mesh that cannot be read.</summary>
    public static ShellMesh? ShellFor(Mesh? source)
    {
        if (source is not { IsReadable: true }) return null;
        if (ShellMeshes.TryGetValue(source, out var known)) return known;

        var frame = BladeFrame.Of(source.Bounds);
        var intoFrame = frame.Rotation.Inverse;
        var mesh = new Mesh(source.Name + ShellName)
        {
            Positions = [.. source.Positions.Select(point => intoFrame * (point - frame.Centre))],
            Normals = [.. source.Normals.Select(normal => intoFrame * normal)],
            Uv = [.. source.Positions.Select(point => new Vector2(frame.ShareOf(point), 0))],
            Triangles = source.Triangles,
            Parts = source.Parts,
        };
        if (mesh.Normals.Length != mesh.Positions.Length) mesh.RecomputeNormals();
        return ShellMeshes[source] = new(mesh, frame.Centre, frame.Rotation);
    }

    void Build()
    {
        if (MaterialFor(rowId, patron) is not { } material) return;
        var lean = OndaraShell && LeanShell ? LeanMaterialFor(rowId, patron) : null;
        foreach (var source in Object.GetAllInChildren<Renderer>(inactive: true).Where(source => source.Name != ShellName))
        {
            if (source is MeshRenderer { Mesh: { } mesh }) CoverPlain(source, mesh, material, lean);
            else if (source is SkinRenderer { Mesh: { } skinned } skin) CoverSkinned(skin, skinned, material);
        }
        builtHierarchy = CountWithoutShells(Object.Root);
    }

    void CoverPlain(Renderer source, Mesh mesh, Material material, Material? lean)
    {
        if (lean is not null && ShellFor(mesh) is { } framed)
        {
            var shell = Setup<MeshRenderer>(source, mesh, lean);
            shell.Mesh = framed.mesh;
            shell.Object.SetLocalPlace(framed.centre, framed.rot);
            return;
        }
        var copy = Setup<MeshRenderer>(source, mesh, material);
        copy.Mesh = mesh;
        Fit(copy, mesh.Bounds);
    }

    void CoverSkinned(SkinRenderer source, Mesh mesh, Material material)
    {
        var copy = Setup<SkinRenderer>(source, mesh, material);
        copy.Mesh = mesh;
        copy.Bones = source.Bones;
        copy.RootBone = source.RootBone;
        copy.LocalBounds = source.LocalBounds;
        Fit(copy, source.LocalBounds ?? mesh.Bounds);
    }

    T Setup<T>(Renderer source, Mesh mesh, Material material) where T : Renderer, new()
    {
        var shell = new SceneObject(ShellName, source.Object) { Layer = source.Object.Layer };
        shells.Add(new(shell, source, mesh));
        return shell.Add<T>(renderer =>
        {
            renderer.Materials = [.. Enumerable.Repeat(material, Math.Max(1, mesh.Parts.Length))];
            renderer.CastsShadow = renderer.TakesShadow = false;
        });
    }

    /// <summary>A shell on the weapon's own mesh has to be told how the blade lies in it.</summary>
    static void Fit(Renderer renderer, Bounds bounds)
    {
        var frame = BladeFrame.Of(bounds);
        renderer.Overrides.Set(IdGlowAxis, Widened(frame.Axis, frame.HasLength ? frame.Length : 0));
        renderer.Overrides.Set(IdGlowGrip, new Vector4(frame.Grip, frame.Width, 0, 0));
        renderer.Overrides.Set(IdGlowThin, Widened(frame.Thin));
        renderer.Overrides.Set(IdGlowCentre, Widened(frame.Centre));
    }

    void Clear()
    {
        // At once: beside their successors they would shine twice as bright for a frame.
        foreach (var shell in shells) shell.Object.DestroyNow();
        shells.Clear();
        builtHierarchy = -1;
    }

    bool AreShellsStale() =>
        shells.Count > 0 && (CountWithoutShells(Object.Root) != builtHierarchy || shells.Exists(static shell => shell.IsOutgrown));

    /// <summary>If shells counted, two glowing weapons would have each other built anew for ever.</summary>
    static int CountWithoutShells(SceneObject below)
    {
        var count = below.Name == ShellName ? 0 : 1;
        for (var i = 0; i < below.Children.Count; i++) count += CountWithoutShells(below.Children[i]);
        return count;
    }
}
