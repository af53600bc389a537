namespace Selvane;

// The ring under the player's target, whose look tells friend from foe. Players see the mark of QelOndaraSelector in its place.
public abstract partial class MobController3D
{
    /// <summary>How far the ring reaches beyond the body, and the radius taken for a body without a collider; in metres.</summary>
    const float RingMargin = 0.65f, UsualRadius = 0.5f;

    /// <summary>Off while something else marks the target.</summary>
    public static bool DrawTargetDecal { get; set; } = true;

    public Template? friendlyTargetDecal, neutralTargetDecal, enemyTargetDecal;

    /// <summary>Set while the body is the target.</summary>
    PropertyWatch? attitudeWatch;
    SceneObject? targetDecal;
    Template? currentDecalPrefab;

    [Notice]
    public void StartTarget()
    {
        if (attitudeWatch is null && node is not null)
        {
            attitudeWatch = new(node);
            foreach (var name in (string[])["reaction", "aggressive", "targetType"]) attitudeWatch.On(name, targetHendler);
        }
        UpdateTarget();
    }

    [Notice]
    public void StopTarget()
    {
        attitudeWatch?.End();
        attitudeWatch = null;
        RemoveRing();
    }

    void targetHendler(SelvaneObjectNode sender, PropertyChangeEventArgs args) => UpdateTarget();

    void UpdateTarget()
    {
        if (attitudeWatch is null) return;
        if (!DrawTargetDecal)
        {
            RemoveRing();
            return;
        }
        if (RingLook() is not { } look) return;
        if (!targetDecal.Exists() || look != currentDecalPrefab)
        {
            RemoveRing();
            targetDecal = look.Make(Object.Position, Object.Rotation);
            currentDecalPrefab = look;
        }
        targetDecal!.SetParent(Mount.Live() ?? Object);
        targetDecal.LocalPosition = Vector3.Zero;
        targetDecal.GetInChildren<GroundMark>()?.Radius = BodyRadius() + RingMargin;
    }

    void RemoveRing()
    {
        targetDecal.Live()?.Destroy();
        targetDecal = null;
        currentDecalPrefab = null;
    }

    Template? RingLook()
    {
        var isHostile = node!.FindProperty("targetType").ToInt() < 0 || node.CheckBooleanProperty("aggressive");
        var attitude = isHostile ? -1 : node.FindProperty("reaction").ToInt();
        if ((isPlayer || attitude > 0) && friendlyTargetDecal is not null) return friendlyTargetDecal;
        return attitude == 0 ? neutralTargetDecal ?? enemyTargetDecal : enemyTargetDecal;
    }

    float BodyRadius()
    {
        const float Least = 0.01f;
        if (GetInChildren<Mover>() is { Radius: > Least } mover) return mover.Radius;
        return GetInChildren<CapsuleCollider>() is { Radius: > Least } capsule ? capsule.Radius : UsualRadius;
    }
}
