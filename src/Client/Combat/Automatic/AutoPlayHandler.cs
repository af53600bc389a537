/*
 * Runs automatic fighting as a timed loop: OnFrame checks the server's switch on every frame while
 * playing, and calls Decide once per checkInterval. Decide leaves early while the player is busy
 * or dead, then either supports, looks for a target, or casts and strikes in the order that the
 * mode prefers. StartAutoPlay resets the timers and the memory of used slots and targets, and
 * every way of stopping ends in End. The times of the last check and the last cast pace the whole
 * loop.
 */
using Qel;
using static System.FormattableString;

namespace Selvane;

/// <summary>
/// Sits on the camera, and fights in the player's stead: it keeps a target, uses the abilities of one bar, and strikes in between.
/// </summary>
public sealed partial class AutoPlayHandler : ListeningComponent
{
    public const string ToggleEvent = "AUTOPLAY_TOGGLE";

    public AutoPlayMode mode = AutoSettings.Mode;
    /// <summary>Writes to the log why it decides as it does.</summary>
    public bool enableDebugLogs;

    /// <summary>
    /// The mode at the last decision that looked at it, by which Decide notices that the public
    /// field was changed from outside.
    /// </summary>
    AutoPlayMode lastMode;
    float checkInterval, retargetInterval, globalAbilityDelay;
    /// <summary>
    /// The counter holds how many more decisions in NormalAttackPriority pass with a plain blow
    /// alone before an ability is tried.
    /// </summary>
    int minSlotsToExplore, normalAttackAbilityBeatCounter;
    double lastCheckTime;
    Leadership? lead;

    public static bool AnyActive { get; private set; }
    public bool IsAutoPlaying { get; private set; }

    SelvaneUniversalInput? Controller => Get<SelvaneUniversalInput>();
    bool IsChasing => Get<AutoChaseHandler>() is { isChasing: true };

    public void StartAutoPlay()
    {
        if (!QelTuning.AutoPlayOn)
        {
            Log.Info("[QEL-TUNE] auto-play is turned off by the server");
            return;
        }
        // A lead that is still on is kept, so starting twice does not take it twice. The callback
        // lets Feet end auto-play, too.
        if (lead is not { IsOn: true }) lead = Feet.Take(Leader.AutoBattle, _ => StopAutoPlay());
        IsAutoPlaying = AnyActive = true;
        // It would take each tap into the world.
        Abilities.Instance?.QelCancelAoe();
        QelAutoTargetBlacklist.Prune();
        // Both times lie infinitely far back, so the next frame may decide and cast without
        // waiting out an interval.
        lastCheckTime = lastAbilityCastTime = double.NegativeInfinity;
        lastUsedAbilityId = -1;
        recentlyUsedSlots.Clear();
        ForgetTarget();
        Log.Info($"[AutoPlay] STARTED mode={mode}");
        SelvaneEventSystem.DispatchIfHeard(ToggleEvent, "true");
    }

    /// <summary>The target stays selected.</summary>
    public void StopAutoPlay()
    {
        // This is done here and not in End, so OnDestroyed, which calls End directly, leaves the
        // auto-attack controller alone.
        AutoAttackController.Instance?.NotifyTargetLost();
        End();
    }

    public void ToggleAutoPlay()
    {
        if (IsAutoPlaying) StopAutoPlay();
        else StartAutoPlay();
    }

    // These four hold until the game is tuned anew.
    public void SetCheckInterval(float seconds) => checkInterval = MathF.Max(seconds, 0.1f);
    public void SetRetargetInterval(float seconds) => retargetInterval = MathF.Max(seconds, 0.5f);
    public void SetGlobalAbilityDelay(float seconds) => globalAbilityDelay = MathF.Max(seconds, 0.5f);
    /// <summary>
    /// The bounds hold for this setter: 0 becomes 1 and 15 becomes 10. ApplyTuning copies the tuned
    /// numbers without them.
    /// </summary>
    public void SetMinSlotsToExplore(int count) => minSlotsToExplore = Math.Clamp(count, 1, 10);

    public void ApplyTuning()
    {
        checkInterval = QelTuning.ApTick;
        retargetInterval = QelTuning.ApRetarget;
        globalAbilityDelay = QelTuning.ApAbilityDelay;
        minSlotsToExplore = QelTuning.ApSlots;
    }

    protected override void Listen(Wiring wiring)
    {
        ApplyTuning();
        QelTuning.Changed += ApplyTuning;
        // The tuning event is static and outlives the component; without this it would keep
        // calling, and holding on to, a component whose scene is gone.
        wiring.AtEnd(() => QelTuning.Changed -= ApplyTuning);
        wiring.Event(AutoChaseHandler.StuckEvent, OnStuck);
    }

    /// <summary>Tells whatever shows automatic play that it has gone with its scene.</summary>
    protected override void OnDestroyed()
    {
        if (IsAutoPlaying) End();
    }

    protected override void OnFrame()
    {
        if (!IsAutoPlaying) return;
        if (!QelTuning.AutoPlayOn)
        {
            Log.Info("[QEL-TUNE] auto-play turned off by the server");
            StopAutoPlay();
        }
        else if (Since(lastCheckTime) >= checkInterval)
        {
            // The time is set before the player is looked up, so a missing player also costs a
            // full interval instead of a try on every frame.
            lastCheckTime = Clock.Time;
            if (QelSafeClient.Player is { } player) Decide(player);
        }
    }

    void End()
    {
        Feet.Leave(lead);
        IsAutoPlaying = AnyActive = false;
        Log.Info("[AutoPlay] STOPPED");
        SelvaneEventSystem.DispatchIfHeard(ToggleEvent, "false");
    }

    void Decide(SelvanePlayer player)
    {
        if (mode != lastMode)
        {
            Note($"Mode changed {lastMode} → {mode} — resetting target tracking");
            lastMode = mode;
            ForgetTarget();
            recentlyUsedSlots.Clear();
        }
        // ApCastBuffer stops the whole decision, while globalAbilityDelay below stops just casting
        // and striking. With a buffer of 0.5 s and a delay of 1.5 s, nothing happens 0.3 s after a
        // cast; at 1.0 s the target is checked and watched, and from 1.5 s on the player may act.
        var isBusy = Since(lastAbilityCastTime) < QelTuning.ApCastBuffer || AutoAttackController.Instance is { CastHoldsChase: true };
        if (isBusy || HandWork.IsUnderWay || player.CheckBooleanProperty("deadstate")) return;
        var mayCast = Since(lastAbilityCastTime) >= globalAbilityDelay;
        if (mode == AutoPlayMode.SupportOnly)
        {
            if (mayCast) Support(player);
        }
        else if (!HasValidTarget()) Reacquire();
        else if (!GivesUp(player, QelSafeClient.Target!) && mayCast)
        {
            if (mode == AutoPlayMode.AbilityPriority) PreferAbilities(player);
            else PreferBlows(player);
        }
    }

    void Support(SelvanePlayer player)
    {
        if (QelSafeClient.Target is { } target && target.CheckBooleanProperty("attackable"))
        {
            Note($"SupportOnly cleared enemy target {target.Oid} — would block Friendly casts");
            ClientAPI.ClearTarget();
        }
        TryCast(player);
    }

    /// <summary>
    /// A cast ends the turn. If something is castable but TryCast fails, the memory of used slots
    /// is taken as the obstacle, cleared, and the cast tried once more. A plain blow follows if
    /// that fails as well, unless a chase is under way.
    /// </summary>
    void PreferAbilities(SelvanePlayer player)
    {
        if (TryCast(player)) return;
        if (!HasCastable(player)) Note($"No castable abilities - using auto-attack");
        else
        {
            Note($"Abilities exist but queue blocking - clearing queue (size: {recentlyUsedSlots.Count})");
            recentlyUsedSlots.Clear();
            if (TryCast(player) || IsChasing) return;
        }
        Strike();
    }

    void PreferBlows(SelvanePlayer player)
    {
        Strike();
        // With ApBeats at 3, a cast is followed by three decisions that count 3 down to 0, and the
        // next one may cast again. A failed cast leaves the counter at 0, so it is retried at the
        // next decision.
        if (normalAttackAbilityBeatCounter > 0) normalAttackAbilityBeatCounter--;
        else if (TryCast(player)) normalAttackAbilityBeatCounter = QelTuning.ApBeats;
    }

    void Strike()
    {
        Note($"Using auto-attack");
        Controller?.UIButton_Attack();
    }

    static double Since(double moment) => Clock.Time - moment;

    /// <summary>
    /// Taking a FormattableString puts off building the text until logging is known to be on, and
    /// lets numbers be written the same in every culture. Callers therefore need the $ even where
    /// nothing is filled in.
    /// </summary>
    void Note(FormattableString line)
    {
        if (enableDebugLogs) Log.Info($"AutoPlay: {Invariant(line)}");
    }
}
