namespace Diya;

/// <summary>
/// A reason for a routine to wait before it goes on. Yielding null waits for the next frame. One may be kept and waited for again, by several
/// routines at once.
/// </summary>
public abstract class Wait
{
    internal enum Moment { Frame, FixedStep, EndOfFrame }

    internal virtual Moment When => Moment.Frame;

    /// <summary>Called when a routine starts to wait; says when it is due, for those that know.</summary>
    internal virtual double Begin() => 0;
    internal abstract bool IsOver(double due);

    public static Wait NextFrame { get; } = new At(Moment.Frame);
    public static Wait EndOfFrame { get; } = new At(Moment.EndOfFrame);
    public static Wait FixedStep { get; } = new At(Moment.FixedStep);
    public static Wait Frames(int count) => new ForFrames(count);
    /// <summary>Game time, which stands still while the clock's scale is 0.</summary>
    public static Wait Seconds(float seconds) => new ForSeconds(seconds);
    /// <summary>Time that passes whatever the clock's scale.</summary>
    public static Wait RealSeconds(float seconds) => new ForRealSeconds(seconds);
    public static Wait Until(Func<bool> condition) => new For(condition);
    public static Wait While(Func<bool> condition) => new For(() => !condition());
    public static Wait Task(Task task) => new For(() => task.IsCompleted);

    sealed class At(Moment when) : Wait
    {
        internal override Moment When => when;
        internal override bool IsOver(double due) => true;
    }

    sealed class ForFrames(int count) : Wait
    {
        internal override double Begin() => Clock.Frame + count;
        internal override bool IsOver(double due) => Clock.Frame >= due;
    }

    sealed class ForSeconds(float seconds) : Wait
    {
        internal override double Begin() => Clock.Time + seconds;
        internal override bool IsOver(double due) => Clock.Time >= due;
    }

    sealed class ForRealSeconds(float seconds) : Wait
    {
        internal override double Begin() => Clock.UnscaledTime + seconds;
        internal override bool IsOver(double due) => Clock.UnscaledTime >= due;
    }

    sealed class For(Func<bool> condition) : Wait
    {
        internal override bool IsOver(double due) => condition();
    }
}

/// <summary>A piece of work that runs over several frames. Another routine can wait for it.</summary>
public sealed class Routine : Wait
{
    static readonly List<Routine> all = [];

    readonly Component owner;
    readonly IEnumerator<Wait?> steps;
    Wait waiting = NextFrame;
    int since;
    double due;

    internal Routine(Component owner, IEnumerator<Wait?> steps)
    {
        this.owner = owner;
        this.steps = steps;
    }

    public bool IsRunning { get; private set; } = true;

    internal override bool IsOver(double due) => !IsRunning;

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        owner.Forget(this);
        // A routine that stops itself is still inside its own step; its finally blocks run when that step returns.
        if (!stepping) steps.Dispose();
    }

    bool stepping;

    internal void Launch()
    {
        all.Add(this);
        Step();
    }

    void Step()
    {
        stepping = true;
        var more = false;
        try
        {
            more = steps.MoveNext();
        }
        catch (Exception exception)
        {
            Log.Error($"A routine of {owner.GetType().Name} on \"{owner.Name}\" failed", exception, owner);
        }
        stepping = false;
        if (!IsRunning)
        {
            steps.Dispose();
            return;
        }
        if (!more)
        {
            Stop();
            return;
        }
        waiting = steps.Current ?? NextFrame;
        since = Clock.Frame;
        due = waiting.Begin();
    }

    /// <summary>Goes on with every routine that waits for this moment and whose wait is over.</summary>
    internal static void Run(Moment moment)
    {
        var count = all.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = all[i];
            if (!routine.IsRunning || routine.waiting.When != moment) continue;
            // "The next frame" must not come in the frame that asked for it.
            if (moment == Moment.Frame && routine.since == Clock.Frame && routine.waiting is not Routine) continue;
            bool over;
            try
            {
                over = routine.waiting.IsOver(routine.due);
            }
            catch (Exception exception)
            {
                Log.Error($"The condition that a routine of {routine.owner.GetType().Name} waits for failed", exception, routine.owner);
                routine.Stop();
                continue;
            }
            if (over) routine.Step();
        }
        all.RemoveAll(static routine => !routine.IsRunning);
    }

    internal static void Clear() => all.Clear();
}
