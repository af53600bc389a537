namespace Qel;

/// <summary>Why a mover's last order ended.</summary>
public enum OndaraMoverStop { None, Arrived, Stuck, PlayerInput }

/// <summary>Walks the player's body straight to one point after another.</summary>
public interface IOndaraMover
{
    /// <summary>To the ground below a point, looked for from so many metres above it.</summary>
    /// <param name="lead">The order ends with it.</param>
    void SetDestinationOnGround(Vector3 point, float castFrom, Leadership? lead);

    bool HasDestination { get; }
    /// <summary>The player's own input has replaced the order.</summary>
    bool LastOrderManual { get; }
    OndaraMoverStop LastStop { get; }
    /// <summary>Where the body last bumped into a wall, and when, in unscaled time.</summary>
    Vector3 LastObstructionPoint { get; }
    double LastObstructionTime { get; }
    Vector3 Position { get; }
    /// <summary>The body sits, casts or is rooted, and will walk on later.</summary>
    bool IsHeld { get; }

    /// <summary>Drops the order, so that the body stays where it is.</summary>
    void Halt();
}
