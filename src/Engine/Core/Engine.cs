using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Diya;

public enum ScreenKind
{
    /// <summary>A window on the desktop.</summary>
    Window,
    /// <summary>Real drawing into a picture in memory, without a desktop.</summary>
    OffScreen,
    /// <summary>No drawing at all: for tests of everything else.</summary>
    None,
}

/// <summary>The settings of one run of the engine.</summary>
public sealed record EngineOptions
{
    /// <summary>The game's assemblies: their load hooks, scenes and templates are found by their attributes.</summary>
    public Assembly[] Assemblies { get; init; } = [];
    public string? FirstScene { get; init; }
    public string Title { get; init; } = "";
    /// <summary>The picture that is shown until the first scene is there; without one the window stays dark.</summary>
    public string? Emblem { get; init; }
    /// <summary>The game's own version, as players are told it and its servers ask for it.</summary>
    public string Version { get; init; } = "";
    /// <summary>For a game that can put itself together in more than one way: which. The engine only hands it on.</summary>
    public string? Variant { get; init; }
    /// <summary>The command line, for the switches that parts of the game read themselves.</summary>
    public string[] Arguments { get; init; } = [];
    public ScreenKind Screen { get; init; } = ScreenKind.Window;
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    /// <summary>
    /// Opens the window as large as the player left it, the first time in keeping with the display; then the size above is the least.
    /// </summary>
    public bool FitsDisplay { get; init; }
    /// <summary>Where layouts, styles, settings and texts lie; "content" beside the program when not given.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");
    /// <summary>Where preferences, caches and downloads of this player are kept; the system's own place when not given.</summary>
    public string? DataFolder { get; init; }
    /// <summary>
    /// Says that the data folder will not outlive the run, so that nothing is waited for or made costly to protect it: for tests and the
    /// tour.
    /// </summary>
    public bool DataIsThrownAway { get; init; }
    /// <summary>
    /// Draws as with a graphics processor even where there is none, however long that takes: for pictures of what most players see.
    /// </summary>
    public bool DrawsInFull { get; init; }
    /// <summary>When set, every frame lasts exactly this long: for tests and the tour.</summary>
    public float? SteppedBy { get; init; }
}

/// <summary>The game loop. <see cref="StartStep"/> tells the start from top to bottom, and <see cref="FrameStep"/> a frame.</summary>
public static class Engine
{
    /// <summary>The parts that have joined each step of a frame.</summary>
    static readonly List<Action>[] parts = [.. Enum.GetValues<FrameStep>().Select(_ => new List<Action>())];
    static readonly List<Action> stops = [];
    static FrameThread? thread;
    static SynchronizationContext? outer;
    static bool quitting, wasSignalled;

    public static EngineOptions Options { get; private set; } = new();
    public static bool IsRunning => thread is not null;
    public static int ExitCode { get; private set; }

    /// <summary>Asked before the game ends; false keeps it running.</summary>
    public static event Func<bool>? MayQuit;
    /// <summary>The game is ending; objects are still there.</summary>
    public static event Action? Quitting;

    /// <summary>Plays until the game quits. What keeps it from starting is told, and ends it with the code 1.</summary>
    public static int Run(EngineOptions options)
    {
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitOn);
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitOn);
        // Whoever closes the terminal that the game was started from plays on.
        using var goneTerminal = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
        string? failure = null;
        try
        {
            Start(options);
            while (Frame()) { }
        }
        catch (StartFailure fault)
        {
            Log.Print(failure = fault.Message);
        }
        finally
        {
            Stop();
        }
        if (failure is null) return ExitCode;
        if (options.Screen == ScreenKind.Window) FailureNotice.Show(options.Title, failure);
        return 1;
    }

    public static void Start(EngineOptions options)
    {
        if (IsRunning) throw new InvalidOperationException("The engine is running already.");
        if (options.Screen != ScreenKind.None) NativeHeap.Prepare();
        Options = options;
        quitting = wasSignalled = false;
        ExitCode = 0;
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo("en-US");
        outer = SynchronizationContext.Current;
        thread = new();
        SynchronizationContext.SetSynchronizationContext(thread);
        TaskScheduler.UnobservedTaskException += NameLostTask;
        Clock.SteppedBy = options.SteppedBy;
        Clock.Reset();
        Chance.Seed(1);

        var hooks = new Queue<MarkedMethod<OnLoadAttribute>>(Marks.OnMethods<OnLoadAttribute>().OrderBy(static hook => hook.Mark.Step)
            .ThenBy(static hook => $"{hook.Method.DeclaringType!.FullName}.{hook.Method.Name}", StringComparer.Ordinal));
        void GoThrough(StartStep last)
        {
            while (hooks.TryPeek(out var hook) && hook.Mark.Step <= last)
            {
                var method = hooks.Dequeue().Method;
                Guard($"The load hook {method.DeclaringType!.Name}.{method.Name}", method.CreateDelegate<Action>());
            }
        }

        GoThrough(StartStep.GameParts);
        Scenes.RegisterMarked();
        Template.RegisterMarked();
        GoThrough(StartStep.BeforeFirstScene);
        Opening.Show();
        if (options.FirstScene is { } first && Scenes.LoadNow(first).Fault is { } fault)
            throw StartFailure.Of("The game cannot show its first screen.", fault);
        GoThrough(StartStep.AfterFirstScene);
    }

    /// <summary>Runs one frame; false when the game has quit.</summary>
    public static bool Frame()
    {
        if (!IsRunning) throw new InvalidOperationException("The engine is not running.");
        Clock.NextFrame();
        for (var step = 0; step < parts.Length; step++)
        {
            DoOwn((FrameStep)step);
            foreach (var work in parts[step]) Guard("A part of the engine", work);
        }
        return !quitting;
    }

    /// <summary>Ends the game after this frame, unless a listener of <see cref="MayQuit"/> objects.</summary>
    public static void Quit(int exitCode = 0)
    {
        if (quitting || MayQuit is { } ask && !ask.GetInvocationList().Cast<Func<bool>>().All(may => may())) return;
        quitting = true;
        ExitCode = exitCode;
    }

    /// <summary>
    /// Ctrl+C in the terminal, or the end of the desktop's session: what a game writes when it ends is written then, too. A second signal ends
    /// a game that hangs.
    /// </summary>
    static void QuitOn(PosixSignalContext signal)
    {
        if (wasSignalled || thread is not { } frames) return;
        wasSignalled = signal.Cancel = true;
        frames.Post(static _ => Quit(), null);
        Wake();
    }

    /// <summary>Ends the run: quit notices, destroy callbacks of everything, then the engine's own parts.</summary>
    public static void Stop()
    {
        if (!IsRunning) return;
        Guard("A listener of Quitting", () => Quitting?.Invoke());
        Tell(static component => component.OnQuit());
        Scenes.Reset();
        for (var i = stops.Count - 1; i >= 0; i--) Guard("A part of the engine", stops[i]);
        stops.Clear();
        foreach (var work in parts) work.Clear();
        ComponentCalls.Clear();
        Routine.Clear();
        Removals.Clear();
        MayQuit = null;
        Quitting = null;
        SynchronizationContext.SetSynchronizationContext(outer);
        TaskScheduler.UnobservedTaskException -= NameLostTask;
        thread = null;
    }

    /// <summary>Calls an action in the next frame; for any thread.</summary>
    public static void Later(Action action) =>
        (thread ?? throw new InvalidOperationException("The engine is not running.")).Post(_ => action(), null);

    /// <summary>
    /// Lets the next frame begin at once instead of at its time: for what a player waits for, such as a server's answer. For any thread.
    /// </summary>
    public static void Wake() => FramePace.Wake();

    /// <summary>Lets a part of the engine or the game work in a step of every frame, until the run ends.</summary>
    public static void Each(FrameStep step, Action work) => parts[(int)step].Add(work);

    /// <summary>Lets a part of the engine clean up when the run ends, last come first.</summary>
    public static void AtStop(Action work) => stops.Add(work);

    /// <summary>Calls every active component, for notices such as a lost focus.</summary>
    internal static void Tell(Action<Component> call)
    {
        foreach (var component in Scenes.FindComponents<Component>()) component.Guard(call);
    }

    /// <summary>
    /// Logs a failed task that nobody awaited, of which nothing would be heard otherwise. It is told in words alone, since it is found whenever
    /// memory is next cleaned up, in whichever run is then going.
    /// </summary>
    static void NameLostTask(object? sender, UnobservedTaskExceptionEventArgs lost) =>
        Log.Warning($"A task that nobody awaited failed: {lost.Exception.GetBaseException()}");

    /// <summary>The loop's own work in a step, before the parts that have joined it.</summary>
    static void DoOwn(FrameStep step)
    {
        switch (step)
        {
            case FrameStep.Scenes:
                Scenes.Update();
                break;
            case FrameStep.FirstFrames:
                ComponentCalls.Start();
                break;
            case FrameStep.FixedSteps:
                Clock.RunFixedSteps(static () =>
                {
                    ComponentCalls.FixedStep();
                    Guard("The physics", Physics.Step);
                    Routine.Run(Wait.Moment.FixedStep);
                });
                break;
            case FrameStep.Frames:
                ComponentCalls.Frame();
                Routine.Run(Wait.Moment.Frame);
                thread!.Run();
                break;
            case FrameStep.LateFrames:
                ComponentCalls.LateFrame();
                break;
            case FrameStep.EndOfFrame:
                Routine.Run(Wait.Moment.EndOfFrame);
                break;
            case FrameStep.Removals:
                Removals.Run();
                break;
        }
    }

    static void Guard(string what, Action work)
    {
        try
        {
            work();
        }
        catch (Exception exception) when (exception is not StartFailure)
        {
            Log.Error($"{what} failed", exception);
        }
    }
}
