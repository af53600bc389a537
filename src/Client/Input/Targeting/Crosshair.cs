namespace Selvane;

/// <summary>Soft targeting: whoever stands in the middle of the view becomes the target.</summary>
sealed class Crosshair
{
    /// <summary>From where, how far, what blocks the sight, and whether looking at a thing clears the target.</summary>
    public readonly record struct Aim(SceneObject Eye, float Reach, int Blockers, bool LosesLock);

    SceneObject? player;
    long lastTarget = -1;
    // Unknown at first: the mark was announced when it was made, before anybody asked whether it is wanted.
    bool? sendCrosshairShow;

    /// <summary>Puts the mark before a camera. It sleeps until a scene's settings ask for it.</summary>
    public static SceneObject? Make(SceneObject camera)
    {
        Announce(shown: true);
        return Resources.Load<Template>("TargetPrefab/Crosshairs")?.Make(camera);
    }

    public static void Announce(bool shown) => SelvaneEventSystem.DispatchIfHeard("CROSSHAIR", shown ? "Show" : "Hide");

    public static bool Selects(ControllerSettings settings) =>
        settings is { softTargetMode: true, autoSelectTargetByCrosshair: true } && Clock.Step > 0;

    /// <summary>Takes the player's body, and lets rays pass through it.</summary>
    public void SetTarget(SceneObject body)
    {
        if (player == body) return;
        player = body;
        body.Layer = Layers.IgnoreRays;
    }

    /// <summary>Shows the mark while the settings ask for it, and tells of each change.</summary>
    public void Show(SceneObject? mark, ControllerSettings settings)
    {
        var shown = settings is { showCrosshair: true, softTargetMode: true };
        if (shown == sendCrosshairShow) return;
        sendCrosshairShow = shown;
        mark.Live()?.Active = shown;
        Announce(shown);
    }

    /// <summary>The thing exactly in the middle, beyond the player.</summary>
    public Hit? Ahead(Aim aim, ControllerSettings settings) =>
        Physics.Ray(BesidePlayer(aim.Eye), aim.Eye.Forward, out var hit, aim.Reach, settings.targetableMask) ? hit : null;

    /// <summary>The thing nearly in the middle.</summary>
    public Hit? Around(Aim aim, ControllerSettings settings)
    {
        var found = Physics.Sphere(aim.Eye.Position, settings.sphereCastRadius, aim.Eye.Forward, out var hit, aim.Reach, settings.targetableMask);
        return found && hit.Object != player ? hit : null;
    }

    Vector3 BesidePlayer(SceneObject eye) => eye.Position + eye.Forward * Vector3.Distance(eye.Position, player!.Position);

    /// <summary>Answers false when something else stands before what was hit.</summary>
    public bool UpdateTarget(Hit hit, Aim aim)
    {
        var from = BesidePlayer(aim.Eye);
        var way = hit.Point - from;
        if (Physics.Ray(from, way.Normalised, out var first, way.Length, aim.Blockers) && first.Collider != hit.Collider) return false;
        var mob = hit.Object.Get<SelvaneNode>() is { } linked ? ClientAPI.GetObjectNode(linked.Oid) : null;
        if (mob is null || Foes.HealthOf(mob) is not { } health)
        {
            if (aim.LosesLock) Lose();
        }
        else if (health > 0 && mob.Oid != lastTarget)
        {
            hit.Object.Get<MobSoundSet>()?.PlaySoundEvent(MobSoundEvent.Response);
            ClientAPI.WorldManager.TargetId = lastTarget = mob.Oid;
        }
        return true;
    }

    public void Lose()
    {
        lastTarget = -1;
        if (ClientAPI.GetTargetOid() != -1) ClientAPI.WorldManager.TargetId = -1;
    }
}
