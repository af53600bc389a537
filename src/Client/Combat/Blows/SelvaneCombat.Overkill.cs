using Qel;

namespace Selvane;

// No blow is shown to take more health than there was, and none to hit the dead.
public sealed partial class SelvaneCombat
{
    /// <summary>The server changes the health first and reports the hit then, so the value before the latest is the one that was hit.</summary>
    readonly Dictionary<long, int> prevHealth = [], lastKnownHealth = [];
    readonly HashSet<long> deadMobs = [];

    void HandleHealthChanged(SelvaneObjectNode node, ObjectPropertyChangeEventArgs args)
    {
        var health = QelSafeClient.Stat(node, HealthStat);
        if (health > 0) deadMobs.Remove(node.Oid);
        if (lastKnownHealth.TryGetValue(node.Oid, out var before)) prevHealth[node.Oid] = before;
        lastKnownHealth[node.Oid] = health;
    }

    void ForgetHealth(object? sender, SelvaneObjectNode node)
    {
        prevHealth.Remove(node.Oid);
        lastKnownHealth.Remove(node.Oid);
        deadMobs.Remove(node.Oid);
    }

    Report WithoutOverkill(Report report)
    {
        if (!report.IsDamage || report.Target is null) return report;
        if (deadMobs.Contains(report.TargetId)) return report with { Kind = Missed };
        foreach (var most in (ReadOnlySpan<int>)[prevHealth.GetValueOrDefault(report.TargetId),
            QelSafeClient.Stat(NodeOf(report.Target), HealthMaxStat)])
        {
            if (most <= 0 || report.Value <= most) continue;
            deadMobs.Add(report.TargetId);
            return report with { Value = most };
        }
        return report;
    }
}
