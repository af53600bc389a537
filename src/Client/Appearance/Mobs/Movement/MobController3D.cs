using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>
/// Moves a body through the world with its <see cref="Mover"/>. Creatures go where the server says, along their paths or on in their
/// direction; the player goes where the input says, and the server is told. Subclasses take the step in each frame and animate it.
/// </summary>
public abstract partial class MobController3D : SelvaneMobController
{
    public const int MOVEMENT_STATE_WALKING = 1, MOVEMENT_STATE_SWIMMING = 2, MOVEMENT_STATE_FLYING = 3;
    const float NoWater = float.MinValue;

    /// <summary>Above so many metres a second the body is shown running.</summary>
    public float runThreshold = 2.5f;

    protected SelvaneNode? node;
    protected bool inCombat, dead;
    protected string state = "";

    PropertyWatch? watch;
    bool wnomove;
    /// <summary>The server's last word on walking, swimming or flying, which water may overrule.</summary>
    int mstate;
    float waterHeight = NoWater;
    float moveSpeed;

    /// <summary>A spirit is dead too, but walks.</summary>
    protected internal bool LiesDead => dead && state != "spirit";

    /// <summary>Bodies only stand to be looked at there.</summary>
    protected static bool InCharacterScene => Scenes.Active.Name == ClientAPI.Instance?.characterSceneName;

    private protected static SelvaneWorldManager? World => SelvaneClient.Instance?.WorldManager;
    private protected static SelvaneInputController? InputController => World?.ActiveInputController.Live();

    [Notice]
    public override void ObjectNodeReady()
    {
        node = Get<SelvaneNode>();
        if (node is null) return;
        Oid = node.Oid;
        if (World?.GetObjectNode(Oid)?.MobController is MobController3D last && last != this) TakeOverLock(last);
        base.ObjectNodeReady();
        moveSpeed = RunSpeed;
        // Characters walk through one another.
        Get<Mover>()?.MeetsMovers = false;
        Carrier.Position += Vector3.Up * (ClientAPI.Instance?.spawnMobAdditionalY ?? 0);
        watch?.End();
        Watch(watch = new(node));
        Announce("MOB_CONTROLLER_ADDED");
        if (World?.TargetId == Oid) StartTarget();
    }

    /// <summary>Says which properties the controller follows for as long as it has its node.</summary>
    protected virtual void Watch(PropertyWatch properties)
    {
        properties.Follow("deadstate", TakeDeadState);
        properties.Follow("state", value => state = value.Is(out string? text) ? text : "");
        properties.Follow("combatstate", value => inCombat = value.ToBool());
        properties.Follow("world.nomove", value => wnomove = value.ToBool());
        properties.Follow("movement_state", TakeMovementState);
        properties.Follow("waterHeight", TakeWaterHeight);
        properties.Follow("mount", TakeMount);
    }

    protected override void OnDestroyed()
    {
        watch?.End();
        StopTarget();
        Mount.Live()?.Destroy();
        if (node is not null) Announce("MOB_CONTROLLER_REMOVED");
    }

    void Announce(string eventName) => SelvaneEventSystem.DispatchIfHeard(eventName, Oid.ToString(CultureInfo.InvariantCulture));

    void TakeDeadState(EncodedValue value)
    {
        dead = value.ToBool();
        if (dead) Target = -1;
        if (dead && isPlayer) Feet.Meet(Happening.Dies);
        // What it has dropped lies within its shape, which still stands upright.
        Get<Mover>()?.YieldsPointer = dead;
    }

    void TakeMovementState(EncodedValue value)
    {
        SelvaneLogger.LogDebugMessage("Got movementstate");
        mstate = value.ToInt(MOVEMENT_STATE_WALKING);
        MovementState = isPlayer && IsBelowWater ? MOVEMENT_STATE_SWIMMING : mstate;
    }

    void TakeWaterHeight(EncodedValue value)
    {
        SelvaneLogger.LogDebugMessage("Got waterheight");
        waterHeight = value.ToFloat(NoWater) is var height && float.IsFinite(height) ? height : NoWater;
    }

    bool IsBelowWater => Carrier.Position.Y < waterHeight;
    bool IsAboveWater => Carrier.Position.Y > waterHeight;

    public override void WaterRegionEntered(int id)
    {
        if (!waterRegions.Contains(id)) waterRegions.Add(id);
        Swim();
    }

    public override void WaterRegionLeft(int id)
    {
        waterRegions.Remove(id);
        if (waterRegions.Count == 0 && IsAboveWater) LeaveWater();
    }

    void Swim()
    {
        MovementState = MOVEMENT_STATE_SWIMMING;
        FollowTerrain = false;
    }
    void LeaveWater()
    {
        MovementState = MOVEMENT_STATE_WALKING;
        FollowTerrain = true;
    }

    /// <summary>Fading is left to others.</summary>
    [Notice]
    public void despawn() { }

    // A controller without animation shows none of these.
    public override void PlayAnimation(string animationName, float length, string modSpeedParam, float modSpeed) { }
    public override void PlayMeleeAttackAnimation(string attackType, string result) { }
    public override void PlayMeleeRecoilAnimation(string result) { }
}
