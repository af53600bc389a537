namespace Qel;

/// <summary>The pass of the season.</summary>
public interface IBattlePassDoor : IDoor
{
    /// <summary>Whether there is a season.</summary>
    bool Known { get; }

    /// <summary>Without a season, when the next one opens: "OPENS 3 MAR" or "SEASON I · SOON".</summary>
    string DoorLine { get; }
}
