namespace Qel;

/// <summary>
/// The claims and rerolls that are under way. Their buttons stay off through every paint until a snapshot shows the outcome,
/// the server refuses, or it has been silent for too long.
/// </summary>
sealed class AwaitedClaims
{
    const float PatienceSeconds = 8;

    sealed record Claim(string Verb, int Slot, double Until)
    {
        public bool IsGranted { get; set; }
    }

    readonly List<Claim> claims = [];

    public bool Has(string verb, int slot = 0) => claims.Exists(claim => claim.Verb == verb && claim.Slot == slot);

    /// <summary>True when it may be sent.</summary>
    public bool Begin(string verb, int slot = 0)
    {
        if (Has(verb, slot)) return false;
        claims.Add(new(verb, slot, Clock.UnscaledTime + PatienceSeconds));
        return true;
    }

    /// <summary>It was not sent after all.</summary>
    public void Drop(string verb, int slot) => claims.RemoveAll(claim => claim.Verb == verb && claim.Slot == slot);

    /// <summary>The server answers in order, and not every answer names the slot that was asked for.</summary>
    public void Answer(DailiesResult result)
    {
        if (claims.Find(claim => claim.Verb == result.verb && !claim.IsGranted) is not { } oldest) return;
        if (result.ok) oldest.IsGranted = true;
        else claims.Remove(oldest);
    }

    public void DropGranted() => claims.RemoveAll(static claim => claim.IsGranted);

    /// <summary>True when there was one.</summary>
    public bool DropOverdue() => claims.RemoveAll(static claim => Clock.UnscaledTime >= claim.Until) > 0;
}
