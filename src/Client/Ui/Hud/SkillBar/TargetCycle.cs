using Selvane;

namespace Qel;

/// <summary>Steps through the foes around the player, from the nearest outwards and round again.</summary>
static class TargetCycle
{
    /// <summary>In metres.</summary>
    const float Reach = 40;

    /// <param name="input">Chooses by its own rules when there is nobody in reach.</param>
    public static void CycleTarget(SelvaneUniversalInput? input)
    {
        if (QelSafeClient.Player?.SceneObject is not { Position: var from }) return;
        List<SelvaneObjectNode> foes =
            [.. ClientAPI.WorldManager.GetMobNodes().Where(node => IsFoe(node) && Vector3.Distance(node.Position, from) <= Reach)];
        // Whoever fights a duel or a match means those who are in it, and no creature beyond the ring.
        var opponents = Opponents;
        if (opponents is not null) foes.RemoveAll(foe => !opponents(foe));
        if (foes.Count == 0)
        {
            if (opponents is null) input?.TabTargetNearest();
            return;
        }

        Foes.SortByDistance(foes, from);
        var current = foes.FindIndex(static foe => foe.Oid == ClientAPI.GetTargetOid());
        var next = (current + 1) % foes.Count;
        ClientAPI.WorldManager.TargetId = foes[next].Oid;
        Log.Info($"[QEL HUD] target cycle: {(current < 0 ? "nearest" : "next")} → '{foes[next].Name}' ({next}/{foes.Count})");
    }

    /// <summary>Tells who takes part in the duel or match that is being fought; null without one.</summary>
    static Predicate<SelvaneObjectNode>? Opponents
    {
        get
        {
            if (QelPk.InDuel) return QelPk.IsOtherPlayer;
            if (Arena.Instance is not { InArena: true, ArenaTeamEntries: { Count: > 0 } teams }) return null;
            // A fighter who has fallen comes back in another body, which the board does not know by its id.
            return foe => teams.Any(team => team.players.Exists(line => line.playerName == foe.Name));
        }
    }

    /// <summary>The nearest player who may be struck.</summary>
    public static SelvaneObjectNode? Rival => QelSafeClient.Player is not { Position: var from } ? null : ClientAPI.WorldManager.GetMobNodes()
        .Where(static node => QelPk.IsOtherPlayer(node) && IsFoe(node)).MinBy(node => Vector3.SquaredDistance(node.Position, from));

    static bool IsFoe(SelvaneMobNode node) =>
        node.Oid != QelSafeClient.PlayerOid && node.SceneObject is not null
        && node.CheckBooleanProperty("attackable") && !QelPk.SkipAutoPick(node, autoPlay: false)
        && QelSafeClient.Stat(node, "reaction") <= 0 && Foes.HealthOf(node) is null or >= 1;
}
