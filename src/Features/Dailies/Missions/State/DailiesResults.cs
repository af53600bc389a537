namespace Qel;

/// <summary>The answer to a claim or a reroll.</summary>
public sealed class DailiesResult
{
    public string verb = "", reason = "";
    public bool ok;
    /// <summary>The mission's slot, the chest's tier or the day, as the verb has it; −1 for none.</summary>
    public int slot;
}

/// <summary>The answer to a turn of the wheel.</summary>
public sealed class SpinResult
{
    public bool ok, paid;
    /// <summary>This was the guaranteed turn.</summary>
    public bool pityHit;
    /// <summary>−1 for none. The index is the prize's place in the last list of prizes, and so on the wheel.</summary>
    public int prizeId, prizeIndex;
    public int pityCount;
    public string prizeName = "", prizeTier = "", reason = "";
}
