using Diya.Art;
using Selvane;
using static Qel.DeskTargets;
using static Qel.QelDesktopMode;

namespace Qel;

/// <summary>A click into the world, and the walk to the ground that it falls on.</summary>
sealed class DeskClicks(SceneObject owner, DeskErrands errands, ClickPoint marker)
{
    /// <summary>A mouse that has moved by more pixels was dragged.</summary>
    const float ClickSlop = 16;
    // In metres.
    const int ArmsLength = 4;
    const float RangeMargin = 0.5f;
    /// <summary>Who clicks a wall, and means the ground at its foot, sees no farther past it.</summary>
    const float BehindWall = 10;
    const float ObstacleReach = 25, NeverBlocked = 1.5f, ChestHeight = 1.2f, KneeHeight = 0.6f, BodyRadius = 0.32f;
    /// <summary>Ground faces upwards by at least this much; what is steeper is a wall.</summary>
    const float Walkable = 0.6f;
    const float ClickVolume = 0.9f;

    Vector2 downAt;
    bool downValid, downOverUi;
    long lastTarget, targetAtPress;
    SoundClip? clickClip;

    public void TrackTarget() => lastTarget = QelSafeClient.HasPlayer ? ClientAPI.GetTargetOid() : 0;

    public void ClickToMove()
    {
        marker.Expire(Me);
        if (Input.WasPressed(Key.Mouse0))
        {
            downAt = Input.Pointer;
            targetAtPress = lastTarget;
            // A press that places an area skill, and one that a tool waits for, lead nowhere either.
            downOverUi = SelvaneCursor.PointsAtUI || Abilities.Instance is { isAbilityAoe: true } || WorldClicks.AreTaken;
            // A drop hears the press itself, and may be in the bags before the release, which would then meet what lay behind it.
            downValid = !GroundItemDisplay.TookThisPress && !WorldUse.TookThisPress && (Camera.Main is not { } view || !PointsAtDrop(view.ScreenRay(downAt)));
        }
        if (!downValid || !Input.WasReleased(Key.Mouse0)) return;
        downValid = false;
        // A thing that a finger taps hears of it only now.
        if (downOverUi || WorldUse.TookThisPress || !Input.HasFocus || Vector2.Distance(downAt, Input.Pointer) > ClickSlop) return;
        if (Me is not { } me || Camera.Main is not { } camera) return;

        var ray = camera.ScreenRay(Input.Pointer);
        if (PointsAtDrop(ray)) return;
        if (PickNode(ray) is { } node) ClickNode(node);
        else ClickScenery(me, ray);
    }

    void ClickScenery(SceneObject me, Ray ray)
    {
        float? wall = null;
        var isPastTrunk = false;
        foreach (var hit in Along(ray, ClickReach, triggers: false))
        {
            if (IsMine(hit.Object) || marker.Holds(hit.Object)) continue;
            if (NodeOf(hit.Object) is { } node)
            {
                ClickNode(node);
                return;
            }
            if (hit.Object.GetInParents<GroundItemDisplay>() is not null
                || hit.Object.GetInParents<ClaimObject>()?.InteractiveCheck() is true) return;
            if (IsLookedPast(hit.Object)) continue;
            if (Landscape.IsTrunk(hit.Object))
            {
                // However far off it stands, the way there would end at it.
                isPastTrunk = true;
                continue;
            }
            if (hit.Distance - wall > BehindWall) break;
            if (hit.Normal.Y >= Walkable)
            {
                ClickGround(hit.Point, routed: wall is not null || isPastTrunk || Blocked(me, hit.Point));
                return;
            }
            wall ??= hit.Distance;
        }
        if (wall is not null) StopChase("wall click");
    }

    /// <summary>Whoever looks past a house to the player clicks past it, too.</summary>
    static bool IsLookedPast(SceneObject part) =>
        part.GetInParents<InTheWay>()?.Object.GetAll<InTheWay>().Any(static way => way.IsLookedPast) is true;

    void ClickGround(Vector3 point, bool routed)
    {
        Journeys.WalkToClick(point, routed);
        if (ClientAPI.GetTargetOid() > 0) ClientAPI.ClearTarget();
        marker.ShowMarker(point);
        ClickSound();
    }

    void ClickNode(SelvaneNode clicked)
    {
        if (QelSafeClient.Player is not { } player || ClientAPI.GetObjectNode(clicked.Oid) is not { } node || node == player) return;
        var isSecondClick = targetAtPress == node.Oid;
        ClientAPI.SetTarget(node.Oid);
        if (!isSecondClick || node.ObjectType == ObjectNodeType.User) return;
        if (IsFoe(node) && !HasHide(node)) Attack(player, node);
        else errands.Talk(player, node);
    }

    static void Attack(SelvanePlayer player, SelvaneObjectNode foe)
    {
        var blow = player.PropertyExists("combat.autoability")
            ? Abilities.Instance?.GetAbility(QelSafeClient.Stat(player, "combat.autoability"))
            : null;
        if (blow is { distance: > ArmsLength } && Vector3.Distance(player.Position, foe.Position) <= blow.distance - RangeMargin)
            AutoAttackController.Instance?.RequestAutoAttack(foe.Oid);
        else
            AutoAttackController.Instance?.RequestAutoAttackWithChase(foe.Oid, foe.SceneObject);
    }

    /// <summary>Whether something steep stands between the player and a point. Hills and creatures do not count.</summary>
    static bool Blocked(SceneObject me, Vector3 point)
    {
        var from = me.Position + Vector3.Up * ChestHeight;
        var way = point + Vector3.Up * KneeHeight - from;
        if (way.Length < NeverBlocked) return false;
        // The look goes over a counter, against which the body would lean.
        if (OndaraBodyProbe.WallBetween(me.Position, point, BodyRadius, ObstacleReach, out _, out _)) return true;
        return Physics.RayAll(from, way.Normalised, MathF.Min(way.Length, ObstacleReach), triggers: false).Any(hit =>
            hit.Normal.Y < Walkable && hit.Collider is not GroundCollider
            && !IsMine(hit.Object) && NodeOf(hit.Object) is null);
    }

    void ClickSound()
    {
        clickClip ??= Resources.Load<SoundClip>("UI/Desktop/qel_click_pickTerrain");
        owner.GetOrAdd<SoundSource>().PlayOnce(clickClip, ClickVolume);
    }
}
