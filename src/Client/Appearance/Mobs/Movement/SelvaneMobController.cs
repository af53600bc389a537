namespace Selvane;

/// <summary>
/// Moves the body of a creature or a player. The world model writes here what the server says of its movement;
/// concrete controllers turn that into steps and animation.
/// </summary>
public abstract class SelvaneMobController : Component
{
    /// <summary>In metres a second, until the server names another.</summary>
    public const float UsualRunSpeed = 6;

    internal bool isPlayer;
    protected bool jumping, jumpingReachedApex;
    /// <summary>When a jump was last asked for, in seconds of game time.</summary>
    protected float lastJumpButtonTime = -10;
    /// <summary>When the body was last moved on, in seconds of game time; below 0 when it has not been yet, or has stood since.</summary>
    protected double lastLocTimestamp = -1;
    /// <summary>The ids of the waters that the body is in.</summary>
    protected readonly List<int> waterRegions = [];

    public long Oid { get; set; }

    /// <summary>In metres a second; zero for standing. Not for the player.</summary>
    public Vector3 LastDirection { get; set; }
    /// <summary>How far the server's place is from the body's; worked off step by step.</summary>
    public Vector3 SyncOffset { get; set; }
    public float SyncOffsetExpiration { get; set; } = -1;
    public Vector3 DesiredDisplacement { get; set; }
    public float RunSpeed { get; set; } = UsualRunSpeed;
    /// <summary>The object that this one faces; -1 for none.</summary>
    public long Target { get; set; } = -1;
    public SelvanePathInterpolator? PathInterpolator { get; set; }
    /// <summary>In degrees a second, while standing.</summary>
    public float RotatingDirection { get; set; }
    /// <summary>Whether the body falls and keeps to the ground; not while it swims or flies.</summary>
    public bool FollowTerrain { get; set; } = true;
    /// <summary>1 walking, 2 swimming, 3 flying.</summary>
    public int MovementState { get; protected set; } = 1;
    public SceneObject? Mount { get; protected set; }

    /// <summary>The layers that count as ground, for bodies that ended up below it.</summary>
    public int groundLayers;
    /// <summary>How high above the ground the name stands.</summary>
    public float nameHeight = 2;

    /// <summary>Setting it starts a jump.</summary>
    public float LastJumpButtonTime
    {
        set
        {
            lastJumpButtonTime = value;
            jumping = true;
        }
    }

    [Notice]
    public virtual void ObjectNodeReady() => Get<SelvaneNode>()?.SetMobController(this);

    /// <summary>How far a body goes in this frame that is not the player's, in metres.</summary>
    public abstract Vector3 MoveMob();
    public abstract Vector3 MovePlayer();
    public abstract void PlayAnimation(string animationName, float length, string modSpeedParam, float modSpeed);
    public abstract void PlayAnimationFloat(string animationName, float value, float length, float valueAfter);
    public abstract void PlayAnimationTrigger(string animationName, string modSpeedParam, float modSpeed);
    public abstract void PlayAnimationInt(string animationName, int value, float length, int valueAfter);
    public abstract void PlayMeleeAttackAnimation(string attackType, string result);
    public abstract void PlayMeleeRecoilAnimation(string result);
    public abstract void WaterRegionEntered(int id);
    public abstract void WaterRegionLeft(int id);
}
