namespace Diya;

/// <summary>A piece of work in an element's schedule. It may pause or restart itself while it runs.</summary>
public sealed class ScheduledJob
{
    // In the order in which they run. Those that ended stay until the next pass clears them out.
    static readonly List<ScheduledJob> listed = [];
    static int pass;

    readonly Schedule schedule;
    readonly Action work;
    readonly double first;
    readonly double? every;
    Func<bool>? end;
    bool isListed;
    int since;
    // While it runs: when it is due. While it rests: how long it still has to wait.
    double due, left;

    internal ScheduledJob(Schedule schedule, Action work, float afterMs, float? everyMs)
    {
        this.schedule = schedule;
        this.work = work;
        first = afterMs / 1000.0;
        every = everyMs / 1000.0;
        Restart();
    }

    /// <summary>It will run, now or when its element is in a panel again.</summary>
    public bool IsRunning { get; private set; }

    internal bool Repeats => every is not null;

    /// <summary>Stops the job where it is; <see cref="Resume"/> lets it wait for the rest of its time.</summary>
    public void Pause()
    {
        if (!IsRunning) return;
        Rest();
        IsRunning = false;
        schedule.Remove(this);
    }

    public void Resume()
    {
        if (IsRunning) return;
        IsRunning = true;
        schedule.Add(this);
        GoOn();
    }

    /// <summary>Starts over as if it had just been scheduled, whether it has run or not.</summary>
    public void Restart() => RestartIn(first);

    /// <summary>Starts over with another first wait.</summary>
    public void Restart(float afterMs) => RestartIn(afterMs / 1000.0);

    /// <summary>Ends the job when the condition holds; asked after each run.</summary>
    public ScheduledJob Until(Func<bool> condition)
    {
        end = condition;
        return this;
    }

    void RestartIn(double seconds)
    {
        Pause();
        left = seconds;
        Resume();
    }

    /// <summary>The element left its panel.</summary>
    internal void Rest()
    {
        if (schedule.IsAwake && isListed) left = Math.Max(0, due - Clock.UnscaledTime);
    }

    /// <summary>The element is in a panel.</summary>
    internal void GoOn()
    {
        if (!schedule.IsAwake) return;
        due = Clock.UnscaledTime + left;
        since = pass;
        if (isListed) return;
        isListed = true;
        listed.Add(this);
    }

    void Run()
    {
        // Late by more than one turn, it runs once and not several times.
        if (every is { } time) due = (due + time > Clock.UnscaledTime ? due : Clock.UnscaledTime) + time;
        else Pause();
        try
        {
            work();
            if (end is not null && end()) Pause();
        }
        catch (Exception exception)
        {
            Log.Error($"Scheduled work of {schedule.Owner} failed and was dropped", exception);
            Pause();
        }
    }

    /// <summary>Runs what is due. What is scheduled meanwhile waits for the next pass, so that a layout lies between.</summary>
    internal static void RunDue()
    {
        pass++;
        var now = Clock.UnscaledTime;
        var count = listed.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var job = listed[i];
            if (job.IsRunning && job.schedule.IsAwake && job.since != pass && job.due <= now + 1e-6) job.Run();
        }
        for (var i = 0; i < listed.Count; i++)
        {
            var job = listed[i];
            if (job.IsRunning && job.schedule.IsAwake) listed[kept++] = job;
            else job.isListed = false;
        }
        listed.RemoveRange(kept, listed.Count - kept);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => listed.Clear();
}
