using Qel;

namespace Selvane;

/// <summary>A straight walk to a point, or to an object that is used on arrival.</summary>
/// <param name="attack">How the controller starts the blows on somebody who is in reach.</param>
sealed partial class ClickWalk(Action<SelvaneNode> attack)
{
    // Beyond the distance to stop at: how far a click still uses an object at once, and where a walk ends; in metres.
    const float InReach = 0.25f, StopsShort = 0.5f;
    /// <summary>In degrees a second. The way itself is straight from the first step.</summary>
    const float TurnSpeed = 1080;

    public Vector3 position;
    /// <summary>The walk is over or given up, or whoever led there leads no longer. Standing near the goal does not set it.</summary>
    public bool arrival { get => field || Lead is { IsOn: false }; set; } = true;
    /// <summary>Whoever has set the goal, which ends with this lead; null for one that stays until it is taken back.</summary>
    public Leadership? Lead { get; set; }

    SceneObject? clickedTarget;
    float distanceToStopAt;
    bool sentStrike;
    /// <summary>When what the player has come to is used; null until the player is there.</summary>
    double? activateTime;

    /// <summary>Something is to be used at the end.</summary>
    public bool HasTarget => clickedTarget is not null;
    public Vector3 Goal => clickedTarget.Live()?.Position ?? position;

    public void GoTo(Vector3 point, Leadership? lead = null)
    {
        ForgetTarget();
        Lead = lead;
        position = point;
        arrival = !point.IsFinite;
    }

    /// <summary>Gives the goal up, and with it the lead there.</summary>
    public void Stop(SceneObject body)
    {
        Feet.EndWalk(Lead);
        Lead = null;
        clickedTarget = null;
        position = body.Position;
        arrival = true;
    }

    public void ForgetTarget()
    {
        clickedTarget = null;
        distanceToStopAt = 0;
    }

    /// <summary>Ends the walk of a player who is dead or stands right on the goal.</summary>
    public void Settle(SceneObject body, bool isDead)
    {
        arrival |= isDead || position == body.Position;
        if (arrival) position = body.Position;
    }

    /// <summary>Uses an object that is in reach. Answers true when it is not, and is now the goal.</summary>
    public bool Approach(SceneObject body, SceneObject target, float distanceToStop, Leadership? lead = null)
    {
        sentStrike = false;
        Lead = lead;
        if (Vector3.Distance(body.Position, target.Position) > distanceToStop + InReach)
        {
            clickedTarget = target;
            position = target.Position;
            distanceToStopAt = distanceToStop;
            activateTime = null;
            return true;
        }
        clickedTarget = null;
        position = body.Position;
        activateTime = double.NegativeInfinity;
        ActivateTarget(body, target, harvestDelay: 0);
        return false;
    }

    /// <summary>The way for this frame; zero near the goal, where the clicked object is used.</summary>
    public Vector3 moveToPosition(SceneObject body, float harvestDelay)
    {
        // A foe who lies dead must not keep the player's face from the next one.
        if (clickedTarget is not null && (clickedTarget.Live() is not { } goal || sentStrike && IsDead(goal))) Stop(body);
        position = Goal;
        var way = (position - body.Position).Flat;
        var isFar = way.Length > distanceToStopAt + StopsShort;
        if (isFar || clickedTarget is not null && way != Vector3.Zero)
            body.Rotation = Quaternion.RotateTowards(body.Rotation, Quaternion.Look(way), TurnSpeed * Clock.Step);
        if (isFar) return way.Normalised;
        // Whom he only came up to may go on, and is not trailed after.
        if (clickedTarget is not null && !sentStrike && !ActivateTarget(body, clickedTarget, harvestDelay)) Stop(body);
        return Vector3.Zero;
    }

    /// <summary>False when nothing can be done with it here.</summary>
    bool ActivateTarget(SceneObject body, SceneObject target, float harvestDelay)
    {
        if (target.Get<SelvaneNode>() is { } node && IsFoe(node))
        {
            attack(node);
            return sentStrike = true;
        }
        var used = target.Get<ClickToMoveTargetableObject>()?.activateTarget.Live();
        var resource = used?.Get<ResourceNode>();
        var station = used?.Get<CraftingStation>();
        if (resource is null && station is null) return false;
        activateTime ??= Clock.Time + harvestDelay;
        if (Clock.Time <= activateTime) return true;
        if (resource is not null) resource.HarvestResource();
        else station!.ActivateCraftingStation();
        // The player is free to turn to whoever comes up, and does not run back to it after a dodge.
        Stop(body);
        return true;
    }
}
