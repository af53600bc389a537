namespace Qel;

/// <summary>Why a lead was lost: by what happened, or to whom.</summary>
public readonly record struct LeadLoss(Happening? What, Leader? Next)
{
    /// <summary>For the log.</summary>
    public override string ToString() => $"{What}{Next}";
}

/// <summary>One turn at leading the feet. Whoever holds it knows by it whether the walk is still his own.</summary>
public sealed class Leadership(Leader leader, Action<LeadLoss> ended, double firmUntil)
{
    Happening? awaited;

    public Leader Leader => leader;
    public bool IsOn { get; internal set; } = true;
    internal bool IsFirm => Clock.Time < firmUntil;
    internal Action<LeadLoss> Ended => ended;

    internal void WaitFor(Happening what) => awaited = what;

    internal bool IsWaiting(Happening? standstill) => awaited is { } what && what == standstill;
}
