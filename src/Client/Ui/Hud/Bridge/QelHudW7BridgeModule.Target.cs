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
        var shown = target is null || Filtered(target) ? null : Describe(target);
        if (shown == drv.target) return;
        drv.target = shown;
        drv.PushLive();
    }

    static HudTarget Describe(SelvaneObjectNode node)
    {
        var (share, most) = Pool(node, "health", "health-max");
        // A health of 0 on somebody who lives only means that the server has not told it yet.
        var isUntold = most < 1 || (share <= 0 && !node.CheckBooleanProperty("deadstate"));
        var name = node.Properties.GetValueOrDefault("displayName").Is(out string? given) && given is { Length: > 0 } ? given : node.Name;
        return new(name, Stat(node, "level"), isUntold ? 1 : share, Math.Max(most, 1))
        {
            SocialOk = QelSocialGate.Allows(node, out var why),
            SocialWhy = why,
        };
    }

    bool Filtered(SelvaneObjectNode node) => filter?.Hides(node)
        ?? (node.Oid == PlayerOid || Stat(node, "faction") == NpcFaction || node.CheckBooleanProperty("playerShop")
            || (node.PropertyExists("attackable") && !node.CheckBooleanProperty("attackable")));

    /// <summary>True when the verb was sent, or refused with a notice; false for one that nothing serves.</summary>
    static bool DoSocial(string key)
    {
        if (Player is not { } player || Target is not { } other) return false;
        switch (key)
        {
            case "party" when SelvaneGroup.Instance is { } group:
                group.SendInviteRequestMessage(new(other.Oid));
                return true;
            case "add_friend" when SelvaneSocial.Instance is { } social:
                social.SendInvitation(new(other.Oid), null);
                return true;
            case "duel" when IsSafe(player) || IsSafe(other):
                SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("Cannot duel inside a safezone"));
                return true;
            case "duel":
                NetworkAPI.SendTargetedCommand(other.Oid, "/duel");
                return true;
            default:
                return false;
        }

        static bool IsSafe(SelvaneObjectNode who) => SelvaneRegionUtils.IsPositionInSanctuary(who.Position);
    }
}
