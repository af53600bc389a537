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
        if (foes.Count == 0)
        {
            input?.TabTargetNearest();
            return;
        }

        Foes.SortByDistance(foes, from);
        // Whoever fights a duel means the rival, and no creature that stands nearer.
        if (QelPk.InDuel) foes = [.. foes.OrderByDescending(QelPk.IsOtherPlayer)];
        var current = foes.FindIndex(static foe => foe.Oid == ClientAPI.GetTargetOid());
        var next = (current + 1) % foes.Count;
        ClientAPI.WorldManager.TargetId = foes[next].Oid;
        Log.Info($"[QEL HUD] target cycle: {(current < 0 ? "nearest" : "next")} → '{foes[next].Name}' ({next}/{foes.Count})");
    }

    /// <summary>The nearest player who may be struck.</summary>
    public static SelvaneObjectNode? Rival => QelSafeClient.Player is not { Position: var from } ? null : ClientAPI.WorldManager.GetMobNodes()
        .Where(static node => QelPk.IsOtherPlayer(node) && IsFoe(node)).MinBy(node => Vector3.SquaredDistance(node.Position, from));

    static bool IsFoe(SelvaneMobNode node) =>
        node.Oid != QelSafeClient.PlayerOid && node.SceneObject is not null
        && node.CheckBooleanProperty("attackable") && !QelPk.SkipAutoPick(node, autoPlay: false)
        && QelSafeClient.Stat(node, "reaction") <= 0 && Foes.HealthOf(node) is null or >= 1;
}
