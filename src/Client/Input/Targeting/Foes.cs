using Qel;

namespace Selvane;

/// <summary>Tells whom the player can strike, and whom the game may choose as a target in the player's stead.</summary>
static class Foes
{
    /// <summary>Why nobody could strike at a target; null when the player can.</summary>
    /// <param name="byHand">Whoever strikes at another player by hand learns from the server what forbids it.</param>
    public static string? ReasonToSpare(SelvaneObjectNode? target, bool byHand) =>
        target is null ? "has no node"
        : target.Oid == QelSafeClient.PlayerOid ? "is self"
        : target.SceneObject is null ? "has no scene object"
        : target.CheckBooleanProperty("deadstate") ? "is dead"
        : target.CheckBooleanProperty("attackable") || byHand && target.ObjectType == ObjectNodeType.User ? null
        : "is not attackable";

    /// <summary>Whether the player has chosen one whom he can strike.</summary>
    public static bool OneIsChosen => ReasonToSpare(QelSafeClient.Target, byHand: true) is null;

    /// <summary>Null for those of whose health the server says nothing.</summary>
    public static int? HealthOf(SelvaneObjectNode node)
    {
        var stat = SelvaneCombat.Instance?.HealthStat ?? "health";
        return node is SelvaneMobNode && node.Properties.TryGetValue(stat, out var health) ? health.ToInt() : null;
    }

    /// <summary>All who live, can be attacked, and stand to the player as the settings ask.</summary>
    public static List<SelvaneObjectNode> All(ControllerSettings settings, bool autoPlay) =>
    [
        .. ClientAPI.WorldManager.GetMobNodes().Where(node =>
            node != QelSafeClient.Player && !QelPk.SkipAutoPick(node, autoPlay) && node.CheckBooleanProperty("attackable")
            && HasWantedReaction(node, settings, autoPlay) && HealthOf(node) >= 1),
    ];

    /// <summary>Those of them who are close enough to the player.</summary>
    public static List<SelvaneObjectNode> Near(ControllerSettings settings, bool autoPlay) => QelSafeClient.Player?.SceneObject is { } body
        ? All(settings, autoPlay).FindAll(node => Vector3.Distance(node.Position, body.Position) <= settings.maxTargetDistance)
        : [];

    static bool HasWantedReaction(SelvaneObjectNode node, ControllerSettings settings, bool autoPlay) =>
        !node.Properties.TryGetValue("reaction", out var reaction) ? autoPlay : reaction.ToInt() switch
        {
            < 0 => true,
            0 => settings.targetNeutral,
            1 => settings.targetFriendly,
            _ => false,
        };

    /// <summary>Removes those who are out of the camera's view, or further from it than that.</summary>
    public static List<SelvaneObjectNode> TestVisible(List<SelvaneObjectNode> foes, float maxDistance)
    {
        if (Camera.Main is not { } camera) return foes;
        foes.RemoveAll(foe => foe.SceneObject?.GetInChildren<Renderer>() is not { } look
            || !camera.Sees(look.Bounds)
            || Vector3.Distance(camera.Object.Position, foe.Position) > maxDistance);
        return foes;
    }

    /// <summary>Sorts them, the nearest first, and answers the id of the one at that place; -1 beyond the last.</summary>
    public static long TabTargetNearestEnemy(int tabIndex, List<SelvaneObjectNode> foes)
    {
        if (tabIndex >= foes.Count || QelSafeClient.Player is not { } player) return -1;
        SortByDistance(foes, player.Position);
        return foes[tabIndex].Oid;
    }

    public static void SortByDistance(List<SelvaneObjectNode> foes, Vector3 from)
    {
        foes.Sort((one, other) => Rank(one).CompareTo(Rank(other)));

        // The id keeps those who are equally far in the same order from one press to the next.
        (float, long) Rank(SelvaneObjectNode foe) => (Vector3.SquaredDistance(foe.Position, from), foe.Oid);
    }
}
