namespace Qel;

// How large a model really is, and how far a camera must stand back to see all of it.
public sealed partial class QelWardrobeStage
{
    const float PetMargin = 1.12f;

    /// <summary>
    /// The box around what a model shows as it stands now. A skin's own box has room for every pose, so its points are measured one by one.
    /// False when there is nothing to see.
    /// </summary>
    public static bool TightBounds(SceneObject root, out Bounds bounds)
    {
        var rigid = root.GetAllInChildren<MeshRenderer>().Where(part => part is { Enabled: true, Mesh: not null });
        bounds = AroundSkins(root) ?? Around(rigid) ?? default;
        return bounds.Size.SquaredLength >= 1e-6f;
    }

    /// <summary>The box around the boxes of some renderers; null without any.</summary>
    public static Bounds? Around(IEnumerable<Renderer> renderers) =>
        renderers.Aggregate((Bounds?)null, static (all, one) => all?.Including(one.Bounds) ?? one.Bounds);

    /// <summary>The box around all that is solid and near. False when there is next to nothing.</summary>
    public static bool Bounds(SceneObject root, Vector3 origin, out Bounds bounds) =>
        TryAround(root.GetAllInChildren<Renderer>().Where(part => part is not (ParticleEmitter or Ribbon)), origin, out bounds);

    /// <summary>The box around a body without what it carries, where it has a skin to tell the two apart.</summary>
    public static bool BodyBounds(SceneObject root, Vector3 origin, out Bounds bounds, out bool skinned)
    {
        skinned = TryAround(root.GetAllInChildren<SkinRenderer>(), origin, out bounds);
        return skinned || Bounds(root, origin, out bounds);
    }

    /// <summary>A box that is huge, far away or no number at all is that of an effect, or of a mesh that is not ready.</summary>
    static bool TryAround(IEnumerable<Renderer> renderers, Vector3 origin, out Bounds bounds)
    {
        const float Reach = 4;
        bool IsBelievable(Bounds box) => box.Extents is { X: <= Reach, Y: <= Reach, Z: <= Reach } && (box.Centre - origin).Length <= Reach;

        bounds = Around(renderers.Where(part => part.Enabled && IsBelievable(part.Bounds))) ?? default;
        return bounds.Size.SquaredLength >= 0.0001f;
    }

    static Bounds? AroundSkins(SceneObject root)
    {
        Bounds? all = null;
        var bakeScratch = new Mesh();
        foreach (var skin in root.GetAllInChildren<SkinRenderer>().Where(skin => skin is { Enabled: true, Mesh: not null }))
        {
            skin.Bake(bakeScratch);
            var toWorld = skin.Object.ToWorld;
            foreach (var point in bakeScratch.Positions)
                all = all?.Including(toWorld.Point(point)) ?? new(toWorld.Point(point), Vector3.Zero);
        }
        bakeScratch.Destroy();
        return all;
    }

    /// <summary>The distance from which a box fits into a picture, also while it turns.</summary>
    /// <param name="sweep">The radius that it takes up as it turns.</param>
    public static float PetDistance(Bounds bounds, float fovDeg, float aspect, out float sweep)
    {
        var upright = MathF.Tan(fovDeg / 2 * Maths.Radians);
        var across = MathF.Max(aspect, 0.05f) * upright;
        sweep = MathF.Max(bounds.Extents.X, bounds.Extents.Z) * 1.06f;
        return Math.Clamp(sweep * 0.35f + PetMargin * MathF.Max(bounds.Extents.Y / upright, sweep / across), 0.12f, 12);
    }
}
