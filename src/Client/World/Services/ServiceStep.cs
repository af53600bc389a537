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
    /// <summary>The server's news of the world around: its events, its weather, its sounds.</summary>
    World,
    /// <summary>The bags, and items on the ground.</summary>
    Items,
    /// <summary>The character's abilities, which may need items.</summary>
    Abilities,
    /// <summary>The character's skills, which bring abilities.</summary>
    Skills,
    /// <summary>Fights, which use all of these.</summary>
    Combat,
    /// <summary>All that don't say otherwise.</summary>
    Others,
}
