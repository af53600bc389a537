using Selvane;

namespace Qel;

/// <summary>
/// Draws the statuses whose start this client has not seen: on somebody who walks into view already poisoned, on a body that was rebuilt,
/// after a change of scene. It goes by the property "effects", and takes its own visuals away again when that no longer has them.
/// </summary>
public sealed partial class OndaraStatusResync : Component
{
    public const string KeyPrefix = "Content/CoordinatedEffects/Ondara/Status/";
    const string Tag = "[StatusResync]";
    const double Never = double.MaxValue;

    /// <summary>One for each object in the world.</summary>
    sealed class Watch(SelvaneObjectNode node, double snapAt)
    {
        public readonly SelvaneObjectNode node = node;
        /// <summary>The states that were dealt with on this body, so that none is drawn over and over.</summary>
        public readonly HashSet<long> tried = [];
        public SceneObject? body;
        /// <summary>The times at which the property came, and at which it is looked at next.</summary>
        public double snapAt = snapAt, checkAt = Never;
        public int retries;

        public void CheckBy(double time) => checkAt = Math.Min(checkAt, time);

        public void StartOver(double time)
        {
            tried.Clear();
            retries = 0;
            checkAt = time;
        }
    }

    static OndaraStatusResync? _instance;

    readonly Dictionary<long, Watch> _watch = [];
    SelvaneWorldManager? _wm;
    double _nextScan, _nextFull;
    string? _lastError;

    public static new bool Enabled { get; set; } = true;
    /// <summary>Whether each visual that is drawn or dropped goes into the log.</summary>
    public static bool Trace { get; set; }
    /// <summary>Younger effects are left to the server's own visual, which may still be on its way.</summary>
    public static float SettleSeconds { get; set; } = 1.5f;
    public static float ScanInterval { get; set; } = 0.5f;
    /// <summary>Effects with fewer seconds left are not worth drawing.</summary>
    public static float MinRemaining { get; set; } = 1;
    public static float RecheckEvery { get; set; } = 8;
    public static HashSet<string> NeverResync { get; } = ["PFX_Recall"];

    [OnLoad(StartStep.AfterFirstScene)]
    public static void Boot()
    {
        if (_instance.Exists()) return;
        var host = new SceneObject("Qel Status Resync");
        host.Keep();
        _instance = host.Add<OndaraStatusResync>();
    }

    public static bool IsResyncable(int effectId) => StatusLooks.CoordByEffect.TryGetValue(effectId, out var visual) && !NeverResync.Contains(visual);

    protected override void OnEnabled() => Scenes.SceneLoaded += OnSceneLoaded;

    protected override void OnDisabled()
    {
        Scenes.SceneLoaded -= OnSceneLoaded;
        Forget();
    }

    protected override void OnFrame()
    {
        if (!Enabled || Clock.Time < _nextScan) return;
        _nextScan = Clock.Time + ScanInterval;
        try
        {
            Scan(Clock.Time);
        }
        catch (Exception failure)
        {
            if (failure.Message != _lastError) Log.Warning($"{Tag} the scan failed", failure);
            _lastError = failure.Message;
        }
    }

    void Scan(double now)
    {
        var world = SelvaneClient.Instance.Live()?.WorldManager;
        if (world != _wm)
        {
            Forget();
            (_wm = world)?.RegisterObjectPropertyChangeHandler(LastingEffect.Property, OnEffectsChanged);
        }
        if (world is null) return;
        foreach (var oid in world.GetObjectOidList())
            if (world.GetObjectNode(oid) is { } node) Follow(node, now);

        var isFull = now >= _nextFull;
        if (isFull) _nextFull = now + RecheckEvery;
        foreach (var (oid, watch) in _watch)
        {
            if (world.GetObjectNode(oid) is null) _watch.Remove(oid);
            else if (watch.checkAt <= now || isFull && watch.checkAt == Never) Check(watch, now);
        }
        Prune(now);
    }

    void Follow(SelvaneObjectNode node, double now)
    {
        if (!_watch.TryGetValue(node.Oid, out var watch) || watch.node != node) watch = _watch[node.Oid] = new(node, now);
        if (watch.body == node.SceneObject.Live()) return;
        watch.body = node.SceneObject.Live();
        watch.StartOver(now + SettleSeconds);
    }

    void OnEffectsChanged(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs change)
    {
        if (!_watch.TryGetValue(change.Oid, out var watch)) return;
        watch.snapAt = Clock.Time;
        watch.CheckBy(Clock.Time + SettleSeconds);
    }

    void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        foreach (var watch in _watch.Values) watch.StartOver(Clock.Time + SettleSeconds);
    }

    void Forget()
    {
        _wm?.RemoveObjectPropertyChangeHandler(LastingEffect.Property, OnEffectsChanged);
        _wm = null;
        _watch.Clear();
        _mine.ForEach(static mine => OndaraSkillCaster.Kill(mine.Coord));
        _mine.Clear();
    }
}
