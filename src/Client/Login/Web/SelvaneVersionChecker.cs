/*
 * Finds out from the web site whether this build may play, and reports logins to it. On start a
 * retry loop runs Check until an answer can be read; Decide then stores the answer in the static
 * properties, chooses a gate and passes it to RaiseGate, which switches the panels and tells the
 * listeners of GateChanged. ShowUpdateRequired, ShowMaintenance and HideAll raise a gate the same
 * way without asking the site. TrackLoginAttempt is independent of all this and changes no gate.
 */
namespace Qel;

public enum SelvaneVersionGate
{
    None = 0,
    Maintenance = 1,
    UpdateRequired = 2,
    UpdateAvailable = 3,
}

/// <summary>Asks the web site whether this build may play now, again and again until it has an answer, and tells it of every login.</summary>
public sealed partial class SelvaneVersionChecker : Component
{
    public const string TokenPlaceholder = "FILL_IN_WEB_ACCESS_VALUE_NOW";
    const string CheckPath = "/wp-json/selvane/v1/check-version", LogPath = "/wp-json/selvane/v1/log-player";
    /// <summary>The share by which a wait may be longer, so that clients who lost the site together do not come back together.</summary>
    const float Jitter = 0.25f;

    sealed class VersionCheckResponse
    {
        public bool should_disable { get; init; }
        public bool is_maintenance { get; init; }
        public string? message { get; init; }
        public string? gate { get; init; }
        public int min_build { get; init; }
        public int latest_build { get; init; }
        public string latest_label { get; init; } = "";
        public string store_url { get; init; } = "";
    }

    public string siteUrl = GameSite.Placeholder;
    public string secretToken = TokenPlaceholder;
    public string versionKeyCode = "android_v1_apk";
    public bool checkVersionOnStart = true;
    /// <summary>In seconds.</summary>
    public float requestTimeout = 5, retryInterval = 3, maxRetryInterval = 60;
    /// <summary>For a login screen that does not listen to <see cref="GateChanged"/>.</summary>
    public SceneObject? updateRequiredPanel, maintenancePanel;

    /// <summary>
    /// Means that a readable answer has come, not that the build may play: maintenance sets it too.
    /// Nothing sets it back, and it is what ends the retry loop.
    /// </summary>
    bool versionCheckPassed;

    /// <summary>Every decision, with the site's words for it.</summary>
    public static event Action<SelvaneVersionGate, string?>? GateChanged;

    // What the last answer said.
    public static string LatestLabel { get; private set; } = "";
    public static string StoreUrl { get; private set; } = "";
    public static string GateMessage { get; private set; } = "";
    public static int MinBuild { get; private set; }
    public static int LatestBuild { get; private set; }

    public static string PlatformTag() => "android";

    protected override void OnStarted()
    {
        // Hides both panels directly instead of through RaiseGate, so listeners hear of no
        // decision before there is one.
        ShowPanel(SelvaneVersionGate.None);
        if (checkVersionOnStart) StartRoutine(CheckVersionStatusWithRetry());
    }

    IEnumerable<Wait?> CheckVersionStatusWithRetry()
    {
        // The wait doubles up to the limit: with the defaults 3, 6, 12, 24, 48, then 60 seconds.
        // Jitter is added after the limit and does not feed into the next doubling, so a wait of
        // 60 can last up to 75.
        for (var wait = retryInterval; !versionCheckPassed; wait = MathF.Min(wait * 2, maxRetryInterval))
        {
            // Waits for the whole check to end, so the flag tested next already reflects its
            // outcome.
            yield return CheckVersionStatus();
            if (versionCheckPassed) yield break;
            var seconds = wait + Chance.Range(0, wait * Jitter);
            Log.Info($"[Selvane] Retrying version check in {seconds:F0} seconds...");
            yield return Wait.Seconds(seconds);
        }
    }

    /// <summary>Asks once.</summary>
    public Routine CheckVersionStatus() => StartRoutine(Check());

    /// <summary>
    /// Does not hold up the caller; the outcome arrives later through GateChanged.
    /// </summary>
    public void CheckBeforeLogin() => CheckVersionStatus();

    IEnumerable<Wait?> Check()
    {
        var request = Post(
            CheckPath, ("key_code", versionKeyCode), ("build", $"{ClientBuild}"), ("version", Engine.Options.Version), ("platform", PlatformTag()));
        yield return Wait.Task(request);
        var answer = request.Result;
        // A failed or unreadable answer is only logged. The gate, the panels and the stored values
        // stay as they were, and the retry loop, if it is running, asks again.
        if (!answer.Succeeded) Log.Warning($"[Selvane] Version check failed: {answer.Error}");
        else if (GameSite.TryRead<VersionCheckResponse>(answer, out var reply, out var fault)) Decide(reply);
        else Log.Warning($"[Selvane] Failed to parse version check: {fault}");
    }

    void Decide(VersionCheckResponse reply)
    {
        versionCheckPassed = true;
        // These are filled before the gate is raised, so that a listener can already read them
        // when it is called.
        MinBuild = reply.min_build;
        LatestBuild = reply.latest_build;
        LatestLabel = reply.latest_label;
        StoreUrl = reply.store_url;
        GateMessage = reply.message ?? "";
        // The first match wins, so a known gate word outweighs the two flags: "none" together with
        // should_disable gives None. A missing or unknown word falls through to the flags, where
        // maintenance comes before the update. The site decides alone; the build numbers are
        // stored and logged but not compared here.
        var gate = reply switch
        {
            { gate: "maintenance" } => SelvaneVersionGate.Maintenance,
            { gate: "update_required" } => SelvaneVersionGate.UpdateRequired,
            { gate: "update_available" } => SelvaneVersionGate.UpdateAvailable,
            { gate: "none" } => SelvaneVersionGate.None,
            // Older sites know only these two.
            { is_maintenance: true } => SelvaneVersionGate.Maintenance,
            { should_disable: true } => SelvaneVersionGate.UpdateRequired,
            _ => SelvaneVersionGate.None,
        };
        // Listeners get the site's message as it came, null included, while GateMessage turns null
        // into an empty text.
        RaiseGate(gate, reply.message);
        Log.Info($"[Selvane] Version gate: {gate} (build {ClientBuild}, min {MinBuild}, latest {LatestBuild})");
    }

    /// <summary>
    /// These three pass no message, and GateMessage keeps the words of the last answer.
    /// </summary>
    public void ShowUpdateRequired() => RaiseGate(SelvaneVersionGate.UpdateRequired, null);
    public void ShowMaintenance() => RaiseGate(SelvaneVersionGate.Maintenance, null);
    public void HideAll() => RaiseGate(SelvaneVersionGate.None, null);

    void RaiseGate(SelvaneVersionGate gate, string? message)
    {
        // The panels are switched first, so they are right whatever a listener does.
        ShowPanel(gate);
        Listeners.Tell("[Selvane] Version gate subscriber threw", GateChanged, gate, message);
    }

    void ShowPanel(SelvaneVersionGate gate)
    {
        // At most one panel is shown. None and UpdateAvailable hide both, so an optional update
        // reaches the player only through a listener.
        updateRequiredPanel.Live()?.Active = gate == SelvaneVersionGate.UpdateRequired;
        maintenancePanel.Live()?.Active = gate == SelvaneVersionGate.Maintenance;
    }

    /// <summary>The login goes on whatever becomes of this.</summary>
    public void TrackLoginAttempt(string username)
    {
        // Does nothing for an empty name or once this component is destroyed. Otherwise the
        // request runs by itself, and a failure is only logged.
        if (!Destroyed && username.Length > 0) StartRoutine(LogPlayerDataAsync(username));
    }

    IEnumerable<Wait?> LogPlayerDataAsync(string username)
    {
        var request = Post(LogPath, ("username", username), ("ip_address", "0.0.0.0"), ("device_name", Device.Name), ("device_id", Device.Id));
        yield return Wait.Task(request);
        if (request.Result.Succeeded) Log.Info("[Selvane] Player data logged");
        else Log.Warning($"[Selvane] Failed to log player data: {request.Result.Error}");
    }

    /// <summary>
    /// Reads the address and token at each call, so changes to the fields count from the next
    /// request. The cast drops fractions of a second: 5.9 becomes 5.
    /// </summary>
    Task<WebAnswer> Post(string path, params (string, string)[] form) => new GameSite(siteUrl, secretToken).Post(path, (int)requestTimeout, form);
}
