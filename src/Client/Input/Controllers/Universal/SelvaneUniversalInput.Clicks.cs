using Qel;

namespace Selvane;

// What a press on the world means: held on the ground it leads there, let go on somebody it leads into reach and uses them.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>In metres: the player stops so far from a foe while the ability for plain blows is not defined.</summary>
    const float UnknownAbilityReach = 8;
    /// <summary>How close the player goes to whom he wants to speak; in metres.</summary>
    const float Earshot = 3;

    readonly ClickWalk clickWalk;
    readonly WorldPress press = new();
    readonly ClickMarker marker = new();
    Leadership? lead;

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

    Vector3 moveToPosition(SelvanePlayer player, SceneObject body) =>
        player.CanBeRotated && !Feet.MustWait ? clickWalk.moveToPosition(body, Rules.harvestDelay) : Vector3.Zero;

    /// <summary>Makes the ground under the pointer the goal.</summary>
    public void LocatePosition()
    {
        if (Target is not { } body) return;
        var pointed = SelvaneCursor.Instance is { } cursor ? WorldPress.Mean(Rules.clickMaxDistance, cursor.layerMask)?.Object : null;
        if (pointed?.Get<SelvaneNode>() is { } node && !node.IsPlayer()) return;
        if (WorldPress.Cast(Rules.clickMaxDistance, Rules.clickLayerMask) is not { } hit || ClickWalk.IsUsableFromCloser(hit.Object, body)) return;
        clickWalk.ForgetTarget();
        if (ClientAPI.GetTargetOid() != -1 || press.Began)
        {
            ClientAPI.SetTarget(-1);
            AutoAttackController.Instance?.NotifyTargetLost();
        }
        if (!ClickWalk.IsGround(hit.Object)) return;
        if (press.Began || lead is not { IsOn: true, Leader: Leader.Click }) TakeLead(Leader.Click, body);
        clickWalk.GoTo(hit.Point);
    }

    void TakeLead(Leader leader, SceneObject body)
    {
        Journeys.Follower?.Cancel();
        lead = Feet.Take(leader, ending =>
        {
            // At the end of the walk the player goes on facing whom he strikes.
            if (ending.Next is not (Leader.Chase or Leader.Follow)) clickWalk.Stop(body);
            // Else he would stop and speak when another walk comes past. The next click has already put its own in the place.
            if (leader == Leader.Errand && ending.Next is not Leader.Errand) SelvaneCursor.Instance?.DropErrand();
        });
    }

    /// <summary>Picks what lies under the pointer, or else somebody to attack who stands close by.</summary>
    public void LocateTarget()
    {
        var layers = Rules.clickLayerMask | (SelvaneCursor.Instance?.layerMask ?? 0);
        if (WorldPress.Mean(Rules.clickMaxDistance, layers) is not { Object: var pointed } hit) return;
        var isOther = !ClickWalk.IsPlayers(pointed);
        if (isOther && pointed.Get<ClickToMoveTargetableObject>() is { } usable) TargetFound(pointed, usable.distanceToStopAt);
        else if (isOther && pointed.Get<SelvaneNode>() is not null) TargetFound(pointed, GetDistanceToMob(pointed));
        else if (ClickWalk.AttackableAround(hit.Point, Rules.targetRadius, layers) is { } near) TargetFound(near, GetDistanceToMob(near));
        else clickWalk.ForgetTarget();
    }

    /// <summary>How close the player goes to an object, in metres.</summary>
    public float GetDistanceToMob(SceneObject target) => ClickWalk.GetDistanceToMob(target, UnknownAbilityReach);

    /// <summary>Selects an object, and uses it as soon as the player is within so many metres.</summary>
    public void TargetFound(SceneObject newTarget, float distanceToStop)
    {
        if (Target is not { } body) return;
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
        TakeLead(Leader.Errand, body);
        clickWalk.arrival = !clickWalk.Approach(body, newTarget, distanceToStop);
        if (clickWalk.arrival) Feet.Leave(lead);
        else if (newTarget.Get<SelvaneNode>() is { } goal && !ClickWalk.IsFoe(goal)) SelvaneCursor.Instance?.UseWhenThere(goal);
    }

    static void RequestAttack(SelvaneNode node)
    {
        if (!node.IsPlayer() && !node.IsNoFoe) AutoAttackController.Instance?.RequestAutoAttackWithChase(node.Oid, node.Object);
    }
}
