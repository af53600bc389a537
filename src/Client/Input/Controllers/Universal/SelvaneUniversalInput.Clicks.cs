using Qel;

namespace Selvane;

// For touch and the older sets of windows: in the usual game, DeskClicks hears the clicks.
// What a press on the world means: held on the ground it leads there, let go on somebody it leads into reach and uses them.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>In metres: the player stops so far from a foe while the ability for plain blows is not defined.</summary>
    const float UnknownAbilityReach = 8;
    /// <summary>How close the player goes to whom he wants to speak; in metres.</summary>
    const float Earshot = 3;
    /// <summary>Whoever comes no further for so many seconds is held up.</summary>
    const float HeldUpAfter = 0.6f;
    /// <summary>In metres a second.</summary>
    const float StandingSpeed = 0.1f;

    readonly ClickWalk clickWalk;
    readonly WorldPress press = new();
    readonly ClickMarker marker = new();
    Leadership? lead;
    Leadership? lastLed;
    double movedAt;

    Vector3 WalkByClicks(SelvanePlayer player, SceneObject body)
    {
        if (!Rules.allowClickMovement)
        {
            SelvaneLogger.LogDebugMessage("No Move return vector 0");
            return Vector3.Zero;
        }
        var isDead = ClickWalk.IsDead(body);
        clickWalk.Settle(body, isDead);
        if (isDead || Abilities.Instance is { isAbilityAoe: true }) return Vector3.Zero;
        if (!_keyChange) ReadClicks();
        if (!clickWalk.arrival) return moveToPosition(player, body);
        SelvaneLogger.LogDebugMessage("Click to move Arrival return vector 0");
        return Vector3.Zero;
    }

    void ReadClicks()
    {
        // Whoever is used from here leads nowhere, and automatic play waits for that.
        if (SelvaneCursor.Instance is { PointsAtHand: true }) return;
        if (press.IsHeld)
        {
            autoChaseHandler.StopChase("click-to-move");
            CancelAutoPlayOnManualInput();
            LocatePosition();
        }
        if (press.Ended) LocateTarget();
        if (!press.Ended) return;
        if (!clickWalk.arrival) marker.Show(Rules.particleIndicator, clickWalk.Goal + Vector3.Up * Rules.particleYOffset, Rules.particleLife);
    }

    Vector3 moveToPosition(SelvanePlayer player, SceneObject body)
    {
        var mayWalk = player.CanBeRotated && !Feet.MustWait;
        var way = mayWalk ? clickWalk.moveToPosition(body, Rules.harvestDelay) : Vector3.Zero;
        var isHeldUp = mayWalk && lastLed == clickWalk.Lead && player.MobController is MobController3D { TestSpeed: < StandingSpeed };
        if (!isHeldUp) (lastLed, movedAt) = (clickWalk.Lead, Clock.Time);
        // On a route the next corner comes.
        if (Journeys.Follower is { IsTravelling: true } or { AwaitsRoute: true }) return way;
        if (mayWalk && way == Vector3.Zero && !clickWalk.HasTarget || Clock.Time - movedAt > HeldUpAfter) Feet.EndWalk(clickWalk.Lead);
        return way;
    }

    /// <summary>Makes the ground under the pointer the goal.</summary>
    public void LocatePosition()
    {
        if (Target is not { } body) return;
        var pointed = SelvaneCursor.Instance is { } cursor ? WorldPress.Mean(Rules.clickMaxDistance, cursor.layerMask)?.Object : null;
        if (ClickWalk.NodeOf(pointed) is { } node && !node.IsPlayer()) return;
        if (WorldPress.Cast(Rules.clickMaxDistance, Rules.clickLayerMask) is not { } hit || ClickWalk.IsUsableFromCloser(hit.Object, body)) return;
        clickWalk.ForgetTarget();
        if (ClientAPI.GetTargetOid() != -1 || press.Began)
        {
            // The piece of a house that was pressed has become the target, and can be repaired.
            if (WorldBuilder.Instance?.SelectedClaimObject?.Object.Holds(hit.Object) is not true) ClientAPI.SetTarget(-1);
            AutoAttackController.Instance?.NotifyTargetLost();
        }
        if (!ClickWalk.IsGround(hit.Object)) return;
        if (press.Began || lead is not { IsOn: true, Leader: Leader.Click }) TakeLead(Leader.Click);
        clickWalk.GoTo(hit.Point, lead);
    }

    void TakeLead(Leader leader)
    {
        Journeys.Follower?.Cancel();
        lead = Feet.Take(leader, static _ => { });
    }

    /// <summary>Picks what lies under the pointer, or else somebody to attack who stands close by.</summary>
    public void LocateTarget()
    {
        var layers = Rules.clickLayerMask | (SelvaneCursor.Instance?.layerMask ?? 0);
        if (WorldPress.Mean(Rules.clickMaxDistance, layers) is not { Object: var pointed } hit) return;
        var isOther = !ClickWalk.IsPlayers(pointed);
        if (isOther && pointed.Get<ClickToMoveTargetableObject>() is { } usable) TargetFound(pointed, usable.distanceToStopAt);
        else if (isOther && ClickWalk.NodeOf(pointed) is not null) TargetFound(pointed, GetDistanceToMob(pointed));
        else if (ClickWalk.AttackableAround(hit.Point, Rules.targetRadius, layers) is { } near) TargetFound(near, GetDistanceToMob(near));
        else
        {
            clickWalk.ForgetTarget();
            // Whoever was pressed may have stepped aside just now, and left the click without a goal.
            LocatePosition();
        }
    }

    /// <summary>How close the player goes to an object, in metres.</summary>
    public float GetDistanceToMob(SceneObject target) => ClickWalk.GetDistanceToMob(target, UnknownAbilityReach);

    /// <summary>Selects an object, and uses it as soon as the player is within so many metres.</summary>
    public void TargetFound(SceneObject newTarget, float distanceToStop)
    {
        if (Target is not { } body) return;
        if (newTarget.Get<GroundItemDisplay>() is { } drop)
        {
            // It is no target, and whoever picks it up keeps his own.
            drop.OnPointerPressed();
            return;
        }
        if (newTarget.Get<SelvaneNode>() is { } node)
        {
            ClientAPI.SetTarget(node.Oid);
            if (node.IsPlayer() || node.IsNoFoe)
            {
                clickWalk.Stop(body);
                return;
            }
            if (node.PropertyExists("attackable")) distanceToStop = AutoChaseHandler.PlayerEngageDistance;
            // A bow reaches further than words and hands.
            if (!ClickWalk.IsFoe(node)) distanceToStop = MathF.Min(distanceToStop, Earshot);
        }
        TakeLead(Leader.Errand);
        clickWalk.arrival = !clickWalk.Approach(body, newTarget, distanceToStop, lead);
        if (clickWalk.arrival) Feet.Leave(lead);
        else if (newTarget.Get<SelvaneNode>() is { } goal && !ClickWalk.IsFoe(goal)) SelvaneCursor.Instance?.UseWhenThere(goal);
    }

    static void RequestAttack(SelvaneNode node)
    {
        if (!node.IsPlayer() && !node.IsNoFoe) AutoAttackController.Instance?.RequestAutoAttackWithChase(node.Oid, node.Object);
    }
}
