namespace Selvane;

// How the player moves: as the input says, unless something holds or throws the body.
public abstract partial class MobController3D
{
    /// <summary>The share of the speed that is left in a fight.</summary>
    public float combatSpeed = 0.8f;
    public bool slideWhenOverSlopeLimit = true;

    protected bool movingBack, wasMovingBack;

    /// <summary>At half the speed, instead of running.</summary>
    public bool Walking { get; set; }

    /// <summary>Whether the player's feet are more than a metre below the surface.</summary>
    public bool underWater { get; private set; }

    /// <summary>Dead or locked: nothing but a skill moves the body.</summary>
    internal bool IsHeld => LiesDead || noMove;

    [Notice]
    public void SetWalk(bool walks) => Walking = walks;

    [Notice]
    public void MovingBack(bool backwards)
    {
        if (movingBack && !backwards) wasMovingBack = true;
        movingBack = backwards;
    }

    Vector3 PlayerStep(SelvaneWorldManager world)
    {
        if (!LiesDead && world.Player is { } player && (player.CanMove() || knockbackMove)) return MovePlayer();
        SkillMove(0);
        // The input keeps its own state, also while its wishes count for nothing.
        InputController?.GetPlayerMovement();
        // Else the others would see the player run on.
        if (world.Player is { } held) Report(held, Vector3.Zero);
        return OnlyFall();
    }

    public override Vector3 MovePlayer()
    {
        if (InputController is not { } input || World?.Player is not { } player) return Vector3.Zero;
        var way = input.GetPlayerMovement();
        if (!way.IsFinite) way = Vector3.Zero;
        // Who walks looks where the input turns him; who stands turns as he was told.
        if (way != Vector3.Zero) player.StopTurning();
        else player.Tick(Clock.Step);
        if (noMove) way = ForcedWay(player);

        FollowWater();
        if (!ApplyGravity() || SteepSlope() is not { } normal) ApplyJumping();
        else if (slideWhenOverSlopeLimit) way = Vector3.ProjectOnPlane(normal with { Y = -normal.Y }, normal);
        isGroundDistanceDue = true;

        var speed = ForcedSpeed ?? (Walking || movingBack ? RunSpeed / 2 : RunSpeed);
        var velocity = way.Normalised * (inCombat && !noMove ? speed * combatSpeed : speed);
        Report(player, velocity);
        return velocity * Clock.Step + VerticalStep;
    }

    void Report(SelvanePlayer player, Vector3 velocity)
    {
        player.SetDirection(velocity, Carrier.Position, SelvaneTimeTool.CurrentTime);
        player.Orientation = Carrier.Rotation;
    }

    void FollowWater()
    {
        if (IsBelowWater) Swim();
        else if (MovementState != MOVEMENT_STATE_SWIMMING) FollowTerrain = MovementState != MOVEMENT_STATE_FLYING;
        else if (waterRegions.Count == 0 && IsAboveWater && mstate == MOVEMENT_STATE_WALKING) LeaveWater();
        else FollowTerrain = false;
        underWater = Carrier.Position.Y < waterHeight - 1;
    }

    /// <summary>The normal of the ground below, when that is too steep to stand on.</summary>
    Vector3? SteepSlope()
    {
        if (controller is not { } mover) return null;
        var layers = groundDistanceLayer | groundLayers;
        var feet = Carrier.Position + Vector3.Up * AboveSoles;
        var found = Physics.Ray(feet, Vector3.Down, out var hit, AboveSoles + mover.Height / 2 + mover.Radius, layers, triggers: false)
            || Physics.Ray(contactPoint + Vector3.Up, Vector3.Down, out hit, layers: layers, triggers: false);
        var slideLimit = mover.SlopeLimit - 0.1f;
        return found && Vector3.Angle(hit.Normal, Vector3.Up) > slideLimit ? hit.Normal : null;
    }
}
