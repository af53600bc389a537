using Selvane;
using static Qel.QelSafeClient;

namespace Qel;

/// <summary>Tells the painter what the world knows of the player and the target, and carries out what is chosen in the HUD.</summary>
public sealed partial class QelHudW7BridgeModule(QelHudW7Driver drv) : QelHudModule
{
    const float TargetEvery = 0.25f, PlayerEvery = 1;
    const int WorstPingMs = 900;

    static readonly string[] Props =
        ["health", "health-max", "mana", "mana-max", "experience", "experience-max", "level", "adminLevel"];

    readonly Wiring playerWatch = new();
    SelvaneObjectNode? bound;
    bool playerDirty;
    double slowAt, fullAt;

    protected override void Attach(Wiring wiring)
    {
        wiring.Event(EVENTS.PLAYER_TARGET_CHANGED, RefreshTarget);
        wiring.Event(EVENTS.TARGET_CLEAR, RefreshTarget);
        wiring.Event(EVENTS.EFFECT_UPDATE, RefreshEffects);
        wiring.Event(EVENTS.EFFECT_ICON_UPDATE, RefreshEffects);
        (drv.liveSocial, drv.liveDispel) = (DoSocial, SendDispel);
        wiring.AtEnd(() =>
        {
            (drv.liveSocial, drv.liveDispel) = (null, null);
            RebindPlayer(null);
            RebindTarget(null);
        });
    }

    protected override void Tick(double now)
    {
        if (Player != bound) RebindPlayer(Player);
        if (playerDirty) RefreshPlayer();

        if (now < slowAt) return;
        slowAt = now + TargetEvery;
        RefreshTarget();
        RefreshLeader();
        RefreshPing();

        if (now < fullAt) return;
        fullAt = now + PlayerEvery;
        RefreshPlayer();
        RefreshEffects();
    }

    void RebindPlayer(SelvaneObjectNode? player)
    {
        playerWatch.Dispose();
        bound = player;
        if (player is null) return;
        Watch(playerWatch, player, Props, (_, _) => playerDirty = true);
        // What a character brings along is no gain.
        drv.expCur = -1;
        playerDirty = true;
    }

    void RefreshPlayer()
    {
        playerDirty = false;
        if (bound is null) return;
        drv.playerName = bound.Name;
        drv.level = Stat(bound, "level");
        drv.adminLevel = Stat(bound, "adminLevel");
        (drv.hp, drv.hpMax) = Pool(bound, "health", "health-max");
        (drv.mp, drv.mpMax) = Pool(bound, "mana", "mana-max");
        drv.SetExpLive(Stat(bound, "experience"), Stat(bound, "experience-max"));
        drv.PushLive();
    }

    void RefreshLeader()
    {
        var leads = HasPlayer && SelvaneGroup.Instance?.LeaderOid?.ToLong() == PlayerOid;
        if (leads == drv.partyLeader) return;
        drv.partyLeader = leads;
        drv.PushLive();
    }

    void RefreshPing()
    {
        var ms = NetworkAPI.GetLag() * 1000;
        if (HasPlayer) drv.pingMs = float.IsFinite(ms) ? (int)Math.Clamp(MathF.Round(ms), 0, WorstPingMs) : 0;
    }

    static (double Share, int Most) Pool(SelvaneObjectNode node, string amount, string maximum)
    {
        var most = Stat(node, maximum);
        return most < 1 ? (0, 0) : (Math.Clamp((double)Stat(node, amount) / most, 0, 1), most);
    }

    static void Watch(Wiring watch, SelvaneObjectNode node, string[] properties, PropertyChangeEventHandler changed)
    {
        foreach (var property in properties)
        {
            node.RegisterPropertyChangeHandler(property, changed);
            watch.AtEnd(() => node.RemovePropertyChangeHandler(property, changed));
        }
    }
}
