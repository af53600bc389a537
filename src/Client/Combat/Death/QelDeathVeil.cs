/*
 * Polls the player's "deadstate" and "state" properties five times a second and raises or lowers
 * the veil through SetUp when the result changes. Raising it clears the last death's details and
 * asks the server for new ones, which OnDeathInfo fills in. Respawn and RespawnAt both pass
 * through BeginRespawn and only send a request: the veil comes down at a later poll that finds the
 * player neither dead nor a spirit. RespawnAt also sets a deadline, after which FallBack turns to
 * the plain release.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Lies over the world while the player is dead or a spirit. It tells who did it, and is the way back to life.</summary>
[StandsIn(Setups.Game, Made.InEachScene)]
public sealed partial class QelDeathVeil : ListeningComponent
{
    const string DeathExt = "sv.QEL_DEATH", DeathInfoSub = "qelDeath.info";
    const int FallbackSeconds = 6, ArmSeconds = 3, SortingOrder = 34000;
    const float PollEvery = 0.2f;

    static readonly string[] rozozScenes = ["Rozoz", "Qel_Rozoz"];
    static readonly string[] RozozFallback = ["Town of Rozoz", "Rozoz Commercial Area"];

    sealed record DeathInfo(string Killer, int Hit, int ExpLost, float ExpPct);

    bool up, dead, spirit, rozozMode;
    /// <summary>Null until the server has answered.</summary>
    DeathInfo? info;
    // In unscaled time.
    double armUntil, pollAt;
    /// <summary>
    /// When a respawn at a point counts as unanswered; null while none is awaited, and a comparison
    /// with null is false, so OnFrame then does nothing.
    /// </summary>
    double? fallbackAt;

    public static QelDeathVeil? Instance { get => field.Live(); private set; }
    public static bool IsUp => Instance is { up: true };

    /// <summary>The keys of the last fight must not end the death before it was seen.</summary>
    public bool Armed() => Clock.UnscaledTime >= armUntil;

    /// <summary>
    /// Called when the veil rises and again by BeginRespawn, so each request starts the three
    /// seconds anew. Respawn and RespawnAt don't ask Armed() themselves; that is up to their
    /// callers.
    /// </summary>
    public void ArmNow() => armUntil = Clock.UnscaledTime + ArmSeconds;

    public void SetUp(bool on)
    {
        up = on;
        fallbackAt = null;
        if (on)
        {
            if (!IsBuilt) Build();
            // "How many go in?" would lie over the way back to life.
            QelOverlay.DeclineOwn();
            rozozMode = rozozScenes.Contains(Scenes.Active.Name, StringComparer.OrdinalIgnoreCase);
            // Details of an earlier death must not show under this one, so they go before AskInfo.
            // Until the reply comes, the points are the built-in Rozoz names or none.
            info = null;
            SetPoints(rozozMode ? RozozFallback : []);
            ArmNow();
            RefreshTiers();
            AskInfo();
        }
        QelHudSystem.Instance?.SetSuppressor("veil", on);
        CarryChat(on);
        Paint();
    }

    public static void AskInfo()
    {
        if (QelSafeClient.HasPlayer) NetworkAPI.SendRequest(DeathExt, new() { ["verb"] = "info" });
    }

    /// <summary>At the last save point.</summary>
    public void Respawn()
    {
        if (!BeginRespawn()) return;
        // Drops the deadline of an earlier RespawnAt, which would otherwise send "/release" a
        // second time.
        fallbackAt = null;
        NetworkAPI.SendTargetedCommand(QelSafeClient.PlayerOid, "/release");
    }

    public void RespawnAt(Point point)
    {
        // The index is tested first, so a point without one neither leaves PvP nor clears the
        // target.
        if (point.serverIndex < 0 || !BeginRespawn()) return;
        NetworkAPI.SendRequest(DeathExt, "respawn", point.serverIndex.ToString(CultureInfo.InvariantCulture));
        fallbackAt = Clock.UnscaledTime + FallbackSeconds;
        QelUIAudio.Confirm();
    }

    protected override void OnCreated()
    {
        if (Instance is null)
        {
            Instance = this;
            return;
        }
        Log.Warning("[Qel Veil] duplicate host retired; the first veil remains authoritative.", this);
        Enabled = false;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply(DeathInfoSub, OnDeathInfo);
        wiring.Event(EVENTS.INVENTORY_UPDATE, () =>
        {
            if (up) RefreshTiers();
        });
        wiring.AtEnd(() =>
        {
            // Lowers the veil with its listener, or the HUD would stay suppressed under "veil".
            if (up) SetUp(false);
        });
    }

    protected override void OnFrame()
    {
        if (up) veil.Displayed = !WayOut.IsInSight;
        if (Clock.UnscaledTime < pollAt) return;
        pollAt = Clock.UnscaledTime + PollEvery;
        var player = QelSafeClient.Player;
        dead = player?.CheckBooleanProperty("deadstate") ?? false;
        spirit = "spirit".Equals(player?.Properties.GetValueOrDefault("state").Boxed as string, StringComparison.OrdinalIgnoreCase);
        // Without a player both flags are false, so the veil also comes down when the player
        // object goes away.
        var isWanted = (dead || spirit) && QelHudSystem.Instance is { WorldReady: true };
        if (isWanted != up) SetUp(isWanted);
        else if (up) Paint();
        // Stands behind the poll's early return, so it can come up to a poll late: asked at 100 s,
        // it is due at 106 and runs by about 106.2.
        if (Clock.UnscaledTime >= fallbackAt) FallBack();
    }

    void FallBack()
    {
        fallbackAt = null;
        // A spirit that is no longer dead is not released by the fallback.
        if (!dead) return;
        Log.Warning($"[Qel Veil] respawn-at-point unanswered for {FallbackSeconds} s; sending /release.");
        Respawn();
    }

    /// <summary>Nobody rises still marked for a fight with players, or fighting on against somebody who is far away by then.</summary>
    bool BeginRespawn()
    {
        if (!QelSafeClient.HasPlayer) return false;
        PvPStateManager.LeavePvp();
        (ClientAPI.GetInputController() as SelvaneUniversalInput)?.CancelAutoPlayOnManualInput();
        ClientAPI.ClearTarget();
        ArmNow();
        return true;
    }

    void OnDeathInfo(ReplyReader reply)
    {
        if (reply.Text("ok") != "1")
        {
            // A refusal without a reason changes nothing. One with a reason also ends the wait for
            // the fallback, leaving the next choice to the player.
            if (reply.Text("why") is not { Length: > 0 } why) return;
            Log.Warning($"[Qel Veil] server: {why}");
            fallbackAt = null;
            return;
        }
        info = new(reply.Text("killer"), Number<int>("hit"), Number<int>("expLost"), Number<float>("expPct"));
        // "A;B" becomes two points and switches to Rozoz mode, whatever the scene is called; an
        // empty text keeps the points that SetUp chose.
        if (reply.Text("points") is { Length: > 0 } names)
        {
            rozozMode = true;
            SetPoints(names.Split(';'));
        }
        Paint();

        // A missing or unreadable number becomes 0, as "12.5" does when read as an int.
        T Number<T>(string key) where T : struct, IParsable<T> =>
            T.TryParse(reply.Text(key), CultureInfo.InvariantCulture, out var number) ? number : default;
    }
}
