/*
 * Carries the player's own work from a press or auto-mining's choice to its end. PressMine and
 * auto-mining both start through BeginLocal, which turns the player to the node and notes where
 * they stand, and TickSession breaks the work off when they leave that spot or die. Answers come
 * back through the events hooked in ListenToActions. While auto-mining is on, the handlers for an
 * end or a refusal also choose between another search and switching it off.
 */
using Selvane;
using static Qel.QelMineNet;

namespace Qel;

// The player's own work: starting it, what breaks it off, and what is said of its end.
public sealed partial class QelMineWorld
{
    /// <summary>So many seconds a start waits for its answer.</summary>
    const float StartPatience = 3;

    /// <summary>
    /// Movement is measured from here. A newly begun session sets it again, so steps taken while
    /// the start waited for its answer do not count.
    /// </summary>
    Vector3 mineStartPos;
    Session? lastSession;

    /// <summary>Starts work on the nearest node, or gives up the work that runs.</summary>
    public static void PressMine()
    {
        if (Instance is not { } world) return;
        // Tested first, so giving up work needs neither a node in reach nor a player.
        if (Current is not null) Cancel();
        else if (NearestNode == 0 || QelSafeClient.Player is not { } player) return;
        else if (Mounted(player)) Tell(DismountTo(NearestNode));
        else world.BeginLocal(player, NearestNode, auto: false);
    }

    static bool Mounted(SelvanePlayer player) => player.Properties.GetValueOrDefault("mount").Is(out string? mount) && mount.Length > 0;
    static bool Dead(SelvanePlayer player) => player.Properties.GetValueOrDefault("deadstate").ToBool();
    static string DismountTo(int node) => $"Dismount to {Verb(Nodes.GetValueOrDefault(node)).ToLowerInvariant()}.";

    void ListenToActions(Wiring wiring)
    {
        Began += OnBegan;
        Finished += OnFinished;
        Stopped += OnStopped;
        Refused += OnRefused;
        TravelStage += OnTravel;
        OndaraPathFollower.NoRoute += OnNoRoute;
        wiring.Event("COMBAT_EVENT", OnCombat);
        // These events are static and would keep calling this component after its end unless each
        // handler is taken off.
        wiring.AtEnd(() =>
        {
            Began -= OnBegan;
            Finished -= OnFinished;
            Stopped -= OnStopped;
            Refused -= OnRefused;
            TravelStage -= OnTravel;
            OndaraPathFollower.NoRoute -= OnNoRoute;
        });
    }

    void BeginLocal(SelvanePlayer player, int node, bool auto)
    {
        // Within 0.1 m there is no dependable direction to face, so the orientation stays. An
        // unknown node skips the turn too, yet the start is still sent.
        if (Nodes.TryGetValue(node, out var known) && (known.pos - player.Position).Flat is { SquaredLength: > 0.01f } way)
        {
            // Who was set down by the server a moment ago is still being turned its way.
            player.StopTurning();
            player.Orientation = Quaternion.Look(way.Normalised, Vector3.Up);
        }
        mineStartPos = player.Position;
        Start(node, auto);
    }

    void TickSession(SelvanePlayer player, Vector3 pos)
    {
        if (Current is null)
        {
            // TickAuto waits while a start is pending, so a lost answer could hold auto-mining up.
            if (PendingStartNode != 0 && Now - PendingStartAt > StartPatience) Cancel();
        }
        else if (Flat(pos - mineStartPos) > MoveCancel)
        {
            Cancel();
            // A move made by auto-mining's own walk ends the session but leaves auto-mining on.
            if (AutoOn && !AutoWalking) SetAuto(false, $"You moved - {AutoWord} paused.");
        }
        else if (Dead(player))
        {
            Cancel();
            SetAuto(false, null);
        }
    }

    void OnBegan(Session session)
    {
        // The same session told again keeps the old spot, so distance already covered still
        // counts. With no player, the spot from BeginLocal stands.
        if (session != lastSession) (lastSession, mineStartPos) = (session, QelSafeClient.Player?.Position ?? mineStartPos);
        if (AutoOn) AutoState = "mining";
    }

    void OnFinished(Result result)
    {
        lastSession = null;
        var node = Nodes.GetValueOrDefault(result.node);
        // Either source is enough, since the node may be missing from Nodes and is then null.
        var isTree = result.kind == "tree" || node is { IsTree: true };
        WorkOut(result.node, dropsFruit: false);
        if (isTree || result.kind == "herb" || node is { IsHerb: true }) FlyHarvest(result, node, isTree);
        else FlyGems(result, node);
        Report(result);
        // Must precede the next line: it clears AutoOn, so no search is planned without a pickaxe.
        if (result.broke) SetAuto(false, null);
        if (AutoOn) SearchAgain(AutoPause);
    }

    static void Report(Result result)
    {
        if (result.items.Count > 0) Tell(string.Join("   ", result.items.Select(ItemNames.Gained)));
        if (result.rare > 0) Tell($"RARE FIND! {ItemNames.OrNumber(result.rare)}");
        if (result.unknown) Tell("The veins answered slowly. If a crystal is missing from your bag, a Game Master can restore it.");
        if (result.mailed) Tell("Your bags are full - this vein's yield was sent to your mail.");
        if (result.broke) Tell("Your pickaxe broke. Mend it in RESOURCES.");
    }

    void OnStopped(int node, string why)
    {
        lastSession = null;
        // A stop for travel is left to OnTravel, which starts afresh on arrival.
        if (!AutoOn || why == "travel") return;
        if (why is "gone" or "busy") SearchAgain(0.3f);
        else SetAuto(false, null);
    }

    void OnRefused(string code, string text)
    {
        if (text.Length > 0) Tell(text);
        // On cooldown the target is kept, and the nextAuto set by Arrive times the next try.
        if (!AutoOn || code == "cooldown") return;
        // Has to run before autoTarget is cleared below, or node 0 would be skipped instead.
        if (code == "far") Skip(autoTarget, seconds: 15);
        if (code is "gone" or "busy" or "far") (autoTarget, nextAuto) = (0, Now + 0.4);
        else SetAuto(false, null);
    }

    void OnTravel(string stage, int room)
    {
        if (stage == "cast") StopWalk();
        if (stage != "done") return;
        // Keeps IsCarried true for another second, in case the set-down is reported after the
        // journey ends.
        carriedAt = Now;
        if (AutoOn) StartAfresh(1.2f);
    }

    void OnCombat(SelvaneEventData news)
    {
        // Damage to the player breaks off both work and travel. Auto-mining is not switched off
        // here but in OnLeadLost, when a strike costs it the lead.
        if (new CombatWords(news.eventArgs) is not { IsDamage: true, IsOnPlayer: true }) return;
        Cancel();
        if (Travelling)
        {
            TravelCancel();
            Tell("The blow broke your attunement.");
        }
    }
}
