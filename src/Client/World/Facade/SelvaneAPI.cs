/*
 * Passes the client's reports on to whoever has subscribed, and keeps routines that are to start
 * later. The On methods raise their events at once on the caller's thread with a null sender, so a
 * listener that throws stops the delivery and its exception reaches the caller. Everything is
 * static: subscriptions last until they are removed or, for the interface's share, until
 * ClearInterfaceEventHandlers drops them. The queue stands apart from the events: QueueYieldEffect
 * fills it, and nothing in it starts until RunDueEffects is called with a component to run it.
 */
namespace Selvane;

/// <summary>
/// Notifications for scripts and tools that come with a world: connection, frames, file transfer, water, zones and regions. Whoever drives one of them raises it here.
/// </summary>
public static class SelvaneAPI
{
    /// <summary>Routines by the time when they start; of two for one time the first comes first.</summary>
    static readonly PriorityQueue<IEnumerator<Wait?>, (long Due, int Number)> effectWorkQueue = new();
    /// <summary>
    /// PriorityQueue does not keep the order of equal priorities, so this number settles a tie: of
    /// (5000, 7) and (5000, 8) the first is smaller and leaves first.
    /// </summary>
    static int queuedEffects;
    /// <summary>
    /// No clock shows second -1, so the first frame raises NewSecond.
    /// </summary>
    static int currentSecond = -1;
    static bool triggerWorldInitialized;

    public static IGameWorld? betaWorld { get; private set; }
    public static bool initialized { get; private set; }

    public static event EventHandler? WorldInitialized, WorldConnect, WorldDisconnect, LoginStarted;
    public static event EventHandler? AdminWorldFilesChanged, WorldFileUpdateStarted, WorldFileUpdateCompleted, WorldFileUploadStarted, WorldFileUploadCompleted;
    public static event EventHandler<ProgressUpdateEventArgs>? WorldFileUpdateProgress, WorldFileUploadProgress;
    public static event EventHandler<ErrorEventArgs>? WorldFileUpdateFailed, WorldFileUploadFailed;
    public static event EventHandler<ScriptingFrameEventArgs>? FrameStarted, InterfaceFrameStarted, FrameEnded, InterfaceFrameEnded, NewSecond;
    public static event EventHandler<WaterEventArgs>? PlayerWaterEvent, CameraWaterEvent;
    public static event EventHandler<ZoneEventArgs>? ZoneEvent;
    public static event EventHandler<RegionEventArgs>? RegionEvent;

    /// <summary>
    /// Sets both together, so initialized is true only once a world was given. It raises no event,
    /// and a later call replaces the world.
    /// </summary>
    public static void InitAPI(IGameWorld gameWorld) => (betaWorld, initialized) = (gameWorld, true);

    /// <summary>Setting it, to whatever value, tells that the world is there.</summary>
    public static bool TriggerWorldInitialized
    {
        get => triggerWorldInitialized;
        set
        {
            // Set before the event goes out, so a listener that reads the property already gets
            // true. Nothing sets it back, and each further assignment raises the event again.
            triggerWorldInitialized = true;
            OnWorldInitialized();
        }
    }

    public static void OnWorldInitialized() => Raise(WorldInitialized);
    public static void OnWorldConnect() => Raise(WorldConnect);
    public static void OnWorldDisconnect() => Raise(WorldDisconnect);
    public static void OnLoginStarted() => Raise(LoginStarted);
    public static void OnAdminWorldFilesChanged() => Raise(AdminWorldFilesChanged);
    public static void OnWorldFileUpdateStarted() => Raise(WorldFileUpdateStarted);
    public static void OnWorldFileUpdateCompleted() => Raise(WorldFileUpdateCompleted);
    public static void OnWorldFileUploadStarted() => Raise(WorldFileUploadStarted);
    public static void OnWorldFileUploadCompleted() => Raise(WorldFileUploadCompleted);
    public static void OnWorldFileUpdateProgress(float percentage) => WorldFileUpdateProgress?.Invoke(null, new(percentage));
    public static void OnWorldFileUploadProgress(float percentage) => WorldFileUploadProgress?.Invoke(null, new(percentage));
    public static void OnWorldFileUpdateFailed(string errorMessage) => WorldFileUpdateFailed?.Invoke(null, new(errorMessage));
    public static void OnWorldFileUploadFailed(string errorMessage) => WorldFileUploadFailed?.Invoke(null, new(errorMessage));
    public static void OnPlayerWaterEvent(bool underwater) => PlayerWaterEvent?.Invoke(null, new(underwater));
    public static void OnCameraWaterEvent(bool underwater) => CameraWaterEvent?.Invoke(null, new(underwater));
    public static void OnZoneEvent(string zoneName, string zoneType) => ZoneEvent?.Invoke(null, new(zoneName, zoneType));
    public static void OnRegionEvent(string regionName, bool entering) => RegionEvent?.Invoke(null, new(regionName, entering));

    public static void OnFrameStarted(float time)
    {
        FrameStarted?.Invoke(null, new(time));
        InterfaceFrameStarted?.Invoke(null, new(time));
        // Compares the clock's second, not elapsed time: of frames at 12.9 and 13.0 the latter
        // raises NewSecond, while a pause from 13.2 to 16.1 raises it once, not three times.
        if (Clock.Now.Second == currentSecond) return;
        currentSecond = Clock.Now.Second;
        NewSecond?.Invoke(null, new(time));
    }

    public static void OnFrameEnded(float time)
    {
        FrameEnded?.Invoke(null, new(time));
        InterfaceFrameEnded?.Invoke(null, new(time));
    }

    /// <summary>Listens to a notification without arguments by its name; false for an unknown one.</summary>
    public static bool AddInterfaceEventHandler(string name, EventHandler handler)
    {
        // Takes the argument-free events that ClearInterfaceEventHandlers also empties, by exact
        // name. WorldInitialized, WorldConnect and WorldDisconnect give false here; they are
        // subscribed to directly.
        switch (name)
        {
            case nameof(AdminWorldFilesChanged): AdminWorldFilesChanged += handler; return true;
            case nameof(WorldFileUpdateStarted): WorldFileUpdateStarted += handler; return true;
            case nameof(WorldFileUpdateCompleted): WorldFileUpdateCompleted += handler; return true;
            case nameof(WorldFileUploadStarted): WorldFileUploadStarted += handler; return true;
            case nameof(WorldFileUploadCompleted): WorldFileUploadCompleted += handler; return true;
            case nameof(LoginStarted): LoginStarted += handler; return true;
            default: return false;
        }
    }

    /// <summary>
    /// Any other name adds nothing, and the caller is not told.
    /// </summary>
    public static void AddProgressEventHandler(string name, EventHandler<ProgressUpdateEventArgs> handler)
    {
        if (name == nameof(WorldFileUpdateProgress)) WorldFileUpdateProgress += handler;
        else if (name == nameof(WorldFileUploadProgress)) WorldFileUploadProgress += handler;
    }

    public static void AddErrorEventHandler(string name, EventHandler<ErrorEventArgs> handler)
    {
        if (name == nameof(WorldFileUpdateFailed)) WorldFileUpdateFailed += handler;
        else if (name == nameof(WorldFileUploadFailed)) WorldFileUploadFailed += handler;
    }

    /// <summary>Forgets everybody who listens for an interface: to its frames, to file transfers and to the login.</summary>
    public static void ClearInterfaceEventHandlers()
    {
        // Null drops handlers added directly with += as well as those added by name. FrameStarted,
        // FrameEnded, NewSecond and the world, water, zone and region events keep theirs.
        InterfaceFrameStarted = InterfaceFrameEnded = null;
        AdminWorldFilesChanged = LoginStarted = null;
        WorldFileUpdateStarted = WorldFileUpdateCompleted = WorldFileUploadStarted = WorldFileUploadCompleted = null;
        WorldFileUpdateProgress = WorldFileUploadProgress = null;
        WorldFileUpdateFailed = WorldFileUploadFailed = null;
    }

    /// <summary>Starts a routine after so many milliseconds.</summary>
    public static void QueueYieldEffect(IEnumerator<Wait?> routine, int milliseconds) => effectWorkQueue.Enqueue(routine, (SelvaneTimeTool.CurrentTime + milliseconds, queuedEffects++));

    internal static void RunDueEffects(Component owner)
    {
        // Looks before it takes, so what is not due stays queued. At 5000, routines due at 4800
        // and 5000 start in that order, and one due at 5001 waits for a later call.
        while (effectWorkQueue.TryPeek(out var routine, out var start) && start.Due <= SelvaneTimeTool.CurrentTime)
        {
            // Taken out before it starts, so a StartRoutine that throws cannot leave it to be
            // started again.
            effectWorkQueue.Dequeue();
            owner.StartRoutine(routine);
        }
    }

    static void Raise(EventHandler? listeners) => listeners?.Invoke(null, EventArgs.Empty);
}
