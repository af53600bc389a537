/*
 * Records login, scene loading and arriving objects as timestamped lines, both in the general log
 * and in a bounded list read through fullLog. RegisterHandlers ties it to the client's events and
 * to the world's object list, and OnFrame adds changes of the game state and a heartbeat. Times
 * count from the last login response, and the player's own object marks the arrival in the world.
 * Enter is used for whatever changes the phase, Log for the rest. ResetLogger clears the lines,
 * counts and login times for another attempt.
 */
using Selvane;

namespace Qel;

/// <summary>Writes down the road from the login into a peopled world, with its times, for whoever has to find out where it got stuck.</summary>
public sealed class LoginDiagnosticLogger : Component
{
    const string Tag = "LOGIN-DIAG";
    /// <summary>
    /// In frames, so its pace follows the frame rate: at 60 a second, one heartbeat every 5
    /// seconds.
    /// </summary>
    const int HeartbeatFrames = 300;

    public bool logNewObjects = true;
    public int maxLogLines = 500;

    readonly Wiring wiring = new();
    readonly List<string> lines = [];
    readonly OrderedDictionary<string, int> objectTypeCounts = [];
    /// <summary>The last event's own words, or else the name of the game's state.</summary>
    string currentPhase = "Waiting";
    GameState lastState;
    int objectsReceived;
    /// <summary>In real seconds; 0 while it has not happened.</summary>
    double loginStartTime, worldEnteredTime, lastObjectTime;
    bool isRegistered, isPlayerLoaded;

    /// <summary>The newest lines.</summary>
    public string fullLog => string.Concat(lines.Select(line => line + "\n"));

    double SinceLogin => loginStartTime > 0 ? Clock.RealTime - loginStartTime : 0;

    protected override void OnStarted()
    {
        Object.Keep();
        RegisterHandlers();
    }

    protected override void OnEnabled()
    {
        // On the first enabling the list is still empty and OnStarted does the registering; later,
        // the lines already written show that this is a return.
        if (lines.Count > 0) RegisterHandlers();
    }

    protected override void OnDisabled()
    {
        wiring.Dispose();
        // Lets OnEnabled register again; otherwise RegisterHandlers would return at once and
        // nothing would be heard.
        isRegistered = false;
    }

    public void RegisterHandlers()
    {
        if (isRegistered) return;
        wiring.Event(EVENTS.LOGIN_RESPONSE, response =>
        {
            loginStartTime = Clock.RealTime;
            Enter("Connecting to World", "LOGIN", $"Login response: {response.eventArgs.FirstOrDefault() ?? "unknown"}");
        });
        wiring.Event(EVENTS.LOADING_SCENE_START, _ => Enter("Loading Scene", "SCENE", "Loading scene started..."));
        wiring.Event(EVENTS.LOADING_SCENE_END, _ => Enter("Waiting for Objects", "SCENE", $"Scene loaded. Time since login: {SinceLogin:F1}s"));
        wiring.Event(EVENTS.PLAYER_TELEPORTED, _ => Log("TELEPORT", "Player teleported"));
        if (SelvaneClient.Instance?.WorldManager is { } world)
        {
            world.ObjectAdded += OnObjectAdded;
            world.ObjectRemoved += OnObjectRemoved;
            // These are plain events of the world and not of the wiring, so their removal is
            // handed to it and happens along with the rest.
            wiring.AtEnd(() => world.ObjectAdded -= OnObjectAdded);
            wiring.AtEnd(() => world.ObjectRemoved -= OnObjectRemoved);
        }
        isRegistered = true;
        Log(Tag, "Diagnostic logger registered. Waiting for login...");
    }

    void Enter(string phase, string tag, string message)
    {
        currentPhase = phase;
        Log(tag, message);
    }

    public void Log(string tag, string message)
    {
        var line = $"[{Clock.Now:HH:mm:ss.fff}] [{tag}] {message}";
        // The longer name is needed, since a bare Log in this class means this method.
        Diya.Log.Info($"[{Tag}] {line}");
        lines.Add(line);
        if (lines.Count <= maxLogLines) return;
        // Cuts down to half the limit rather than by one line, so trimming is rare. With a limit
        // of 500, the 501st line removes 251 and leaves 250, plus the marker.
        lines.RemoveRange(0, lines.Count - maxLogLines / 2);
        lines.Insert(0, "--- (older entries truncated) ---");
    }

    void OnObjectAdded(object? sender, SelvaneObjectNode node)
    {
        // Stays 0 for the first object, which has none before it.
        var gap = lastObjectTime > 0 ? Clock.RealTime - lastObjectTime : 0;
        lastObjectTime = Clock.RealTime;
        objectsReceived++;
        var isOwn = node.Oid == ClientAPI.GetPlayerOid();
        // The player's own object gets a PLAYER line here and, if logNewObjects is on, an OBJECT+
        // line as well.
        if (isOwn)
        {
            isPlayerLoaded = true;
            worldEnteredTime = Clock.RealTime;
            var arrival = $"*** LOCAL PLAYER LOADED *** OID={node.Oid} Name='{node.Name}' Time since login: {SinceLogin:F1}s";
            Enter("Player Loaded - Waiting for World", "PLAYER", arrival);
        }
        var kind = node.GetType().Name;
        objectTypeCounts[kind] = objectTypeCounts.GetValueOrDefault(kind) + 1;
        // Only the line is left out; the counts above are kept either way, so the summaries stay
        // complete.
        if (!logNewObjects) return;
        var label = isOwn ? "LOCAL_PLAYER" : node is SelvanePlayer ? "Player" : "Entity";
        Log("OBJECT+", $"#{objectsReceived} {label} OID={node.Oid} Name='{node.Name}' Type={kind} +{SinceLogin:F1}s (gap:{gap:F2}s)");
    }

    /// <summary>
    /// The counts are not lowered here: they tell how many objects have arrived, not how many are
    /// present.
    /// </summary>
    void OnObjectRemoved(object? sender, SelvaneObjectNode node)
    {
        Log("OBJECT-", $"REMOVED OID={node.Oid} Name='{node.Name}' +{SinceLogin:F1}s");
        if (node.Oid == ClientAPI.GetPlayerOid()) Enter("Player Removed", "PLAYER", "*** LOCAL PLAYER REMOVED *** — likely disconnecting");
    }

    protected override void OnFrame()
    {
        if (SelvaneClient.Instance is { } client) Follow(client.SelvaneState);
        // Starts once the player's own object has come, and goes on until ResetLogger.
        if (isPlayerLoaded && Clock.Frame % HeartbeatFrames == 0)
            Log("HEARTBEAT", $"Objects: {objectsReceived} | Time since player load: {Clock.RealTime - worldEnteredTime:F0}s | Types: {GetTypeSummary()}");
    }

    void Follow(GameState state)
    {
        var name = Enum.GetName(state)!;
        // After an event has set its own words, the next frame finds them different from the
        // state's name, logs a STATE line and puts the name back.
        if (name != currentPhase) Enter(name, "STATE", $"Game state: {currentPhase} → {name}");
        // Only the step from another state into Login counts, so remaining there logs nothing
        // more. lastState must therefore be updated after this check.
        if (state == GameState.Login && lastState != GameState.Login)
        {
            Log("DISCONNECT", $"*** DISCONNECTED *** after {SinceLogin:F1}s");
            Log("SUMMARY", GetSummary());
        }
        lastState = state;
    }

    /// <summary>
    /// In the order in which each type first arrived, such as "SelvanePlayer=3,
    /// SelvaneObjectNode=41".
    /// </summary>
    public string GetTypeSummary() => string.Join(", ", objectTypeCounts.Select(kind => $"{kind.Key}={kind.Value}"));

    /// <summary>
    /// Player load runs from the login response to the player's own object: 100 s and 112.5 s on
    /// the clock give 12.5s. It reads 0 while that object is missing.
    /// </summary>
    public string GetSummary() =>
        $"Total time: {SinceLogin:F1}s | Player load: {(isPlayerLoaded ? worldEnteredTime - loginStartTime : 0):F1}s | "
        + $"Objects received: {objectsReceived} | Types: {GetTypeSummary()} | Player loaded: {isPlayerLoaded}";

    public void ResetLogger()
    {
        lines.Clear();
        objectTypeCounts.Clear();
        objectsReceived = 0;
        loginStartTime = 0;
        worldEnteredTime = 0;
        isPlayerLoaded = false;
        // Comes last, so its line survives the clearing and OnEnabled still finds the list filled.
        Enter("Waiting", Tag, "Logger reset. Ready for new login attempt.");
    }
}
