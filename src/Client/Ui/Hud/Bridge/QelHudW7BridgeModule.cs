/*
 * Copies the state of the player, the target, the group and the network lag into the driver, and
 * hooks the driver's social and dispel callbacks to game actions. Property handlers paint nothing:
 * they only mark the player dirty or bring the target's next poll forward, and Tick does the work,
 * so a burst of changes costs one refresh. The player, target and leader refreshes compare with
 * what was last shown and push only a difference.
 */
using Selvane;
using static Qel.QelSafeClient;

namespace Qel;

/// <summary>Tells the painter what the world knows of the player and the target, and carries out what is chosen in the HUD.</summary>
public sealed partial class QelHudW7BridgeModule(QelHudW7Driver drv) : QelHudModule
{
    const float TargetEvery = 0.25f, PlayerEvery = 1;
    const int WorstPingMs = 900;

    static readonly string[] Props =
        ["health", "health-max", "mana", "mana-max", "experience", "experience-max", "level", "adminLevel", "qelPatron"];

    readonly Wiring playerWatch = new();
    SelvaneObjectNode? bound;
    Vitals? shown;
    bool playerDirty, diagLogged;
    /// <summary>
    /// Times at which the next poll is due; 0 makes it due on the next Tick.
    /// </summary>
    double slowAt, fullAt;

    readonly record struct Vitals(
        string Name, int Patron, int Level, int AdminLevel, (double Share, int Most) Health, (double Share, int Most) Mana, int Exp, int ExpMax);

    protected override void Attach(Wiring wiring)
    {
        wiring.Event(EVENTS.PLAYER_TARGET_CHANGED, RefreshTarget);
        wiring.Event(EVENTS.TARGET_CLEAR, RefreshTarget);
        wiring.Event(EVENTS.EFFECT_UPDATE, RefreshEffects);
        wiring.Event(EVENTS.EFFECT_ICON_UPDATE, RefreshEffects);
        drv.liveSocial = TargetVerbs.Do;
        drv.liveDispel = SendDispel;
        QelPatronState.OnChanged += RefreshPlayer;
        // The property handlers hang on playerWatch and targetWatch, not on this wiring, so only
        // the two rebinds to null take them off their nodes.
        wiring.AtEnd(() =>
        {
            QelPatronState.OnChanged -= RefreshPlayer;
            drv.liveSocial = null;
            drv.liveDispel = null;
            RebindPlayer(null);
            RebindTarget(null);
        });
    }

    protected override void Tick(double now)
    {
        if (Player != bound) RebindPlayer(Player);
        if (playerDirty) RefreshPlayer();

        if (now < slowAt) return;
        // Set before RefreshTarget, which may put slowAt back to 0 to be asked again on the next
        // Tick; set afterwards, this would undo that.
        slowAt = now + TargetEvery;
        RefreshTarget();
        RefreshLeader();
        RefreshPing();

        if (now < fullAt) return;
        fullAt = now + PlayerEvery;
        RefreshPlayer();
        RefreshEffects();
        if (diagLogged || shown is not { Level: > 0 } live) return;
        diagLogged = true;
        Log.Info($"[QEL HUD] W7 live: level={live.Level} adminLevel={live.AdminLevel} effects={Abilities.Instance?.PlayerEffects.Count ?? -1}");
    }

    void RebindPlayer(SelvaneObjectNode? player)
    {
        playerWatch.Dispose();
        bound = player;
        // Forgetting the old vitals makes the next refresh paint even a character with the same
        // numbers.
        shown = null;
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
        var now = new Vitals(
            bound.Name, QelPatronState.HeldTier, Stat(bound, "level"), Stat(bound, "adminLevel"),
            Pool(bound, "health", "health-max"), Pool(bound, "mana", "mana-max"), Stat(bound, "experience"), Stat(bound, "experience-max"));
        if (now == shown) return;
        shown = now;
        drv.playerName = now.Name;
        drv.playerPatron = now.Patron;
        drv.level = now.Level;
        drv.adminLevel = now.AdminLevel;
        (drv.hp, drv.hpMax) = now.Health;
        (drv.mp, drv.mpMax) = now.Mana;
        drv.SetExpLive(now.Exp, now.ExpMax);
        drv.PushLive();
    }

    void RefreshLeader()
    {
        // Without a group the left side is null, which equals no id, so the player does not lead.
        var leads = HasPlayer && SelvaneGroup.Instance?.LeaderOid?.ToLong() == PlayerOid;
        if (leads == drv.partyLeader) return;
        drv.partyLeader = leads;
        drv.PushLive();
    }

    void RefreshPing()
    {
        // 0.042 becomes 42 and 1.5 stops at 900; a lag that is not finite shows as 0, since it
        // cannot be cast to a meaningful int.
        var ms = NetworkAPI.GetLag() * 1000;
        if (HasPlayer) drv.pingMs = float.IsFinite(ms) ? (int)Math.Clamp(MathF.Round(ms), 0, WorstPingMs) : 0;
    }

    static (double Share, int Most) Pool(SelvaneObjectNode node, string amount, string maximum)
    {
        var most = Stat(node, maximum);
        // 150 of 600 gives 0.25 and 700 of 600 gives 1. A maximum below 1 gives (0, 0) instead of
        // a division by zero.
        return most < 1 ? (0, 0) : (Math.Clamp((double)Stat(node, amount) / most, 0, 1), most);
    }

    static void Watch(Wiring watch, SelvaneObjectNode node, string[] properties, PropertyChangeEventHandler changed)
    {
        foreach (var property in properties)
        {
            node.RegisterPropertyChangeHandler(property, changed);
            // Captures this node and the same delegate, so that disposing the watch clears the old
            // node even after another has been bound.
            watch.AtEnd(() => node.RemovePropertyChangeHandler(property, changed));
        }
    }
}
