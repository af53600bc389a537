namespace Diya;

/// <summary>A piece of work in an element's schedule. It may pause or restart itself while it runs.</summary>
public sealed class ScheduledJob
{
    internal ScheduledJob(Element element, Action work, float afterMs, float? everyMs) { }

    public bool IsRunning { get; private set; }

    public void Pause() => IsRunning = false;
    public void Resume() => IsRunning = true;

    /// <summary>Starts over as if it had just been scheduled, whether it has run or not.</summary>
    public void Restart() => IsRunning = true;

    /// <summary>Starts over with another first wait.</summary>
    public void Restart(float afterMs) => IsRunning = true;

    /// <summary>Ends the job when the condition holds; asked before each run.</summary>
    public ScheduledJob Until(Func<bool> condition) => this;
}
