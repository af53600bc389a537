using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Diya;

/// <summary>
/// The game's time, in seconds. <see cref="Time"/> stands still within a frame and follows <see cref="Scale"/>;
/// <see cref="UnscaledTime"/> stands still within a frame; <see cref="RealTime"/> runs on.
/// </summary>
public static class Clock
{
    static readonly Stopwatch watch = Stopwatch.StartNew();
    static readonly List<Func<bool>> awaited = [];
    static readonly List<Func<bool>> onItsWay = [];
    static bool isGivenUp;
    /// <summary>How much work outside the frame is under way. Each run has its own count, which leftovers of the last do not change.</summary>
    static StrongBox<int> outside = new();
    static double frameStarted;
    static double fixedDebt;
    static TimeSpan calendarShift;

    public static double Time { get; private set; }
    /// <summary>How long the last frame took in game time.</summary>
    public static float Step { get; private set; }
    public static double UnscaledTime { get; private set; }
    public static float UnscaledStep { get; private set; }
    /// <summary>Seconds since the start, also within a frame.</summary>
    public static double RealTime => UnscaledTime + Math.Min(watch.Elapsed.TotalSeconds - frameStarted, SteppedBy ?? double.MaxValue);
    public static int Frame { get; private set; }

    /// <summary>How fast game time passes; 0 stops it.</summary>
    public static float Scale { get; set; } = 1;
    /// <summary>Game time from one physics step to the next.</summary>
    public static float FixedStep { get; set; } = 0.02f;
    public static double FixedTime { get; private set; }
    /// <summary>True while fixed steps run.</summary>
    public static bool InFixedStep { get; private set; }

    /// <summary>A frame that took longer counts as this long, so that nothing jumps after a hitch.</summary>
    public static float LongestStep { get; set; } = 0.3333f;

    /// <summary>When set, each frame lasts exactly this long whatever the wall clock says: for tests and the tour.</summary>
    public static float? SteppedBy { get; set; }

    public static DateTime UtcNow => SteppedBy is null ? WallClock + calendarShift : steppedStart + calendarShift + TimeSpan.FromSeconds(RealTime);
    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>A Saturday at noon. Stepped time always begins there, so that no test depends on the day or the hour at which it is run.</summary>
    static readonly DateTime steppedStart = new(2027, 1, 16, 12, 0, 0, DateTimeKind.Utc);

#pragma warning disable RS0030 // The one place that reads the wall clock.
    internal static DateTime WallClock => DateTime.UtcNow;
#pragma warning restore RS0030

    /// <summary>Sets the calendar, so that a test can stand on any day.</summary>
    public static void SetCalendar(DateTime utc) => calendarShift += utc - UtcNow;

    /// <summary>
    /// While any of these answers true, stepped frames pass no faster than real time; as soon as none does, they go on at once.
    /// Whoever waits for something outside the game, such as a server, says so here.
    /// </summary>
    public static void KeepPaceWhile(Func<bool> waiting) => awaited.Add(waiting);

    /// <summary>
    /// While any of these answers true, no stepped frame begins. For what two sides in this process say to each other and that needs no
    /// frame to arrive: however slow the machine is, it takes no game time.
    /// </summary>
    public static void HoldWhile(Func<bool> isOnItsWay) => onItsWay.Add(isOnItsWay);

    /// <summary>
    /// Waits for work outside the frame, such as reading a file or asking a server. Stepped frames pass no faster than real time until it is
    /// done.
    /// </summary>
    public static Task<T> KeepPaceWith<T>(Task<T> work)
    {
        var told = new TaskCompletionSource<T>();
        KeepPace(work, () => told.SetFromTask(work));
        return told.Task;
    }

    public static Task KeepPaceWith(Task work)
    {
        var told = new TaskCompletionSource();
        KeepPace(work, () => told.SetFromTask(work));
        return told.Task;
    }

    /// <summary>Tells those who wait before the frames go on at once: hundreds could pass in between, and with them a deadline.</summary>
    static async void KeepPace(Task work, Action tell)
    {
        var mine = outside;
        Interlocked.Increment(ref mine.Value);
        await work.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        try
        {
            tell();
        }
        finally
        {
            Interlocked.Decrement(ref mine.Value);
        }
    }

    /// <summary>
    /// Waits until nothing is on its way. A promise that is never kept must not stop the game: frames then keep to real time instead.
    /// </summary>
    static void Hold()
    {
        const double Longest = 10;
        var start = watch.Elapsed.TotalSeconds;
        var spin = new SpinWait();
        while (onItsWay.Exists(static isOnItsWay => isOnItsWay()))
        {
            if (isGivenUp) return;
            spin.SpinOnce();
            if (watch.Elapsed.TotalSeconds - start < Longest) continue;
            isGivenUp = true;
            Log.Warning($"What takes no game time has been on its way for {Longest} s.");
        }
        isGivenUp = false;
    }

    static bool IsAwaited => isGivenUp || Volatile.Read(ref outside.Value) > 0 || awaited.Exists(static waiting => waiting());

    /// <summary>Done after so many seconds that pass whatever the scale: for tasks that wait inside the frame.</summary>
    public static async Task After(double seconds)
    {
        var end = UnscaledTime + seconds;
        while (UnscaledTime < end) await Task.Yield();
    }

    /// <summary>
    /// Calls an action after so many such seconds, for whoever has neither a component nor an element to wait with. A failure is logged.
    /// </summary>
    public static async void Later(double seconds, Action action)
    {
        await After(seconds);
        try
        {
            action();
        }
        catch (Exception failure)
        {
            Log.Error("Work that was put off failed", failure);
        }
    }

    internal static void Reset()
    {
        Time = UnscaledTime = FixedTime = fixedDebt = 0;
        Step = UnscaledStep = 0;
        Frame = 0;
        Scale = 1;
        FixedStep = 0.02f;
        calendarShift = default;
        awaited.Clear();
        onItsWay.Clear();
        isGivenUp = false;
        outside = new();
        watch.Restart();
        frameStarted = 0;
    }

    internal static void NextFrame()
    {
        if (SteppedBy is not null) Hold();
        var now = watch.Elapsed.TotalSeconds;
        if (SteppedBy is { } stepped)
        {
            while (stepped - (now - frameStarted) > 0.001 && IsAwaited)
            {
                Thread.Sleep(1);
                now = watch.Elapsed.TotalSeconds;
            }
            UnscaledStep = stepped;
        }
        else
        {
            UnscaledStep = (float)(now - frameStarted);
        }
        frameStarted = now;
        UnscaledTime += UnscaledStep;
        Step = MathF.Min(UnscaledStep, LongestStep) * Scale;
        Time += Step;
        Frame++;
    }

    /// <summary>Runs the physics steps that this frame owes, at most four.</summary>
    internal static void RunFixedSteps(Action run)
    {
        fixedDebt = Math.Min(fixedDebt + Step, FixedStep * 4);
        InFixedStep = true;
        try
        {
            // A hundredth of a step of tolerance, so that rounding does not make the count per frame flicker.
            while (fixedDebt >= FixedStep * 0.99)
            {
                fixedDebt -= FixedStep;
                FixedTime += FixedStep;
                run();
            }
        }
        finally
        {
            InFixedStep = false;
        }
    }
}
