namespace Selvane;

/// <summary>
/// The services wake from top to bottom, and are called in that order ever after. Within a step their names decide, so those of one may not
/// rely on each other while they wake.
/// </summary>
public enum ServiceStep
{
    /// <summary>The line to the servers, on which all others listen.</summary>
    Line,
    /// <summary>Definitions and settings, which all others read.</summary>
    Settings,
    /// <summary>What the server tells of the world around: its events, its weather, its sounds.</summary>
    World,
    /// <summary>What can be carried.</summary>
    Items,
    /// <summary>What can be done with it.</summary>
    Abilities,
    /// <summary>What has been learned.</summary>
    Skills,
    /// <summary>Fights, which use all of these.</summary>
    Combat,
    /// <summary>All that don't say otherwise.</summary>
    Others,
}
