using Selvane;
using static Qel.QelSafeClient;

namespace Qel;

public sealed partial class QelHudW7BridgeModule
{
    const int NpcFaction = 6;

    static readonly string[] targetProps = ["health", "health-max", "level", "reaction", "faction"];

    readonly QelTargetVisibilityFilter? filter = Scenes.FindComponent<QelTargetVisibilityFilter>(inactive: true);
    readonly Wiring targetWatch = new();
    SelvaneObjectNode? target;

    void RebindTarget(SelvaneObjectNode? node)
    {
        if (node == target) return;
        targetWatch.Dispose();
        target = node;
        if (node is not null) Watch(targetWatch, node, targetProps, (_, _) => slowAt = 0);
        drv.ResetTargetKick();
        RefreshTargetEffects();
        // So that the new one is painted even where it is the very likeness of the last.
        drv.target = null;
        drv.PushLive();
    }

    void RefreshTarget()
    {
        RebindTarget(HasPlayer ? Target : null);
        var seen = target is null || Filtered(target) ? null : Describe(target);
        // What a shot takes is seen when it strikes, as its number is.
        if (seen?.Hp < drv.target?.Hp && CombatImpactSync.HoldsDeath(target!.Oid))
        {
            seen = seen with { Hp = drv.target.Hp };
            slowAt = 0;
        }
        if (seen == drv.target) return;
        drv.target = seen;
        drv.PushLive();
    }

    static HudTarget Describe(SelvaneObjectNode node)
    {
        var (share, most) = Pool(node, "health", "health-max");
        // A health of 0 on somebody who lives only means that the server has not told it yet.
        var isUntold = most < 1 || (share <= 0 && !node.CheckBooleanProperty("deadstate"));
        return new(Portrayed.TranslatedNameOf(node), Stat(node, "level"), isUntold ? 1 : share, Math.Max(most, 1))
        {
            SocialOk = QelSocialGate.Allows(node, out var why),
            SocialWhy = why,
            Patron = QelPatronState.TierOf(node),
            CanGuildInvite = TargetVerbs.MayInviteToGuild && SelvaneGuild.Instance?.GetGuildMemberByOid(new(node.Oid)) is null,
            IsMate = SelvaneGroup.Instance?.Has(node.Oid) is true,
        };
    }

    /// <summary>A player who can no longer be attacked, as after a duel, is still somebody to talk and trade with.</summary>
    bool Filtered(SelvaneObjectNode node) => filter?.Hides(node)
        ?? (node.Oid == PlayerOid || Stat(node, "faction") == NpcFaction || node.CheckBooleanProperty("playerShop")
            || (node.ObjectType != ObjectNodeType.User && node.PropertyExists("attackable") && !node.CheckBooleanProperty("attackable")));
}
