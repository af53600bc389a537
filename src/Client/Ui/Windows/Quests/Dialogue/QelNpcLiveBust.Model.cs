using Diya.Art;

namespace Qel;

// What of somebody is model, and where the camera has to stand to see the face.
public static partial class QelNpcLiveBust
{
    static readonly string[] decorWords = ["Inkglass", "Projector", "Rich_"];

    /// <summary>The object of the skeleton, else the lowest one that holds all meshes; null when nothing is drawn.</summary>
    public static SceneObject? ModelRoot(SceneObject npc)
    {
        if (npc.GetInChildren<Skeleton>()?.Object is { } body && MeshesOf(body).Any()) return body;
        var parts = MeshesOf(npc).Select(mesh => mesh.Object).Where(part => !IsDecor(part)).ToArray();
        return parts.Length == 0 ? null : parts.Aggregate(CommonParent);
    }

    static SceneObject CommonParent(SceneObject one, SceneObject other) => Lineage(other).First(Lineage(one).Contains);

    static IEnumerable<SceneObject> Lineage(SceneObject part)
    {
        for (var above = part; above is not null; above = above.Parent) yield return above;
    }

    static IEnumerable<Renderer> MeshesOf(SceneObject root) => root.GetAllInChildren<Renderer>().Where(IsMesh);

    static bool IsMesh(Component component) => component is MeshRenderer or SkinRenderer;

    static bool IsOfTheBody(Component component) =>
        IsMesh(component) || component is Skeleton or SkeletonPlayer or Gaze or VATPlayer or CreatureBuild or DetailByDistance;

    static bool IsDecor(SceneObject part) => part.Name == GroundShadow.ObjectName || part.Components.Any(component =>
        component is Canvas || component is Renderer && !IsMesh(component) || Array.Exists(decorWords, component.GetType().Name.Contains));

    /// <summary>Leaves only what draws the body and moves it.</summary>
    static void Strip(SceneObject model)
    {
        foreach (var part in model.Tree().Skip(1).Where(IsDecor).ToArray()) part.Live()?.DestroyNow();
        // The last first, since a component may need one that was added before it.
        foreach (var component in model.Tree().SelectMany(part => part.Components).Reverse().ToArray())
            if (!IsOfTheBody(component)) component.DestroyNow();

        foreach (var skeleton in model.GetAllInChildren<Skeleton>(inactive: true)) (skeleton.FollowsPath, skeleton.EveryFrames) = (false, 1);
    }

    static void Frame(Light key)
    {
        if (FindShot(copy!) is not var (focus, height)) return;
        var distance = height / 2 / MathF.Tan(float.DegreesToRadians(Fov / 2));
        stage!.Look(focus + Towards(Yaw) * distance + Vector3.Up * 0.06f * height - StagePos, focus - StagePos, Fov);
        key.Object.Position = focus + Towards(Yaw + 35) * 0.8f * distance + Vector3.Up * height;
        key.Range = 3 * distance;

        static Vector3 Towards(float degrees) => Quaternion.About(Vector3.Up, degrees) * Vector3.Forward;
    }

    /// <summary>The point that the camera looks at, and how many metres of the body it is to show.</summary>
    static (Vector3 Focus, float Height)? FindShot(SceneObject model)
    {
        // A baked creature has no bones to go by, and its bounds have room for every leap.
        if (model.Get<CreatureBuild>() is { } build)
            return (model.ToWorld.Point(new(0, 0.68f * build.Height, build.Radius)), 0.95f * build.Height * model.Scale.Y);

        var skeleton = model.Get<Skeleton>();
        var head = (skeleton?[BodyBone.Head] ?? FindNamed(model, "head"))?.Position;
        var hips = (skeleton?[BodyBone.Hips] ?? FindNamed(model, "pelvis") ?? FindNamed(model, "hips"))?.Position;
        if (head?.Y - hips?.Y is > 0.1f and var trunk)
        {
            var span = MathF.Max(trunk, 0.2f);
            var top = 0.445f * span;
            var breast = -0.805f * span;
            // A tall hat belongs in the picture too; arms that are thrown up do not.
            if (TopOf(model) - head!.Value.Y + 0.08f * span is var hat && hat > top) (top, breast) = (MathF.Min(hat, 0.95f * span), -0.65f * span);
            return (head.Value + Vector3.Up * ((top + breast) / 2), top - breast);
        }
        if (MeshesOf(model).MaxBy(mesh => mesh.Bounds.Size.X * mesh.Bounds.Size.Y * mesh.Bounds.Size.Z)?.Bounds is not { } box) return null;
        var height = MathF.Max(box.Size.Y * HeadroomShare, 0.3f);
        return (head - Vector3.Up * 0.12f * height ?? box.Centre + Vector3.Up * (box.Size.Y / 2 - 0.48f * height), height);
    }

    static float TopOf(SceneObject model) => model.GetAllInChildren<SkinRenderer>()
        .Select(static skin => skin.MeasurePose()?.Transformed(skin.Object.ToWorld).Max.Y).Max() ?? float.NegativeInfinity;

    static SceneObject? FindNamed(SceneObject model, string word) => model.Tree().FirstOrDefault(part =>
        part.Name.Trim().Split(' ', '_')[^1].Equals(word, StringComparison.OrdinalIgnoreCase));
}
