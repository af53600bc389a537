namespace Selvane;

// The step of each frame, which the player's body and all others share.
public abstract partial class MobController3D
{
    /// <summary>In metres. Whoever is farther away stands in the place that a traveller has just left, and is still fading there.</summary>
    public const float FarthestFoe = 50;

    /// <summary>The body's way in this frame, in metres.</summary>
    protected Vector3 movement;

    /// <summary>The mover that carries the body: its own, or its mount's.</summary>
    protected Mover? controller;

    /// <summary>The mover that was switched off here, for want of a scene to stand in.</summary>
    Mover? resting;
    Vector3 lastmovement, movedTo;
    /// <summary>The last place that was a place.</summary>
    Vector3 lastPosition;
    Contacts collisionFlags;
    Vector3 contactPoint;

    public Vector3 Movement => movement;

    /// <summary>How fast the body really goes over the ground, in metres a second.</summary>
    public float TestSpeed { get; private set; }

    public bool IsGrounded() => (collisionFlags & Contacts.Below) != 0;

    protected void DoMovement()
    {
        if (InCharacterScene || World is not { } world) return;
        node ??= Get<SelvaneNode>();
        TakeMover();
        KeepSeat();
        RestWhile(!world.SceneLoaded);
        if (!world.SceneLoaded)
        {
            lastLocTimestamp = -1;
            return;
        }
        MendPlace();
        movement = isPlayer ? PlayerStep(world) : MobStep();
        if (!movement.IsFinite || !SyncOffset.IsFinite) movement = SyncOffset = Vector3.Zero;
        if (controller is not { Enabled: true }) return;
        Move(controller);
        FaceTargetWhileStanding(world);
        if (IsGrounded()) Land();
    }

    protected override void OnLateFrame()
    {
        if (isPlayer) InputController?.RunCameraUpdate();
        EndLockWhenDue();
        TestSpeed = controller.Live()?.Velocity.Flat.Length ?? 0;
    }

    /// <summary>Switches on only what it has switched off itself: somebody else may be holding the body still.</summary>
    void RestWhile(bool sceneIsMissing)
    {
        if (!sceneIsMissing)
        {
            resting.Live()?.Enabled = true;
            resting = null;
        }
        else if (controller is { Enabled: true })
        {
            // Another one, when a rider has got on or off meanwhile.
            resting.Live()?.Enabled = true;
            resting = controller;
            controller.Enabled = false;
        }
    }

    void TakeMover()
    {
        var carrier = Carrier;
        if (controller.Live()?.Object == carrier) return;
        controller?.Touched -= OnTouched;
        controller = carrier.Get<Mover>();
        controller?.Touched += OnTouched;
    }

    void OnTouched(Hit hit) => contactPoint = hit.Point;

    void MendPlace()
    {
        var carrier = Carrier;
        if (carrier.Position.IsFinite)
        {
            lastPosition = carrier.Position;
            return;
        }
        carrier.Position = lastPosition;
        verticalSpeed = 0;
    }

    void Move(Mover mover)
    {
        if (movement == Vector3.Zero && movement == lastmovement || RestsThisFrame(mover)) return;
        var stood = IsGrounded();
        collisionFlags = mover.Move(movement);
        lastmovement = movement;
        var walks = !jumping && verticalSpeed <= 0 && FollowTerrain && MovementState == MOVEMENT_STATE_WALKING;
        if (stood && !IsGrounded() && walks && !IsFallGuardOn() && SnapToGround(mover, movement)) collisionFlags |= mover.Contacts;
        movedTo = mover.Object.Position;
    }

    /// <summary>
    /// Whether the body is left alone in this frame. One that stands where it stood is pressed to the ground only now and then, in case that has gone
    /// meanwhile.
    /// </summary>
    bool RestsThisFrame(Mover mover) =>
        !isPlayer && IsGrounded() && movement is { X: 0, Y: < 0, Z: 0 } && mover.Object.Position == movedTo && !IsOwnFrame(8);

    void FaceTargetWhileStanding(SelvaneWorldManager world)
    {
        if (movement.X != 0 || movement.Z != 0 || WhomToFace(world) is not { } faced) return;
        if (world.GetObjectNode(Oid) is not SelvaneMobNode own || !own.CanTurn()) return;
        var way = (faced.Position - Carrier.Position).Flat;
        if (way == Vector3.Zero || way.Length > FarthestFoe) return;
        var look = Quaternion.Look(way);
        if (Quaternion.Angle(Carrier.Rotation, look) <= 1) return;
        if (Mount.Live() is { } mount) mount.Rotation = look;
        else own.SetOrientation(look);
    }

    SceneObject? WhomToFace(SelvaneWorldManager world)
    {
        if (!isPlayer) return Target != -1 && !dead ? world.GetObjectNode(Target)?.GetControllingTransform() : null;
        var faces = InputController is { FacesTargetInCombat: true } && inCombat && movement.Length < 0.2f;
        return faces ? world.Target?.GetControllingTransform() : null;
    }
}
