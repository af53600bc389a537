using Qel;

namespace Selvane;

// Riding: the mount is an object of its own, which is moved in the rider's place.
public abstract partial class MobController3D
{
    /// <summary>The name of the pose in which the body rides.</summary>
    protected string mountAnim = "Mount";

    /// <summary>The mount that the body sits on. One that leaves with an effect still carries it for a moment after the dismount.</summary>
    SceneObject? seatedOn;
    SelvaneMount? steed;
    Vector3 qelSeatLocal;

    /// <summary>The object to move: the mount, or the body itself.</summary>
    private protected SceneObject Carrier => seatedOn.Live() ?? Object;

    /// <summary>The ridden mount's own component, if it has one.</summary>
    private protected SelvaneMount? Steed => steed.Live();

    void TakeMount(EncodedValue value)
    {
        SelvaneLogger.LogDebugMessage($"Got mount: {value}");
        if (value.Is(out string? path) && path.Length > 0) StartMount(path);
        else StopMount();
    }

    /// <summary>Sets the body on the mount that a server's path names; it stays on foot when there is no such mount.</summary>
    public virtual void StartMount(string mountPrefab)
    {
        if (Mount is not null) StopMount();
        if (FindMount(mountPrefab) is not { } template) return;
        var mount = template.Make(Carrier.Position, Carrier.Rotation);
        foreach (var part in mount.Tree()) part.Layer = Object.Layer;
        if (mount.Get<Mover>() is { } mover)
        {
            mover.MeetsMovers = false;
            // It is broader than its rider, and would be pushed through the wall that he leans on by its first long step.
            mover.Move(Vector3.Zero);
        }
        mount.Keep();
        HoldRootMotion(mount);

        Mount = seatedOn = mount;
        steed = mount.Get<SelvaneMount>();
        var seat = steed?.mountSocket ?? mount;
        Object.SetParent(seat);
        World?.GetObjectNode(Oid)?.Parent = mount;
        Object.LocalRotation = Quaternion.Identity;
        mountAnim = steed?.riderAnimation ?? "Mount";
        qelSeatLocal = QelRiderSeat.LocalOffset(steed?.mountSocket, QelRiderSeat.RaceOf(Oid), mountAnim);
        KeepSeat();
        TakeFeetOffGround();
        steed?.mc3d = this;
        steed?.SetRider(Oid);
        UpdateTarget();
    }

    public virtual void StopMount()
    {
        if (Mount is not { } mount) return;
        var lingers = Steed?.StartDismount() is true;
        Mount = null;
        steed = null;
        // The ring would go with the mount.
        UpdateTarget();
        if (!lingers) Leave(mount);
    }

    /// <summary>Takes a mount out of the world. Whoever has meanwhile got onto another stays there.</summary>
    internal void Leave(SceneObject mount)
    {
        if (seatedOn == mount && !Destroyed)
        {
            seatedOn = null;
            Object.SetParent(null);
            // A body that was replaced has no say over the node any more.
            if (World?.GetObjectNode(Oid) is { } own && own.Parent == mount) own.Parent = null;
            Object.SetPlace(mount.Position, mount.Rotation);
        }
        mount.Destroy();
    }

    void KeepSeat()
    {
        if (seatedOn.Exists()) Object.LocalPosition = qelSeatLocal;
        // Somebody else has taken the mount away.
        if (Mount is { Destroyed: true }) StopMount();
    }

    /// <summary>The rider's own mover only stays to be pointed at, and must not go on saying that it stands.</summary>
    void TakeFeetOffGround()
    {
        if (Get<Mover>() is not { Enabled: true } own) return;
        own.Enabled = false;
        own.Enabled = true;
    }

    /// <summary>A mount whose clips carry it would run from under its rider while the two settle.</summary>
    void HoldRootMotion(SceneObject mount)
    {
        if (mount.GetInChildren<Skeleton>() is not { FollowsPath: true } skeleton) return;
        skeleton.FollowsPath = false;
        After(1, () => skeleton.Live()?.FollowsPath = true);
    }

    /// <summary>The name between "Resources/" and the ending is only looked up, so it cannot lead out of the game's resources.</summary>
    static Template? FindMount(string path)
    {
        const string Folder = "Resources/", Ending = ".prefab";
        var folder = path.IndexOf(Folder, StringComparison.Ordinal);
        var name = folder < 0 ? "" : path[(folder + Folder.Length)..];
        var template = name.Length > Ending.Length ? Resources.Load<Template>(name[..^Ending.Length]) : null;
        if (template is null) Log.Warning($"There is no mount \"{path}\".");
        return template;
    }
}
