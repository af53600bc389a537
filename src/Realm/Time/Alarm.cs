namespace Realm;

/// <summary>Something that will be done later, once or again and again, unless its owner is gone by then.</summary>
public sealed class Alarm
{
    readonly Func<bool> ownerLives;
    bool isCancelled;

    internal Alarm(Action ring, long period, Func<bool> ownerLives)
    {
        Ring = ring;
        Period = period;
        this.ownerLives = ownerLives;
    }

    internal Action Ring { get; }

    /// <summary>In milliseconds; 0 for one that rings once.</summary>
    internal long Period { get; }

    internal bool IsSet => !isCancelled && ownerLives();

    public void Cancel() => isCancelled = true;
}
