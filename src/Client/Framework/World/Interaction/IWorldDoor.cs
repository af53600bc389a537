namespace Selvane;

/// <summary>A door in the world, as the interaction key and its prompt see it.</summary>
public interface IWorldDoor
{
    bool IsOpen { get; }
    bool IsOpening { get; }
    /// <summary>It is the player who is opening it.</summary>
    bool IsLocalCast { get; }
    string DisplayName { get; }
    float CastSeconds { get; }
    /// <summary>From 0 to 1.</summary>
    float OpeningProgress { get; }

    bool InReach(Vector3 from);
    float ReachDistance(Vector3 from);

    /// <summary>Asks for a closed door to open, or calls off its opening.</summary>
    void Press();

    /// <summary>False when there was nobody to tell.</summary>
    bool Cancel(string reason);
}
