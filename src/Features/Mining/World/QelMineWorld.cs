using Selvane;

namespace Qel;

/// <summary>
/// Mining as the player sees it and does it: the nodes and stones of the map, the one in reach, the work on it, auto-mining, and everybody
/// who swings a pickaxe. It lives for the whole run.
/// </summary>
public sealed partial class QelMineWorld : ListeningComponent
{
    const float ScanEvery = 0.15f, SquaredStep = 0.0009f;

    Scene? lastScene;
    Vector3 lastPos;
    double nextScan, movedAt;
    int trialSeen = -1;
    (int Instance, int Day) bloomToldFor;

    public static QelMineWorld? Instance { get; private set; }

    /// <summary>The nearest node that can be worked from where the player stands; 0 for none.</summary>
    public static int NearestNode { get; private set; }

    /// <summary>A short line for the player.</summary>
    public static event Action<string>? Notice;

    static double Now => Clock.UnscaledTime;

    /// <summary>From how far a node is offered: a little less than the server allows.</summary>
    internal static float PromptReach => QelMineNet.Reach + QelMineNet.Slack - PromptInset;

    bool Settled => Now - movedAt >= SettleSeconds;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap()
    {
        if (Instance is not null) return;
        Instance = Scenes.Kept.Add("QEL Mining", static holder => holder.Add<QelMineWorld>()).Get<QelMineWorld>();
    }

    protected override void Listen(Wiring wiring)
    {
        QelMineNet.EnsureAttached();
        QelMineNet.WorldChanged += OnWorld;
        QelMineNet.NodesChanged += OnNodes;
        QelMineNet.MeChanged += OnMe;
        QelMineLibrary.Ready += OnLibrary;
        QelGatherLibrary.Ready += OnLibrary;
        wiring.AtEnd(() =>
        {
            QelMineNet.WorldChanged -= OnWorld;
            QelMineNet.NodesChanged -= OnNodes;
            QelMineNet.MeChanged -= OnMe;
            QelMineLibrary.Ready -= OnLibrary;
            QelGatherLibrary.Ready -= OnLibrary;
        });
        ListenToActions(wiring);
    }

    protected override void OnFrame()
    {
        HookProperty();
        if (lastScene != Scenes.Active && QelSafeClient.HasPlayer)
        {
            lastScene = Scenes.Active;
            QelMineNet.Hello(force: false);
            EnsureFloorPatch(lastScene);
        }
        RetryMinersWhenDue();
        if (!QelMineNet.InMiningMap) return;
        QelMineLibrary.Request();
        if (QelMineNet.MapHasGather) QelGatherLibrary.Request();
        if (QelSafeClient.Player is { } player) Follow(player, player.Position);
    }

    void Follow(SelvanePlayer player, Vector3 pos)
    {
        if ((pos - lastPos).SquaredLength > SquaredStep) movedAt = Now;
        lastPos = pos;
        if (Now >= nextScan) (nextScan, NearestNode) = (Now + ScanEvery, FindReach(pos));
        TickSession(player, pos);
        TickAuto(player, pos);
        TickCull();
    }

    static int FindReach(Vector3 pos)
    {
        var nearest = 0;
        var least = float.MaxValue;
        var reach = MathF.Max(1, PromptReach);
        foreach (var (id, state) in QelMineNet.States)
        {
            if (state.st != QelMineNet.StLive || !QelMineNet.Nodes.TryGetValue(id, out var node)) continue;
            if (!IsOffered(node) || MathF.Abs(node.pos.Y - pos.Y) > FloorGap) continue;
            if (Flat(node.pos - pos) is var distance && distance <= reach && distance < least) (nearest, least) = (id, distance);
        }
        return nearest;
    }

    /// <summary>Nothing is offered that cannot be seen yet.</summary>
    static bool IsOffered(QelMineNet.NodeDef node) =>
        node.IsGather ? QelGatherLibrary.Loaded is not null && QelMineNet.GatherOn
        : QelMineLibrary.Loaded is not null && (!node.IsShard || QelMineNet.Trial <= 0 && QelMineNet.Shards < QelMineNet.ShardNeed);

    static float Flat(Vector3 way) => way.Flat.Length;

    static void Tell(string notice) => Guarded.Raise(Notice, notice);

    void OnWorld()
    {
        if (!QelMineNet.InMiningMap)
        {
            NearestNode = 0;
            ClearRoot();
            SetAuto(false, null);
            return;
        }
        QelMineLibrary.Request();
        RebuildAll();
        RecallMiners();
        var today = (QelMineNet.Instance, QelMineNet.Day);
        if (!QelMineNet.MapHasGather || QelMineNet.Bloom != QelMineNet.Instance || bloomToldFor == today) return;
        bloomToldFor = today;
        Tell("The Bloom is here today: Sacred herbs grow twice as often.");
    }

    void OnLibrary()
    {
        RebuildAll();
        RetryMiners();
    }

    /// <summary>The shards come and go with the trial.</summary>
    void OnMe()
    {
        var before = trialSeen;
        trialSeen = QelMineNet.Trial;
        if (before >= 0 && before != trialSeen) RebuildAll();
    }
}
