namespace Selvane;

/// <summary>Something that a player has built on a piece of land.</summary>
public sealed partial class ClaimObject : Component
{
    public int id, claimID, templateId;

    /// <summary>What its frame says of it.</summary>
    public string status = "";

    /// <summary>How far it is built, in seconds.</summary>
    public float currentTime, totalTime;

    public int health, maxHealth;
    public bool repairable;

    /// <summary>Nobody can help to build it.</summary>
    public bool solo;
}
