using Selvane;

namespace Qel;

/// <summary>
/// Mining as the player sees it and does it: the nodes and stones of the map, the one in reach, the work on it, auto-mining, and everybody
/// who swings a pickaxe. It lives for the whole run.
/// </summary>
public sealed partial class QelMineWorld : ListeningComponent
{
    public const string AutoName = "Auto-mining", AutoWord = "auto-mining";
    const float ScanEvery = 0.15f;

    readonly MineScene scene = new();
    readonly Miners miners = new();
    readonly OwnWork work = new(Tell);
    readonly AutoMining auto;
    readonly MineSounds sounds;
    readonly NodeViews nodes;
    readonly VeinStones stones;
    readonly YieldFlight yields;
    Scene? lastScene;
    double nextScan;
    int trialSeen = -1;
    (int Instance, int Day) bloomToldFor;

    public QelMineWorld()
    {
        auto = new(work, Tell);
        sounds = new(this);
        nodes = new(this, scene, new(this, scene, sounds));
        stones = new(scene);
        yields = new(scene);
    }

    public static QelMineWorld? Instance { get; private set; }

    /// <summary>The nearest node that can be worked from where the player stands; 0 for none.</summary>
    public static int NearestNode { get; private set; }

    /// <summary>A short line for the player.</summary>
    public static event Action<string>? Notice;

    public static bool AutoOn => Instance is { auto.AutoOn: true };

    /// <summary>The present step of auto-mining; empty while it is off.</summary>
    public static string AutoState => Instance?.auto.AutoState ?? "";

    /// <summary>Herbs and fruit are gathered by hand.</summary>
    public static bool CanAuto => QelMineNet.InMiningMap && (!QelMineNet.MapHasGather || QelMineNet.MapHasVeins);

    static bool HasALibrary => QelMineLibrary.Loaded is not null || QelGatherLibrary.Loaded is not null;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap()
    {
        if (Instance is not null) return;
        Instance = Scenes.Kept.Add("QEL Mining", static holder => holder.Add<QelMineWorld>()).Get<QelMineWorld>();
    }

    /// <summary>Starts work on the nearest node, or gives up the work that runs.</summary>
    public static void PressMine() => Instance!.work.PressMine(NearestNode);

    public static void ToggleAuto() => Instance!.auto.ToggleAuto();

    /// <summary>How far from a node one stands to work it.</summary>
    public static float StandOffOf(QelMineNet.NodeDef? d) => VeinWalk.StandOffOf(d);

    /// <summary>A miner's swing has reached the node.</summary>
    public static void Impact(int node, bool local) => Instance!.nodes.Impact(node, local);

    public static void PlayAt(SoundClip? clip, Vector3 position, float volume) => Instance!.sounds.PlayAt(clip, position, volume);

    static void Tell(string notice) => Guarded.Raise(Notice, notice);

    protected override void Listen(Wiring wiring)
    {
        QelMineNet.EnsureAttached();
        QelMineNet.WorldChanged += OnWorld;
        QelMineNet.NodesChanged += nodes.OnNodes;
        QelMineNet.MeChanged += OnMe;
        QelMineNet.Finished += OnFinished;
        QelMineLibrary.Ready += OnLibrary;
        QelGatherLibrary.Ready += OnLibrary;
        wiring.AtEnd(() =>
        {
            QelMineNet.WorldChanged -= OnWorld;
            QelMineNet.NodesChanged -= nodes.OnNodes;
            QelMineNet.MeChanged -= OnMe;
            QelMineNet.Finished -= OnFinished;
            QelMineLibrary.Ready -= OnLibrary;
            QelGatherLibrary.Ready -= OnLibrary;
        });
        work.Listen(wiring);
        auto.Listen(wiring);
    }

    protected override void OnFrame()
    {
        miners.HookProperty();
        if (lastScene != Scenes.Active && QelSafeClient.HasPlayer)
        {
            lastScene = Scenes.Active;
            QelMineNet.Hello(force: false);
            RuzizeFloor.EnsureFloorPatch(lastScene);
        }
        miners.RetryMinersWhenDue();
        if (!QelMineNet.InMiningMap) return;
        QelMineLibrary.Request();
        if (QelMineNet.MapHasGather) QelGatherLibrary.Request();
        if (QelSafeClient.Player is { } player) Follow(player, player.Position);
    }

    void Follow(SelvanePlayer player, Vector3 pos)
    {
        if (Clock.UnscaledTime >= nextScan) (nextScan, NearestNode) = (Clock.UnscaledTime + ScanEvery, NodesInReach.FindReach(pos));
        work.TickSession(player, pos);
        auto.TickAuto(player, pos);
        nodes.TickCull();
    }

    void RebuildAll()
    {
        if (!QelMineNet.InMiningMap || !HasALibrary) return;
        if (scene.Root?.Scene != Scenes.Active)
        {
            ClearRoot();
            scene.Begin();
        }
        nodes.RebuildAll();
        stones.BuildStones();
        stones.EnsureWarden();
    }

    void ClearRoot()
    {
        scene.End();
        nodes.Clear();
        stones.Clear();
        miners.Clear();
    }

    void OnWorld()
    {
        if (!QelMineNet.InMiningMap)
        {
            NearestNode = 0;
            ClearRoot();
            auto.SetAuto(false, null);
            return;
        }
        QelMineLibrary.Request();
        RebuildAll();
        miners.RecallMiners();
        var today = (QelMineNet.Instance, QelMineNet.Day);
        if (!QelMineNet.MapHasGather || QelMineNet.Bloom != QelMineNet.Instance || bloomToldFor == today) return;
        bloomToldFor = today;
        Tell("The Bloom is here today: Sacred herbs grow twice as often.");
    }

    void OnLibrary()
    {
        RebuildAll();
        miners.RecallMiners();
    }

    /// <summary>The shards come and go with the trial.</summary>
    void OnMe()
    {
        var before = trialSeen;
        trialSeen = QelMineNet.Trial;
        if (before >= 0 && before != trialSeen) RebuildAll();
    }

    void OnFinished(QelMineNet.Result result)
    {
        nodes.WorkOut(result.node, dropsFruit: false);
        yields.Fly(result);
    }
}
