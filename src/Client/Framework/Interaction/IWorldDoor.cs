namespace Selvane;

/// <summary>A door in the world, as the interaction key sees it.</summary>
public interface IWorldDoor
{
    bool IsOpen { get; }
    bool IsOpening { get; }
    /// <summary>It is the player who is opening it.</summary>
    bool IsLocalCast { get; }

    bool InReach(Vector3 from);
    float ReachDistance(Vector3 from);

    /// <summary>Asks for a closed door to open, or calls off its opening.</summary>
    void Press();
}
