using Qel;

namespace Selvane;

/// <summary>Chooses the foe to whom the way is shortest: one behind a wall or on a roof is further off than it looks.</summary>
static class NearestOnFoot
{
    // What is added for a foe to whom no way leads: one who can be hit from here, and one who is taken all the same; in metres.
    const float OnlyInReach = 50, Unreachable = 500;

    /// <summary>Answers whether that has settled the target.</summary>
    /// <param name="routeLength">As <see cref="OndaraChaseRouter.RouteLength"/> answers.</param>
    public static bool Pick(SceneObject player, List<SelvaneObjectNode> foes, Func<Vector3, Vector3, float> routeLength)
    {
        Foes.SortByDistance(foes, player.Position);
        var count = Math.Min(foes.Count, Math.Max(1, QelTuning.ApCandidates));
        var best = -1L;
        var bestScore = float.PositiveInfinity;
        var unreachable = 0;
        var skipped = 0;
        foreach (var foe in foes.Take(count))
        {
            if (QelAutoTargetBlacklist.IsBlocked(foe.Oid)) skipped++;
            else if (Score(player.Position, foe, routeLength) is not { } score) unreachable++;
            else if (score < bestScore) (best, bestScore) = (foe.Oid, score);
        }
        if (best != -1)
        {
            ClientAPI.WorldManager.TargetId = best;
            return true;
        }
        if (!QelTuning.ApUnreachableSkip || unreachable + skipped == 0) return false;
        if (QelAutoTargetBlacklist.IsBlocked(ClientAPI.GetTargetOid())) ClientAPI.ClearTarget();
        Log.Info($"[AutoPlay] no reachable target among the nearest {count} ({unreachable} unreachable, {skipped} skipped)");
        return true;
    }

    static float? Score(Vector3 feet, SelvaneObjectNode foe, Func<Vector3, Vector3, float> routeLength)
    {
        var point = foe.SceneObject?.Position ?? foe.Position;
        var route = routeLength(feet, point);
        var straight = Vector3.Distance(feet, point);
        var climb = MathF.Abs(point.Y - feet.Y) * QelTuning.ApDyPenalty;
        if (route >= 0) return route + climb;
        if (route <= OndaraChaseRouter.NoOpinion + 0.01f) return straight + climb;
        if (!QelTuning.ApUnreachableSkip) return straight + Unreachable;
        return straight <= AutoChaseHandler.PlayerEngageDistance && ClearShot(feet, point, foe.SceneObject) ? straight + OnlyInReach : null;
    }

    /// <summary>Whether nothing but characters stands between the chests of two who stand there.</summary>
    public static bool ClearShot(Vector3 from, Vector3 to, SceneObject? target)
    {
        var chest = from + Vector3.Up * 1.2f;
        var way = to + Vector3.Up - chest;
        return Array.TrueForAll(Physics.RayAll(chest, way.Normalised, way.Length, ~(1 << Layers.IgnoreRays), triggers: false), hit =>
            target?.Holds(hit.Object) == true || ClickWalk.IsPlayers(hit.Object) || hit.Object.GetInParents<SelvaneNode>() is not null);
    }
}
