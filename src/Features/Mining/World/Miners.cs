using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Everybody whom the server marks as being at work, and who is shown so.</summary>
sealed class Miners
{
    const float RetryEvery = 0.5f;

    readonly Dictionary<long, MinerView> miners = [];
    /// <summary>Their body or a library is not there yet.</summary>
    readonly HashSet<long> pendingMiners = [];
    /// <summary>All that are marked now. A newcomer hears of them before it knows the map.</summary>
    readonly HashSet<long> marked = [];
    SelvaneWorldManager? hooked;
    double nextPending;

    /// <summary>Their views have gone with their scene.</summary>
    public void Clear()
    {
        miners.Clear();
        pendingMiners.Clear();
    }

    public void HookProperty()
    {
        if (SelvaneClient.Instance.Live()?.WorldManager is not { } world || world == hooked) return;
        (hooked = world).RegisterObjectPropertyChangeHandler(QelMineNet.PropMine, OnMineProp);
    }

    void OnMineProp(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs args)
    {
        if (ApplyMiner(args.Oid)) pendingMiners.Remove(args.Oid);
        else pendingMiners.Add(args.Oid);
    }

    public void RecallMiners()
    {
        pendingMiners.UnionWith(marked);
        RetryMiners();
    }

    public void RetryMinersWhenDue()
    {
        if (marked.Count == 0 || Clock.UnscaledTime < nextPending) return;
        nextPending = Clock.UnscaledTime + RetryEvery;
        // A character's first body gives way to its own model, and takes the view with it.
        foreach (var (oid, view) in miners)
            if (view.Destroyed) pendingMiners.Add(oid);
        RetryMiners();
    }

    void RetryMiners() => pendingMiners.RemoveWhere(ApplyMiner);

    /// <summary>False when it has to be tried again.</summary>
    bool ApplyMiner(long oid)
    {
        var who = hooked?.GetObjectNode(oid);
        var body = who?.SceneObject.Live();
        if (who is null || !who.Properties.GetValueOrDefault(QelMineNet.PropMine).Is(out string? mark) || !Mining(mark, out var endMs))
        {
            marked.Remove(oid);
            miners.Remove(oid, out var known);
            (known.Live() ?? body?.Get<MinerView>())?.End();
            return true;
        }
        marked.Add(oid);
        if (body is null) return false;
        var view = miners[oid] = body.GetOrAdd<MinerView>();
        view.IsLocal = oid == QelSafeClient.PlayerOid;
        if (who.PropertyExists("race")) view.Race = who.Properties["race"].ToInt(view.Race);
        var fields = new TextRow(mark);
        return view.Begin(pickTid: fields.Int(1), nodeId: fields.Int(0), endMs);
    }

    /// <summary>A mark without a readable end holds until it is taken away.</summary>
    static bool Mining(string mark, out long endMs) =>
        long.TryParse(new TextRow(mark)[2], CultureInfo.InvariantCulture, out endMs) ? !MinerView.IsLongOver(endMs) : mark.Length > 0;
}
